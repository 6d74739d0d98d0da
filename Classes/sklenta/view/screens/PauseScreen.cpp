/*
 * Puts the pause page on the cover that LoadingScene::fade passes to the builder. The word, the
 * level label and the arrows all hang on one page node, so a single action can fade them together.
 * An arrow runs the caller's step and then redraws from what the caller reports, as no level
 * number is kept here. Leaving goes through the cover's handle first and calls onTouch after that.
 */
#include "sklenta/view/screens/PauseScreen.h"

#include "common/view/screens/AnyTouch.h"
#include "engine/scene/Label.h"
#include "muvex/model/core/vars/Cancellable.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "pelkin/LoadingScene.h"
#include "sklenta/view/Masks.h"

namespace sklenta::view {

using namespace engine;
using namespace muvex;

namespace {

// Looks its nodes up by name, so the label and both arrows must already be on the page under these
// names.
void showLevel(Node* page, const PauseScreen::Levels& levels) {
    constexpr float LEADS_NOWHERE = 0.25f;
    const int level = levels.chosen();
    static_cast<Label*>(page->getChildByName("level"))->setString("Level " + std::to_string(level));
    // An arrow with nowhere to lead is dimmed, not disabled, and its callback stays in place. With
    // level 1 and last 3, undo is faint and advance is full.
    nodehelper::set(page->getChildByName("undo"))->opacity(level > 1 ? 1 : LEADS_NOWHERE);
    nodehelper::set(page->getChildByName("advance"))->opacity(level < levels.last ? 1 : LEADS_NOWHERE);
}

void addLevels(Node* page, const PauseScreen::Levels& levels) {
    constexpr float GAP = 40, FINGER = 4;  // the arrows are small
    Node* name = labelhelper::newlabel(12, "Level 1")->name("level")->add(page)->posrparent({0.5f, 0.15f})->get();
    for (const auto& [arrowName, side, step] :
         {std::tuple("undo", -1.0f, levels.undo), {"advance", 1.0f, levels.advance}}) {
        Node* arrow = spritehelper::newsprite("arrow.png")->flipx(side < 0)->name(arrowName)->add(page)->get();
        nodehelper::set(arrow)->stw(0.05f * nodehelper::vs.width)->offsetfrom(name, {side * GAP, 0}, {side, 0});
        // The step comes first because showLevel asks chosen() again. Levels is captured by value,
        // since the callback outlives this call.
        const auto choose = [page, levels, step] {
            step();
            showLevel(page, levels);
        };
        buttonhelper::set(arrow)->callback(choose)->touchareascale(FINGER)->setsimplepopout();
    }
    // Replaces the placeholder text and sets the first opacities, which needs both arrows from the
    // loop.
    showLevel(page, levels);
}

}  // namespace

void PauseScreen::show(const Levels& levels, std::function<void()> onTouch) {
    const auto build = [levels, onTouch](Node* cover, Cancellable* handle) {
        Node* page = nodehelper::set(Node::create())->size(cover->getContentSize())->add(cover)->get();
        Node* word = labelhelper::newlabel(18, "Paused")->maxLineWidth(0.75f * nodehelper::vs.width)->get();
        nodehelper::set(word)->name("paused")->add(page)->center(nullptr);
        addLevels(page, levels);
        const auto resume = [page, handle = RefPtr<Cancellable>(handle), onTouch] {
            // A handle that can't be cancelled ends it here, so neither the fade nor onTouch runs.
            if (!handle->cancel()) return;
            actionhelper::newaction()->fadeout(0.25f)->run(page);
            onTouch();
        };
        nodehelper::set(page)->cascadeOpacity(true)->cameraMask(INTERFACE);
        common::clearsAway(page, resume);
    };
    pelkin::LoadingScene::fade(build, 0, {0, 0, 0, 150}, nullptr, [](Node* cover) { cover->setCameraMask(INTERFACE); });
}

}  // namespace sklenta::view
