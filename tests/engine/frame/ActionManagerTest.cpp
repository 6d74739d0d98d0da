/*
 * Feeds an ActionManager with time steps by hand and checks which actions it calls, in what order
 * and with what progress. Noting writes its progress to a vector, Endless adds its letter to the
 * fixture's string, and frame() runs one update and returns the letters of just that frame. A
 * small Node stands in as the target: it holds the manager and stops its own actions when it is
 * destroyed.
 */
#include "engine/frame/ActionManager.h"

#include "engine/base/AutoreleasePool.h"
#include "engine/base/RefPtr.h"
#include "engine/frame/Action.h"

#include <gtest/gtest.h>

#include <functional>
#include <limits>

// All that actions know of a node: that it is one, and that it stops them in the end.
namespace engine {
class Node : public Ref {
public:
    explicit Node(ActionManager* manager) : manager_(manager) {}
    // manager_ is released only after this body, so the manager still exists here even if the node
    // was its last holder.
    ~Node() override { manager_->stopAllOf(this); }

private:
    RefPtr<ActionManager> manager_;
};
}  // namespace engine

using namespace engine;

namespace {

constexpr float FRAME = 1.0f / 60;

// Notes its progress, and its end as −1.
class Noting : public IntervalAction {
public:
    Noting(std::vector<float>& notes, float seconds) : notes_(notes) { initWithDuration(seconds); }
    IntervalAction* clone() const override { return nullptr; }
    void update(float progress) override { notes_.push_back(progress); }
    void stop() override {
        notes_.push_back(-1);
        IntervalAction::stop();
    }

private:
    std::vector<float>& notes_;
};

class Endless : public Action {
public:
    Endless(char name, std::string& calls, std::function<void()> act = {}) : name_(name), calls_(calls), act_(act) {}
    Action* clone() const override { return nullptr; }
    bool isDone() const override { return false; }
    void step(float) override {
        // The letter comes before the act, so a call still shows when the act stops this very
        // action.
        calls_ += name_;
        if (act_) act_();
    }

private:
    char name_;
    std::string& calls_;
    std::function<void()> act_;
};

class ActionManagerTest : public testing::Test {
protected:
    ~ActionManagerTest() override {
        // The node still holds the manager after this line and needs it in its destructor. The
        // pool comes last, while the string that the actions refer to still exists.
        manager = nullptr;
        node = nullptr;
        AutoreleasePool::drain();
    }

    RefPtr<Node> newNode() { return RefPtr<Node>::adopt(new Node(manager)); }
    Action* run(char name, std::function<void()> act = {}, Node* target = nullptr) {
        auto* action = autoreleased(new Endless(name, calls, std::move(act)));
        // The letter is also the tag, so stopByTag('a', node) finds what run('a') has started.
        action->setTag(name);
        manager->run(action, target ? target : node.get(), false);
        return action;
    }
    std::string frame() {
        calls.clear();
        // The local reference keeps the manager alive through an update in which an action clears
        // the member. With no manager left, the frame returns an empty string.
        if (RefPtr<ActionManager> current = manager) current->update(FRAME);
        AutoreleasePool::drain();
        return calls;
    }

    // Must be declared before node, whose initializer passes the manager on.
    RefPtr<ActionManager> manager = ActionManager::create();
    RefPtr<Node> node = newNode();
    std::string calls;
};

}  // namespace

TEST_F(ActionManagerTest, TurnsTimeIntoProgress) {
    struct Case {
        float seconds;
        std::vector<float> steps;
        std::vector<float> progress;
    };
    // In the first case the elapsed time goes 0, 0.25, 0.75, 1.25, and the last is cut to progress
    // 1 before the end is noted. In the fourth it goes 0, 1, 0.5, −1, 0, 1, 2 of 2 seconds, so
    // progress stays at 0 until the time lost below zero is made up.
    const Case cases[] = {
        {1, {0.3f, 0.25f, 0.5f, 0.5f}, {0, 0.25f, 0.75f, 1, -1}},  // the first step is time 0
        {0, {FRAME}, {1, -1}},
        {-3, {FRAME}, {1, -1}},
        {2, {1, 1, -0.5f, -1.5f, 1, 1, 1}, {0, 0.5f, 0.25f, 0, 0, 0.5f, 1, -1}},  // it has gone back to −1 s
        {1, {1, 0, 0}, {0, 0, 0}},
    };
    for (const auto& [seconds, steps, progress] : cases) {
        std::vector<float> notes;
        const auto action = RefPtr<Noting>::adopt(new Noting(notes, seconds));
        manager->run(action.get(), node.get(), false);
        EXPECT_TRUE(notes.empty());
        EXPECT_EQ(action->getTarget(), node);
        for (float dt : steps) manager->update(dt);
        EXPECT_EQ(notes, progress);
        EXPECT_EQ(manager->holds(action), progress.back() >= 0);
        // The last case is still running, so its −1 is noted only here, after the comparison. The
        // action must also be stopped before the vector that it refers to goes.
        manager->stopAll();
        EXPECT_EQ(action->getTarget(), nullptr);
        EXPECT_EQ(action->getOriginalTarget(), node);
    }
    std::vector<float> notes;
    EXPECT_FALSE(RefPtr<Noting>::adopt(new Noting(notes, 1))->initWithDuration(std::numeric_limits<float>::infinity()));
}

