#include "dranbe/view/MainLayer.h"

#include "common/view/screens/Backdrops.h"
#include "engine/scene/Sprite.h"
#include "muvex/utils/render/SpriteUtils.h"

#include <algorithm>
#include <array>

namespace dranbe::view {

using namespace engine;
using namespace muvex;

bool MainLayer::init() {
    const float width = muvex::view::getVisibleRect(true).size.width;
    initWithLift(25 * 320 / width);
    effects_ = common::EffectManager::create(0.025f);
    common::addUnsafeBand(this);
    return true;
}

// Painting the whole screen twice is dear where drawing is done in software.
void MainLayer::visit(Renderer* renderer, const Mat4& parentTransform, std::uint32_t parentFlags) {
    getBackground()->setVisible(!isFilledByBackdrop());
    WorldLayer::visit(renderer, parentTransform, parentFlags);
}

bool MainLayer::isFilledByBackdrop() const {
    const auto& things = getWorldNode()->getChildren();
    const auto* backdrop = things.empty() ? nullptr : dynamic_cast<const Sprite*>(things.front());
    if (!backdrop || !backdrop->isVisible() || backdrop->getDisplayedOpacity() < 255) return false;
    if (!backdrop->getTexture() || !backdrop->getTexture()->isOpaque()) return false;

    const Rect picture({}, backdrop->getContentSize());
    const Vec2 far(getContentSize());
    return std::ranges::all_of(std::array{Vec2(), Vec2(far.x, 0), Vec2(0, far.y), far}, [&](const Vec2& corner) {
        return picture.containsPoint(backdrop->convertToNodeSpace(convertToWorldSpace(corner)));
    });
}

}  // namespace dranbe::view
