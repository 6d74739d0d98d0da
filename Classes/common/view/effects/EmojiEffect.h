#pragma once

#include "muvex/model/core/ScreenObject.h"

#include <string>
#include <vector>

namespace common {

// Small pictures that keep floating up from the lower edge of the screen, ten a second, until its actions are stopped.
// It has the size of the safe area and belongs at its middle.
class EmojiEffect : public muvex::ScreenObject {
public:
    struct Settings {
        std::vector<std::string> pictures;
        float minSeconds = 1;  // of one picture's flight
        float maxSeconds = 1.5f;
        bool overshoots = false;  // thrown instead of floating
    };

    static EmojiEffect* create(const Settings& settings);
    static EmojiEffect* showBurst(const Settings& settings);  // two seconds of it above all panels; removes itself

private:
    void createEmoji();

    Settings settings_;
};

}  // namespace common
