#pragma once

#include "engine/scene/Label.h"
#include "muvex/view/Layer.h"

#include <functional>
#include <string>

namespace wires {

// Darkens the whole screen, under the notch too. Alpha from 0 to 1.
engine::Node* addDim(engine::Node* layer, float alpha);
// With a shadow, and no wider than the screen.
engine::Label* addCaption(engine::Node* parent, int fontSize, const std::string& text);

// A screen that lies over the game and fades away when one of its buttons is pressed.
class Overlay : public muvex::GameplayLayer {
public:
    static constexpr const char* FLASH_NAME = "blink";  // of the black screen, beside it

    bool init() override;

    // From now on it takes no input. It fades out, leaves and calls back; with `flash` under a black screen.
    void dismiss(std::function<void()> then, bool flash = false);

protected:
    bool isLeaving() const { return leaving_; }

    // They are named after their pictures.
    muvex::Button* addPictureButton(const std::string& picture, float width, std::function<void()> onClick);
    muvex::Button* addPlayButton(std::function<void()> onClick);                     // in the middle
    muvex::Button* addMenuButton(float aboveBottom, std::function<void()> onClick);  // at the right

private:
    muvex::Button* addPictureButton(muvex::Button* button, const std::string& picture, float width,
                                    std::function<void()> onClick);

    bool leaving_ = false;
};

}  // namespace wires
