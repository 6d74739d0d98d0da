/*
 * Gives levels their common tools for nodes, callbacks, contacts, weights, effects, ropes and
 * skeletons. They reach the level through the current model and the pictures through the display,
 * so a level must be loaded before they are called. An obstacle and its node are separate: the
 * display pairs them, and nodeOf looks the pair up or makes it.
 */
#include "dranbe/model/machinery/Props.h"

#include "dranbe/model/Display.h"
#include "dranbe/model/Model.h"
#include "dranbe/model/level/Level.h"
#include "dranbe/model/physics/Physics.h"
#include "engine/skeleton/SkeletonNode.h"
#include "muvex/model/core/loop/MainGameLoop.h"
#include "muvex/utils/render/ActionUtils.h"

namespace dranbe::model {

using namespace engine;
using namespace muvex;

LevelHelper& loadedHelper() { return Model::current()->getLevel()->levelHelper; }

Node* nodeOf(Obstacle* obstacle) {
    // The empty node is stored in the display, so later calls get the same one and what is set on
    // it lasts.
    if (!display()->getObstacleNode(obstacle)) display()->addObstacleToView(obstacle, Node::create());
    return display()->getObstacleNode(obstacle);
}

void everyFrame(Node* node, std::function<void(float)> function) {
    auto* context = LoopableAdditionContext<float>::create();
    context->owner = node;
    context->callback = std::move(function);
    // The callback counts as alive while its node is on the running stage, so a node that isn't
    // there yet fails this test.
    context->existenceTest = [node] { return node->isRunning(); };
    // Lets a node keep the callbacks it already has, such as one that makes it follow a body.
    context->replaceExisting = false;
    Model::current()->getLoop()->addUpdatable(context);
}

void endEveryFrame(Node* node) { Model::current()->getLoop()->removeUpdatable(node); }

void every(float seconds, Node* node, std::function<void()> function) {
    // The delay comes first, so the function is called after the first interval and not at once.
    actionhelper::newaction()->forever()->sequence()->delay(seconds)->func(function)->end()->end()->run(node);
}

void meetOnlySausages(b2Body* body) { b2::FILTER.setContactOnlyWith(body, {b2::SAUSAGE}); }
void meetNothing(Obstacle* obstacle) { b2::FILTER.setContactOnlyWith(obstacle->body, {}); }

void makeHeavy(Obstacle* obstacle, float diameter, float density) {
    LevelHelper::makeDynamic(obstacle, diameter, density);
    obstacle->body->SetGravityScale(1);
}

void weighOutline(Obstacle* obstacle, float density) {
    physics::setType(obstacle->body, b2_dynamicBody);
    obstacle->body->GetFixtureList()->SetDensity(density);
    // In Box2D a new density has no effect on the mass until this is called.
    obstacle->body->ResetMassData();
}

Obstacle* addEffect(Node* node, int z, const Vec2& position) {
    Obstacle* effect = Obstacle::create({.position = position, .zOrder = z});
    // The effect joins the level's own obstacles, and so it goes when they do.
    loadedHelper().obstacles.pushBack(effect);
    display()->addObstacleToView(effect, node);
    return effect;
}

Particle* createParticles(const std::string& file) { return Particle::create(file, 0); }

void showAsParticles(Obstacle* obstacle, const std::string& file) {
    display()->addObstacleToView(obstacle, createParticles(file));
    // The obstacle's scale was meant for its picture, and would shrink or swell the particles.
    nodeOf(obstacle)->setScale(1);
}

std::vector<Obstacle*> hangOnLinks(Obstacle* end, Obstacle* partner, const std::string& image,
                                   const LevelHelper::Rope& rope) {
    LevelHelper& helper = loadedHelper();
    // Must come before createRope, as it names the body for the next joint.
    helper.setNextJointOtherBody(partner);
    std::vector<Obstacle*> links;
    // Each segment's body gets an obstacle of its own, as wide as the segment is long, so that the
    // pictures cover the rope from end to end and move with it.
    for (b2Body* segment : helper.createRope(end, rope)) {
        // Right behind what it holds, and so in front of the backdrop.
        Obstacle* link = Obstacle::create({.name = "rope",
                                           .imagePath = image,
                                           .width = b2::fromMeters(rope.segmentLength),
                                           .zOrder = end->zOrder - 1});
        link->body = segment;
        helper.obstacles.pushBack(link);
        display()->addObstacleToView(link);
        links.push_back(link);
    }
    return links;
}

std::vector<Obstacle*> hangOnCord(Obstacle* end, Obstacle* partner, int color, const LevelHelper::Rope& rope) {
    const std::vector<Obstacle*> links = hangOnLinks(end, partner, "wirelink.png", rope);
    // The tint goes on the node, so the cords can share one image in different colours.
    for (Obstacle* link : links) nodeOf(link)->setColor(rgb(color));
    return links;
}

void hangOnChain(Obstacle* end, Obstacle* partner, const std::string& image, const LevelHelper::Rope& rope) {
    for (Obstacle* link : hangOnLinks(end, partner, image, rope)) {
        b2::FILTER.setContactType(link->body, b2::FIXED);
        // Limits the links to sausages, so the chain can't catch on the things it holds or hangs
        // beside.
        meetOnlySausages(link);
    }
}

SkeletonNode* showAsSkeleton(Obstacle* obstacle, const std::string& files, const std::string& bone) {
    auto* skeleton = SkeletonNode::create(files + ".json", files + ".atlas");
    // Poses the bones without letting time pass, as the bounds on the next line are measured from
    // the pose.
    skeleton->update(0);
    skeleton->setContentSize(skeleton->getPoseBounds().size);
    display()->addObstacleToView(obstacle, skeleton);
    // Comes after the skeleton has become the obstacle's node; without a bone the body is left as
    // it is.
    if (!bone.empty()) LevelHelper::syncPhysicsWithAnimation(obstacle, bone);
    return skeleton;
}

void walkTo(Node* figure, float x, float seconds, std::function<void()> onArrival) {
    // The height is taken once, at the start, so the figure walks level to x.
    const Vec2 goal(x, figure->getPositionY());
    actionhelper::newaction()->sequence()->moveto(seconds, goal)->func(onArrival)->end()->run(figure);
}

}  // namespace dranbe::model
