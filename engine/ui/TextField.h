#pragma once

#include "engine/input/TextInput.h"
#include "engine/scene/Label.h"

namespace engine {

class TextField;

// Hears of what happens to a text field, and may refuse it by returning true.
class TextFieldDelegate {
public:
    virtual ~TextFieldDelegate() = default;
    virtual bool onAttachToKeyboard(TextField*) { return false; }
    virtual bool onDetachFromKeyboard(TextField*) { return false; }
    // Length in bytes. The return key asks with "\n"; when it isn't refused, the keyboard closes.
    virtual bool onInsertTextRequest(TextField*, const std::string&, std::size_t) { return false; }
    virtual bool onDeleteBackwardRequest(TextField*) { return false; }
};

// A text that the player writes. While it is empty it shows its place holder; getString() and getStringLength() tell
// what is shown, getText() what was written.
class TextField : public Label, private TextInput::Receiver {
public:
    static TextField* create(const std::string& placeHolder, const std::string& fontFile, float size,
                             Align align = Align::Center);
    ~TextField() override;
    bool init(const std::string& placeHolder, const std::string& fontFile, float size, Align align);
    using Label::init;

    void setString(const std::string& text) override;
    const std::string& getText() const { return typed_; }
    void setPlaceHolder(const std::string& text);
    void setTextColor(const ColorRgba& color);
    void setPlaceHolderColor(const ColorRgba& color);
    void setCursorEnabled(bool on) { cursor_ = on; }
    void setDelegate(TextFieldDelegate* delegate) { delegate_ = delegate; }  // not retained

    // Open and close the keyboard for this text; false when the delegate refuses.
    bool attachToKeyboard();
    bool detachFromKeyboard();
    bool isAttachedToKeyboard() const { return TextInput::receiver() == this; }

    void onExit() override;
    void draw(Renderer* renderer, const Mat4& transform, std::uint32_t flags) override;

private:
    void insertText(const std::string& text) override;
    void deleteBackward() override;

    std::string typed_;
    std::string placeHolder_;
    ColorRgba textColor_{255, 255, 255, 255};
    ColorRgba placeHolderColor_{127, 127, 127, 255};
    bool cursor_ = false;
    TextFieldDelegate* delegate_ = nullptr;
};

}  // namespace engine
