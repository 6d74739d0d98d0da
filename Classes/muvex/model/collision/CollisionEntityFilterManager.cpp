/*
 * Edits Box2D collision filters by copying one, changing a single field and writing it back. The
 * setters pass their change as a small function to changeFilter, and the "all" variants are plain
 * calls of the setters. Filters belong to fixtures and not to the body, so a body has to have its
 * shapes before these calls have an effect.
 */
#include "muvex/model/collision/CollisionEntityFilterManager.h"

#include "muvex/utils/Assertion.h"

#include <box2d/b2_body.h>
#include <box2d/b2_fixture.h>

namespace muvex {

namespace {

constexpr uint16_t ALL_BITS = 0xffff;

template <typename Change>
void changeFilter(b2Body* body, Change change, Assertion::Place place = Assertion::Place::current()) {
    if (!Assertion::make(body != nullptr, place) || !body->GetFixtureList()) return;
    b2Filter filter = body->GetFixtureList()->GetFilterData();
    change(filter);
    CollisionEntityFilterManager::setFilterToAllFixtures(body, filter);
}

}  // namespace

void CollisionEntityFilterManager::setFilterToAllFixtures(b2Body* body, const b2Filter& filter) {
    if (!body) return;
    for (b2Fixture* fixture = body->GetFixtureList(); fixture; fixture = fixture->GetNext()) {
        // Goes through SetFilterData because that also makes Box2D filter existing contacts again;
        // bodies that already touch then follow the new rule.
        fixture->SetFilterData(filter);
    }
}

void CollisionEntityFilterManager::assignGroup(b2Body* body, int group) {
    // The field has 16 bits, so the group must lie between -32768 and 32767. When two fixtures
    // share a group other than 0, it decides before categories and masks do.
    changeFilter(body, [=](b2Filter& filter) { filter.groupIndex = static_cast<int16_t>(group); });
}

void CollisionEntityFilterManager::setCategory(b2Body* body, uint16_t bits) {
    changeFilter(body, [=](b2Filter& filter) { filter.categoryBits = bits; });
}
void CollisionEntityFilterManager::addCategory(b2Body* body, uint16_t bits) {
    changeFilter(body, [=](b2Filter& filter) { filter.categoryBits |= bits; });
}
void CollisionEntityFilterManager::removeCategory(b2Body* body, uint16_t bits) {
    // The complement is computed as an int and cut back to 16 bits. Removing 0x0002 from 0x0007
    // leaves 0x0005.
    changeFilter(body, [=](b2Filter& filter) { filter.categoryBits &= static_cast<uint16_t>(~bits); });
}
void CollisionEntityFilterManager::addAllCategories(b2Body* body) { setCategory(body, ALL_BITS); }
void CollisionEntityFilterManager::removeAllCategories(b2Body* body) { setCategory(body, 0); }

void CollisionEntityFilterManager::setMask(b2Body* body, uint16_t bits) {
    changeFilter(body, [=](b2Filter& filter) { filter.maskBits = bits; });
}
void CollisionEntityFilterManager::addMask(b2Body* body, uint16_t bits) {
    changeFilter(body, [=](b2Filter& filter) { filter.maskBits |= bits; });
}
void CollisionEntityFilterManager::removeMask(b2Body* body, uint16_t bits) {
    changeFilter(body, [=](b2Filter& filter) { filter.maskBits &= static_cast<uint16_t>(~bits); });
}
void CollisionEntityFilterManager::addAllMasks(b2Body* body) { setMask(body, ALL_BITS); }
void CollisionEntityFilterManager::removeAllMasks(b2Body* body) { setMask(body, 0); }

bool CollisionEntityFilterManager::hasMask(b2Body* body, uint16_t bits) {
    if (!Assertion::make(body != nullptr) || !body->GetFixtureList()) return false;
    // One shared bit is enough: a mask of 0x0005 asked for 0x0006 gives true through 0x0004.
    // Asking for 0 gives false.
    return (body->GetFixtureList()->GetFilterData().maskBits & bits) != 0;
}

}  // namespace muvex
