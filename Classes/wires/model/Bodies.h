#pragma once

#include <cstdint>
#include <optional>

class b2Body;
struct b2BodyDef;
struct b2Vec2;

namespace wires {

// What the things on the path all do with their bodies.

// Says what the body is, for those who touch it and for the filter, and what it meets.
void classifyBody(b2Body* body, int collisionType, uint16_t category, uint16_t mask);
void setDensity(b2Body* body, float density);

// A thin bar that moves: a link of a wire, a string of a net.
b2Body* createStrand(b2BodyDef definition, float metres, float density, float friction);
// Without a limit the two turn freely; else by so many degrees to either side.
void hinge(b2Body* a, b2Body* b, const b2Vec2& at, std::optional<float> limitDegrees = {});

// Holds a rider to a link as the two stand now.
void seatOnLink(b2Body* link, b2Body* rider);
void placeAboveLink(const b2Body* link, b2Body* rider, float units);
b2Body* riderOf(b2Body* link);  // null when there is none
void unseat(b2Body* rider);     // does nothing when it rides on nothing

}  // namespace wires
