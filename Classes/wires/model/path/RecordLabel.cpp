/*
 * Puts a small text node with a round body on the link halfway along a wire and lets it drop when
 * that wire calls its destroy callback. The path point is told of the label in hang(), and fall()
 * ends by asking the same point to remove it.
 */
#include "wires/model/path/RecordLabel.h"

#include "engine/physics/Joints.h"
#include "engine/scene/Label.h"
#include "muvex/model/collision/CollisionWorld.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/labelhelper.h"
#include "muvex/utils/stringhelper.h"
#include "wires/model/Bodies.h"
#include "wires/model/Running.h"
#include "wires/model/wire/Wire.h"
#include "wires/model/wire/WireLink.h"

namespace wires {

void RecordLabel::hang(Wire* wire, muvex::PathPoint* point) {
    auto* label = engine::autoreleased(new RecordLabel);
    label->init();
    label->setName(NAME);
    label->setContentSize({20, 20});
    label->setCascadeOpacityEnabled(true);
    label->hook().view().updatable();
    engine::Label* word = muvex::labelhelper::newlabel(16, muvex::stringhelper::get("ui", "record"))->get();
    word->enableOutline({58, 43, 77, 255}, 1);  // white alone is lost against clouds and the sun
    muvex::nodehelper::set(word)->add(label)->center(label);

    running::physicsWorld().createRoundBody(label, 10);
    b2Body* link = wire->getLinkByRatio(0.5f)->getBody();
    placeAboveLink(link, label->getBody(), 13);
    setDensity(label->getBody(), 0.005f);
    classifyBody(label->getBody(), 0, 0, 0);
    engine::physics::createSeat(link, label->getBody());
    label->syncPhysicsWithView();

    label->point_ = point;
    point->addObject(label);
    // The captured RefPtr keeps the label alive for as long as the wire holds the callback. A wire
    // that leaves its path without tearing clears the callback uncalled, so nothing falls then.
    wire->setOnDestroy([label = engine::RefPtr(label)] { label->fall(); });
}

void RecordLabel::fall() {
    unseat(getBody());  // a hit on the middle link has done that already
    // Removal waits for a quarter second of blinking and a quarter second of fading.
    const auto leave = [this] { point_->removeObject(this, true); };
    muvex::actionhelper::newaction()->sequence()->blink(0.25f, 20)->fadeout(0.25f)->func(leave)->end()->run(this);
}

void RecordLabel::removeFromPath() {
    freeBody();
    removeFromView();
}

}  // namespace wires
