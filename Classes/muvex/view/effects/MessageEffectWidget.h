#pragma once

#include "engine/math/Color.h"
#include "engine/scene/Sprite.h"
#include "muvex/model/core/vars/AtomicRef.h"

#include <deque>
#include <string>

namespace engine {
class Label;
}

namespace muvex {

class MessageEffect;

// Shows short messages in the middle of the screen, one after the other.
class MessageEffectWidget : public engine::Ref {
public:
    MessageEffectWidget(const std::string& bitmapFont, engine::Node* parent) : font_(bitmapFont), parent_(parent) {}
    ~MessageEffectWidget() override;  // takes the message on show along

    MessageEffect* addMessage(const std::string& text, const engine::ColorRgb& color = {255, 255, 255});
    void nextMessage();
    void complete();  // the message on show has ended

    const std::string& getFont() const { return font_; }

private:
    std::deque<AtomicRef<MessageEffect*>> queue_;  // the first one is on show
    std::string font_;
    engine::Node* parent_;
};

// One message: grows for two seconds and fades out.
class MessageEffect : public engine::Sprite {
public:
    MessageEffect(MessageEffectWidget* widget, const std::string& text,
                  const engine::ColorRgb& color = {255, 255, 255});

    void start();
    void update(float dt) override;
    void stop(float dt);

private:
    MessageEffectWidget* widget_;
    std::string text_;
    engine::Label* label_ = nullptr;  // a child
    engine::ColorRgb color_;
};

}  // namespace muvex
