#pragma once

#include "muvex/model/entities/CollisionEntity.h"
#include "muvex/model/path/PathGenerators.h"
#include "muvex/model/path/PathPointObject.h"
#include "vashtel/model/planets/Candy.h"
#include "vashtel/model/planets/GravityArea.h"
#include "vashtel/model/walls/CollisionPath.h"

namespace engine {
class DrawNode;
}

namespace vashtel {

class Clock;
class Obstacle;
class PlanetAttachement;
class PlanetPassage;
class PowerupPickup;
class Star;

// One stop on the way: a solid core in a disc of gravity, with what lies on it. Planets are used again and again.
class Planet : public muvex::CollisionEntity,
               public muvex::PathPointAware,
               public muvex::PathCircleObject,
               public GravityArea {
public:
    static int CollisionType;
    static int PowerupCollisionType;
    static int WallLineCollisionType;
    static int WallCircleCollisionType;
    static int ON_PLANET_REMOVED_FROM_PATH;  // sender: the planet
    static int ON_PLANET_STARSCOLLECTED;

    static Planet* create(Candy::Color color, int uniqueNumber);
    static engine::Sprite* createInnerCircle();  // a picture of a core, in the present palette
    ~Planet() override;

    void createInnerCircle(Candy::Color color);  // its own core; once
    void recolorInnerCircle();
    int getUniqueNumber() const { return uniqueNumber_; }  // from 1; unlike the sequence it stays the same

    // --- Coming and going ---
    void setSequence(int sequence) { sequence_ = sequence; }
    int getSequence() const { return sequence_; }
    void setInitialGravityRadius(float radius) { initialGravityRadius_ = radius; }
    void setActive(bool active);
    bool isActive() const { return active_; }
    void setAddedToThePath(bool added) { addedToThePath_ = added; }
    bool isAddedToThePath() const { return addedToThePath_; }
    void removeFromPath() override;

    // --- Measures ---
    using Node::getPosition;
    engine::Vec2 getPosition() override { return Node::getPosition(); }
    float getRadius() override { return gravityRadius_; }
    void setCurrentGravityRadius(float radius);
    float getCoreRadius() const { return coreRadius_; }
    static constexpr float getOuterCoreRadius() { return 64; }                 // the core in the node's own units
    float getFullScale() const { return coreRadius_ / getOuterCoreRadius(); }  // also while its picture still grows
    Candy::Color getCandyColor() const { return candyColor_; }

    // --- Neighbours and walls ---
    void setMovingCW(bool clockwise);
    bool getMovingCW() const { return movingCW_; }
    void setForwardPlanetPassage(PlanetPassage* passage);
    void setBackwardPlanetPassage(PlanetPassage* passage);
    PlanetPassage* getForwardPlanetPassage() const { return forwardPassage_; }
    PlanetPassage* getBackwardPlanetPassage() const { return backwardPassage_; }
    Planet* getNextPlanet() const;
    void addCirclePath(CircleCollisionPath* path);
    void addLinePath(LineCollisionPath* path);
    engine::Vec2 getInnerLineStartPoint() const;  // the corner at the way out; (0, 0) without one
    void closeBackSide();
    bool isBackClosed() const { return backClosed_; }
    // Unseen walls along its rim, which the caller owns: one that stops everything, and one for loose things only.
    b2Body* createRing();
    b2Body* createFence();
    // An unseen ring that keeps the ship in. The planet owns a kept one, the caller any other.
    b2Body* createPlanetBorder(bool keep);

    // --- Gravity ---
    GravityArea* getGravityArea(const GravityAreaContext* context) override;
    void applyGravity(const engine::Node* node, engine::Vec2& force, float& angle) override;
    void setGravityAreaActive(bool) override { setPowerOn(false); }
    void setPowerOn(bool on);  // lights the arrows
    virtual void initGravitation();
    void initGravityLines();
    virtual void fadeOutGravityPointsBetween(const engine::Vec2&, const engine::Vec2&) {}  // this kind has none
    std::vector<engine::Node*> getPictures();                            // of the planet alone, each round its middle
    engine::Node* getGravityFrontNode() const { return gravityFront_; }  // null until a passage has left the planet

    // --- What lies on it ---
    bool hit(bool withStars);       // only the first one counts
    virtual void refreshStars() {}  // after each change of the gravity radius
    void addClock(Clock* clock);
    void addPowerupMushroom();
    const engine::RefVector<Star>& getStars() const { return stars_; }
    const engine::RefVector<PowerupPickup>& getPowerups() const { return powerups_; }
    void setObstacle(Obstacle* obstacle);
    Obstacle* getObstacle() const { return obstacle_; }
    void addPlanetAttachement(PlanetAttachement* attachment);
    void removePlanetAttachement(PlanetAttachement* attachment);
    const engine::RefVector<PlanetAttachement>& getPlanetAttachements() const { return attachments_; }

    void makeVisible() { show(true); }
    void makeInvisible() { show(false); }

private:
    Planet();
    void activate();
    void deactivate();
    void initCollision();
    void initStars();
    Star* placeStar(float angle);
    void burstStars();
    void createGravityNodes();
    void redrawCircleAndBorder();
    void show(bool visible);
    void tagWalls(LineCollisionPath* line);
    LineCollisionPath* getInnerLine() const;

    float gravityRadius_ = 0;
    float initialGravityRadius_ = 0;
    float coreRadius_ = 0;
    int sequence_ = 0;
    int uniqueNumber_ = 0;
    Candy::Color candyColor_ = Candy::Color::Green;
    bool active_ = false;
    bool addedToThePath_ = false;
    bool movingCW_ = true;
    bool backClosed_ = false;
    bool hit_ = false;

    engine::Sprite* core_ = nullptr;  // a child
    engine::RefPtr<muvex::ScreenObject> gravityBack_;
    engine::RefPtr<muvex::ScreenObject> gravityFront_;
    engine::DrawNode* rim_ = nullptr;      // in the back node
    engine::DrawNode* disc_ = nullptr;     // in the front node,
    std::vector<engine::Sprite*> arrows_;  // as are these

    engine::RefPtr<PlanetPassage> forwardPassage_;
    engine::RefPtr<PlanetPassage> backwardPassage_;
    engine::RefPtr<CircleCollisionPath> circle_;
    engine::RefVector<LineCollisionPath> lines_;
    b2Body* border_ = nullptr;

    engine::RefPtr<Obstacle> obstacle_;
    engine::RefVector<Star> stars_;
    engine::RefVector<Clock> clocks_;
    engine::RefVector<PowerupPickup> powerups_;
    engine::RefVector<PlanetAttachement> attachments_;
};

}  // namespace vashtel
