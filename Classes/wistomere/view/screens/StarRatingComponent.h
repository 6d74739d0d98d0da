#pragma once

#include "engine/scene/Node.h"

#include <array>
#include <vector>

namespace wistomere {

// Five stars that turn gold up to the finger, in halves. The last gold one swells.
class StarRatingComponent : public engine::Node {
public:
    static StarRatingComponent* create(const engine::Size& size);

    int getRating() const { return percent_; }  // 0 to 100
    int getHalfStars() const { return (percent_ + 5) / 10; }

private:
    void addStars();
    void swell(int star);
    void listen();
    void setRating(int percent);

    Node* stencil_ = nullptr;                  // of the gold stars
    std::vector<std::array<Node*, 2>> stars_;  // grey and gold
    float starScale_ = 1;
    int percent_ = 0;
};

}  // namespace wistomere
