/*
 * Puts a cloud at a random place in a sky and sends it across in an endless loop. At the end of
 * each crossing it jumps back to the left and reshape draws a new opacity, size and height.
 */
#include "wires/view/Cloud.h"

#include "engine/base/Random.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/nodehelper.h"

#include <algorithm>

namespace wires {

using engine::uniformFloat;

Cloud* Cloud::addTo(engine::Node* sky) {
    auto* cloud = engine::autoreleased(new Cloud);
    const float skyWidth = sky->getContentSize().width;
    muvex::nodehelper::set(cloud)->init("cloud.png")->add(sky)->x(uniformFloat(0, skyWidth));
    // Only after the cloud has been added, since reshape reads the height and the children of its
    // parent.
    cloud->reshape();

    const float width = cloud->getContentSize().width;
    const auto comeBack = [cloud, width] {
        cloud->setPositionX(-width);
        cloud->reshape();
    };
    // Far enough to have left the sky altogether when it comes back.
    muvex::actionhelper* drift = muvex::actionhelper::newaction()->forever()->sequence();
    // With a sky of 400 and a cloud of 100, a crossing from -100 covers 550 and ends at 450.
    drift->moveby(uniformFloat(15, 25), engine::Vec2(skyWidth + 1.5f * width, 0))->func(comeBack);
    drift->end()->end()->run(cloud);
    return cloud;
}

void Cloud::reshape() {
    setOpacity(engine::uniformInt(50, 149));
    muvex::nodehelper::set(this)->stw(0.4f * muvex::nodehelper::vs.width)->scaleBy(uniformFloat(0.5f, 1));
    // The first height is always drawn; after ten the last one stands, even if crowded.
    for (int tries = 0; tries < 10 && (tries == 0 || isCrowded()); ++tries) {
        setPositionY(uniformFloat(0, getParent()->getContentSize().height));
    }
}

bool Cloud::isCrowded() const {
    return std::ranges::any_of(getParent()->getChildren(), [this](const engine::Node* other) {
        return other != this && other->getPosition().distance(getPosition()) < 60;
    });
}

}  // namespace wires
