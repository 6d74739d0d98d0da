#pragma once

#include "muvex/model/core/vars/ExpandingObjectCache.h"
#include "vashtel/model/GameMode.h"
#include "vashtel/model/ship/Orbiter.h"

#include <array>

namespace engine {
class MotionStreak;
}
namespace muvex {
class Particle;
}

namespace vashtel {

class ShipPowerup;
class ShipPropeller;

enum class PowerupType { AutoAdvance, AddBoostPassages, FullEnergy, KickBoost, CornerBoost };

// The player's ship. With power on it is tethered to its planet and driven round; without, it flies on freely.
class Ship : public Orbiter {
public:
    static int CollisionType;
    static int EVENT_SHIP_INDEX_CHANGED;  // sender: the boxed index
    static int EVENT_SHIP_DESTROYED;      // sender: the ship

    ~Ship() override;
    bool init() override;
    void initMotionStreak();  // once it is in the view
    void initCollision() override;
    void update(float dt) override;
    void respawn();

    // --- Looks ---
    void setShipIndex(int index);
    int getShipIndex() const { return shipIndex_; }
    static std::string getShipTexturePath(int /* index */ = 0) { return "playerCircle.png"; }
    void setCharacterSprite(const std::string& path);
    void setMotionStreakActive(bool active);
    void setShredParticleEnabled(bool enabled);
    void setPowerupParticleEnabled(bool enabled);

    // --- Power ---
    // A power-up may refuse what comes from the user. With `keepWhileHeld` power stays on under the player's finger.
    void setPowerOn(bool on, bool fromUser, bool keepWhileHeld);
    void attachToPlanet(Planet* planet) override;
    void setInvisiblePlanetBorder(bool on);
    void moveWithin(Planet* planet);  // wholly, by the shortest way
    // Before a ring closes round the planet. Its straight sides lie up to 0.7 % of the radius inside the rim: a ship
    // between the two would be pushed out, even through a wall.
    void moveOffRim(Planet* planet);
    void setActive(bool active);  // tethered to the first planet, and with weight
    bool isActive() const override { return active_; }
    void setApplyForce(bool apply) { applyForce_ = apply; }  // only noted: the propeller goes by the power
    bool isApplyForce() const { return applyForce_; }
    void setPropeller(ShipPropeller* propeller);
    ShipPropeller* setDefaultShipPropeller();
    ShipPropeller* getPropeller() const { return propeller_; }
    void setActiveGravityArea(GravityArea* area) override;
    void setPlanetSequence(int sequence) override;

    // --- Speed, in metres a second ---
    float getMaxSpeed() const override { return baseMaxSpeed_ + extraSpeed_; }
    void setExtraSpeed(float speed);  // only ever raises it
    void capExtraSpeed(float speed);  // to what that whole speed needs
    void applyTwitchForce(float speed) { extraSpeed_ = speed; }
    virtual void setMaxSpeedWithWallEnergy(float) {}  // every frame; this ship gains nothing from walls

    // --- Contacts ---
    void handleCollision(muvex::CollisionEntityHolder* other, b2Body* otherBody) override;
    bool isShreddingWall();
    muvex::CollisionEntity* getWallCollisionEntity() const { return wall_; }  // null unless it touches one
    const engine::Vec2& getWallCollisionNormal() const { return wallNormal_; }

    // --- Power-ups: one at a time, and each protects the ship ---
    void activatePowerup(PowerupType type, bool extend);
    void activatePowerup(int type, bool extend) { activatePowerup(static_cast<PowerupType>(type), extend); }
    void removePowerup();
    bool isPowerupActive() const;
    ShipPowerup* getPowerup() const { return powerup_; }

    // --- The end. `reason` goes to the game-over screen; with `force` no power-up helps. ---
    void scheduleDestroyToPieces(bool force, engine::Ref* reason);  // safe inside a contact
    void destroyToPieces(bool force, engine::Ref* reason);
    void destroyDueToOutOfTime();
    bool isDestroyed() const { return destroyed_; }
    const engine::Vec2& getKnock() const { return knock_; }  // away from what has destroyed it; (0, 0) when time is up
    static void showGameOverAfter(float seconds, GameOverReason reason, engine::Ref* sender);

protected:
    Ship();

private:
    void enterPlanet();
    void headForWayOut();
    void moveWithin(Planet* planet, float farthest);
    bool isUnderAutopilot() const;  // which takes no orders from the player
    void moveStreaks();
    void touchWall(muvex::CollisionEntityHolder* wall, b2Body* body);
    bool hasHitCorner(Planet* planet, b2Body* wall);
    void boostRoundCorner();
    void install(ShipPowerup* powerup);
    void burst();

    engine::RefPtr<ShipPropeller> propeller_;
    engine::RefPtr<ShipPowerup> powerup_;
    std::array<engine::RefPtr<engine::MotionStreak>, 3> streaks_;
    engine::RefPtr<muvex::Particle> sparks_;
    engine::RefPtr<muvex::Particle> powerupTrail_;
    engine::RefPtr<muvex::ExpandingObjectCache<engine::Ref*>> pieces_;
    engine::Sprite* character_ = nullptr;  // a child
    b2Body* planetBorder_ = nullptr;
    muvex::CollisionEntity* wall_ = nullptr;
    engine::Vec2 wallNormal_;
    engine::Vec2 knock_;
    int64_t lastWallContact_ = 0;  // milliseconds
    float baseMaxSpeed_ = 0;
    float extraSpeed_ = 0;
    int shipIndex_ = 0;
    bool active_ = false;
    bool applyForce_ = false;
    bool destroyed_ = false;
    bool userPowerHeld_ = false;
    bool inBoostPassage_ = false;
    bool streaksActive_ = false;
};

}  // namespace vashtel
