/*
 * Keeps the typed text apart from the shown one and connects it to the keyboard. Changes of text,
 * place holder or colours end in setString(), which chooses what the label shows and in which
 * colour. attachToKeyboard() makes this field the receiver, after which insertText() and
 * deleteBackward() edit the end of typed_, each asking the delegate first.
 */
#include "engine/ui/TextField.h"

#include "engine/base/Clock.h"
#include "engine/render/Quad.h"

namespace engine {

namespace {

constexpr int BLINK = 500;  // ms that the cursor shows, and then hides

}  // namespace

TextField* TextField::create(const std::string& placeHolder, const std::string& fontFile, float size, Align align) {
    auto* field = new TextField;
    return created(field, field->init(placeHolder, fontFile, size, align));
}

// The keyboard mustn't keep a pointer to a field that is gone. The delegate isn't asked here.
TextField::~TextField() { TextInput::close(this); }

bool TextField::init(const std::string& placeHolder, const std::string& fontFile, float size, Align align) {
    if (!Label::init()) return false;
    setFontFile(fontFile);
    setFontSize(size);
    setAlignment(align);
    setPlaceHolder(placeHolder);
    return true;
}

// The setters below pass typed_ itself. Assigning a string to itself changes nothing, so they only
// refresh what is shown.
void TextField::setString(const std::string& text) {
    typed_ = text;
    const ColorRgba& color = typed_.empty() ? placeHolderColor_ : textColor_;
    setColor(color.rgb());
    setOpacity(color.a);
    Label::setString(typed_.empty() ? placeHolder_ : typed_);
}

void TextField::setPlaceHolder(const std::string& text) {
    placeHolder_ = text;
    setString(typed_);
}

void TextField::setTextColor(const ColorRgba& color) {
    textColor_ = color;
    setString(typed_);
}

void TextField::setPlaceHolderColor(const ColorRgba& color) {
    placeHolderColor_ = color;
    setString(typed_);
}

bool TextField::attachToKeyboard() {
    if (isAttachedToKeyboard()) return true;
    if (delegate_ && delegate_->onAttachToKeyboard(this)) return false;
    // Another field must let go first, and its delegate may refuse; then this one stays detached
    // although its own delegate agreed. A receiver that isn't a TextField isn't asked.
    if (auto* other = dynamic_cast<TextField*>(TextInput::receiver()); other && !other->detachFromKeyboard())
        return false;
    TextInput::open(this);
    return true;
}

bool TextField::detachFromKeyboard() {
    if (!isAttachedToKeyboard()) return true;
    const RefPtr<TextField> alive = this;  // the delegate may take it away
    TextInput::close(this);
    if (!delegate_ || !delegate_->onDetachFromKeyboard(this)) return true;
    TextInput::open(this);
    return false;
}

void TextField::onExit() {
    detachFromKeyboard();
    TextInput::close(this);  // also against the delegate's will
    Label::onExit();
}

void TextField::insertText(const std::string& text) {
    if (text.empty() || (delegate_ && delegate_->onInsertTextRequest(this, text, text.size()))) return;
    // "ab\ncd" adds "ab", closes the keyboard and drops "cd". Without a line break, end is npos
    // and substr() takes the whole text.
    const std::size_t end = text.find('\n');
    if (const std::string line = text.substr(0, end); !line.empty()) setString(typed_ + line);
    if (end != std::string::npos) detachFromKeyboard();
}

void TextField::deleteBackward() {
    if (typed_.empty() || (delegate_ && delegate_->onDeleteBackwardRequest(this))) return;
    // Steps back over UTF-8 continuation bytes to the first byte of the last character: "aé" has
    // three bytes, last goes from 2 to 1, and "a" remains.
    std::size_t last = typed_.size() - 1;
    while (last > 0 && (typed_[last] & 0xc0) == 0x80) --last;  // a character may have several bytes
    setString(typed_.substr(0, last));
}

void TextField::draw(Renderer* renderer, const Mat4& transform, std::uint32_t flags) {
    Label::draw(renderer, transform, flags);
    // Shown from 0 to 499 ms, hidden from 500 to 999, and so on: 1200 / 500 is 2, which is even,
    // so it shows.
    if (!cursor_ || !isAttachedToKeyboard() || Clock::millis() / BLINK % 2 != 0) return;
    const float x = typed_.empty() ? -2 : getContentSize().width + 1;
    placeQuad(renderer->addQuads({}, 1), transform, {x, 0, 1, getContentSize().height}, {},
              premultiplied(getDisplayedColor(), getDisplayedOpacity()));
}

}  // namespace engine
