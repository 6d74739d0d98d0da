#pragma once

#include "engine/base/Ref.h"
#include "engine/math/Color.h"
#include "engine/math/Vec2.h"

#include <string>

namespace engine {
class Label;
}

namespace muvex {

// Makes one label: Labels::text("Go")->size(13)->create(). Every setting serves the next label.
class Labels : public engine::Ref {
public:
    static Labels* labels;  // between Widgets::init() and Widgets::destroy()

    static Labels* font(const std::string& name);
    static Labels* text(const std::string& text);
    static Labels* color(const engine::ColorRgb& color);
    static Labels* size(int fontSize);
    static Labels* pos(const engine::Vec2&) { return labels; }  // labels are placed by who makes them
    static engine::Label* create();
};

class Widgets {
public:
    static void init();
    static void destroy();
};

}  // namespace muvex
