#include "brunquet/Mvc.h"
#include "pilots/cockpit/Pilot.h"

#include <random>

namespace brunquet {

namespace {

using engine::Vec2;

// Lets the bird fall where the camera's path goes down, and flaps where it runs level or up, or when the bird is stuck.
class BoardPilot : public pilots::Pilot {
public:
    using Pilot::Pilot;

    // To the last block.
    bool reachGoal() override {
        if (!player.until([] { return Mvc::model() && Mvc::model()->getBird(); })) return false;
        const auto isDone = [] { return Mvc::model()->isLastRoomEmpty(); };
        for (int frame = 0; frame < 600 * 60 && !isDone(); ++frame) flyTowards(aim());
        return isDone() && cutAWire_;
    }

    // The board has no end, and the bird flies on.
    bool playOn() override {
        for (int frame = 0; frame < 30 * 60; ++frame) flyTowards(aim());
        return bird()->getBody() != nullptr;
    }

private:
    static model::Shape* bird() { return Mvc::model()->getBird(); }
    static const model::Path& path() { return Mvc::model()->getCameraPath(); }

    // For its middle: where its feet are level with a shape that is near, else the path's next corner.
    static Vec2 aim() {
        const Vec2 middle(0, bird()->getWorldCoordinates().size.height / 2 - model::CELL / 4);
        for (const auto& shape : Mvc::model()->getShapes())
            if (shape->getBody() && std::abs(shape->getPosition().y - bird()->getPosition().y) < 3 * model::CELL)
                return shape->getPosition() + middle;
        const Vec2 corner = path().getPoints()[std::min(path().getIndex() + 1, path().getPoints().size() - 1)];
        const float onward = corner.y - path().getPoints()[path().getIndex()].y;
        return corner + Vec2(0, std::clamp(onward, -2 * model::CELL, 2 * model::CELL));  // beyond it, to get round
    }

    void flyTowards(const Vec2& aim) {
        const Vec2 place = bird()->getPosition();
        // Stuck: it has come no nearer for longer than crossing a room and back takes. Then it flaps for a while now
        // and then, by chance, or it might come down where it began each time.
        stillFrames_ = place.distance(resting_) < 7 * model::CELL ? stillFrames_ + 1 : 0;
        if (stillFrames_ == 0) resting_ = place;
        if (stillFrames_ < PATIENCE) {
            flapping_ = false;
            nextChange_ = PATIENCE;
        } else if (stillFrames_ >= nextChange_) {
            flapping_ = !flapping_;
            nextChange_ = stillFrames_ + (flapping_ ? 20 : 60) + static_cast<int>(chance_() % 140);
        }
        const bool sinks = bird()->getBody() && bird()->getBody()->GetLinearVelocity().y < 1;
        if (sinks && (place.y < aim.y - model::CELL / 2 || flapping_))
            player.tap(Vec2(160, 240));
        else
            player.run().frame();

        for (const auto& wire : Mvc::model()->getWires()) {
            std::size_t& most = links_[wire];
            cutAWire_ |= !wire->getLinks().empty() && wire->getLinks().size() < most;
            most = std::max(most, wire->getLinks().size());
        }
    }

    Vec2 resting_;
    static constexpr int PATIENCE = 330;  // frames
    int stillFrames_ = 0;
    int nextChange_ = PATIENCE;
    bool flapping_ = false;
    std::minstd_rand chance_{1};
    std::map<const model::Wire*, std::size_t> links_;  // that each had when it was whole
    bool cutAWire_ = false;
};

const pilots::Licence<BoardPilot> LICENCE("brunquet");

}  // namespace

}  // namespace brunquet
