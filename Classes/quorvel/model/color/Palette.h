#pragma once

#include "engine/base/Ref.h"
#include "engine/math/Color.h"
#include "quorvel/model/board/BoardTypes.h"

#include <map>

namespace quorvel {

// The colours of one theme.
class Palette : public engine::Ref {
public:
    enum class Type : int {
        Background = 0,
        MainText = 1,
        ComplementingText = 2,
        ComplementingBackground = 3,
        ComplementingBackgroundButtonComplement = 4,
        ComplementingBackgroundForegroundComplement = 5,
    };

    virtual engine::ColorRgb getColor(Type type);
    virtual engine::ColorRgb getBlockColor(BlockColor color);

    std::map<Type, engine::ColorRgb> colors;
    std::map<BlockColor, engine::ColorRgb> blockColors;
    int index = 0;  // in the list of themes
};

}  // namespace quorvel
