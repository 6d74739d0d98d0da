/*
 * Turns XML property lists into trees of engine objects and back. pugixml parses the whole text
 * first, then read(), readDictionary() and readArray() call one another down the tree with a
 * growing depth. The first thing that makes no sense is thrown as a Fault, which
 * parsePropertyList() turns into a log line and null. For the way back, write() picks an element
 * by the class of the object and calls itself for what dictionaries and arrays hold.
 */
#include "engine/files/PropertyList.h"

#include "engine/base/Log.h"
#include "engine/base/LogOnce.h"
#include "engine/base/Text.h"
#include "engine/files/Files.h"

#include <pugixml.hpp>

#include <sstream>

namespace engine {

namespace {

constexpr int MAX_DEPTH = 100;  // of dictionaries and arrays in one another

// The first place that makes no sense.
struct Fault {
    std::string what;
    std::ptrdiff_t offset = 0;  // in the text
};

Ref* read(const pugi::xml_node& node, int depth);

Dictionary* readDictionary(const pugi::xml_node& node, int depth) {
    Dictionary* dictionary = Dictionary::create();
    // Keys and values are siblings in one row, so each turn takes two: from key a, 1, key b, 2 it
    // reads a with 1, steps onto the 1, and the loop moves on to b.
    for (auto key = node.first_child(); key; key = key.next_sibling()) {
        if (key.name() != std::string_view("key")) throw Fault{"a key is missing", key.offset_debug()};
        const auto value = key.next_sibling();
        if (!value) throw Fault{"the last key has no value", key.offset_debug()};
        dictionary->setObject(read(value, depth + 1), key.text().get());
        key = value;
    }
    return dictionary;
}

Array* readArray(const pugi::xml_node& node, int depth) {
    Array* array = Array::create();
    for (const auto& item : node.children()) {
        if (item.type() == pugi::node_element) array->add(read(item, depth + 1));  // an empty one may hold blanks
    }
    return array;
}

Ref* read(const pugi::xml_node& node, int depth) {
    // The outermost dictionary has depth 0 and its values depth 1, so a value at depth 100 is read
    // and one at 101 refused, plain values included. This bounds the recursion.
    if (depth > MAX_DEPTH) throw Fault{"it is nested too deeply", node.offset_debug()};
    const std::string_view kind = node.name();
    if (kind == "dict") return readDictionary(node, depth);
    if (kind == "array") return readArray(node, depth);
    if (kind == "string") return TextObject::create(node.text().get());
    if (kind == "integer") return IntObject::create(leadingInt(node.text().get()));
    if (kind == "real") return FloatObject::create(leadingFloat(node.text().get()));
    if (kind == "true" || kind == "false") return BoolObject::create(kind == "true");
    throw Fault{"there is no such kind of value", node.offset_debug()};
}

// `key` serves only the error line; the items of an array pass on the key of the array.
void write(pugi::xml_node parent, Ref* object, const std::string& key) {
    if (auto* dictionary = dynamic_cast<Dictionary*>(object)) {
        auto node = parent.append_child("dict");
        for (auto& [name, value] : *dictionary) {
            node.append_child("key").text().set(name.c_str());
            write(node, value, name);
        }
    } else if (auto* array = dynamic_cast<Array*>(object)) {
        auto node = parent.append_child("array");
        for (auto& item : *array) write(node, item, key);
    } else if (auto* text = dynamic_cast<TextObject*>(object)) {
        parent.append_child("string").text().set(text->getCString());
    } else if (auto* integer = dynamic_cast<IntObject*>(object)) {
        parent.append_child("integer").text().set(integer->getValue());
    } else if (auto* real = dynamic_cast<FloatObject*>(object)) {
        parent.append_child("real").text().set(toText(real->getValue()).c_str());
    } else if (auto* truth = dynamic_cast<BoolObject*>(object)) {
        parent.append_child(truth->getValue() ? "true" : "false");
    } else {
        // A null object ends here too. Some element has to follow the key, or readDictionary()
        // would take the next key for the value.
        logError("The value of %s has no form in a property list; an empty text stands for it", key.c_str());
        parent.append_child("string");
    }
}

}  // namespace

Dictionary* readPropertyList(const std::string& file) {
    const std::string text = Files::get().readText(file);
    Dictionary* dictionary = text.empty() ? nullptr : parsePropertyList(text, file);
    return dictionary ? dictionary : Dictionary::create();
}

Dictionary* parsePropertyList(std::string_view xml, const std::string& name) {
    try {
        pugi::xml_document document;
        // Blanks that are all an element holds are kept, so a string of one space survives. Blanks
        // between elements are dropped, so that a value directly follows its key.
        const auto result = document.load_buffer(
            xml.data(), xml.size(), pugi::parse_default | pugi::parse_ws_pcdata_single, pugi::encoding_utf8);
        if (!result) throw Fault{result.description(), result.offset};
        const auto root = document.child("plist").child("dict");
        if (!root) throw Fault{"it holds no dictionary"};
        return readDictionary(root, 0);
    } catch (const Fault& fault) {
        const auto end = std::min(xml.size(), static_cast<std::size_t>(std::max<std::ptrdiff_t>(fault.offset, 0)));
        const auto line = 1 + std::count(xml.begin(), xml.begin() + static_cast<std::ptrdiff_t>(end), '\n');
        logErrorOnce(name, "%s line %d: no property list: %s", name.c_str(), static_cast<int>(line),
                     fault.what.c_str());
        return nullptr;
    }
}

std::string toPropertyList(const Dictionary& dictionary) {
    pugi::xml_document document;
    auto root = document.append_child("plist");
    root.append_attribute("version") = "1.0";
    write(root, const_cast<Dictionary*>(&dictionary), "");
    std::ostringstream text;
    document.save(text, "\t", pugi::format_default, pugi::encoding_utf8);
    return text.str();
}

bool writePropertyList(const Dictionary& dictionary, const std::string& file) {
    return Files::get().writeText(file, toPropertyList(dictionary));
}

}  // namespace engine
