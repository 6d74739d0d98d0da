#pragma once

#include "engine/math/Ease.h"
#include "engine/scene/Node.h"

#include <string>

namespace common {

// A speech bubble with one line of text or a picture.
class SpeechLabel : public engine::Node {
public:
    virtual bool initWithImage(const std::string& file);
    virtual bool initWithText(const std::string& text);
    // Springs up from nothing, stays for so many seconds, sinks away and removes itself.
    void popUp(float seconds, engine::EaseType sinking = engine::EaseType::SineOut);
    virtual void runBobbingAction();  // up and down, for ever
    void pointUp();                   // at what stands above it

    const engine::Size& getBubbleSize() const { return bubbleSize_; }  // as shown

protected:
    bool initWithContent(engine::Node* content);

private:
    engine::Size bubbleSize_;
    engine::Node* arrow_ = nullptr;  // a child
};

}  // namespace common
