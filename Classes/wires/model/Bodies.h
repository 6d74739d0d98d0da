#pragma once

#include <cstdint>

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
// Riders are held to their links by engine::physics::createSeat.
void placeAboveLink(const b2Body* link, b2Body* rider, float units);
b2Body* riderOf(b2Body* link);  // null when there is none
void unseat(b2Body* rider);     // does nothing when it rides on nothing

}  // namespace wires
