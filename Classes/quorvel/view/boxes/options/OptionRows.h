#pragma once

#include "engine/scene/Node.h"

#include <functional>
#include <string>
#include <vector>

namespace quorvel {

// A round button with a text beside it.
struct Option {
    const char* key;  // of its text
    const char* icon;
    const char* name;
    const char* report;  // what statistics call it
    std::function<void()> act;
    bool once = false;                // until the panel is opened again
    std::function<bool()> isOn = {};  // dims the icon while this is false
    const char* page = nullptr;       // the setting with the address that it leads to
};

// What the pause box and the boxes of options are made of.
class OptionRows {
public:
    static constexpr float ROW_HEIGHT = 40;

    // In two columns from the top down, the first row's middle at `top`.
    static void addOptions(engine::Node* content, const std::vector<Option>& options, float top);
    static float heightOf(const std::vector<Option>& options);
    static float panelWidth();
    static std::vector<float> getColumns();  // their middles

    // Those that several boxes offer.
    static Option music();
    static Option sounds();
    static Option help();
    static Option language();

    static std::string text(const char* key);
    static void reportTap(const std::string& button);
};

}  // namespace quorvel
