#pragma once

#include "engine/math/Mat4.h"
#include "muvex/model/core/vars/AtomicRef.h"
#include "muvex/model/core/vars/Generator.h"
#include "muvex/model/path/PathDistanceListener.h"
#include "muvex/model/path/PathPoint.h"

#include <vector>

namespace engine {
class Node;
}

namespace muvex {

// An endless winding path that grows ahead of the player and is dropped behind. Listeners hear of
// each new piece and place things along it.
class Path : public engine::Ref {
public:
    explicit Path(random::Generator* generator);
    ~Path() override;

    // Add listeners before, so that they hear of the first pieces too. Without a node the path is
    // moved on only by the advance operations.
    virtual void init(engine::Node* followed, float visibleLength, float distanceBetweenPoints);
    virtual void addDistanceListener(PathDistanceListener* listener);  // not held
    virtual void addDistanceListener(const PathDistanceListenerFunction::Function& function);

    virtual void update(float dt);  // keeps the present point less than 5 units ahead of the node
    virtual void advanceBy(float distance);
    virtual float advancePoint();                // to the next vertex; returns the way
    virtual float advanceToPoint(int sequence);  // returns the way, −1 when the point lies behind
    void advanceToNextPathPoint();
    virtual void advanceToLastPathPoint(bool);

    virtual PathPoint* getCurrentPathPoint();
    virtual engine::Vec2 getCurrentPoint();
    virtual engine::Vec2 getCurrentNormal();  // the direction of travel, of length 1
    float getCurrentGameplayDistance() const { return distance_; }
    virtual int getVisiblePathLength() { return visibleLength_; }
    virtual float getDistanceBetweenPoints() { return distanceBetweenPoints_; }

    virtual void clearAllObjects();
    virtual void createNextPathPoint();
    virtual void explodeNextPath(int index);  // turns a straight piece into a curve

    virtual void onDraw(const engine::Mat4& transform, uint32_t flags);  // for developers

protected:
    std::vector<AtomicRef<PathPoint*>> points_;  // the oldest first

private:
    int nextSequence_ = 0;
    float distance_ = 0;
    int visibleLength_ = 0;
    int current_ = 0;  // index of the present point, and the number of points on each side of it
    float distanceBetweenPoints_ = 0;
    AtomicRef<engine::Node*> followed_;
    std::vector<PathDistanceListener*> listeners_;
    std::vector<AtomicRef<PathDistanceListenerFunction*>> listenerFunctions_;
    AtomicRef<random::Generator*> generator_;
};

}  // namespace muvex
