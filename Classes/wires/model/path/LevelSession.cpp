/*
 * Runs what happens by itself in a level: a repeating storm in the rainy city, and at night owls
 * that move across the gap in the nearest wire. Both are chains of delays on weather_ in which the
 * last link starts the next round. The callbacks hold a bare pointer to the session, so destroy,
 * which the destructor calls too, has to take weather_ out of the scene. Random choices come from
 * the generator handed to create.
 */
#include "wires/model/path/LevelSession.h"

#include "engine/base/Random.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/spritehelper.h"
#include "muvex/view/MultiParallaxViewLayer.h"
#include "wires/model/Display.h"
#include "wires/model/GameplayModel.h"
#include "wires/model/Running.h"
#include "wires/model/wire/Wire.h"
#include "wires/model/wire/WireBird.h"

namespace wires {

using muvex::actionhelper;

LevelSession* LevelSession::create(LevelType type, muvex::random::Generator* generator) {
    auto* session = engine::autoreleased(new LevelSession);
    session->type_ = type;
    session->generator_ = generator;
    return session;
}

LevelSession::~LevelSession() { destroy(); }

void LevelSession::start() {
    energy_ = 1;
    if (type_ == LevelType::RainyCity) createThunderLayer();
    if (type_ != LevelType::NightOwls) return;
    weather_ = engine::Node::create();
    display().overlayLayer()->addChild(weather_);
    createBirdsMoveAction();
}

void LevelSession::destroy() {
    // The fields are emptied first, so a second call finds nothing to do.
    if (const auto weather = std::exchange(weather_, nullptr)) weather->removeFromParent();
    if (const auto bolt = std::exchange(bolt_, nullptr)) bolt->removeFromParent();
}

// --- The storm ---

void LevelSession::createThunderLayer() {
    weather_ = engine::ColorLayer::create({255, 255, 255, 0});
    weather_->setName(THUNDER_NAME);
    weather_->setVisible(false);
    display().overlayLayer()->addChild(weather_, 50);
    createThunderAction();
}

// A faint flash warns the player. Between storms the layer is hidden: clear, it would still cost a screen to draw.
void LevelSession::createThunderAction() {
    actionhelper* storm = actionhelper::newaction()->sequence();
    // From showing the layer to the strike takes 0.25 + 0.5 + 0.5 + 0.2 = 1.45 s, which is the
    // time the player has after the warning begins.
    storm->delay(engine::uniformFloat(generator_->twister, 5, 15))->show();
    storm->fadeto(0.25f, 80)->fadeout(0.5f)->delay(0.5f);
    storm->fadein(0.2f)->func([this] { strikeLightning(); })->fadeout(0.5f)->hide();
    // A new sequence instead of a repeated one, so that each storm draws its own delay.
    storm->func([this] { createThunderAction(); })->end()->run(weather_);
}

void LevelSession::strikeLightning() {
    engine::Node* sky = display().background();
    bolt_ = muvex::spritehelper::newsprite("bg/lighteningLine.png")->name("lightning")->add(sky)->center(sky)->get();
    muvex::nodehelper::set(bolt_)->stw(muvex::nodehelper::vs.width / 2);
    // The bolt removes itself after half a second; bolt_ is kept so that destroy can take it away
    // sooner.
    actionhelper::newaction()->sequence()->fadeout(0.5f)->removeself()->end()->run(bolt_);
    for (const auto& wire : running::model().getAllWires()) {
        if (wire->getActive()) wire->electrify();
    }
}

// --- The owls ---

Wire* LevelSession::getTopMostWire() const {
    Wire* top = nullptr;
    for (const auto& wire : running::model().getAllWires()) {
        // PathSession numbers the wires in the order it lays them, so the lowest number comes
        // first. If wires 3, 4 and 5 exist and 3 has no links, the answer is 4.
        if (wire->hasWireLinks() && (!top || wire->getSequence() < top->getSequence())) top = wire;
    }
    return top;
}

void LevelSession::createBirdsMoveAction() {
    // Fires once. Each way through wakeAnOwl leads back here, after another second if the gap was
    // wide enough, and a way that did not would end the moves for good.
    weather_->scheduleOnce("wake", 5, [this](float) { wakeAnOwl(); });
}

void LevelSession::wakeAnOwl() {
    Wire* wire = getTopMostWire();
    const muvex::Range<int> gap = wire ? wire->getGapLinkIndex() : muvex::Range<int>();
    // A gap from 4 to 5 is too narrow to cross, so it is tried again later.
    if (gap.max - gap.min < 2) return createBirdsMoveAction();

    const BirdWirePositions beside = wire->getBirdsClosestToWireGap();
    // The coin is tossed before the left side is looked at, so a number is drawn either way.
    // Without a bird on the left the right one is taken.
    const bool left = engine::uniformInt(generator_->twister, 0, 1) == 0 && beside.left;
    const auto& chosen = left ? beside.left : beside.right;
    if (chosen && chosen->bird) chosen->bird->makeAngry();
    weather_->scheduleOnce("cross", 1, [=, this](float) {
        // The angry owl gives a second's notice, in which the wire may have been passed or lost.
        // The old pointer is therefore compared before it is used.
        if (wire == getTopMostWire()) crossTheGap(wire, gap, left);
        createBirdsMoveAction();
    });
}

void LevelSession::crossTheGap(Wire* wire, const muvex::Range<int>& gap, bool fromTheLeft) {
    // Asked again, because the birds may have changed within that second.
    const BirdWirePositions beside = wire->getBirdsClosestToWireGap();
    auto owl = fromTheLeft ? beside.left : beside.right;
    if (!owl || !owl->bird) return;
    // The distance is now counted from the far end: with a gap from 10 to 16 and a distance of 2,
    // an owl from the left goes to 14, one from the right to 12.
    owl->linkIndex = fromTheLeft ? gap.max - owl->distance : gap.min + owl->distance;
    moveBird(*owl);
}

void LevelSession::moveBird(const BirdWirePosition& position) {
    // The seat comes first, since the animation heads for the position that the bird's body has by
    // then.
    position.wire->setBirdPosition(position);
    position.bird->animateToCurrentBodyPosition();
}

}  // namespace wires
