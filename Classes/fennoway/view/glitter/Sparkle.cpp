/*
 * Adds one sprite that repeats a short glint by itself, with a new random size and place each
 * time.
 */
#include "fennoway/view/glitter/Sparkle.h"

#include "engine/base/Random.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/spritehelper.h"

namespace fennoway {

void addSparkle(engine::Node* on, float minWidth, float maxWidth) {
    engine::Node* sparkle = muvex::spritehelper::newsprite("sparkle.png")->opacity(0)->add(on)->get();
    const auto jump = [=] {
        muvex::nodehelper::set(sparkle)->stwparentaware(engine::uniformFloat(minWidth, maxWidth));
        muvex::nodehelper::set(sparkle)->posrparent(
            {engine::uniformFloat(0.2f, 0.8f), engine::uniformFloat(0.2f, 0.8f)});
    };
    // The jump comes while the sprite is fully transparent, so it isn't seen. A round takes 0.85
    // s: 0.25 of waiting, then 0.6 in which the fades and the half turn run side by side.
    muvex::actionhelper* steps = muvex::actionhelper::newaction()->forever()->sequence()->delay(0.25f)->func(jump);
    steps->spawn()->sequence()->fadein(0.2f)->fadeout(0.4f)->end()->rotateby(0.6f, 180)->end();
    steps->end()->end()->run(sparkle);
}

}  // namespace fennoway
