/*
 * Runs a planet's life: its core and body, its gravity, its walls and what lies on it. setActive
 * is the switch: activate builds the body, the gravity and the stars and joins the model, and
 * deactivate takes them down again, so one planet can be used repeatedly. Passages and wall paths
 * are handed in from outside and let go on deactivation. Stars, gravity discs and rings are placed
 * beside the planet, not inside it, so they have to be positioned, shown and removed along with
 * it.
 */
#include "vashtel/model/planets/Planet.h"

#include "engine/base/Random.h"
#include "engine/physics/Physics.h"
#include "engine/scene/DrawNode.h"
#include "muvex/model/collision/CollisionEntityHolder.h"
#include "muvex/model/events/Event.h"
#include "muvex/model/events/EventDispatcher.h"
#include "muvex/model/events/EventScheduler.h"
#include "muvex/utils/MathUtils.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/ResolutionUtil.h"
#include "muvex/utils/render/spritehelper.h"
#include "vashtel/model/Basics.h"
#include "vashtel/model/Running.h"
#include "vashtel/model/VSHGameplayModel.h"
#include "vashtel/model/attachments/PlanetAttachement.h"
#include "vashtel/model/obstacles/Obstacle.h"
#include "vashtel/model/pickups/Clock.h"
#include "vashtel/model/pickups/PowerupPickup.h"
#include "vashtel/model/pickups/Star.h"
#include "vashtel/model/planets/PlanetPassage.h"
#include "vashtel/model/ship/GravityShip.h"
#include "vashtel/model/themes/themeshelper.h"
#include "vashtel/model/walls/CollisionPathManager.h"
#include "vashtel/model/walls/VSHCollisionWorld.h"

