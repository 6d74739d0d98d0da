#pragma once

#include "engine/scene/Sprite.h"
#include "muvex/model/core/vars/AtomicRef.h"

#include <string>
#include <vector>

namespace muvex {

// A row of dots, centred on its origin, that shows which page is open.
class DotsWidgets : public engine::Sprite {
public:
    static DotsWidgets* create(const std::string& unselectedImage, const std::string& selectedImage, float gap,
                               float dotWidth, int count);

    virtual void build(const std::string& unselectedImage, const std::string& selectedImage, float gap, float dotWidth,
                       int count);
    virtual void setSelectionIndex(int index);  // an index without a dot selects none

    float getDotsWidth() const { return width_; }
    engine::Sprite* getDotNode(int index) const { return dots_.at(index); }

private:
    engine::Sprite* addDot(float width);
    void show(int index, const std::string& image);

    int selected_ = 0;
    std::string unselectedImage_;
    std::string selectedImage_;
    float width_ = 0;
    std::vector<AtomicRef<engine::Sprite*>> dots_;
};

}  // namespace muvex
