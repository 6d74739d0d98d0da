#pragma once

#include "lumotrine/view/hud/EnergyBar.h"
#include "lumotrine/view/hud/Finger.h"
#include "lumotrine/view/hud/Image.h"
#include "wires/view/GameplayScene.h"

namespace lumotrine {

// What is shown over the play: score, energy bar, pause button, praise, and the banners of levels and skins.
class KVTGameplayScene : public wires::GameplayScene {
public:
    using GameplayScene::init;
    bool init() override;

    void setGameplayUiVisible(bool visible) override;
    Image* addImage(const common::LevelFile::Image& drawn);  // to the display
    void setEnergyLevel(float level);                        // 0 to 1
    void setFingerVisible(bool visible) { finger_.setVisible(visible); }
    void addAffirmationLabel(int points, const engine::Vec2& position);  // in the world
    void flash();
    void endPraise();  // at once, with the flash
    void showSkinBanner(const std::string& picture);

private:
    void layOutHud();
    void registerBanners();

    // On the view's layer above the world.
    engine::Node* flash_ = nullptr;
    engine::Node* hud_ = nullptr;
    EnergyBar* energyBar_ = nullptr;  // null when the layout has none
    Finger finger_;

    std::string newSkinPicture_;
};

}  // namespace lumotrine
