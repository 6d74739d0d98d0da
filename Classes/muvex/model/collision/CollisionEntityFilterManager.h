#pragma once

#include <cstdint>

class b2Body;
struct b2Filter;

namespace muvex {

// Says who collides with whom: categories are what a body is, the mask is what it meets. Every call
// starts from the filter of the body's first fixture and writes the result to all of its fixtures.
class CollisionEntityFilterManager {
public:
    CollisionEntityFilterManager() = delete;

    static void assignGroup(b2Body* body, int group);
    static void setFilterToAllFixtures(b2Body* body, const b2Filter& filter);

    static void setCategory(b2Body* body, uint16_t bits);
    static void addCategory(b2Body* body, uint16_t bits);
    static void removeCategory(b2Body* body, uint16_t bits);
    static void addAllCategories(b2Body* body);
    static void removeAllCategories(b2Body* body);

    static void setMask(b2Body* body, uint16_t bits);
    static void addMask(b2Body* body, uint16_t bits);
    static void removeMask(b2Body* body, uint16_t bits);
    static void addAllMasks(b2Body* body);
    static void removeAllMasks(b2Body* body);
    static bool hasMask(b2Body* body, uint16_t bits);  // any of them
};

}  // namespace muvex
