/*
 * Makes an autoreleased picture and turns angle and radius into its position; the caller must add
 * it to a parent to keep it.
 */
#include "vashtel/model/orbits/Satellite.h"

#include "muvex/utils/ContentLoader.h"

namespace vashtel {

int Satellite::CollisionType = -1;

Satellite* Satellite::create(const std::string& picture, float radius, float angle) {
    auto* satellite = engine::autoreleased(new Satellite);
    muvex::ContentLoader::init(satellite, picture);
    satellite->setPosition(engine::Vec2::forAngle(angle) * radius);
    return satellite;
}

}  // namespace vashtel
