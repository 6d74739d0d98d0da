#include "sklenta/view/screens/PauseScreen.h"

#include "common/view/screens/AnyTouch.h"
#include "common/view/screens/Arrival.h"
#include "engine/scene/Label.h"
#include "muvex/model/core/vars/Cancellable.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "pelkin/LoadingScene.h"
#include "sklenta/view/Masks.h"

namespace sklenta::view {

using namespace engine;
using namespace muvex;

void PauseScreen::show(int level, std::function<void()> onUndoLevel, std::function<void()> onTouch) {
    const auto build = [level, onUndoLevel, onTouch](Node* cover, Cancellable* handle) {
        constexpr float ARROW_GAP = 40;
        const float width = nodehelper::vs.width;
        Node* page = nodehelper::set(Node::create())->size(cover->getContentSize())->add(cover)->get();
        labelhelper::newlabel(18, "Paused")->maxLineWidth(0.75f * width)->name("paused")->add(page)->center(nullptr);
        Node* name =
            labelhelper::newlabel(12, "Level " + std::to_string(level))->add(page)->posrparent({0.5f, 0.15f})->get();
        spritehelper::newsprite("arrow.png")->stw(0.05f * width)->add(page)->offsetfrom(name, {ARROW_GAP, 0}, {1, 0});
        Node* back = spritehelper::newsprite("arrow.png")->flipx()->stw(0.05f * width)->add(page)->get();
        nodehelper::set(back)->offsetfrom(name, {-ARROW_GAP, 0}, {-1, 0});
        const auto resume = [page, handle = RefPtr<Cancellable>(handle), onTouch] {
            if (!handle->cancel()) return;
            actionhelper::newaction()->fadeout(0.25f)->run(page);
            onTouch();
        };
        const auto undo = [onUndoLevel, resume] {
            onUndoLevel();
            resume();
        };
        buttonhelper::set(back)->callback(undo)->setsimplepopout();
        nodehelper::set(page)->cascadeOpacity(true)->cameraMask(INTERFACE);
        common::clearsAway(page, resume);
        common::answerAfter(page, 0.3f);
    };
    pelkin::LoadingScene::fade(build, 0, {0, 0, 0, 150}, nullptr, [](Node* cover) { cover->setCameraMask(INTERFACE); });
}

}  // namespace sklenta::view
