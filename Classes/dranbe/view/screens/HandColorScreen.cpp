/*
 * Runs the screen where the hand's colour and the kind of sausage are chosen, on top of a level of
 * its own. show() fades, and behind the cover buildHandColorScreen() loads that level and lays an
 * overlay with the tones and perhaps the chooser over it. Choices go to the model at once and are
 * seen on the level's hand and sausage. Leaving fades again, unloads the level and loads the
 * latest one.
 */
#include "dranbe/view/screens/HandColorScreen.h"

#include "common/view/OnStage.h"
#include "common/view/screens/AnyTouch.h"
#include "dranbe/Mvc.h"
#include "dranbe/model/Choices.h"
#include "dranbe/model/LevelTable.h"
#include "dranbe/model/Model.h"
#include "dranbe/model/level/Level.h"
#include "dranbe/model/machinery/Props.h"
#include "dranbe/view/Flow.h"
#include "dranbe/view/Overlays.h"
#include "dranbe/view/screens/Sliders.h"
#include "muvex/controller/input/BackKey.h"
#include "muvex/model/core/vars/Cancellable.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "muvex/view/widgets/ScrollItemListWidget.h"
#include "pelkin/LoadingScene.h"

#include <functional>
#include <vector>

namespace dranbe::view {

using namespace engine;
using namespace muvex;

namespace {

void addSkinTones(Node* overlay) {
    // At 29 against a tone's 25 the ring shows 2 around it. Both are children of the overlay, so a
    // tone's position can be given to the ring as it is.
    Node* ring = spritehelper::newsprite("dottedCircle.png")->stw(29)->color(0x000000)->add(overlay)->get();
    std::vector<float> offsets;
    positionhelper::getEvenDistributionAroundCenter(offsets, 25, 10, std::ssize(model::SKIN_TONES));
    for (int i = 0; i < std::ssize(offsets); ++i) {
        spritehelper::newsprite("circle.png")->name("tone" + std::to_string(i))->stw(25)->color(model::SKIN_TONES[i]);
        Node* tone = spritehelper::helper()->add(overlay)->posrparent({0.5f, 0.4f})->addx(offsets[i])->get();
        if (i == model::getSkinToneIndex()) ring->setPosition(tone->getPosition());
        buttonhelper::set(tone)
            ->callback([i, ring, place = tone->getPosition()] {
                // The index is stored first, because getSkinTone() is read for the tint just
                // below.
                model::setSkinToneIndex(i);
                ring->setPosition(place);
                actionhelper::newaction()->tintto(0.5f, rgb(model::getSkinTone()))->run(flow()->getSausagePinNode());
            })
            ->touchareascale(1.4f)
            ->setsimplepopout();
    }
}

void addSausageChooser(Node* overlay, model::Level* level) {
    // On a screen of 400 by 800 this is the smaller of 120 and 88, so 88.
    const float side = std::min(0.15f * nodehelper::vs.height, 0.22f * nodehelper::vs.width);
    ScrollItemListWidget* chooser = createSlider({side, side}, 2, 2, [level](int index) {
        // On false the sausage on the pin is left alone; otherwise it is let go, to make way for
        // one of the chosen kind.
        if (!Mvc::model()->setDoubleSausageActive(index == 1)) return;
        level->releaseSausage();
    });
    chooser->setItemCreateFunc([side](int index) {
        Node* badge = spritehelper::newsprite(index == 0 ? "badges/singleSausage.png" : "badges/doubleSausage.png")
                          ->stw(side)
                          ->get();
        return createSliderItem(badge, side);
    });
    nodehelper::set(chooser)->name("sausageChooser")->anchor({0, 0})->add(overlay)->posrparent({0, 0.15f});
    // Keeps clear of the tones, which stand at 0.4 of the height. For a height of 800 and a side
    // of 120 the limit is 65, so the chooser moves down from 120; with a side of 88 the limit is
    // 129 and it stays.
    chooser->setPositionY(std::min(chooser->getPositionY(), 0.4f * overlay->getContentSize().height - 15 - 2 * side));
    // False is 0 and true is 1, which matches the badges above and the test for 1 in the callback.
    // It is set before build().
    chooser->setCurrentItemIndex(Mvc::model()->isDoubleSausageActive());
    chooser->build();
    level->setAllowDoubleLinked(true);
    // The hand keeps a sausage for a second, whatever is chosen meanwhile.
    model::every(0.2f, chooser, [level] {
        const model::Sausage* held = level->getPin()->getSausage();
        if (held && held->isDouble() != Mvc::model()->isDoubleSausageActive()) level->releaseSausage();
    });
}

// The cover is cancelled as soon as change() returns, so change has to finish its work within the
// call.
void changeBehind(int color, std::function<void()> change) {
    pelkin::LoadingScene::fade(
        [change = std::move(change)](Node*, Cancellable* cover) {
            change();
            cover->cancel();
        },
        0, rgba(color), nullptr);
}

void buildHandColorScreen() {
    Mvc::model()->loadLevel(model::LevelTable::unlisted("levelHandSelection"));
    model::Level* level = Mvc::model()->getLevel();
    if (!level) return;  // the level cards are shown
    flow()->destroyPauseButton();

    Node* overlay = addOverlay(9, "handColorScreen");
    // The overlay goes when the level goes, whoever unloads it. The lambda holds a reference, so
    // the node still exists then, even if it has already left its parent.
    removeWithLevel([overlay = RefPtr(overlay)] { overlay->removeFromParent(); });
    addSkinTones(overlay);
    if (Mvc::model()->isDoubleSausageEnabled()) addSausageChooser(overlay, level);
    // Comes after the chooser, which lets the level have double sausages.
    level->spawnSausage();
    addCross(overlay)->setColor(ColorRgb::BLACK);
    const auto leave = [overlay] {
        // A touch and the back key share this callback. Input stops before the fade begins, so
        // that a second touch does not start another change of level.
        common::stopInput(overlay);
        changeBehind(0xEBEBEB, [] {
            Mvc::model()->unloadLevel();
            Mvc::model()->loadLatestLevel(Mvc::model()->getLevelState());
        });
    };
    common::onFirstTouch(overlay, leave);
    backkey::closes(overlay, leave);
}

}  // namespace

void HandColorScreen::show() { changeBehind(0xFFFFFF, buildHandColorScreen); }

}  // namespace dranbe::view
