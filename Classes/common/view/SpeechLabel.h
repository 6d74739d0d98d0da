#pragma once

#include "engine/scene/Node.h"

#include <string>

namespace common {

// A speech bubble with one line of text or a picture.
class SpeechLabel : public engine::Node {
public:
    virtual bool initWithImage(const std::string& file);
    virtual bool initWithText(const std::string& text);
    virtual void runBobbingAction();  // up and down, for ever

    const engine::Size& getBubbleSize() const { return bubbleSize_; }  // as shown

protected:
    bool initWithContent(engine::Node* content);

private:
    engine::Size bubbleSize_;
};

}  // namespace common
