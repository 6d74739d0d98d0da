/*
 * Pins down the contract of nodes: where they lie, when they enter and leave, in which order they
 * are drawn, and what becomes of their schedules, actions, colours and cameras. Most of it is
 * observed through a node that logs its entries and exits in a list of the test and its drawing in
 * a list shared by its whole class. The helper draw() clears that second list, runs one frame and
 * returns what was drawn, so its results do not add up over calls.
 */
#include "engine/actions/MoveActions.h"
#include "engine/actions/StepActions.h"
#include "engine/app/Director.h"
#include "engine/render/RenderTarget.h"
#include "engine/scene/Camera.h"
#include "engine/scene/ClippingNode.h"
#include "engine/scene/DrawNode.h"
#include "engine/scene/Label.h"
#include "engine/scene/Layer.h"
#include "engine/scene/NineSlice.h"
#include "engine/scene/ProgressTimer.h"
#include "engine/scene/RenderTexture.h"
#include "engine/scene/SpriteBatch.h"
#include "engine/ui/ScrollView.h"
#include "tests/Near.h"
#include "tests/Stage.h"

#include <gmock/gmock.h>

#include <limits>

using namespace engine;
using testing::ElementsAre;

namespace {

using Lines = std::vector<std::string>;

// Writes down by name what happens to it.
class Witness : public Node {
public:
    static Witness* create(Lines& log, const std::string& name) {
        auto* node = autoreleased(new Witness(log));
        node->setName(name);
        return node;
    }
    explicit Witness(Lines& log) : log_(log) {}
    // Logs before calling Node::onEnter, which takes the children in, so a parent stands before
    // its children in the log.
    void onEnter() override {
        log_.push_back(getName() + " enters");
        // Emptied before it is called, so that it acts on the first entry alone and a second entry
        // cannot add the same nodes again.
        if (const auto act = std::exchange(inEnter, nullptr)) act();
        Node::onEnter();
    }
    void onEnterTransitionDidFinish() override {
        log_.push_back(getName() + " is there");
        Node::onEnterTransitionDidFinish();
    }
    void onExit() override {
        log_.push_back(getName() + " leaves");
        Node::onExit();
    }
    // Called once for each camera that sees the node, so a name can appear twice in one frame.
    void draw(Renderer*, const Mat4&, std::uint32_t) override { drawn.push_back(getName()); }
    void onDisplayedColorChanged() override { ++colorChanges; }

