#include "dranbe/view/effects/Sparkles.h"

#include "engine/base/Random.h"
#include "engine/scene/Sprite.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"

namespace dranbe::view {

using namespace engine;
using namespace muvex;

namespace {

void twinkle(Node* glint, float smallest, float largest, bool repeat, float firstDelay) {
    auto* chain = actionhelper::newaction();
    if (repeat) chain->forever();
    chain->sequence()->delay(repeat ? uniformFloat(0.5f, 1) : firstDelay)->func([=] {
        const Vec2 place{uniformFloat(0.2f, 0.8f), uniformFloat(0.2f, 0.8f)};
        nodehelper::set(glint)->stwparentaware(uniformFloat(smallest, largest))->posrparent(place);
    });
    chain->spawn()->sequence()->fadein(0.2f)->fadeout(0.4f)->end()->rotateby(0.6f, 180)->end();
    (repeat ? chain->end() : chain->removeself())->end()->run(glint);
}

}  // namespace

void addSparkleEffect(Node* parent, bool repeat) {
    twinkle(spritehelper::newsprite("boost/sparkle.png")->opacity(0)->add(parent)->get(), 10, 25, repeat, 0);
}

void addSnowflakeEffect(Node* parent, bool repeat) {
    Node* flake = spritehelper::newsprite("ai/snowflake.png")->color(0xDCFAFF)->opacity(0)->add(parent)->get();
    twinkle(flake, 5, 15, repeat, uniformFloat(0, 1));
}

}  // namespace dranbe::view
