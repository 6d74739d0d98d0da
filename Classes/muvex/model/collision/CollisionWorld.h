#pragma once

#include "engine/math/Vec2.h"
#include "muvex/model/collision/BodyDefinition.h"
#include "muvex/model/collision/CollisionWorldTimeStepSupplier.h"
#include "muvex/model/collision/PhysicsUnits.h"
#include "muvex/model/state/GameplayBootstrapObject.h"

#include <cstdint>
#include <memory>
#include <vector>

class b2Body;
class b2Draw;
class b2MouseJoint;
class b2World;

namespace engine {
class Node;
class Touch;
}  // namespace engine

namespace muvex {

class CollisionEntity;
class MainGameLoop;
template <typename T>
class LoopableAdditionContext;

// The one physics world of a session. It steps at a fixed rate from the session's loop, ahead of
// everything else there.
class CollisionWorld : public engine::Ref, public GameplayBootstrapObject {
public:
    // For a world outside a session: ready for bodies, but it stands still until it is set running.
    static CollisionWorld* create(MainGameLoop* loop, const engine::Vec2& gravity = {});
    CollisionWorld();
    ~CollisionWorld() override;

    void bootstrap() override;  // makes the physics world and starts stepping
    virtual void init(MainGameLoop*);
    b2World* getWorld() const { return world_.get(); }  // null before init()
    b2Body* getGroundBody() const { return ground_; }   // static, at the origin

    virtual void update(float dt);
    // Without a context or a loop it runs first on the session's loop.
    virtual void setRunning(bool running, LoopableAdditionContext<float>* context = nullptr,
                            MainGameLoop* loop = nullptr);
    virtual bool getRunning() { return running_; }
    virtual void setGravity(const engine::Vec2& metresPerSecondSquared);
    // A note for games that convert with a scale of their own. The bodies made below always take 32.
    void setPixelsPerMetre(float pixels) { pixelsPerMetre_ = pixels; }
    float getPixelsPerMetre() const { return pixelsPerMetre_; }

    // Running numbers and the sixteen filter bits, from 0x8000 down. A game takes one of each per
    // class of entity.
    virtual int registerCollisionType() { return nextCollisionType_++; }
    int registerCollisionEntityCategory() { return nextEntityCategory_++; }
    virtual uint16_t popNextFilterCategory();

    RoundBodyDefinition createRoundBody() { return RoundBodyDefinition(this); }
    BoxBodyDefinition createBoxBody() { return BoxBodyDefinition(this); }
    BridgeDefinition createBridgeBody() { return BridgeDefinition(this); }
    void createRectBody(CollisionEntity* entity);                                 // static, of the entity's size
    void createRoundBody(CollisionEntity* entity, float radius);                  // dynamic; 0: half the entity's width
    b2Body* createChainBody(const std::vector<engine::Vec2>& points, bool loop);  // a static wall
    void destroy(CollisionEntity* entity);                                        // its body, not the entity

    // Lets the player drag the entity with a finger.
    virtual void createMouseJoint(CollisionEntity* entity);
    virtual void destroyMouseJoint(CollisionEntity* entity);

    virtual void setCollisionWorldTimeStepSupplier(CollisionWorldTimeStepSupplier* supplier) { supplier_ = supplier; }
    virtual void setDefaultCollisionWorldTimeStepSupplier();
    virtual CollisionWorldTimeStepSupplier* getCollisionWorldTimeStepSupplier() { return supplier_; }

    virtual void setDebugDrawEnabled(bool enabled) { debugDrawEnabled_ = enabled; }
    virtual engine::Node* createDebugDrawNode();  // null: there is nothing to show

protected:
    std::unique_ptr<b2Draw> debugDraw_;
    bool debugDrawEnabled_ = true;

private:
    engine::Vec2 toWorld(engine::Touch* touch) const;  // metres
    void beginDrag(CollisionEntity* entity, const engine::Vec2& point);
    void endDrag(CollisionEntity* entity);
    // Looked up each time: the joint goes with the body, and the body may go at any moment.
    b2MouseJoint* findMouseJoint(CollisionEntity* entity) const;

    struct DestroyWorld {
        void operator()(b2World* world) const;
    };

    std::unique_ptr<b2World, DestroyWorld> world_;
    b2Body* ground_ = nullptr;
    float pixelsPerMetre_ = PHYSICS_TO_VIEW;
    bool running_ = false;
    bool mouseJointActive_ = false;
    AtomicRef<CollisionWorldTimeStepSupplier*> supplier_;
    int nextCollisionType_ = 0;
    int nextEntityCategory_ = 1;
    std::vector<uint16_t> freeFilterCategories_;
};

}  // namespace muvex
