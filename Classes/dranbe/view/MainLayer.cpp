#include "dranbe/view/MainLayer.h"

#include "engine/scene/DrawNode.h"
#include "muvex/utils/render/SpriteUtils.h"

namespace dranbe::view {

using namespace engine;
using namespace muvex;

bool MainLayer::init() {
    const float width = muvex::view::getVisibleRect(true).size.width;
    initWithLift(25 * 320 / width);
    effects_ = common::EffectManager::create(0.025f);
    if (const float band = muvex::view::getSafeAreaBottomHeight(); band > 1) {
        primitivehelper::newprimitive()
            ->fillcolor({0, 0, 0, 1})
            ->drawfillsquare({0, 0, width, band})
            ->zorder(500)
            ->add(this);
    }
    return true;
}

}  // namespace dranbe::view
