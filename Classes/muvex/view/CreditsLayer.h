#pragma once

#include "engine/scene/Layer.h"

#include <string>

namespace muvex {

// Shows the studio's logo. The text and the number belong to whoever made the layer.
class CreditsLayer : public engine::Layer {
public:
    CreditsLayer(const std::string& text, float value) : text_(text), value_(value) {}
    bool init() override;

    const std::string& getText() const { return text_; }
    float getValue() const { return value_; }

private:
    std::string text_;
    float value_;
};

}  // namespace muvex
