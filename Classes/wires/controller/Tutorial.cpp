/*
 * Switches the easy mode on and off and shows what goes with it: a hint, an explaining bubble and
 * a word of praise. The hint label doubles as the sign that the tutorial is running, so switching
 * on twice explains once, and switching off praises only a player who was in it. While it runs, a
 * listener watches the score and switches it off.
 */
#include "wires/controller/Tutorial.h"

#include "engine/files/KeyValueStore.h"
#include "muvex/model/events/EventDispatcher.h"
#include "muvex/model/state/GameLevelEvent.h"
#include "muvex/utils/VisibleRect.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/nodehelper.h"
#include "muvex/view/widgets/popups/ModalPopup.h"
#include "wires/Session.h"
#include "wires/model/Display.h"
#include "wires/model/Running.h"
#include "wires/view/screens/Overlay.h"

#include <box2d/box2d.h>

namespace wires {

using engine::Vec2;
using muvex::EventDispatcher;
using muvex::ModalPopup;
using muvex::nodehelper;

namespace {

constexpr const char* INFO_POPUP = "initInfoPopup";
constexpr int GRADUATION_SCORE = 4;

}  // namespace

void dismissPopup(const std::string& name) {
    // A node of that name that isn't a popup is left alone.
    if (auto* popup = dynamic_cast<ModalPopup*>(display().scene()->getChildByName(name))) popup->disappear();
}

Tutorial::~Tutorial() { EventDispatcher::deleteListeners(this); }

void Tutorial::setEnabled(bool enabled) {
    Wire::setIsGapWide(enabled);
    // Half the gravity goes with hops of 0.6 the force, so the bird falls more slowly and each tap
    // lifts it more gently. Switching off puts both back to 1.
    running::model().getPlayer()->getBody()->SetGravityScale(enabled ? 0.5f : 1);
    running::model().getPlayer()->setHopForceRatio(enabled ? 0.6f : 1);
    running::model().setEggsEnabled(!enabled);
    if (enabled) {
        // False when a hint is up already, which keeps a second listener and a second bubble away.
        if (setHint("")) explain();
        return;
    }
    // Stored at every switching off, whether or not the tutorial was running.
    engine::KeyValueStore::get().setInt(running::settings().tutorialKey, 1);
    // This can run from inside the score listener itself, which is among those deleted.
    EventDispatcher::deleteListeners(this);
    if (clearHint()) praise();
}

void Tutorial::explain() {
    EventDispatcher::registerListener(muvex::GameLevelEvent::EVENT_SCORE_CHANGED, this, [this](muvex::Event*) {
        // At least, not exactly, since several points can come at once: from 3, an increment of 5
        // gives 8 and still ends it.
        if (Session::getInstance()->getScene()->getScoreBar()->getScore() >= GRADUATION_SCORE) setEnabled(false);
    });
    auto* popup = engine::autoreleased(new ModalPopup);
    popup->registerSide(ModalPopup::Side::above, {0, 70});
    popup->registerSide(ModalPopup::Side::below, {0, -70});
    popup->init(running::model().getPlayer(), {170, 50},
                "The bird constantly moves from left to right. Tap to flap the wings.");
    nodehelper::set(popup)->name(INFO_POPUP)->zorder(50)->add(display().scene());
}

void Tutorial::praise() {
    dismissPopup(INFO_POPUP);
    engine::Node* label = addCaption(display().scene(), 32, "YOU GOT IT!");
    nodehelper::set(label)->zorder(100)->pos(muvex::VisibleRect::bottom() + Vec2(0, 30));
    // Grown, it still has to fit a narrow screen.
    const float grown = std::min(1.5f, nodehelper::getscaleforwidth(label, 0.95f * nodehelper::vs.width));
    muvex::actionhelper* show = muvex::actionhelper::newaction()->sequence();
    // It grows for half a second, stands for one, blinks for half, then swells and fades in a
    // quarter: 2.25 seconds until it removes itself.
    show->scaleto(0.5f, grown)->easeexpin()->delay(1)->blink(0.5f, 20);
    show->spawn()->scaleto(0.25f, 2.5f)->fadeout(0.25f)->end()->removeself()->end()->run(label);
}

bool Tutorial::setHint(const std::string&) {
    if (hint_) return false;
    hint_ = addCaption(display().scene(), 32, "");
    nodehelper::set(hint_)->zorder(100)->pos(muvex::VisibleRect::top() - Vec2(0, 50));
    muvex::actionhelper::newaction()->forever()->blink(3, 4)->end()->run(hint_);
    return true;
}

bool Tutorial::clearHint() {
    if (!hint_) return false;
    // The pointer is cleared along with the removal, as the label belongs to the scene and a later
    // setHint() has to find none.
    std::exchange(hint_, nullptr)->removeFromParent();
    return true;
}

}  // namespace wires
