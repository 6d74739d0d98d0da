#pragma once

#include "engine/math/Vec2.h"

#include <string>

namespace sklenta::model {

class Character;
class Collectible;
class Level;
class Polygon;

// All that the model tells of: whoever shows the race hears here what comes, goes and changes.
class Display {
public:
    virtual ~Display() = default;

    virtual void setCameraCenter(const engine::Vec2&) {}

    virtual void addCharacterToView(Character*) {}
    virtual void fadeOutCharacter(Character*) {}
    virtual void removeCharacterFromView(Character*) {}
    virtual void setBreaking(Character*, bool) {}
    virtual void driveOff(Character*) {}          // a van that has waited
    virtual void bump(const engine::Vec2&) {}     // the player's car and another one touch there
    virtual void cutBend(const engine::Vec2&) {}  // the player has driven round its inside, close to the mark there

    virtual void addPolygonToView(Polygon*) {}
    virtual void setPolygonActive(Polygon*, bool) {}
    virtual void removePolygonFromView(Polygon*) {}

    virtual void addCollectibleToView(Collectible*) {}
    virtual void setCollectibleActive(Collectible*, bool) {}
    virtual void takeCollectible(Collectible*) {}  // the player has; it goes next
    virtual void removeCollectibleFromView(Collectible*) {}

    virtual void startCountdown() {}
    // The player is over the line, or a van before anybody else; whether as the first.
    virtual void finishRace(Character*, bool) {}

    // Written on the road where the level's cursor stands.
    virtual void addPathText(Level*, const std::string&) {}
    virtual void addBouncePathText(Level*, const std::string&) {}
    virtual void addFinishLine(Level*) {}
};

}  // namespace sklenta::model
