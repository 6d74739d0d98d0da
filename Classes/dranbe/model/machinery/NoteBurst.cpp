/*
 * Sends a picked note flying from an instrument when something touches it. The note's node in the
 * display doubles as the mark that it is out: sendNote adds it, a running action animates it, and
 * the action's last step removes it, so that the note can be picked again.
 */
#include "dranbe/model/machinery/NoteBurst.h"

#include "dranbe/model/Display.h"
#include "dranbe/model/Voices.h"
#include "dranbe/model/machinery/Props.h"
#include "dranbe/model/physics/Physics.h"
#include "engine/base/Random.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"

#include <utility>

namespace dranbe::model {

using namespace engine;
using namespace muvex;

namespace {

void sendNote(Obstacle* note, Obstacle* instrument, const NoteBurst& burst) {
    if (note->getImagePath().empty() || display()->getObstacleNode(note)) return;
    display()->addObstacleToView(note);
    Node* node = nodeOf(note);
    const Size size = instrument->getSize();
    // With a drop of 0.25 and an instrument 100 points high, it starts 25 points below the middle.
    const Vec2 shift(burst.scatter * uniformFloat(-1, 1), -burst.drop * size.height);
    node->setPosition(nodeOf(instrument)->getPosition() + shift);
    // Taken before the node is shrunk, since the flight grows back to it.
    const float scale = node->getScale();
    if (!burst.seenWaiting) node->setScale(0);

    const Vec2 way(size.width * uniformFloat(-0.4f, 0.4f), 0.2f * nodehelper::vs.height);
    auto* action = actionhelper::newaction()->sequence();
    // A note that was seen waiting vanishes here, so that it too grows from nothing as it sounds.
    // With the default times it is gone after 3 seconds at the latest.
    action->delay(uniformFloat(0, burst.longestWait))->scaleto(0, 0)->func(playMusicNoteSound);
    action->spawn()->scaleto(burst.flight, scale)->easeelasticout()->moveby(burst.flight, way)->easebackout()->end();
    action->spawn()->fadeout(burst.fade)->scaleto(burst.fade, 0)->end();
    action->func([note] { display()->removeObstacleFromView(note); })->end()->run(node);
}

}  // namespace

void burstNotesOnTouch(Obstacle* instrument, std::vector<Obstacle*> notes, const NoteBurst& burst) {
    b2::contacts()->registerBeginContactListener(instrument, [instrument, notes = std::move(notes), burst](Ref*) {
        sendNote(pickOne(notes), instrument, burst);
    });
}

}  // namespace dranbe::model
