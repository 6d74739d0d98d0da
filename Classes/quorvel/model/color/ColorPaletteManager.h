#pragma once

#include "engine/math/Color.h"
#include "quorvel/model/board/BoardTypes.h"
#include "quorvel/model/color/Palette.h"

#include "engine/base/Containers.h"

namespace engine {
class Node;
}

namespace quorvel {

// The colours of the chosen theme, and the nodes that follow it when another one is chosen.
class ColorPaletteManager : public engine::Ref {
public:
    // Of screens, whatever the theme; 0xRRGGBB.
    static constexpr int introBackgroundColor = 0xFFFFFF;
    static constexpr int backgroundDarkColor = 0x445566;
    static constexpr int backgroundLightColor = 0x526171;
    static constexpr int backgroundButtonColor = 0x477699;
    static constexpr int backgroundOkButtonColor = 0x55C4C8;

    virtual void loadPalettes();
    virtual Palette* load(const std::string& path, int index);
    virtual const engine::RefVector<Palette>& getPalettes();
    virtual void setPalette(int index);
    virtual void setNextTheme() {}

    virtual engine::ColorRgb getColor(Palette::Type type);
    virtual engine::ColorRgb getBlockColor(BlockColor color);

    virtual void managedNode(engine::Node* node, Palette::Type type);
    virtual void removeUnparentedNodes();  // those that have left the screen follow no longer
};

}  // namespace quorvel
