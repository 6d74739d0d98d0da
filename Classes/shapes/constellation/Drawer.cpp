/*
 * Builds its lines anew at each draw from the stars' current positions, so clear() has to come
 * first. Surplus entries of the longer list are skipped, but each linked index must itself exist
 * in starNodes.
 */
#include "shapes/constellation/Drawer.h"

#include "engine/app/Director.h"

namespace shapes {

Drawer* Drawer::create() {
    auto* drawer = new Drawer;
    return engine::created(drawer, drawer->init());
}

void Drawer::draw(engine::Renderer* renderer, const engine::Mat4& transform, std::uint32_t flags) {
    clear();
    setLineWidth(3 * engine::Director::get().getContentScaleFactor());
    for (std::size_t i = 0; i < std::min(starNodes.size(), links.size()); ++i) {
        for (int j : links[i]) drawLine(starNodes[i]->getPosition(), starNodes[j]->getPosition(), {1, 1, 1, 0.1f});
    }
    DrawNode::draw(renderer, transform, flags);
}

}  // namespace shapes
