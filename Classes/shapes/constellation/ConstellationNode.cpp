/*
 * Turns two point lists and a table of links into a small physics scene. init() makes the sky and
 * the collision world first, since each star is added to both, then the stars, and the connections
 * last, because they look up stars and bodies by index. From then on the game loop updates the
 * stars, a repeating action pushes one of them, and update() makes the lines follow.
 */
#include "shapes/constellation/ConstellationNode.h"

#include "engine/base/Random.h"
#include "engine/physics/Joints.h"
#include "muvex/utils/RenderUtils.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "muvex/view/MultiParallaxViewLayer.h"
#include "shapes/view/Colors.h"

namespace shapes {

using engine::Vec2;
using muvex::nodehelper;

namespace {

constexpr Vec2 DIPPER[] = {{-1596, -1443}, {-1182, -1347}, {-900, -1461}, {-480, -1509},
                           {282, -1431},   {282, -1917},   {-414, -1821}};
constexpr Vec2 ZIGZAG[] = {{-1808, -2257}, {-1428, -2521}, {-1152, -2309}, {-876, -2585}, {-580, -2129}};
// Indices into stars_, where DIPPER fills 0 to 6 and ZIGZAG 7 to 11. The pair {3, 6} closes a loop
// with 4 and 5; no pair joins 6 to 7, so the two figures move independently.
constexpr std::pair<int, int> STAR_LINKS[] = {{0, 1}, {1, 2}, {2, 3}, {3, 4},  {4, 5},  {5, 6},
                                              {3, 6}, {7, 8}, {8, 9}, {9, 10}, {10, 11}};
constexpr float JOINT_PLAY = 0.025f;  // radians, each way

}  // namespace

ConstellationNode* ConstellationNode::create() {
    auto* node = new ConstellationNode;
    return engine::created(node, node->init());
}

bool ConstellationNode::init() {
    Node::init();
    sky_ = nodehelper::set(muvex::MultiParallaxViewLayer::create())->anchor({0, 0})->add(this)->get();
    sky_->addChild(
        engine::GradientLayer::create(engine::ColorRgba(rgb(0x008FD5)), engine::ColorRgba(rgb(0x00D1E7)), {0, 1}));

    gameLoop_ = muvex::MainGameLoop::createRunning();
    collisionWorld_ = muvex::CollisionWorld::create(gameLoop_);
    collisionWorld_->setDebugDrawEnabled(false);
    collisionWorld_->setRunning(true, nullptr, gameLoop_);
    // The corners lie outside the range from 0 to 1, so that the chain can stop the stars without
    // a visible wall.
    collisionWorld_->createChainBody({nodehelper::visibler({-0.2f, -0.2f}), nodehelper::visibler({1.2f, -0.2f}),
                                      nodehelper::visibler({1.2f, 1.2f}), nodehelper::visibler({-0.2f, 1.2f})},
                                     true);

    addConstellation({std::begin(DIPPER), std::end(DIPPER)}, nodehelper::visibler({0.5f, 0.6f}), 200);
    addConstellation({std::begin(ZIGZAG), std::end(ZIGZAG)}, nodehelper::visibler({0.5f, 0.3f}), 180);
    for (const auto& [i, j] : STAR_LINKS) addConnection(i, j);

    muvex::actionhelper::newaction()
        ->forever()
        ->sequence()
        ->delay(3)
        ->func([this] { pushAStar(); })
        ->end()
        ->end()
        ->run(sky_);
    scheduleUpdate();
    return true;
}

void ConstellationNode::addConstellation(std::vector<Vec2> points, const Vec2& center, float width) {
    // The points are a copy, so the tables stay unchanged. The figure is scaled and brought to its
    // own middle before it moves to the centre; scaling afterwards would shift it as well.
    muvex::RenderUtils::stwPoints(points, width);
    muvex::RenderUtils::offsetPointsToPivot(points, {0.5f, 0.5f});
    muvex::RenderUtils::offsetPoints(points, center);

    int tag = 0;
    for (const Vec2& point : points) {
        auto* star = muvex::CollisionEntity::create();
        nodehelper::set(star)->init("dot32.png");
        // Tags start again at 0 in each figure: the first star of ZIGZAG has tag 0 but index 7 in
        // stars_.
        nodehelper::set(star)->stw(engine::uniformFloat(2, 3))->tag(tag++)->opacity(0.3f)->pos(point)->add(sky_);
        gameLoop_->addUpdatable(star, [star](float dt) { star->update(dt); });
        collisionWorld_->createRoundBody().damping(0.05f).density(1).build(star);
        stars_.pushBack(star);
    }
}

void ConstellationNode::addConnection(int i, int j) {
    nodehelper::set(connections_.emplace_back(stars_[i], stars_[j]).getLineNode())->opacity(0.05f)->add(sky_);

    // The hinge sits on star i, so star j keeps its distance and can only swing a little: 0.025
    // radians over a link of 100 units is about 2.5 units sideways.
    b2Body* first = stars_[i]->getBody();
    engine::physics::createHinge(first, stars_[j]->getBody(), first->GetPosition(), JOINT_PLAY);
}

void ConstellationNode::update(float) {
    for (Connection& connection : connections_) connection.update();
}

void ConstellationNode::pushAStar() {
    const b2Vec2 force{engine::uniformFloat(-0.1f, 0.1f), engine::uniformFloat(-0.1f, 0.1f)};
    // The flag wakes a body that has come to rest; a sleeping one would ignore the force.
    engine::pickOne(stars_)->getBody()->ApplyForceToCenter(force, true);
}

}  // namespace shapes
