/*
 * Builds the menu over the main layer and turns taps on its rows into a level change, a boost or
 * another scene. The row of level cards is the anchor of the layout: the badges are placed below
 * it and the boosts above it, so it has to be made first. With a level loaded the menu can be
 * closed again, and the level's own buttons stay hidden until it leaves the scene. Choosing a
 * level goes through leaveFor, which cancels the running one, blocks further input and then wipes
 * to the new one.
 */
#include "dranbe/view/screens/PauseLayer.h"

#include "common/view/screens/AnyTouch.h"
#include "common/view/screens/Arrival.h"
#include "dranbe/Mvc.h"
#include "dranbe/model/Boost.h"
#include "dranbe/model/Model.h"
#include "dranbe/model/level/Level.h"
#include "dranbe/view/Flow.h"
#include "dranbe/view/MainLayer.h"
#include "dranbe/view/Overlays.h"
#include "dranbe/view/hud/BoostButton.h"
#include "dranbe/view/screens/LevelCards.h"
#include "dranbe/view/screens/Sliders.h"
#include "muvex/controller/input/BackKey.h"
#include "muvex/utils/RenderUtils.h"
#include "muvex/utils/render/SpriteUtils.h"

#include <string>
#include <vector>

namespace dranbe::view {

using namespace engine;
using namespace muvex;

using model::LevelState;

namespace {

// They would shine through the menu's own icons.
void showLevelButtons(bool shown) {
    // Looked up by name each time, since any of them may be absent.
    for (const char* name : {"pauseButton", "resetButton", "boostButton"}) {
        if (Node* button = Mvc::layer()->getChildByName(name)) button->setVisible(shown);
    }
}

// Until it has gone it keeps touches to itself, or a second tap would drop the sausage, and the back key: the level's
// own buttons are hidden for so long.
void closeMenu(Node* menu) {
    fadeAway(menu);
    nodehelper::set(menu)->swallowalltouches();
    backkey::waits(menu);
}

// A boost that is in stock and already active, or that can be activated now, closes the menu. With
// none left, no level or a refused activation the options scene opens instead. The count is tested
// first, so an empty stock never reaches activateBoost().
void useBoost(const model::Boost* boost) {
    model::Level* level = Mvc::model()->getLevel();
    if (boost->getCount() > 0 && level && (level->isBoostActive() || level->activateBoost(boost->getType()))) {
        return PauseLayer::tryHide();
    }
    flow()->createBoostOptionsScene(boost->getType());
}

}  // namespace

PauseLayer* PauseLayer::create(const LevelState& state, const LevelState& bossState) {
    auto* layer = autoreleased(new PauseLayer);
    nodehelper::set(layer)->size(Mvc::layer()->getContentSize())->zorder(9)->add(Mvc::layer());
    layer->addLevelCards(state);
    // The row of badges appears only once a boss has been beaten.
    if (bossState.latest > 0) layer->createBadgeSelectionSlider(bossState);
    // Without a level there is nothing to go back to, so neither a touch nor the back key closes
    // the menu.
    if (Mvc::model()->isLevelLoaded()) {
        common::onFirstTouch(layer, [layer] { closeMenu(layer); });
        backkey::closes(layer, [layer] { closeMenu(layer); });
        // A level that ends behind it may leave nothing to go back to.
        removeWithLevel([layer = RefPtr(layer)] { fadeAway(layer); });
    }
    return layer;
}

void PauseLayer::show(const LevelState& state, const LevelState& bossState) {
    tryHide();
    PauseLayer* layer = create(state, bossState);
    layer->setName("pauseLayer");
    addGradient(layer, rgba(0xFFFFFF, 0), rgba(0x02B6B4), rgba(0x2892C9, 150));
    layer->createBoostSelectionSlider();
    layer->addCornerIcons();
    common::answerAfter(layer, 0.3f);
    showLevelButtons(false);
    // latest reaches count when no level is left to win.
    const bool allWon = state.latest >= state.count && !Mvc::model()->isLevelLoaded();
    if (allWon && !Mvc::model()->isDoubleSausageEnabled()) flow()->createSplitSausageBadge();
}

// This menu gets no name, so find() and tryHide() don't see it, and it has neither boosts nor
// corner icons.
void PauseLayer::showCardsOnly(const LevelState& state, const LevelState& bossState) {
    PauseLayer* layer = create(state, bossState);
    // Two points over on each side: a layer of 400 x 800 gets a ground of 404 x 804. It lies at
    // -2, beneath the pale band of the badges at -1.
    const Rect ground({-2, -2}, layer->getContentSize() + Size(4, 4));
    primitivehelper::newprimitive()
        ->fillcolor(ColorRgbaF(rgb(0x16191C)))
        ->drawfillsquare(ground)
        ->zorder(-2)
        ->add(layer);
}

PauseLayer* PauseLayer::find() { return dynamic_cast<PauseLayer*>(Mvc::layer()->getChildByName("pauseLayer")); }

void PauseLayer::tryHide() {
    if (PauseLayer* menu = find()) closeMenu(menu);
}

void PauseLayer::onExit() {
    // find() uses the layer unchecked, so that is tested first. If find() gives another menu, that
    // one still needs the buttons hidden.
    if (Mvc::layer() && (!find() || find() == this)) showLevelButtons(true);
    Node::onExit();
}

void PauseLayer::addLevelCards(const LevelState& state) {
    cards_ = LevelCards::createLevelSelectionSlider(state);
    onSliderTap(cards_, [this, state](int index) {
        if (!Mvc::model()->canUnloadLevel()) return;
        // The card after the last level leads back to the first. With 30 levels the indices 0 to
        // 29 are levels and 30 is this card. It is tested before latest, which may have reached 30
        // too and would let it pass as a level.
        if (index == state.count) {
            cards_->autoScrollToPage(0, 0.5f);
            // The delay is as long as the scroll, so the row arrives before the wipe.
            leaveFor(Mvc::model()->getLevelMetaData(0), 0.5f);
        } else if (index <= state.latest) {
            leaveFor(Mvc::model()->getLevelMetaData(index), 0);
        }
    });
    nodehelper::set(cards_)->anchor({0, 0})->add(this)->pos(Vec2(getContentSize() - cards_->getContentSize()) / 2);
    // A current level of 0 counts as none: with latest at 7 the row opens at card 7.
    const int start = state.current == 0 ? state.latest : state.current;
    cards_->setCurrentItemIndex(start);
    cards_->build();
    cards_->autoScrollToPage(start, 0);
    // Called by hand, so that the first card in focus is handled without waiting for a scroll.
    cards_->getIndexListener()(start);
}

void PauseLayer::createBadgeSelectionSlider(const LevelState& bossState) {
    const float side = std::min(0.15f * nodehelper::vs.height, 0.22f * nodehelper::vs.width);
    // One place more than there are beaten bosses. With two beaten, 0 and 1 show their badges and
    // 2 the unknown one, which doesn't answer to taps.
    ScrollItemListWidget* badges = createSlider({side, side}, bossState.latest + 1, 2);
    badges->setItemCreateFunc([side, won = bossState.latest](int index) {
        const std::string name = index < won ? Mvc::model()->getBossLevels()[index].name : "unknownBadge";
        return createSliderItem(spritehelper::newsprite("badges/" + name + ".png")->name(name)->stw(side)->get(), side);
    });
    onSliderTap(badges, [this, won = bossState.latest](int index) {
        if (index < won && Mvc::model()->canUnloadLevel()) leaveFor(Mvc::model()->getBossLevels()[index], 0);
    });
    nodehelper::set(badges)->name("badgeList")->add(this)->offsetfrom(cards_, {0, -10}, {0, -1});
    badges->build();
    badges->autoScrollToPage(bossState.current, 0);

    // Measured after the row has been placed and built, since the band is drawn around its final
    // box.
    Rect band = badges->getBoundingBox();
    RenderUtils::addMargin(band, {0, 4});
    primitivehelper::newprimitive()
        ->fillcolor({1, 1, 1, 1})
        ->drawfillsquare(band)
        ->opacity(0.6f)
        ->zorder(-1)
        ->add(this);
}

void PauseLayer::createBoostSelectionSlider() {
    std::vector<const model::Boost*> boosts;
    for (const model::Boost* boost : Mvc::model()->getBoosts()) {
        if (boost->isEnabled()) boosts.push_back(boost);
    }
    constexpr float BOBBING = 14;  // how far the button in focus rises and swells
    // What is left above the cards, less the gap of 25 and the bobbing. In a layer 800 high with
    // cards up to 550 that is 211.
    const float room = getContentSize().height - cards_->getBoundingBox().getMaxY() - 25 - BOBBING;
    // Half the room, because the button in focus is drawn at twice its size. On a screen of 400 x
    // 800 with a room of 211 this is min(120, 72, 105.5) = 72.
    const float side = std::min({0.15f * nodehelper::vs.height, 0.18f * nodehelper::vs.width, room / 2});
    ScrollItemListWidget* slider = createSlider({side, side}, std::ssize(boosts), 2);
    // The list is copied into both callbacks, since they outlive this function.
    slider->setItemCreateFunc([side, boosts](int index) {
        return createSliderItem(BoostButton::createBoostButtonNode(side, boosts[index]->getType(), false), side);
    });
    onSliderTap(slider, [boosts](int index) { useBoost(boosts[index]); });
    nodehelper::set(slider)->name("boostList")->add(this)->offsetfrom(cards_, {0, 25}, {0, 1});
    slider->build();
}

void PauseLayer::addCornerIcons() {
    if (Mvc::model()->isLevelLoaded()) {
        // A button of its own, since the row of boosts may reach up to it.
        buttonhelper::set(addCross(this))->callback([this] { closeMenu(this); })->touchareascale(4)->registertouch();
    }
    spritehelper::newsprite("settingsIcon.png")->name("settingsButton")->stw(18)->anchor({0, 1})->add(this);
    // helper() goes on with the sprite just made, so no other may be made in between. The safe
    // area is taken off the height to keep the icon clear of a notch.
    Node* icon = spritehelper::helper()->posrparent({0.05f, 0.98f})->addy(-muvex::view::getSafeAreaTopHeight())->get();
    const auto openSettings = [icon] {
        if (!isCovered(icon)) flow()->createSettingsScene();
    };
    buttonhelper::set(icon)->callback(openSettings)->touchareascale(3)->setsimplepopout();
}

// The shield lies above the menu and holds touches and the back key during the delay, so that a
// second card can't be chosen after the level has been cancelled.
void PauseLayer::leaveFor(const model::LevelMetaData& meta, float delay) {
    Mvc::model()->cancelLevel();
    Node* shield =
        nodehelper::set(Node::create())->size(getContentSize())->zorder(10)->add(this)->swallowalltouches()->get();
    backkey::waits(shield);
    Mvc::model()->schedule(
        this, [this, meta] { wipeToLevel(this, meta); }, delay);
}

}  // namespace dranbe::view
