/*
 * Maps a game's body types to Box2D category bits, and builds from them the masks that say which
 * types a body meets. getBit gives a type its bit, getBits joins those of a list, and
 * CollisionEntityFilterManager applies the result to the body.
 */
#include "common/physics/ContactFilter.h"

#include "muvex/model/collision/CollisionEntityFilterManager.h"
#include "muvex/utils/Assertion.h"

#include <box2d/b2_body.h>
#include <box2d/b2_fixture.h>

#include <algorithm>

namespace common {

using muvex::CollisionEntityFilterManager;

void ContactFilter::setContactType(b2Body* body, Type type) const {
    CollisionEntityFilterManager::addAllMasks(body);
    CollisionEntityFilterManager::setCategory(body, getBit(type));
}

ContactFilter::Type ContactFilter::getContactType(const b2Body* body) const {
    const b2Fixture* fixture = body ? body->GetFixtureList() : nullptr;
    // Only the first fixture in the body's list is read. No body, no fixture, or a category that
    // isn't exactly one type's bit gives unknownType.
    for (Type type = 0; fixture && type < settings_.types; ++type) {
        if (fixture->GetFilterData().categoryBits == getBit(type)) return type;
    }
    return settings_.unknownType;
}

void ContactFilter::addContactWith(b2Body* body, const std::vector<Type>& types) const {
    CollisionEntityFilterManager::addMask(body, getBits(types));
}

void ContactFilter::removeContactWith(b2Body* body, const std::vector<Type>& types) const {
    CollisionEntityFilterManager::removeMask(body, getBits(types));
}

void ContactFilter::setContactOnlyWith(b2Body* body, const std::vector<Type>& types) const {
    CollisionEntityFilterManager::setMask(body, getBits(types));
    // This replaces a type that setContactType gave before.
    if (settings_.onlyWithSetsLastType) CollisionEntityFilterManager::setCategory(body, getBit(settings_.types - 1));
}

std::uint16_t ContactFilter::getBit(Type type) const {
    if (!muvex::Assertion::make(type >= 0 && type < settings_.types && type < 16)) return 0;
    const auto place = std::ranges::find(settings_.listing, type) - settings_.listing.begin();
    // By number, type 2 gets 0x2000. With a listing that begins 3, 0, type 3 gets 0x8000 and type
    // 0 gets 0x4000.
    return static_cast<std::uint16_t>(0x8000 >> (settings_.listing.empty() ? type : place));
}

std::uint16_t ContactFilter::getBits(const std::vector<Type>& types) const {
    std::uint16_t bits = 0;
    for (const Type type : types) bits |= getBit(type);
    return bits;
}

}  // namespace common
