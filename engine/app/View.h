#pragma once

#include "engine/base/Ref.h"
#include "engine/math/Rect.h"

#include <string>

namespace engine {

struct Image;

// The window, or its stand-in off screen. RGBA with 8 bits each, 24 bits of depth, 8 bits of stencil.
class View : public Ref {
public:
    // What the host wishes for. Views created later show themselves in this window.
    struct Window {
        int width = 640;  // pixels; shrunk when the screen is smaller
        int height = 960;
        float safeTop = 0;  // insets, in pixels
        float safeBottom = 0;
        bool offscreen = false;
        bool fillsDisplay = false;  // grown as well, when the screen is larger
    };
    // False when there is no display.
    static bool open(const Window& window);

    static View* create(const std::string& title);  // null when there is no display

    const std::string& getTitle() const { return title_; }
    // Fills the window with the design area and crops what overflows. Before the first call a unit is a pixel.
    void setDesignResolution(float width, float height);
    Rect getVisibleRect() const;
    Rect getSafeAreaRect() const;  // the visible one, unless the host sets insets
    Size getFrameSize() const;     // pixels

    void setIcon(const Image& image);
    void toggleFullScreen();
    bool isFullScreen() const;
    // After the window has changed its size: the picture keeps its proportion, scaled and centred.
    void fitToWindow();

    // From the mouse's place, counted from the window's top left, to design units.
    Vec2 toDesign(float x, float y) const;
    // Shows what has been drawn.
    void present();
    // True when each picture waits for the next refresh of a display of about 60 Hz.
    bool isPacedByDisplay() const;

private:
    View() = default;
    std::string title_;
};

}  // namespace engine
