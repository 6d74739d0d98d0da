#pragma once

#include "engine/base/Ref.h"
#include "engine/math/Color.h"
#include "quorvel/model/board/BoardTypes.h"

#include <array>
#include <string>

namespace quorvel {

// The colours of one theme. What its file leaves out is as in the built-in theme.
class Palette : public engine::Ref {
public:
    enum class Type : int {
        Background = 0,
        MainText,
        ComplementingText,
        ComplementingBackground,
        ComplementingBackgroundButtonComplement,
        ComplementingBackgroundForegroundComplement,
    };

    explicit Palette(int index = 0);    // the built-in theme
    static const Palette* getActive();  // that of the theme in use
    static void setActive(Palette* palette);
    static Palette* load(const std::string& path, int index);  // the built-in one when the file has no theme

    virtual engine::ColorRgb getColor(Type type) const;  // black for anything else than the types above
    virtual engine::ColorRgb getBlockColor(BlockColor color) const;
    int getIndex() const { return index_; }  // in the list of themes

private:
    std::array<engine::ColorRgb, 6> colors_;
    std::array<engine::ColorRgb, 11> blockColors_;
    int index_;
};

}  // namespace quorvel
