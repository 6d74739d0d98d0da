/*
 * One invisible sprite serves for all flashes: each round waits, moves it to a new place and size
 * while it can't be seen, then lights it up.
 */
#include "common/view/effects/Sparkle.h"

#include "engine/base/Random.h"
#include "engine/scene/Node.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/spritehelper.h"

namespace common {

using engine::Node;
using engine::uniformFloat;

Node* Sparkle::addTo(Node* node, bool forever) const {
    // The pause is drawn once for each glint, so several on one node drift apart.
    return addTo(node, forever, forever ? uniformFloat(0.5f, 1) : 0);
}

Node* Sparkle::addTo(Node* node, bool forever, float wait) const {
    Node* glint = muvex::spritehelper::newsprite(picture)->name("sparkle")->opacity(0)->add(node)->get();
    // The widths are copied, as the action may outlive this Sparkle.
    const auto jump = [glint, least = minWidth, most = maxWidth] {
        const engine::Vec2 place{uniformFloat(0.2f, 0.8f), uniformFloat(0.2f, 0.8f)};
        muvex::nodehelper::set(glint)->stwparentaware(uniformFloat(least, most))->posrparent(place);
    };

    auto* twinkle = muvex::actionhelper::newaction();
    if (forever) twinkle->forever();
    twinkle->sequence()->delay(wait)->func(jump);
    // Fading in and out takes 0.2 + 0.4 seconds, as long as the half turn.
    twinkle->spawn()->sequence()->fadein(0.2f)->fadeout(0.4f)->end()->rotateby(0.6f, 180)->end();
    (forever ? twinkle->end() : twinkle->removeself())->end()->run(glint);
    return glint;
}

}  // namespace common
