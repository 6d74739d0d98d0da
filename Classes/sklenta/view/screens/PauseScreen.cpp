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

void PauseScreen::show(std::function<void()> onUndoLevel, std::function<void()> onTouch) {
    const auto build = [onUndoLevel, onTouch](Node* cover, Cancellable* handle) {
        constexpr float ARROW_GAP = 40;
        const float width = nodehelper::vs.width;
        Node* page = nodehelper::set(Node::create())->size(cover->getContentSize())->add(cover)->get();
        labelhelper::newlabel(18, "Paused")->maxLineWidth(0.75f * width)->name("paused")->add(page)->center(nullptr);
        Node* level = labelhelper::newlabel(12, "Level 1")->add(page)->posrparent({0.5f, 0.15f})->get();
        spritehelper::newsprite("arrow.png")->stw(0.05f * width)->add(page)->offsetfrom(level, {ARROW_GAP, 0}, {1, 0});
        Node* back = spritehelper::newsprite("arrow.png")->flipx()->stw(0.05f * width)->add(page)->get();
        nodehelper::set(back)->offsetfrom(level, {-ARROW_GAP, 0}, {-1, 0});
        buttonhelper::set(back)->callback(onUndoLevel)->setsimplepopout();
        nodehelper::set(page)->cascadeOpacity(true)->cameraMask(INTERFACE);

        common::clearsAway(page, [page, handle = RefPtr<Cancellable>(handle), onTouch] {
            actionhelper::newaction()->fadeout(0.25f)->run(page);
            if (handle->cancel()) onTouch();
        });
        common::answerAfter(page, 0.3f);
    };
    pelkin::LoadingScene::fade(build, 0, {0, 0, 0, 150}, nullptr, [](Node* cover) { cover->setCameraMask(INTERFACE); });
}

}  // namespace sklenta::view
