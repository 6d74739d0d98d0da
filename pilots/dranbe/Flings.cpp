/*
 * Turns lists of physics step numbers into presses and releases at an empty place on the screen. A
 * level is first loaded in a repeatable way, then the list is carried out against the step
 * counter, and a replay does both and waits for the completion screen.
 */
#include "Flings.h"

#include "dranbe/Mvc.h"
#include "dranbe/model/Display.h"
#include "dranbe/model/LevelMetaData.h"
#include "dranbe/model/LevelTable.h"
#include "dranbe/model/physics/Physics.h"
#include "engine/base/Random.h"
#include "muvex/utils/render/SpriteUtils.h"

#include <algorithm>
#include <string>
#include <vector>

namespace dranbe {

namespace {

int stepCount() { return static_cast<int>(b2::steps()->getStepCount()); }

int pinnedCount() {
    return std::ranges::count_if(Mvc::model()->getLevel()->getSpikes(), [](const auto& spike) { return spike->taken; });
}

// Low on the left, where no button is.
Vec2 emptyPlace() { return muvex::nodehelper::vo + Vec2(muvex::nodehelper::vs) * Vec2(0.1f, 0.1f); }

}  // namespace

void Flings::chooseScreen(int screen) {
    player_.settings.width = screen == 0 ? 640 : 540;
    player_.settings.height = screen == 0 ? 960 : 1170;
}

bool Flings::waitForLevel() {
    return player_.until([] { return Mvc::model() && Mvc::model()->isPlaying(); }, 20);
}

void Flings::touch() { player_.tap(emptyPlace()); }

void Flings::dismissIntro() {
    if (Mvc::model()->getLevel()->isIntroVisible()) touch();
}

bool Flings::loadAfresh(const std::string& name, int seed) {
    const model::LevelMetaData* row = Mvc::model()->getLevelMetaData(name);
    // A copy, so that changing its kind leaves the listed row as it was.
    model::LevelMetaData meta = row ? *row : model::LevelTable::unlisted(name);
    if (!meta.factory) return false;
    meta.kind = model::LevelMetaData::Kind::Other;  // wins aren't stored, and no badge flies

    // What the last try has left in the air draws random numbers.
    Mvc::model()->unloadLevel();
    player_.run().frames(1);
    player_.until([] { return model::display()->getWorldNode()->getChildrenCount() == 0; }, 3);
    // Seeded only once the old level's nodes are gone, or the wait for them has run out, and just
    // before loading, so that the new level draws its numbers from the start of the sequence.
    engine::seedRandom(seed);
    Mvc::model()->loadLevel(meta);
    if (!Mvc::model()->isLevelLoaded()) return false;
    dismissIntro();
    return true;
}

// Entries at even places press and those at odd places let go: with steps {30, 50} and origin 100,
// the press comes once the count reaches 130 and the release at 150. A level that is no longer in
// play counts as pinned.
bool Flings::play(const std::vector<int>& steps, int origin) {
    const int before = pinnedCount();
    const auto hasPinned = [&] { return !Mvc::model()->isPlaying() || pinnedCount() > before; };
    for (std::size_t i = 0; i < steps.size(); ++i) {
        player_.until([&] { return !Mvc::model()->isPlaying() || stepCount() >= origin + steps[i]; }, 120);
        if (i % 2 == 1) {
            // Lets go even when the level has ended meanwhile, so that the finger doesn't stay
            // down.
            player_.run().release();
        } else if (Mvc::model()->isPlaying()) {
            player_.run().press(emptyPlace());
        } else {
            break;
        }
    }
    // A sausage in the hand is the next one.
    player_.run().frame();
    player_.until([&] { return hasPinned() || Mvc::model()->getLevel()->getPin()->getSausage(); }, 8);
    return hasPinned();
}

bool Flings::replay(const std::string& name, const model::LevelRecordedState& attempt) {
    if (!loadAfresh(name, attempt.seed)) return false;
    // What play returns is left aside, as the completion screen alone decides.
    play(attempt.steps);
    return player_.untilShown("levelComplete", 15);
}

}  // namespace dranbe
