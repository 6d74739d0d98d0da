#pragma once

#include "common/view/speech/SpeechLabel.h"

namespace quorvel {

// What the board's character says: one line in a small bubble.
class SpeechLabel : public common::SpeechLabel {
public:
    static SpeechLabel* create(const std::string& text);
    static std::string getRandomGreeting();
    virtual bool init(const std::string& text);
    using common::SpeechLabel::init;
};

}  // namespace quorvel
