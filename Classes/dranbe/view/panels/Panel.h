#pragma once

#include "common/view/ScenePanel.h"
#include "dranbe/model/Basics.h"

#include <functional>
#include <string>
#include <vector>

namespace dranbe::view {

// A panel of this game: texts on its picture "bg", and teal buttons that are stacks of pictures.
class Panel : public common::ScenePanel {
public:
    static constexpr int BUTTON_COLOR = 0x55C4C8;
    static constexpr int TITLE_COLOR = 0x6D6E71;
    static constexpr int FAINT_COLOR = 0xA7A9AC;

    // The pictures NAMEBottom, NAMETop and NAMEShadow.
    struct Stack {
        std::string name;
        std::string textKey;
        float textAt = 0.55f;  // both as shares of its width
        float textWidth = 0.65f;
        bool sweeps = false;  // "highlightStripes" run over it, and it pulses
        bool pulses = false;
        bool takesBackKey = false;  // which does what a click does
    };

    // Null, with an error line, when the scene file lacks one of the pictures.
    static Panel* create(const std::string& directory, const Settings& settings,
                         const std::vector<std::string>& pictures);

    Node* addText(const std::string& text, int size, int color, float height);   // on "bg", at a share of it
    Node* createSceneButton(const Stack& stack, std::function<void()> onClick);  // it can be clicked once
    Node* wrap(Node* bottom);  // tints it, and gives the node around it that is the button
    // White and of size 40, for a button. Its content is no higher than a Latin line, so that it can be fitted by its
    // height: a Thai line keeps room for marks above and below, which would shrink its letters.
    static Node* createCaption(const std::string& textKey);
    void stayAfterPlay() { staysAfterPlay_ = true; }
    static void closeThoseOfPlay();  // all others, when a level is won
    static void click() { playSound("audio/click.mp3"); }

private:
    bool staysAfterPlay_ = false;
};

}  // namespace dranbe::view