    std::function<void()> inEnter;
    int colorChanges = 0;
    static inline Lines drawn;

private:
    Lines& log_;
};

class NodeTest : public Stage {
protected:
    Lines log;
    Witness* add(Node* parent, const std::string& name, int z = 0) {
        Witness* node = Witness::create(log, name);
        parent->addChild(node, z);
        return node;
    }
    Lines draw() {
        Witness::drawn.clear();
        run.frame();
        return Witness::drawn;
    }
};

TEST_F(NodeTest, EachKindHasItsAnchorAndSize) {
    // Two pixels make a unit, so the nodes with this texture measure 32 x 16.
    Texture* texture = Texture::createEmpty(64, 32);
    struct Case {
        const char* name;
        Node* node;
        Vec2 anchor;
        Size size;
        Vec2 corner;  // where its lower-left corner lies when the position is (160, 240)
    };
    // A sprite's position is its anchor: (160 - 16, 240 - 8) gives the corner (144, 232). Layers
    // and scenes keep their corner at the position although their anchor is the middle. The sprite
    // that is only constructed still has the anchor and size of a plain node.
    const Case cases[] = {
        {"node", Node::create(), {0, 0}, {}, {160, 240}},
        {"clip", ClippingNode::create(), {0, 0}, {}, {160, 240}},
        {"shapes", DrawNode::create(), {0, 0}, {}, {160, 240}},
        {"scroll view", ScrollView::create(), {0, 0}, {}, {160, 240}},
        {"batch", SpriteBatch::createWithTexture(texture), {0, 0}, {}, {160, 240}},
        {"render texture", RenderTexture::create(50, 50), {0, 0}, {}, {160, 240}},
        {"layer", Layer::create(), {0.5f, 0.5f}, {320, 480}, {160, 240}},
        {"scene", Scene::create(), {0.5f, 0.5f}, {320, 480}, {160, 240}},
        {"sprite", Sprite::createWithTexture(texture), {0.5f, 0.5f}, {32, 16}, {144, 232}},
        {"only constructed sprite", autoreleased(new Sprite), {0, 0}, {}, {160, 240}},
        {"progress", ProgressTimer::create(Sprite::createWithTexture(texture)), {0.5f, 0.5f}, {32, 16}, {144, 232}},
    };
    for (auto& [name, node, anchor, size, corner] : cases) {
        EXPECT_EQ(node->getAnchorPoint(), anchor) << name;
        EXPECT_EQ(node->getContentSize(), size) << name;
        node->setPosition(160, 240);
        expectNear(node->convertToWorldSpace({}), corner, name);
        // Whatever lies at the position, the anchor is what stays in place.
        const Vec2 pivot = node->convertToWorldSpace(node->getAnchorPointInPoints());
        node->setRotation(30);
        node->setScale(0.5f);
        expectNear(node->convertToWorldSpace(node->getAnchorPointInPoints()), pivot, name);
    }
}

TEST_F(NodeTest, PointsGoToTheWorldAndBack) {
    Node* parent = Node::create();
    parent->setPosition(100, 50);
    parent->setScale(2, 0.5f);
    parent->setRotation(90);
    Node* child = Node::create();
    child->setContentSize({10, 20});
    child->setAnchorPoint({0.5f, 1.5f});
    child->setPosition(30, 0);
    child->setSkewX(45);
    parent->addChild(child);
    // Clockwise by a quarter: the parent's x runs down the screen.
    expectNear(parent->convertToWorldSpace({10, 0}), {100, 30}, "parent");
    // The child's position (30, 0) is stretched to 60 and turned to point down: 50 - 60 = -10.
    // Neither its skew nor its anchor, which lies outside its box, moves that point.
    expectNear(child->convertToWorldSpaceAR({}), {100, -10}, "anchor");
    for (const Vec2 point : {Vec2(), Vec2(3, 4), Vec2(-100, 7)}) {
        expectNear(child->convertToNodeSpace(child->convertToWorldSpace(point)), point, "there and back");
        expectNear(child->convertToNodeSpaceAR(child->convertToWorldSpaceAR(point)), point, "from the anchor");
    }
    // A scale of zero cannot be inverted. The answer must still lie outside the node's box, or a
    // vanished button could be hit.
    child->setScale(0);
    const Vec2 nowhere = child->convertToNodeSpace({100, -10});
    EXPECT_TRUE(std::isfinite(nowhere.x) && !Rect({}, child->getContentSize()).containsPoint(nowhere));
}

TEST_F(NodeTest, RefusesNumbersThatAreNone) {
    run.allowError("is not a finite number");
    Node* node = Node::create();
    node->setPosition(1, 2);
    const float none = std::numeric_limits<float>::quiet_NaN(), endless = std::numeric_limits<float>::infinity();
    // Refused as a pair: y stays 2 although the 0 given for it is a fine number.
    node->setPosition(none, 0);
    node->setPositionY(endless);
    node->setScale(1 / 0.0f);
    node->setRotation(none);
    node->setContentSize({endless, 1});
    EXPECT_EQ(node->getPosition(), Vec2(1, 2));
    // Also covers scale and rotation: infinity times the zero size is no number, and such a box
    // equals nothing.
    EXPECT_EQ(node->getBoundingBox(), Rect(1, 2, 0, 0));
}

TEST_F(NodeTest, ChildrenAreDrawnByDepthThenByArrival) {
    Node* parent = add(scene, "parent");
    Node* b = nullptr;
    for (auto [name, z] : {std::pair{"a", 0}, {"b", 0}, {"shadow", -1}, {"front", 5}, {"c", 0}}) {
        Node* child = add(parent, name, z);
        // The names are plain char pointers here, so == without a std::string would compare
        // addresses.
        if (std::string(name) == "b") b = child;
    }
    EXPECT_THAT(draw(), ElementsAre("shadow", "parent", "a", "b", "c", "front"));
    parent->reorderChild(b, 0);  // the latest arrival again
    EXPECT_THAT(draw(), ElementsAre("shadow", "parent", "a", "c", "b", "front"));
    b->setLocalZOrder(-1);
    EXPECT_THAT(draw(), ElementsAre("shadow", "b", "parent", "a", "c", "front"));
    b->setVisible(false);
    // A mask of zero matches no camera, which hides the node while it stays visible by its own
    // flag.
    parent->getChildByName("c")->setCameraMask(0);
    EXPECT_THAT(draw(), ElementsAre("shadow", "parent", "a", "front"));
}

TEST_F(NodeTest, WhoComesDuringTheEntryEntersToo) {
    Witness* parent = Witness::create(log, "parent");
    Witness* first = add(parent, "first");
    // Runs while the parent is still taking in its children, and changes that very list. The
    // newcomer must enter exactly once, and the removed one, whose turn had not come, must neither
    // enter nor leave.
    first->inEnter = [&] {
        add(parent, "late");
        parent->removeChildByName("second");
    };
    add(parent, "second");
    scene->addChild(parent);
    EXPECT_THAT(log, ElementsAre("parent enters", "first enters", "late enters", "parent is there", "first is there",
                                 "late is there"));
    log.clear();
    parent->removeFromParent();
    EXPECT_THAT(log, ElementsAre("parent leaves", "first leaves", "late leaves"));
}

TEST_F(NodeTest, OffStageEverythingSleepsAndCleanUpEndsIt) {
    int updates = 0;
    // The RefPtr keeps the node alive while it has no parent.
    RefPtr<Node> node = Node::create();
    node->schedule("count", [&](float) { ++updates; });
    node->runAction(MoveBy::create(1, Vec2(60, 0)));
    run.frames(5);
    EXPECT_EQ(updates, 0);
    scene->addChild(node);
    // A frame lasts a sixtieth of a second, so the action moves the node by one unit a frame. Its
    // first frame only starts it: 11 updates, but 10 units.
    run.frames(11);
    EXPECT_EQ(updates, 11);
    EXPECT_NEAR(node->getPositionX(), 10, 1e-3);

    // Without clean-up, schedule and action wait for the return. They go on where they stopped,
    // with no second starting frame: 10 + 10 units after 11 + 10 updates.
    node->removeFromParent(false);
    run.frames(20);
    scene->addChild(node);
    run.frames(10);
    EXPECT_EQ(updates, 21);
    EXPECT_NEAR(node->getPositionX(), 20, 1e-3);

    // Removed with clean-up this time, so the return brings back neither the schedule nor the
    // action.
    scene->removeChild(node);
    scene->addChild(node);
    run.frames(10);
    EXPECT_EQ(updates, 21);
    EXPECT_EQ(node->getNumberOfRunningActions(), 0u);
}

TEST_F(NodeTest, PausingStopsWhatItHasAtThatMoment) {
    int before = 0, after = 0;
    Node* node = add(scene, "node");
    node->schedule("before", [&](float) { ++before; });
    node->runAction(MoveBy::create(1, Vec2(60, 0)));
    node->pause();
    // Added after the pause and therefore not covered by it: it runs ten times while the older
    // schedule stands still.
    node->schedule("after", [&](float) { ++after; });
    run.frames(10);
    EXPECT_EQ(std::pair(before, after), std::pair(0, 10));
    EXPECT_EQ(node->getPositionX(), 0);
    node->resume();
    run.frames(10);
    EXPECT_EQ(std::pair(before, after), std::pair(10, 20));
}

TEST_F(NodeTest, CallbacksMayBeginAnewAndEndFromWithin) {
    Lines calls;
    Node* node = add(scene, "node");
    // Schedules itself anew under the key it is being called for, until the third entry is in the
    // list. It captures itself by reference, so the variable has to live as long as the schedule.
    std::function<void(float)> again = [&](float) {
        calls.push_back("again");
        if (calls.size() < 3) node->scheduleOnce("again", 0.05f, again);
    };
    node->scheduleOnce("again", 0.05f, again);
    // One call and two repeats, after a delay that lets the three short calls above finish first.
    node->schedule(
        "thrice", 0.1f, [&](float) { calls.push_back("thrice"); }, 2, 0.5f);
    node->schedule("last", [&](float) {
        if (run.hasEnded() || calls.size() < 6) return;
        // Ends the schedule that is just running, too. If it did not, "end" would be added again
        // in each later frame, since the list keeps more than six entries.
        node->unscheduleAll();
        calls.push_back("end");
    });
    run.frames(100);
    EXPECT_THAT(calls, ElementsAre("again", "again", "again", "thrice", "thrice", "thrice", "end"));
}

// The pair of a pause screen: a node that moves to it from within its own action neither loses nor doubles its update.
TEST_F(NodeTest, MovesToAnotherSchedulerWithItsUpdate) {
    struct Counter : Node {
        void update(float) override { ++updates; }
        int updates = 0;
    };
    auto* node = autoreleased(new Counter);
    scene->addChild(node);
    node->scheduleUpdate();
    const RefPtr<Scheduler> other = Scheduler::create();
    // The action comes before the node's own update in the first frame, so the old scheduler does
    // not count even once. The second setScheduler names the same scheduler and must not register
    // the update twice. Nobody drives the other scheduler but the explicit call below.
    node->runAction(Call::create([&] {
        node->setScheduler(other);
        node->setScheduler(other);
    }));
    run.frames(5);
    EXPECT_EQ(node->updates, 0);
    other->update(0.1f);
    EXPECT_EQ(node->updates, 1);
}

TEST_F(NodeTest, ColoursAndOpacitiesCascadeOnlyWhenTold) {
    Node* parent = add(scene, "parent");
    Node* middle = add(parent, "middle");
    Witness* child = add(middle, "child");
    parent->setOpacity(128);
    parent->setColor({255, 0, 128});
    child->setOpacity(100);
    EXPECT_EQ(child->getDisplayedOpacity(), 100);
    for (Node* node : {parent, middle}) {
        node->setCascadeOpacityEnabled(true);
        node->setCascadeColorEnabled(true);
    }
    // 100 * 128 / 255 is 50. Both ancestors have to cascade, as the parent's values reach the
    // child through the middle node; the child's own opacity stays 100.
    EXPECT_EQ(child->getDisplayedOpacity(), 50);
    EXPECT_EQ(child->getDisplayedColor(), ColorRgb(255, 0, 128));
    EXPECT_EQ(child->getOpacity(), 100);

    const int changes = child->colorChanges;
    parent->setOpacity(0);
    EXPECT_EQ(child->getDisplayedOpacity(), 0);
    // One change above means one notice, however many nodes it passed through.
    EXPECT_EQ(child->colorChanges, changes + 1);
    // Breaking the chain at the middle frees the child at once, without a frame.
    middle->setCascadeOpacityEnabled(false);
    EXPECT_EQ(child->getDisplayedOpacity(), 100);
    middle->setCascadeOpacityEnabled(true);
    const RefPtr<Node> kept = child;
    child->removeFromParent();
    // Away from its parent the child shows its own values again: opacity 100 and plain white.
    EXPECT_EQ(child->getDisplayedOpacity(), 100);
    EXPECT_EQ(child->getDisplayedColor(), ColorRgb(255, 255, 255));
}

// Factories hand out nodes that are initialised later, or twice.
TEST_F(NodeTest, InitialisingKeepsWhatANodeAlreadyHas) {
    const std::vector<Node*> kinds = {new Node,      new Sprite,      new Layer,        new ColorLayer,
                                      new Label,     new DrawNode,    new ClippingNode, new RenderTexture,
                                      new NineSlice, new SpriteBatch, new ScrollView,   new ProgressTimer};
    // The kinds are built with new and without init(), so they must already bear a child, an
    // action and a drawn picture. The two calls of init() then come in the middle of the movement
    // and may reset neither position, action, children nor parent.
    for (Node* node : kinds) {
        autoreleased(node);
        scene->addChild(node);
        Node* child = add(node, "child");
        node->runAction(MoveBy::create(0.1f, Vec2(10, 0)));
        run.picture();
        for (int i = 0; i < 2; ++i) EXPECT_TRUE(node->init());
        run.frames(10);
        EXPECT_EQ(node->getParent(), scene);
        EXPECT_NEAR(node->getPositionX(), 10, 1e-3);
        EXPECT_TRUE(child->getParent() && child->isRunning());
        node->removeFromParent();
    }
}

TEST_F(NodeTest, CamerasDrawTheNodesThatCarryTheirFlag) {
    Node* parent = add(scene, "parent");
    add(parent, "both")->setCameraMask(Camera::DEFAULT | Camera::USER1);
    // The mask is checked node by node: this one is drawn by the user camera although its parent
    // is not.
    add(parent, "user")->setCameraMask(Camera::USER1);
    EXPECT_THAT(draw(), ElementsAre("parent", "both"));
    Camera* camera = Camera::create();
    scene->addChild(camera);
    // The new camera draws after the default one, hence "both" twice in a row.
    EXPECT_THAT(draw(), ElementsAre("parent", "both", "both", "user"));
    // One with a picture of its own comes first, so that the screen can show it.
    const RefPtr<RenderTarget> target = RenderTarget::create(64, 64);
    camera->setTarget(target);
    EXPECT_THAT(draw(), ElementsAre("both", "user", "parent", "both"));
    camera->removeFromParent();
    EXPECT_THAT(draw(), ElementsAre("parent", "both"));
}

}  // namespace
