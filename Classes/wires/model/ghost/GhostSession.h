#pragma once

#include "muvex/model/collision/CollisionWorld.h"
#include "muvex/model/path/Path.h"
#include "wires/model/ghost/Bird.h"
#include "wires/model/ghost/SignBubble.h"
#include "wires/model/ghost/StateReader.h"

#include <optional>

namespace wires::ghost {

// A challenger's run, played beside the player's on a path and in a physics world of its own. A sign points to the
// ghost while it is far away, and where its run ended it floats in a bubble.
class GhostSession : public engine::Ref {
public:
    static GhostSession* create(StateTimeline* timeline, muvex::Path* playersPath);  // takes only its measures
    ~GhostSession() override;

    void startSimulation();  // until then the ghost waits at the start
    bool hasEnded() const { return endBubble_ != nullptr; }
    void destroySignBubble();  // the ghost goes on without its sign
    void destroyGhostBird();   // takes all of it off the screen
    void destroy();            // and lets go of the recording and the path

    Bird* getBird() const { return bird_; }
    muvex::Path* getPath() const { return path_; }
    StateTimeline* getStateTimeline() const { return timeline_; }
    SignBubble* getSignBubble() const { return sign_; }

private:
    void createGhostBird(muvex::Path* playersPath);
    void createSignBubble();
    void beforeStep();
    void update();

    engine::RefPtr<StateTimeline> timeline_;
    engine::RefPtr<muvex::CollisionWorld> world_;
    engine::RefPtr<muvex::Path> path_;
    engine::RefPtr<Bird> bird_;
    engine::RefPtr<StateReader> reader_;
    engine::RefPtr<SignBubble> sign_;
    BirdSkeleton* signFigure_ = nullptr;  // in the sign
    engine::RefPtr<muvex::ScreenObject> endBubble_;
    std::optional<uint64_t> startStep_;  // of its world
};

}  // namespace wires::ghost
