#pragma once

#include "engine/base/Ref.h"
#include "engine/math/Rect.h"

#include <string>

namespace engine {

// The window, or its stand-in off screen. RGBA with 8 bits each, 24 bits of depth, 8 bits of stencil.
class View : public Ref {
public:
    static View* create(const std::string& title);  // null when there is no display

    const std::string& getTitle() const { return title_; }
    // Fills the window with the design area and crops what overflows.
    void setDesignResolution(float width, float height);
    Size getDesignResolution() const;
    Rect getVisibleRect() const;
    Rect getSafeAreaRect() const;  // the visible one, unless the host sets insets
    Size getFrameSize() const;     // pixels

private:
    std::string title_;
};

}  // namespace engine
