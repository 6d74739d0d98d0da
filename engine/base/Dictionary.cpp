/*
 * Makes the value objects and converts between them on reading. Each create function hands its new
 * object to autoreleased(), so a caller that wants to keep it has to retain it or put it into a
 * container that does.
 */
#include "engine/base/Dictionary.h"

#include "engine/base/Text.h"

namespace engine {

IntObject* IntObject::create(int value) {
    auto* object = autoreleased(new IntObject);
    object->value_ = value;
    return object;
}

FloatObject* FloatObject::create(float value) {
    auto* object = autoreleased(new FloatObject);
    object->value_ = value;
    return object;
}

BoolObject* BoolObject::create(bool value) {
    auto* object = autoreleased(new BoolObject);
    object->value_ = value;
    return object;
}

TextObject* TextObject::create(std::string text) {
    auto* object = autoreleased(new TextObject);
    object->text_ = std::move(text);
    return object;
}

int TextObject::intValue() const { return leadingInt(text_); }
float TextObject::floatValue() const { return leadingFloat(text_); }

// The capacity only reserves room: count() is still 0 afterwards, and more objects than that may
// be added.
Array* Array::create(std::size_t capacity) {
    auto* array = autoreleased(new Array);
    array->items_.reserve(capacity);
    return array;
}

Dictionary* Dictionary::create() { return autoreleased(new Dictionary); }

// A stored text is returned itself, while other values give a new object that isn't put into the
// dictionary. An IntObject of 7 reads as "7".
TextObject* Dictionary::getText(const std::string& key) const {
    Ref* object = getObject(key);
    if (auto* text = dynamic_cast<TextObject*>(object)) return text;
    if (auto* number = dynamic_cast<IntObject*>(object)) return TextObject::create(std::to_string(number->getValue()));
    if (auto* number = dynamic_cast<FloatObject*>(object)) return TextObject::create(toText(number->getValue()));
    if (auto* truth = dynamic_cast<BoolObject*>(object))
        return TextObject::create(truth->getValue() ? "true" : "false");
    // Reached for an absent key, as dynamic_cast of null gives null, and also for an Array or a
    // Dictionary.
    return TextObject::create("");
}

std::vector<std::string> Dictionary::allKeys() const {
    std::vector<std::string> keys;
    for (auto& [key, object] : items_) keys.push_back(key);
    return keys;
}

}  // namespace engine