// Games count on the frame in which a movement ends.
TEST_F(ActionManagerTest, LastsItsTimeToTheFrame) {
    // Sums of 1/60 as floats don't meet the duration exactly, yet no frame may be added or lost.
    // Three frames give 0, 1/3, 2/3, 1 and the end: five notes.
    for (int frames : {1, 3, 15, 18, 45, 60, 66, 3600}) {
        std::vector<float> notes;
        manager->run(autoreleased(new Noting(notes, static_cast<float>(frames) / 60)), node.get(), false);
        while (manager->countOf(node) > 0) manager->update(FRAME);
        EXPECT_EQ(notes.size(), static_cast<std::size_t>(frames + 2)) << frames;  // time 0 and the end
        EXPECT_EQ(notes[notes.size() - 2], 1);
    }
}

TEST_F(ActionManagerTest, ChangesDuringAStep) {
    RefPtr<Action> b;
    struct Case {
        const char* what;
        std::function<void()> change;  // made once by b of a, b, c
        const char* thisFrame;
        const char* nextFrame;
    };
    // An action that is stopped or paused before its turn isn't called any more, and one that is
    // started waits for the next frame. In "steps all again" the inner update calls a and c but
    // not b, which is still running; then the outer one goes on with c, which makes "abacc".
    const Case cases[] = {
        {"nothing", [] {}, "abc", "abc"},
        {"stops itself", [&] { manager->stop(b); }, "abc", "ac"},
        {"stops the others", [&] { manager->stopByTag('a', node), manager->stopByTag('c', node); }, "ab", "b"},
        {"stops all of the node", [&] { manager->stopAllOf(node); }, "ab", ""},
        {"stops everything", [&] { manager->stopAll(); }, "ab", ""},
        {"starts one", [&] { run('d'); }, "abc", "abcd"},
        {"starts itself anew", [&] { manager->run(b.get(), node.get(), false); }, "abc", "acb"},
        {"pauses the node", [&] { manager->pauseNode(node), run('d'); }, "ab", "d"},
        {"lets go of the node", [&] { node = newNode(); }, "ab", ""},
        {"steps all again", [&] { manager->update(0); }, "abacc", "abc"},
        {"retires the manager", [&] { manager = nullptr; }, "abc", ""},
    };
    for (const auto& [what, change, thisFrame, nextFrame] : cases) {
        manager = ActionManager::create();
        node = newNode();
        run('a');
        // The flag lives in the stored function, so the change is made in the first call and not
        // again in the next frame or in a nested update.
        b = run('b', [&, done = false]() mutable {
            if (!std::exchange(done, true)) change();
        });
        run('c');
        // Drops the pool's references, so that a stop in the middle of a step can really destroy
        // an action.
        AutoreleasePool::drain();
        EXPECT_EQ(frame(), thisFrame) << what;
        EXPECT_EQ(frame(), nextFrame) << what;
        b = nullptr;
    }
}

TEST_F(ActionManagerTest, FindsAndPausesByNode) {
    const auto other = newNode();
    Action* a = run('a');
    run('a');
    run('b', {}, other);
    EXPECT_EQ(manager->findByTag('a', node), a);
    EXPECT_EQ(manager->findByTag('b', node), nullptr);
    EXPECT_EQ(manager->countOf(node), 2u);
    manager->pauseNode(node);
    run('c');
    EXPECT_EQ(frame(), "bc");
    manager->resumeNode(node);
    manager->stopByTag('a', node);
    EXPECT_FALSE(manager->holds(a));
    // stopByTag took only the first of the two a's. The order is that of starting, across nodes: b
    // belongs to the other node and still comes before c.
    EXPECT_EQ(frame(), "abc");
}
