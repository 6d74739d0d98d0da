#pragma once

#include "engine/ui/TextField.h"

#include <functional>

namespace wires {

// Hands what happens to a text field on to two functions, either of which may be missing.
class SimpleTextFieldDelegate : public engine::TextFieldDelegate {
public:
    std::function<void()> onDetach;
    std::function<bool(const std::string& text, std::size_t bytes)> onInsertText;  // true refuses the text

    bool onDetachFromKeyboard(engine::TextField*) override {
        if (onDetach) onDetach();
        return false;
    }
    bool onInsertTextRequest(engine::TextField*, const std::string& text, std::size_t bytes) override {
        return onInsertText && onInsertText(text, bytes);
    }
};

}  // namespace wires
