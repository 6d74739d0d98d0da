#include "dranbe/view/hud/Hud.h"

#include "dranbe/Mvc.h"
#include "dranbe/model/Model.h"
#include "dranbe/model/level/Level.h"
#include "dranbe/view/MainLayer.h"
#include "dranbe/view/Overlays.h"
#include "dranbe/view/hud/BoostButton.h"
#include "muvex/controller/input/BackKey.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"

#include <utility>

namespace dranbe::view {

using namespace engine;
using namespace muvex;

namespace {

Node* addCornerButton(Node* icon, const Vec2& corner, float inward, std::function<void()> onClick) {
    nodehelper::set(icon)
        ->opacity(0)
        ->add(Mvc::layer())
        ->posrparent(corner)
        ->addpos({inward, -20 - muvex::view::getSafeAreaTopHeight()});
    actionhelper::newaction()->fadein(0.25f)->run(icon);
    buttonhelper::set(icon)->callback(std::move(onClick))->touchareascale(4)->setsimplepopout();
    return icon;
}

}  // namespace

void Hud::createPauseButton(int color, std::function<void()> onPause, std::function<void()> onReset) {
    if (!pauseButton_) {
        Node* icon = spritehelper::newsprite("hamburger.png")->name("pauseButton")->color(color)->stw(20)->get();
        pauseButton_ = addCornerButton(icon, {0, 1}, 20, onPause);
        backkey::pauses(icon, [onPause = std::move(onPause)] { return onPause(), true; });
    }
    if (!resetButton_) {
        Node* icon = spritehelper::newsprite("resetIcon.png")->name("resetButton")->color(color)->stw(30)->get();
        resetButton_ = addCornerButton(icon, {1, 1}, -30, std::move(onReset));
    }
}

void Hud::destroyPauseButton() {
    fadeAway(std::exchange(pauseButton_, nullptr), 0.2f);
    fadeAway(std::exchange(resetButton_, nullptr), 0.2f);
}

void Hud::createBoostButton(model::BoostType type, const Vec2& offset) {
    const model::Level* level = Mvc::model()->getLevel();
    if ((level && level->isBoostActive()) || boostButton_ || !resetButton_) return;
    boostButton_ = BoostButton::createBoostButtonNode(50, type, true);
    nodehelper::set(boostButton_)
        ->name("boostButton")
        ->add(Mvc::layer())
        ->offsetfrom(resetButton_, {0, -10}, {0, -1})
        ->addpos(offset)
        ->visible(resetButton_->isVisible());  // not behind the menu
    buttonhelper::set(boostButton_)->callback([type] { BoostButton::press(type); })->setsimplepopout();
    const auto leave = [this](muvex::Event*) {
        catchSecondTap(boostButton_);
        destroyBoostButton();
    };
    nodehelper::set(boostButton_)->registerEventListener(model::Boost::EVENT_BOOST_ACTIVATED, leave, true);
}

void Hud::destroyBoostButton() { fadeAway(std::exchange(boostButton_, nullptr)); }

}  // namespace dranbe::view
