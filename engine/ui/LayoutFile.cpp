/*
 * Builds a tree of nodes from indented text. load() splits each line into words, makeNode() looks
 * up the kind and then the settings in two tables, and a stack of open lines tells which node is
 * the parent. A table entry says how many words it needs, and find() checks that they are there
 * before its function reads them. A line that fails is logged and stays on the stack as null, so
 * that the lines inside it are skipped.
 */
#include "engine/ui/LayoutFile.h"

#include "engine/base/LogOnce.h"
#include "engine/base/Text.h"
#include "engine/files/Files.h"
#include "engine/scene/Label.h"
#include "engine/scene/NineSlice.h"
#include "engine/ui/CheckBox.h"
#include "engine/ui/Slider.h"

#include <iomanip>
#include <sstream>

namespace engine::layoutfile {

namespace {

using Words = std::vector<std::string>;

struct Kind {
    const char* name;
    std::size_t needs;  // words after the node's name
    // Gets the words after the node's name and may read as many as needs says.
    Node* (*make)(const std::string* words);
};

constexpr Kind KINDS[] = {
    {"node", 0, [](const std::string*) { return Node::create(); }},
    {"sprite", 1, [](const std::string* w) -> Node* { return Sprite::create(w[0]); }},
    {"box", 1, [](const std::string* w) -> Node* { return NineSlice::create(w[0]); }},
    {"label", 3, [](const std::string* w) -> Node* { return Label::create(w[2], w[0], leadingFloat(w[1])); }},
    {"slider", 3, [](const std::string* w) -> Node* { return Slider::create(w[0], w[1], w[2]); }},
    {"checkbox", 2, [](const std::string* w) -> Node* { return CheckBox::create(w[0], w[1]); }},
};

struct Setting {
    const char* name;
    std::size_t needs;
    void (*apply)(Node& node, const std::string* words);
};

Vec2 pair(const std::string* words) { return {leadingFloat(words[0]), leadingFloat(words[1])}; }

ColorRgb color(const std::string& hex) {
    // "2a3b4c" gives 42, 59, 76.
    const unsigned long value = std::strtoul(hex.c_str(), nullptr, 16);
    return {int(value >> 16 & 255), int(value >> 8 & 255), int(value & 255)};
}

constexpr Setting SETTINGS[] = {
    {"at", 2, [](Node& node, const std::string* w) { node.setPosition(pair(w)); }},
    {"size", 2, [](Node& node, const std::string* w) { node.setContentSize(Size(pair(w))); }},
    {"anchor", 2, [](Node& node, const std::string* w) { node.setAnchorPoint(pair(w)); }},
    {"scale", 1, [](Node& node, const std::string* w) { node.setScale(leadingFloat(w[0])); }},
    {"color", 1, [](Node& node, const std::string* w) { node.setColor(color(w[0])); }},
    {"opacity", 1, [](Node& node, const std::string* w) { node.setOpacity(leadingInt(w[0])); }},
    {"z", 1, [](Node& node, const std::string* w) { node.setLocalZOrder(leadingInt(w[0])); }},
};

template <typename Entry, std::size_t N>
const Entry* find(const Entry (&table)[N], const std::string& name, std::size_t wordsLeft) {
    // Too few words count as an unknown name, so a caller has one failure to handle.
    for (const Entry& entry : table)
        if (name == entry.name && entry.needs <= wordsLeft) return &entry;
    return nullptr;
}

Words split(const std::string& line) {
    Words words;
    std::istringstream stream(line);
    // std::quoted takes text in quotes as one word, blanks included, and a plain word as it is.
    for (std::string word; stream >> std::quoted(word);) {
        if (word.starts_with('#')) break;
        words.push_back(word);
    }
    return words;
}

// Null when the line can't be understood.
Node* makeNode(const Words& words) {
    // The sizes are unsigned, so fewer than two words must be ruled out before the subtraction.
    const Kind* kind = words.size() < 2 ? nullptr : find(KINDS, words[0], words.size() - 2);
    Node* node = kind ? kind->make(&words[2]) : nullptr;
    if (!node) return nullptr;
    node->setName(words[1]);
    // In "node panel size 320 150 at 160 75" the settings start at word 2; "size" and its two
    // words lead to 5, "at" to 8, the end.
    for (std::size_t at = 2 + kind->needs; at < words.size();) {
        const Setting* setting = find(SETTINGS, words[at], words.size() - at - 1);
        if (!setting) return nullptr;
        setting->apply(*node, &words[at + 1]);
        at += 1 + setting->needs;
    }
    return node;
}

}  // namespace

Node* load(const std::string& file) {
    struct Open {
        std::size_t indent;
        Node* node;  // null when it was left out, and with it all that it holds
    };
    std::vector<Open> open;
    Node* root = nullptr;
    std::istringstream text(Files::get().readText(file));
    int number = 0;
    for (std::string line; std::getline(text, line);) {
        ++number;
        const Words words = split(line);
        if (words.empty()) continue;
        // Lines as far in or further are closed first. After indents 0, 4 and 8, a line at 4
        // closes the last two and lies in the one at 0. A tab counts as one character.
        const std::size_t indent = line.find_first_not_of(" \t");
        while (!open.empty() && open.back().indent >= indent) open.pop_back();
        if (!open.empty() && !open.back().node) {
            // Skipped without an error line, as the line that holds it has had one.
            open.push_back({indent, nullptr});
            continue;
        }
        // There is one root: a second node at the outermost level is refused. If the first such
        // line fails, the next can still become the root.
        Node* node = open.empty() && root ? nullptr : makeNode(words);
        open.push_back({indent, node});
        if (!node) {
            logErrorOnce(file, "%s:%d: not a part of a layout: %s", file.c_str(), number, line.c_str());
        } else if (!root) {
            root = node;
        } else {
            // The node itself is on top, so its parent is the one below, which the check above has
            // found not to be null.
            open[open.size() - 2].node->addChild(node);
        }
    }
    return root;
}

}  // namespace engine::layoutfile
