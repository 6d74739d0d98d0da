/*
 * Owns the Box2D world and ties it to the game loop. After init has made the world, its ground
 * body and the pool of category bits, setRunning registers update with the loop, and update hands
 * the frame time to the supplier that steps the world. Gravity and the body makers use the world
 * directly, so init has to come first. Dragging runs through touch listeners that create, move and
 * destroy a mouse joint between the ground body and the entity's body.
 */
#include "muvex/model/collision/CollisionWorld.h"

#include "engine/input/InputListener.h"
#include "engine/physics/Joints.h"
#include "engine/physics/Shapes.h"
#include "engine/physics/Vectors.h"
#include "muvex/model/collision/CollisionEntityHolder.h"
#include "muvex/model/core/loop/MainGameLoop.h"
#include "muvex/model/entities/CollisionEntity.h"
#include "muvex/model/state/GameplaySession.h"
#include "muvex/utils/Assertion.h"
#include "muvex/view/GameplayScene.h"
#include "muvex/view/GameplayView.h"
#include "muvex/view/ViewLayer.h"

namespace muvex {

namespace {

// Given to the simple bodies made here, and set again by endDrag after a drag has raised the
// damping.
constexpr float USUAL_DAMPING = 1.4f;

// Null when there is no session, which destroyMouseJoint allows for.
GameplayScene* scene() {
    auto* session = GameplaySession::getInstance();
    return session ? session->getScene() : nullptr;
}

void makeSimpleBody(b2World* world, CollisionEntity* entity, b2BodyType type, const b2Shape& shape) {
    entity->freeBody();
    b2BodyDef definition;
    definition.type = type;
    definition.position = toPhysics(entity->getPosition());
    definition.linearDamping = USUAL_DAMPING;
    // The body stays in the simulation even when it comes to rest.
    definition.allowSleep = false;
    b2Body* body = engine::physics::createBody(world, definition);
    if (!body) return;
    CollisionEntityHolder::attach(body, entity, 0);

    engine::physics::addShape(body, shape, {.density = 1, .friction = 1});
    entity->adoptBody(body);
}

}  // namespace

CollisionWorld* CollisionWorld::create(MainGameLoop* loop, const engine::Vec2& gravity) {
    auto* world = autoreleased(new CollisionWorld);
    world->init(loop);
    // Has to follow init, which makes the world that this call uses. The new world isn't
    // registered with the loop until setRunning is called.
    world->setGravity(gravity);
    return world;
}

CollisionWorld::CollisionWorld() = default;

// The loop's callback holds this object as a plain pointer, so it must be taken out before the
// object goes.
CollisionWorld::~CollisionWorld() { CollisionWorld::setRunning(false); }

void CollisionWorld::DestroyWorld::operator()(b2World* world) const {
    // Entities may live longer than their world.
    CollisionEntity::forgetBodiesOf(world);
    // Box2D doesn't know that a body owns its holder, so the holders are released here, while the
    // bodies can still be listed.
    for (b2Body* body = world->GetBodyList(); body; body = body->GetNext()) CollisionEntityHolder::detach(body);
    engine::physics::destroyWorld(world);
}

// Gravity is zero after this until setGravity is called.
void CollisionWorld::bootstrap() {
    init(GameplaySession::getInstance()->getLoop());
    setRunning(true);
}

void CollisionWorld::init(MainGameLoop*) {
    Assertion::make(!world_, "the old physics world goes, with all its bodies");
    world_.reset(engine::physics::createWorld({0, 0}));
    freeFilterCategories_.clear();
    // Filled from 0x0001 up to 0x8000 and taken from the back, so the first category handed out is
    // 0x8000, the next 0x4000, and the sixteenth 0x0001.
    for (int bit = 0; bit < 16; ++bit) freeFilterCategories_.push_back(static_cast<uint16_t>(1 << bit));
    // A default definition makes a static body. It gets no shape, so nothing collides with it; it
    // serves as the fixed end of joints.
    ground_ = engine::physics::createBody(world_.get(), b2BodyDef());
    setDefaultCollisionWorldTimeStepSupplier();
}

void CollisionWorld::update(float dt) {
    const AtomicRef<CollisionWorldTimeStepSupplier*> supplier = supplier_;  // a listener may replace it
    if (supplier && world_) supplier->step(dt, world_.get());
}

void CollisionWorld::setRunning(bool running, LoopableAdditionContext<float>* context, MainGameLoop* loop) {
    if (running == running_) return;
    running_ = running;
    auto* session = GameplaySession::getInstance();
    if (!loop && session) loop = session->getLoop();
    if (!loop) return;

    if (!running) {
        loop->removeUpdatable(this);
        return;
    }
    if (!context) {
        context = LoopableAdditionContext<float>::create();
        context->insertPosition = 1;  // bodies move before anything looks at them
    }
    // These three fields are overwritten even in a context that the caller supplied; its insert
    // position is kept.
    context->owner = this;
    context->callback = [this](float dt) { update(dt); };
    context->existenceTest = nullptr;
    loop->addUpdatable(context);
}

void CollisionWorld::setGravity(const engine::Vec2& gravity) { world_->SetGravity(engine::physics::toB2(gravity)); }

uint16_t CollisionWorld::popNextFilterCategory() {
    if (!Assertion::make(!freeFilterCategories_.empty(), "all sixteen categories are taken")) return 1;
    const uint16_t category = freeFilterCategories_.back();
    freeFilterCategories_.pop_back();
    return category;
}

void CollisionWorld::createRectBody(CollisionEntity* entity) {
    const b2Vec2 halfSize = toPhysics(engine::Vec2(entity->getContentSize()) / 2);
    makeSimpleBody(world_.get(), entity, b2_staticBody, engine::physics::box(halfSize));
    b2Body* body = entity->getBody();
    // The fixture gets the holder too, so the entity can be found from either one. There is no
    // body when its creation failed.
    if (b2Fixture* fixture = body ? body->GetFixtureList() : nullptr) {
        engine::physics::setOwner(fixture, CollisionEntityHolder::of(body));
    }
}

void CollisionWorld::createRoundBody(CollisionEntity* entity, float radius) {
    // A content width of 60 at scale 2 gives a radius of 60.
    if (radius == 0) radius = entity->getContentSize().width * entity->getScaleX() / 2;
    makeSimpleBody(world_.get(), entity, b2_dynamicBody, engine::physics::circle(radius * VIEW_TO_PHYSICS));
}

// The body is static and has no holder, so it leads to no entity; the caller gets the plain
// pointer, or null on failure.
b2Body* CollisionWorld::createChainBody(const std::vector<engine::Vec2>& points, bool loop) {
    b2Body* body = engine::physics::createBody(world_.get(), b2BodyDef());
    if (!body) return nullptr;
    engine::physics::addChain(body, allToPhysics(points), loop, b2FixtureDef());
    return body;
}

// The qualified name runs the base version even when a subclass has its own freeBody.
void CollisionWorld::destroy(CollisionEntity* entity) { entity->CollisionEntity::freeBody(); }

void CollisionWorld::setDefaultCollisionWorldTimeStepSupplier() {
    setCollisionWorldTimeStepSupplier(autoreleased(new CollisionWorldTimeStepSupplier));
}

engine::Node* CollisionWorld::createDebugDrawNode() {
    world_->SetWarmStarting(true);
    world_->SetContinuousPhysics(true);
    world_->SetSubStepping(false);
    return nullptr;
}

// --- Dragging with a finger ---

void CollisionWorld::createMouseJoint(CollisionEntity* entity) {
    // One flag serves the whole world: while one entity can be dragged, calls for others are
    // ignored until destroyMouseJoint.
    if (!Assertion::make(entity != nullptr) || mouseJointActive_) return;
    mouseJointActive_ = true;

    auto* listener = engine::TouchListener::create();
    // Returns true even when the touch misses the body; later moves then find no joint and do
    // nothing.
    listener->onTouchBegan = [this, entity](engine::Touch* touch, engine::Event*) {
        beginDrag(entity, toWorld(touch));
        return true;
    };
    listener->onTouchMoved = [this, entity](engine::Touch* touch, engine::Event*) {
        // The joint is looked up on each move instead of being kept, because Box2D destroys it
        // along with its body.
        if (auto* joint = findMouseJoint(entity)) joint->SetTarget(engine::physics::toB2(toWorld(touch)));
    };
    listener->onTouchEnded = [this, entity](engine::Touch*, engine::Event*) { endDrag(entity); };
    // A cancelled touch has to let go as well, or the body would stay tied to the last point.
    listener->onTouchCancelled = listener->onTouchEnded;
    scene()->registerListener(listener, entity);
}

void CollisionWorld::destroyMouseJoint(CollisionEntity* entity) {
    mouseJointActive_ = false;
    endDrag(entity);
    if (scene()) scene()->unregisterListeners(entity);
}

engine::Vec2 CollisionWorld::toWorld(engine::Touch* touch) const {
    auto* container = GameplaySession::getInstance()->getView()->getWorldLayer()->getScContainerNode();
    // Converting through the container node takes the layer's scrolling and scaling into account
    // before the change to physics units.
    return container->convertToNodeSpace(touch->getLocation()) * VIEW_TO_PHYSICS;
}

b2MouseJoint* CollisionWorld::findMouseJoint(CollisionEntity* entity) const {
    const b2JointEdge* drag = engine::physics::findJoint(entity->getBody(), [this](const b2JointEdge& edge) {
        return edge.joint->GetType() == e_mouseJoint && edge.other == ground_;
    });
    return drag ? static_cast<b2MouseJoint*>(drag->joint) : nullptr;
}

void CollisionWorld::beginDrag(CollisionEntity* entity, const engine::Vec2& point) {
    b2Body* body = entity->getBody();
    if (!body || body->GetType() != b2_dynamicBody || !body->GetFixtureList()) return;
    const b2Vec2 target = engine::physics::toB2(point);
    // The point must lie inside the body's first fixture, and a second finger can't add another
    // joint to a body already held.
    if (!body->GetFixtureList()->TestPoint(target) || findMouseJoint(entity)) return;

    // The strong damping keeps the body from swinging around the grip; endDrag lowers both values
    // again.
    body->SetLinearDamping(20);
    body->SetAngularDamping(20);
    body->SetAwake(true);
    // The force limit grows with the mass, 600 for a mass of 2, so heavy and light bodies can be
    // pulled equally fast.
    engine::physics::createGrip(ground_, body, target, 300 * body->GetMass());
}

void CollisionWorld::endDrag(CollisionEntity* entity) {
    auto* joint = findMouseJoint(entity);
    // Without a joint no drag began, so the body's damping must stay as it is.
    if (!joint) return;
    entity->getBody()->SetLinearDamping(USUAL_DAMPING);
    entity->getBody()->SetAngularDamping(0);
    engine::physics::destroyJoint(joint);
}

}  // namespace muvex
