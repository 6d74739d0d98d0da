#pragma once

#include "dranbe/model/Basics.h"
#include "dranbe/model/LevelMetaData.h"
#include "dranbe/model/LevelState.h"
#include "muvex/view/widgets/ScrollItemListWidget.h"

namespace dranbe::view {

// The game's menu: boosts, level cards and the badges of beaten bosses, one row each. The level goes on behind it.
class PauseLayer : public Node {
public:
    static void show(const model::LevelState& state, const model::LevelState& bossState);
    static void showCardsOnly(const model::LevelState& state, const model::LevelState& bossState);  // on a dark ground
    static PauseLayer* find();  // null when it isn't open
    static void tryHide();

    void onExit() override;

private:
    static PauseLayer* create(const model::LevelState& state, const model::LevelState& bossState);
    void addLevelCards(const model::LevelState& state);
    void createBadgeSelectionSlider(const model::LevelState& bossState);
    void createBoostSelectionSlider();
    void addCornerIcons();
    void leaveFor(const model::LevelMetaData& meta, float delay);

    muvex::ScrollItemListWidget* cards_ = nullptr;
};

}  // namespace dranbe::view