namespace vashtel {

using engine::Vec2;
using muvex::actionhelper;
using muvex::EventDispatcher;
using muvex::MathUtils;

namespace {

constexpr float NODE_RADIUS = Planet::getOuterCoreRadius();  // all three nodes are drawn this large, then scaled
constexpr engine::Size NODE_SIZE(2 * NODE_RADIUS, 2 * NODE_RADIUS);
constexpr Vec2 NODE_CENTRE(NODE_RADIUS, NODE_RADIUS);
constexpr int SEGMENTS = 64;
constexpr float STAR_INSET = 25;  // from the rim

void paintCore(engine::Node* core) {
    core->setColor(themeshelper::getCurrentPalette()->backgroundColor);
    // The front child is the inner sprite that createInnerCircle adds, so the core must have it
    // before it is painted.
    core->getChildren().front()->setColor(themeshelper::getCurrentPalette()->planetColor);
}

}  // namespace

int Planet::CollisionType = -1;
int Planet::PowerupCollisionType = -1;
int Planet::WallLineCollisionType = -1;
int Planet::WallCircleCollisionType = -1;
int Planet::ON_PLANET_REMOVED_FROM_PATH = EventDispatcher::registerEventName();
int Planet::ON_PLANET_STARSCOLLECTED = EventDispatcher::registerEventName();

Planet* Planet::create(Candy::Color color, int uniqueNumber) {
    auto* planet = engine::autoreleased(new Planet);
    planet->init();
    planet->setContentSize(NODE_SIZE);
    planet->createInnerCircle(color);
    planet->uniqueNumber_ = uniqueNumber;
    return planet;
}

void Planet::createInnerCircle(Candy::Color color) {
    // A second call trips the assertion but still takes the old core away, so that two never lie
    // on each other.
    if (!muvex::Assertion::make(!core_, "a planet has one core")) core_->removeFromParent();
    candyColor_ = color;
    core_ = createInnerCircle();
    muvex::ResolutionUtil::scaleNodeToWidth(core_, NODE_SIZE.width);
    addCentred(this, core_, 2);
}

engine::Sprite* Planet::createInnerCircle() {
    engine::Sprite* dial = muvex::spritehelper::newsprite("roundMiddleOuter.png")->getsprite();
    addCentred(dial, muvex::spritehelper::newsprite("roundMiddleInner.png")->getsprite());
    paintCore(dial);
    return dial;
}

Planet::Planet() = default;

// The listeners capture this planet and must not outlive it.
Planet::~Planet() { EventDispatcher::deleteListeners(this); }

// --- Coming and going ---

void Planet::setActive(bool active) {
    // A repeated call does nothing. The flag changes before the work starts, so during deactivate
    // getGravityArea already gives null.
    if (std::exchange(active_, active) == active) return;
    active ? activate() : deactivate();
}

void Planet::activate() {
    // These nodes are left from an earlier life, if there was one. They are not children of the
    // planet, so they must be moved by hand, and the palette may have changed since they were
    // drawn.
    if (gravityFront_) {
        gravityBack_->setPosition(getPosition());
        gravityFront_->setPosition(getPosition());
        redrawCircleAndBorder();
        setPowerOn(false);
    }
    recolorInnerCircle();
    // A gravity radius of 200 gives a core of 60 and, with the 0.95 in initCollision, a body of
    // 57.
    coreRadius_ = 0.3f * initialGravityRadius_;
    setScale(getFullScale());
    setSkewX(0);  // it may have gone in the middle of a wobble
    setSkewY(0);
    hook().zOrder(5).view();
    // The order counts: the body needs coreRadius_, and the stars need the gravityRadius_ that
    // initGravitation sets.
    initCollision();
    initGravitation();
    initStars();
    running::model()->addPlanet(this);
    makeVisible();
}

void Planet::initCollision() {
    running::physics()
        ->createRoundBody()
        .radius(0.95f * coreRadius_)
        .setDynamic(false)
        .setHolder(CollisionType)
        .build(this);
    running::physics()->setPlanetFilter(getBody());
}

void Planet::deactivate() {
    backClosed_ = false;
    hit_ = false;
    // This comes before the attachments are cleared, because an obstacle may take its own ones off
    // the planet as it leaves.
    setObstacle(nullptr);
    EventDispatcher::deleteListeners(this);

    VSHCollisionWorld::destroyWall(border_);
    CollisionPathManager* walls = running::model()->getCollisionPathManager();
    walls->destroyPath(circle_);
    // The manager destroys the paths while circle_ and lines_ still hold them; only then are they
    // let go.
    for (LineCollisionPath* line : lines_) walls->destroyPath(line);
    circle_.reset();
    lines_.clear();

    // Only the forward passage is switched off here. The backward one is merely let go.
    if (forwardPassage_) forwardPassage_->setActive(false);
    forwardPassage_.reset();
    backwardPassage_.reset();
    makeInvisible();

    // Each thing is detached or reset while its list still keeps it alive; the lists are emptied
    // afterwards.
    for (PlanetAttachement* attachment : attachments_) attachment->detach(this);
    for (Star* star : stars_) star->reset();
    for (PowerupPickup* powerup : powerups_) powerup->reset();
    for (Clock* clock : clocks_) clock->reset();
    attachments_.clear();
    stars_.clear();
    powerups_.clear();
    clocks_.clear();

    freeBody();
    running::model()->removePlanet(this);
    removeFromView();
}

void Planet::removeFromPath() {
    setActive(false);
    // Listeners get a planet that is already out of the world, but addedToThePath_ is still true
    // while they run.
    EventDispatcher::dispatchEvent(ON_PLANET_REMOVED_FROM_PATH, this);
    addedToThePath_ = false;
}

void Planet::show(bool visible) {
    setVisible(visible);
    // The planet's own visibility does not reach the stars or the gravity nodes, which are not its
    // children.
    for (Star* star : stars_) star->setVisible(visible);
    if (!gravityFront_) return;
    gravityBack_->setVisible(visible);
    gravityFront_->setVisible(visible);
}

void Planet::recolorInnerCircle() { paintCore(core_); }

// --- Neighbours and walls ---

void Planet::setMovingCW(bool clockwise) {
    movingCW_ = clockwise;
    if (obstacle_) obstacle_->setPlanetMovingCW(clockwise);
}

void Planet::setForwardPlanetPassage(PlanetPassage* passage) { forwardPassage_ = passage; }

void Planet::setBackwardPlanetPassage(PlanetPassage* passage) { backwardPassage_ = passage; }

// Null at the end of the path, where no forward passage has been set.
Planet* Planet::getNextPlanet() const { return forwardPassage_ ? forwardPassage_->getEndPlanet() : nullptr; }

void Planet::addCirclePath(CircleCollisionPath* path) { circle_ = path; }

void Planet::addLinePath(LineCollisionPath* path) {
    lines_.pushBack(path);
    // On the first planet of a run the second line brings an arc for the first.
    for (LineCollisionPath* line : lines_) tagWalls(line);
}

// Names this planet as holder of the line's bodies, with a type that lets contacts tell arcs from
// straight walls. Either body may be null and is then passed over.
void Planet::tagWalls(LineCollisionPath* line) {
    if (line->arcBody) muvex::CollisionEntityHolder::attach(line->arcBody, this, WallCircleCollisionType);
    if (line->lineBody) muvex::CollisionEntityHolder::attach(line->lineBody, this, WallLineCollisionType);
}

LineCollisionPath* Planet::getInnerLine() const {
    for (LineCollisionPath* line : lines_) {
        if (line->connectionType == ConnectionType::StartOnPreviousCircle) return line;
    }
    return nullptr;
}

// Without an inner line this is the zero vector, which looks like a real point; use getInnerLine
// where the difference matters.
Vec2 Planet::getInnerLineStartPoint() const {
    const LineCollisionPath* line = getInnerLine();
    return line ? line->start : Vec2();
}

void Planet::closeBackSide() {
    if (std::exchange(backClosed_, true)) return;
    if (!muvex::Assertion::make(circle_ && lines_.size() >= 2, "there is no way out yet")) return;
    // The first two lines are the ones that are closed, so the order in which addLinePath received
    // them counts.
    b2Body* wall = running::model()->getCollisionPathManager()->closeBackSide(circle_, lines_[0], lines_[1]);
    // The tagging is repeated so that bodies made or replaced by the closing name this planet too.
    for (LineCollisionPath* line : lines_) tagWalls(line);
    running::physics()->setBackWallFilter(wall);
}

// The ring takes the centre and radius of this moment and does not follow later changes.
b2Body* Planet::createRing() { return running::physics()->createRing(getPosition(), gravityRadius_); }

// The planet keeps no pointer to the fence, so the caller must destroy it, as Crown does with its
// cage.
b2Body* Planet::createFence() {
    b2Body* fence = createRing();
    running::physics()->setObstacleInvisibleWallFilter(fence);
    return fence;
}

// With keep, the ring is remembered, given again on the next call and destroyed in deactivate.
// Without it, each call makes a new ring that the caller has to destroy.
b2Body* Planet::createPlanetBorder(bool keep) {
    if (keep && border_) return border_;
    // The ship is moved first, or the new ring could appear right across it.
    running::ship()->moveOffRim(this);
    b2Body* border = createRing();
    running::physics()->collideOnlyWithShip(border);
    if (keep) border_ = border;
    return border;
}

// --- Gravity ---

void Planet::initGravitation() {
    setCurrentGravityRadius(initialGravityRadius_);
    // The event comes for any star, also one of another planet; then there is nothing here to
    // erase. Letting go of a taken star keeps deactivate from resetting it after it may have been
    // handed out again.
    EventDispatcher::registerListener(Star::ON_STAR_PICKEDUP, this, [this](muvex::Event* event) {
        stars_.eraseObject(muvex::senderOf<Star>(event));
    });
}

void Planet::setCurrentGravityRadius(float radius) {
    gravityRadius_ = radius;
    if (gravityFront_) {
        // The nodes are drawn once at NODE_RADIUS, so three times that radius simply means a scale
        // of 3. The core keeps its size.
        gravityBack_->setScale(radius / NODE_RADIUS);
        gravityFront_->setScale(radius / NODE_RADIUS);
    }
    refreshStars();
}

// Where disc and passage overlap, the planet normally wins. With forceAdvance the passage is asked
// first, and the planet answers only if the passage does not hold the node. Outside the disc the
// passage is asked in either case, so null means that neither holds it.
GravityArea* Planet::getGravityArea(const GravityAreaContext* context) {
    if (!context || !active_) return nullptr;
    const bool inside = context->node->getPosition().distance(getPosition()) < gravityRadius_;
    if (inside && !context->forceAdvance) return this;
    if (GravityArea* passage = forwardPassage_ ? forwardPassage_->getGravityArea(context) : nullptr) return passage;
    return inside ? this : nullptr;
}

void Planet::applyGravity(const engine::Node* node, Vec2& force, float& angle) {
    const Vec2 outwards = node->getPosition() - getPosition();
    // The pull has the same strength at any distance from the centre; only its direction changes.
    force = outwards.normalized() * -PULL;
    angle = outwards.angle();
}

void Planet::setPowerOn(bool on) {
    // Before the gravity nodes exist there are no arrows, and this does nothing.
    for (auto* arrow : arrows_) arrow->setColor(themeshelper::getCurrentPalette()->getArrowColor(on));
}

void Planet::initGravityLines() {
    if (!active_) return;
    // The nodes are made on first use and kept through later lives, where activate only moves and
    // repaints them.
    if (!gravityFront_) createGravityNodes();
    // Mirroring the arrows reverses the way round that they show.
    for (auto* arrow : arrows_) arrow->setFlippedX(!movingCW_);
    setCurrentGravityRadius(initialGravityRadius_);
    gravityBack_->setPosition(getPosition());
    gravityFront_->setPosition(getPosition());
}

std::vector<engine::Node*> Planet::getPictures() {
    if (!gravityFront_) return {this};
    return {this, gravityBack_, gravityFront_};
}

// The passages lie between the two nodes: they cover the rim where they open, and the disc covers their ends.
void Planet::createGravityNodes() {
    // The pen is a reference to the member pointer, so one call makes the node and also fills rim_
    // or disc_.
    const auto createNode = [](int z, engine::DrawNode*& pen) {
        auto* node = muvex::ScreenObject::create();
        node->setContentSize(NODE_SIZE);
        node->hook().zOrder(z).view();
        node->addChild(pen = engine::DrawNode::create());
        return node;
    };
    gravityBack_ = createNode(0, rim_);
    gravityFront_ = createNode(4, disc_);
    redrawCircleAndBorder();

    // Six arrows, 60 degrees apart and halfway to the rim. The turn falls as the angle rises, so
    // each arrow stands the same way to its own radius: 90 degrees at angle 0, none at the top.
    for (int i = 0; i < 6; ++i) {
        const float angle = static_cast<float>(i) * PI / 3;
        const Vec2 place = NODE_CENTRE + Vec2::forAngle(angle) * NODE_RADIUS / 2;
        arrows_.push_back(muvex::spritehelper::newsprite("arrow.png")
                              ->stw(10)
                              ->pos(place)
                              ->rotrad(PI / 2 - angle)
                              ->add(gravityFront_)
                              ->getsprite());
    }
    setPowerOn(false);
}

void Planet::redrawCircleAndBorder() {
    const Palette* palette = themeshelper::getCurrentPalette();
    // A DrawNode adds to what it already holds, so the old colours would stay underneath.
    rim_->clear();
    // Only the ring that the disc leaves free: a planet may fill the screen, and painting it twice takes time.
    const auto at = [](int segment, float share) {
        return NODE_CENTRE + Vec2::forAngle(static_cast<float>(segment) * 2 * PI / SEGMENTS) * NODE_RADIUS * share;
    };
    for (int i = 0; i < SEGMENTS; ++i) {
        // The band begins at 0.99, just under the disc's edge, so that no gap shows between them.
        // The last quad ends at segment 64, a full turn, and so closes the ring.
        rim_->drawSolidPoly({at(i, 0.99f), at(i, 1.02f), at(i + 1, 1.02f), at(i + 1, 0.99f)},
                            engine::ColorRgbaF(palette->planetColor));
    }
    std::vector<Vec2> edge;
    for (int i = 0; i < SEGMENTS; ++i) edge.push_back(at(i, 1.02f));
    rim_->softenEdge(edge, engine::ColorRgbaF(palette->planetColor));
    disc_->clear();
    disc_->drawSmoothCircle(NODE_CENTRE, NODE_RADIUS, SEGMENTS, engine::ColorRgbaF(palette->obstacleColor));
}

// --- What lies on it ---

void Planet::initStars() {
    // One planet in six gets a row of one to four stars.
    if (engine::uniformInt(0, 5) != 0) return;
    const int count = engine::uniformInt(1, 4);
    // The step is the angle whose chord is 30. With a gravity radius of 175 the stars lie at 150,
    // and 2 * asin(0.1) is about 0.2 radians. The gravity radius must be at least 40, or asin gets
    // a value above 1.
    const float step = 2 * std::asin(15 / (gravityRadius_ - STAR_INSET));  // 30 units from one to the next
    const float first = engine::uniformFloat(0, 2 * PI);
    for (int i = 0; i < count; ++i) placeStar(first + step * static_cast<float>(i))->hook().updatable();
}

Star* Planet::placeStar(float angle) {
    Star* star = running::model()->createStar();
    star->setRotation(-MathUtils::fromRad(angle));
    star->hook().pos(getPosition() + Vec2::forAngle(angle) * (gravityRadius_ - STAR_INSET)).zOrder(200).view();
    // The body is made at the star's present place, so the position has to be set first.
    star->initCollision();
    stars_.pushBack(star);
    return star;
}

bool Planet::hit(bool withStars) {
    // Only the first hit of a life counts; deactivate clears the mark.
    if (std::exchange(hit_, true)) return false;
    const Vec2 skew = wobble() * 2;
    actionhelper::newaction()
        ->sequence()
        ->skewby(0.1f, skew.x, skew.y)
        ->skewto(1, 0, 0)
        ->easeelasticout()
        ->end()
        ->run(this);
    // The burst waits for the scheduler because it makes bodies, which Box2D does not allow during
    // a physics step.
    if (withStars) muvex::EventScheduler::scheduleFunction([this] { burstStars(); }, 0, this);
    return true;
}

void Planet::burstStars() {
    if (!hit_) return;  // it has gone meanwhile
    for (int left = engine::uniformInt(2, 5); left > 0; --left) {
        Star* star = placeStar(engine::uniformFloat(0, 2 * PI));
        // placeStar has put the star at its final place. That is noted before the star goes back
        // to the centre to fly out from there.
        const Vec2 place = star->getPosition();
        star->setPosition(getPosition());
        actionhelper::newaction()->moveto(0.5f, place)->easebackout()->run(star);
    }
}

void Planet::addClock(Clock* clock) {
    // A clock that was picked up is handed out again; its earlier planet must not take it along.
    for (Planet* planet : running::model()->getPlanets()) planet->clocks_.eraseObject(clock);
    clocks_.pushBack(clock);
}

void Planet::addPowerupMushroom() {
    const LineCollisionPath* line = getInnerLine();
    // Without an arc to stand on, the planet quietly gets no power-up.
    if (!line || !line->arcBody || !line->arcBody->GetFixtureList()) return;
    const auto* arc = static_cast<b2ChainShape*>(engine::physics::shapesOf(line->arcBody).front()->GetShape());
    // Keeps to the middle three fifths of the arc, away from its ends: of 20 points, numbers 4 to
    // 16.
    const int index = engine::uniformInt(arc->m_count / 5, arc->m_count * 4 / 5);
    // The vertices are in the body's own space. Using them as places in the view relies on the
    // wall's body standing unturned at the origin.
    const Vec2 foot = muvex::toView(arc->m_vertices[index]);

    PowerupPickup* powerup = PowerupPickup::create();
    // A foot straight below the centre gives 90 - 90 = 0, upright; one to the left of it gives 90,
    // leaning towards the centre.
    powerup->setRotation(90 - MathUtils::fromRad((getPosition() - foot).angle()));  // it stands on the wall
    powerup->hook().pos(foot).zOrder(10).view();
    powerup->initCollision();
    powerups_.pushBack(powerup);
}

void Planet::setObstacle(Obstacle* obstacle) {
    // The member is changed before the old obstacle is told, so a call back into the planet finds
    // the new state. The local reference keeps the old one alive until it has detached.
    const engine::RefPtr<Obstacle> old = std::exchange(obstacle_, obstacle);
    // Setting the same obstacle again must not detach it.
    if (old && old != obstacle) old->detachFromPlanet();
}

void Planet::addPlanetAttachement(PlanetAttachement* attachment) {
    attachments_.pushBack(attachment);
    // The list holds the attachment before attach runs, so it is already kept alive by then.
    attachment->attach(this);
}

void Planet::removePlanetAttachement(PlanetAttachement* attachment) {
    // Null or an attachment that has already gone is passed over, so callers need not check.
    if (!attachments_.contains(attachment)) return;
    // Detached before it is erased, since the list may hold the last reference.
    attachment->detach(this);
    attachments_.eraseObject(attachment);
}

}  // namespace vashtel
