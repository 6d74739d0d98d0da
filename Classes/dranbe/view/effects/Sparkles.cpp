#include "dranbe/view/effects/Sparkles.h"

#include "common/view/effects/Sparkle.h"
#include "engine/base/Random.h"
#include "muvex/utils/render/SpriteUtils.h"

namespace dranbe::view {

using namespace engine;
using namespace muvex;

void addSparkleEffect(Node* parent, bool repeat) { common::Sparkle{"boost/sparkle.png"}.addTo(parent, repeat); }

void addSnowflakeEffect(Node* parent, bool repeat) {
    const float wait = uniformFloat(repeat ? 0.5f : 0, 1);
    common::Sparkle{"ai/snowflake.png", 5, 15}.addTo(parent, repeat, wait)->setColor(rgb(0xDCFAFF));
}

}  // namespace dranbe::view
