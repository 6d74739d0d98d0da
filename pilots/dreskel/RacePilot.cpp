/*
 * Enters a race from the menu and steers it with one finger, which is either down or up. Every few
 * frames the race loop asks whether to hold; in fast flight the answer comes from working out
 * where a dive would meet the island. The race counts as won only when the panel at its end shows
 * first place.
 */
#include "dreskel/DRKGameplaySession.h"
#include "dreskel/model/career/Career.h"
#include "dreskel/model/gravity/DRKCollisionWorld.h"
#include "dreskel/model/level/DRKGameLevel.h"
#include "muvex/model/collision/PhysicsUnits.h"
#include "pilots/cockpit/Pilot.h"

namespace dreskel {

namespace {

using engine::Vec2;

// Races as a player who has got the knack: holds, except in the air when a dive would end on a rising slope.
class RacePilot : public pilots::Pilot {
public:
    using Pilot::Pilot;

    bool reachGoal() override { return enterRace() && race(); }
    // Starts from the panel that a finished race leaves on the screen, so a race must have gone
    // before.
    bool playOn() override { return player.tap("gameOver/button_play") && player.untilShown("laps") && race(); }
    bool findsProgress() override { return career::getStars() > 0; }

    bool beginPlay() override {
        if (!player.start() || !enterRace()) return false;
        player.run().press({240, 160});
        player.seconds(2);
        player.run().release();
        return true;
    }
    std::string pauseName() const override { return "column"; }

    bool winFirst() override {
        if (!player.start() || !enterRace()) return false;
        player.run().press({240, 160});
        return player.until([] { return career::getStars() > 0; });
    }
    bool findsFirstWin() override { return career::getStars() > 0; }

private:
    static constexpr float FLYING_SPEED = 250;  // units a second
    static constexpr int REACTION = 6;          // frames from one look to the next

    static DRKGameLevel* level() { return DRKGameplaySession::getInstance()->getLevel(); }

    bool enterRace() {
        if (!player.untilShown("menu")) return false;
        player.seconds(1);
        if (!player.tap("menu/play") || !player.tap("Stage one") || !player.untilShown("laps")) return false;
        return player.untilUncovered();
    }

    bool race() {
        player.seconds(1);
        // Gives up after 21600 frames, six minutes at 60 a second; one look in 6 frames makes ten
        // decisions a second.
        for (int frame = 0; frame < 6 * 60 * 60 && !level()->isRaceOver(); frame += REACTION) {
            hold(wantsToHold());
            player.run().frames(REACTION);
        }
        hold(false);
        player.seconds(3);
        return player.textOf("gameOver/place") == "1";
    }

    void hold(bool down) {
        // Only a change reaches the game, so a finger that is down isn't pressed again at each
        // look.
        if (std::exchange(holding_, down) == down) return;
        down ? player.run().press({240, 160}) : player.run().release();
    }

    static bool wantsToHold() {
        // The racer of the game, not the pilots' Player: this namespace's own name is found first.
        Player* racer = level()->getEntityManager()->getPlayer();
        const float gravity = racer->getBody()->GetGravityScale();
        // Under the island everything is turned over, as on the screen.
        const Vec2 velocity = muvex::toView(racer->getBody()->GetLinearVelocity()) * gravity;
        if (!racer->isInAir() || velocity.x < FLYING_SPEED) return true;

        // The push divided by the mass, less gravity, is the acceleration of a dive in physics
        // units; it is turned into view units in the call below, to match the foot and the
        // velocity.
        const Vec2 dive = Player::AIR_PUSH / racer->getBody()->GetMass() - Vec2(0, DRKCollisionWorld::GRAVITY);
        const Vec2 foot = racer->getPosition() * gravity - Vec2(0, 18);
        return !landsUphill(foot, velocity, dive * muvex::PHYSICS_TO_VIEW, gravity);
    }

    // Follows the dive's arc to the end of each edge ahead, and judges the first edge whose end
    // isn't below the arc. With speed (300, 100), acceleration (200, -800), the foot at height 50
    // and an edge ending 175 further on, the speed there is 400, the time 0.5 and the height 0. If
    // that edge rises 10 over a length of 50, it is steeper than 0.1 and counts as uphill. The
    // acceleration's x must not be zero, as the time is divided by it.
    static bool landsUphill(const Vec2& foot, const Vec2& velocity, const Vec2& acceleration, float gravity) {
        const Island* island = level()->getIslandManager()->getIslands().front();
        const int count = island->getPointCount();
        for (int i = 0; i < count; ++i) {
            const Vec2 from = island->getPointAtIndex(i) * gravity, to = island->getPointAtIndex(i + 1) * gravity;
            if (to.x <= std::max(from.x, foot.x)) continue;  // behind it, or on the other side
            const float speedThere = std::sqrt(velocity.x * velocity.x + 2 * acceleration.x * (to.x - foot.x));
            const float time = (speedThere - velocity.x) / acceleration.x;
            const float height = foot.y + (velocity.y + acceleration.y * time / 2) * time;
            if (height <= to.y) return to.y - from.y > 0.1f * (to.x - from.x);
        }
        // No edge is met, so nothing speaks against holding on.
        return false;
    }

    bool holding_ = false;
};

const pilots::Licence<RacePilot> LICENCE("dreskel");

}  // namespace

}  // namespace dreskel
