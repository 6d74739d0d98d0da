#pragma once

#include "engine/scene/Layer.h"

namespace vashtel {

// A line of text on a strip as wide as the screen, with a picture at its end if there is one.
class MessageWidget : public engine::Layer {
public:
    static MessageWidget* create(const char* text, const char* icon);  // the icon may be null
    bool init() override;
    virtual void show(const char* text, const char* icon);
    virtual void hide();
};

}  // namespace vashtel
