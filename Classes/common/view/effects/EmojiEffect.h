#pragma once

#include "muvex/model/core/ScreenObject.h"

#include <string>
#include <vector>

namespace common {

enum class EmojiType { Happy, Sad };

// Small pictures that keep floating up from the lower edge of the screen, ten a second, until its actions are stopped.
// It has the size of the safe area and belongs at its middle.
class EmojiEffect : public muvex::ScreenObject {
public:
    struct Settings {
        std::vector<std::string> pictures;
        float minSeconds = 1;  // of one picture's flight
        float maxSeconds = 1.5f;
        bool overshoots = false;  // thrown instead of floating
        std::vector<std::string> sadPictures = {};
    };

    static EmojiEffect* create(const Settings& settings, EmojiType type = EmojiType::Happy);
    static EmojiEffect* showBurst(const Settings& settings);  // two seconds of it above all panels; removes itself

    using ScreenObject::init;
    virtual bool init(EmojiType type);  // starts the stream; create() has called it
    void createEmoji();

private:
    const std::vector<std::string>& pictures() const;

    Settings settings_;
    EmojiType type_ = EmojiType::Happy;
};

}  // namespace common
