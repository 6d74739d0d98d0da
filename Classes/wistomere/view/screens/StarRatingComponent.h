#pragma once

#include "engine/scene/Node.h"

namespace wistomere {

// Five stars that turn gold up to the finger, in halves.
class StarRatingComponent : public engine::Node {
public:
    static StarRatingComponent* create(const engine::Size& size, int percent = 80);

    int getRating() const { return percent_; }  // 0 to 100
    int getHalfStars() const { return (percent_ + 5) / 10; }

private:
    void addStars();
    void listen();
    void setRating(int percent);

    Node* stencil_ = nullptr;  // of the gold stars
    int percent_ = 0;
};

}  // namespace wistomere
