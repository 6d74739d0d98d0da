#pragma once

#include "engine/base/Containers.h"
#include "engine/scene/Node.h"
#include "quorvel/model/color/Palette.h"

namespace quorvel {

// The themes of the game and the one that is shown. Nodes given to it change colour with the theme.
class ColorPaletteManager : public engine::Ref {
public:
    // The same in every theme; 0xRRGGBB.
    static constexpr int introBackgroundColor = 0xFFFFFF;
    static constexpr int backgroundDarkColor = 0x445566;
    static constexpr int backgroundLightColor = 0x526171;
    static constexpr int backgroundButtonColor = 0x477699;  // of buttons that sink when pressed
    static constexpr int backgroundOkButtonColor = 0x55C4C8;
    static constexpr int starColor = 0xFDD078;
    static constexpr int missingStarColor = 0x70898F;

    ColorPaletteManager();  // shows the built-in theme

    virtual void loadPalettes();  // those listed in "themes/themes.txt"; the first one is shown
    virtual Palette* load(const std::string& path, int index) { return Palette::load(path, index); }
    virtual const engine::RefVector<Palette>& getPalettes() const { return palettes_; }
    virtual void setPalette(int index);  // everything fades into its colours; an unknown index does nothing
    virtual void setNextTheme() {}

    virtual engine::ColorRgb getColor(Palette::Type type) const { return Palette::getActive()->getColor(type); }
    virtual engine::ColorRgb getBlockColor(BlockColor color) const {
        return Palette::getActive()->getBlockColor(color);
    }

    virtual void managedNode(engine::Node* node, Palette::Type type);  // takes the colour at once
    virtual void removeUnparentedNodes();                              // those that have left the stage

private:
    struct ManagedNode {
        engine::RefPtr<engine::Node> node;
        Palette::Type type;
    };

    engine::RefVector<Palette> palettes_;
    std::vector<ManagedNode> nodes_;
};

}  // namespace quorvel
