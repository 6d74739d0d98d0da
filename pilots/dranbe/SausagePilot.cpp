/*
 * Wins levels by throwing with their recorded steps, shifted a little from try to try until the
 * level is no longer in play. A win ends at the next level's intro, so begin has to follow it to
 * wait for the level and clear the intro; a miss ends with a new sausage in the hand, so the next
 * throw can come at once.
 */
#include "Flings.h"
#include "dranbe/Mvc.h"
#include "dranbe/model/Boost.h"
#include "dranbe/model/LevelRecorder.h"
#include "dranbe/model/Model.h"
#include "dranbe/model/level/Level.h"
#include "dranbe/model/physics/Physics.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "pilots/cockpit/Pilot.h"

#include <vector>

namespace dranbe {
namespace {

// Plays each level with the timing of its recorded winning try, and a little sooner or later when that misses.
class SausagePilot : public pilots::Pilot {
public:
    using Pilot::Pilot;

    bool reachGoal() override {
        // The first step that fails ends the chain. It holds three wins, and findsProgress looks
        // for index 3 after a new start.
        return begin() && win() && begin() && miss() && win() && begin() && miss() && miss() && takeBoost() && win() &&
               Mvc::model()->getBoost(model::BoostType::Magnet)->getCount() == 9;
    }

    // The level before, chosen from the cards.
    bool playOn() override {
        if (!begin() || !player.tap("pauseButton") || !player.untilShown("levelCardList")) return false;
        player.seconds(0.5f);
        const Vec2 middle = player.centreOf(player.find("levelCardList"));
        player.drag(middle, middle + Vec2(0.3f * muvex::nodehelper::vs.width, 0), 40);
        player.seconds(1);
        player.tap(middle);
        return player.untilShown("levelIntro") && player.untilUncovered() && begin() && win();
    }

    bool findsProgress() override { return flings_.waitForLevel() && level()->getMetaData().index == 3; }

    bool beginPlay() override { return player.start() && begin(); }
    std::string pauseName() const override { return "pauseLayer"; }
    bool winFirst() override { return player.start() && begin() && hit(); }
    bool findsFirstWin() override { return flings_.waitForLevel() && level()->getMetaData().index == 1; }

private:
    static model::Level* level() { return Mvc::model()->getLevel(); }

    bool begin() {
        if (!flings_.waitForLevel() || !player.untilUncovered()) return false;
        flings_.dismissIntro();
        return true;
    }

    // With the first press a whole number of the sausage's swings later than asked, where that moment has passed.
    bool fling(const std::vector<int>& steps) {
        // With the sausage shown at step 100, a first press at 40 and the count now at 200, the
        // moment 140 has passed; origin becomes 188 and the press comes at 228. Adding anything
        // but whole swings of 88 steps would let go at another point of the swing.
        int origin = static_cast<int>(level()->getPin()->getShowStep());
        while (origin + steps.front() < static_cast<int>(b2::steps()->getStepCount())) origin += 88;
        return flings_.play(steps, origin);
    }

    // Drops it, and gives it up.
    bool miss() {
        player.seconds(1.5f);
        flings_.touch();
        const auto hasNext = [] { return level()->getPin()->getSausage() != nullptr; };
        // Either a next sausage or a hidden pin ends this wait. After the reset a sausage has to
        // hang again, because the next throw counts from its show step.
        player.until([&] { return hasNext() || level()->getPin()->isHidden(); });
        return player.tap("resetButton") && player.until(hasNext) && Mvc::model()->isPlaying();
    }

    bool takeBoost() {
        if (!player.untilShown("boostButton")) return false;
        const Vec2 button = player.centreOf(player.find("boostButton"));
        player.run().press(button);
        player.seconds(16);
        player.run().release();
        player.seconds(0.5f);
        // Goes to the place noted before the long press, without waiting for the button to be
        // found or to stand still.
        player.tap(button);
        return player.tap("boost-awardPanel/button") && player.untilGone("boost-awardPanel") &&
               level()->isBoostActive();
    }

    // To the frame in which a sausage sticks.
    bool hit() {
        const auto recorded = model::LevelRecorder::loadFromFiles(level()->getMetaData().name);
        if (recorded.empty()) return false;
        for (int tries = 0; tries < 30 && Mvc::model()->isPlaying(); ++tries) {
            std::vector<int> steps = recorded.front().steps;
            // The first press and release stay as recorded, and the later entries shift together:
            // by 0, -2, 2, -4, 4, -6, 6, -8, 8, then -2 again, while the even tries go on up to
            // 28. Each try starts from a new copy of the record, so the shifts don't add up.
            for (std::size_t i = 2; i < steps.size(); ++i)
                steps[i] += tries % 2 == 0 ? tries / 2 * 2 : -(tries % 8 + 1);
            fling(steps);
            player.until([] { return !Mvc::model()->isPlaying(); }, 2 / 60.0f);
        }
        return !Mvc::model()->isPlaying();
    }

    bool win() {
        if (!hit() || !player.untilShown("levelComplete")) return false;
        player.seconds(1);
        flings_.touch();
        return player.untilShown("levelIntro");
    }

    // The base constructor has set `player` by the time this initialiser runs.
    Flings flings_{player};
};

const pilots::Licence<SausagePilot> LICENCE("dranbe");

}  // namespace
}  // namespace dranbe
