/*
 * Lays out the table of stored records and, beneath it, the buttons that open the leaderboard or
 * share a photo. The numbers are read from persistence once, while the page is built, and do not
 * change afterwards. Captions and cells take their heights from the same function, so they stay in
 * line. A shared photo goes onto the menu handed to create(), not onto the page.
 */
#include "vashtel/view/menu/StatsPage.h"

#include "common/services/ServiceSettings.h"
#include "muvex/utils/persistencehelper.h"
#include "vashtel/model/VSHGameplayModel.h"
#include "vashtel/view/Flow.h"
#include "vashtel/view/Running.h"
#include "vashtel/view/VSHGameplayScene.h"
#include "vashtel/view/menu/OfferedModes.h"

#include <algorithm>

namespace vashtel {

using muvex::persistencehelper;

namespace {

// The order matters: the index of a row is added to a mode's bestScore key, so the four keys of a
// mode must follow one another in this order.
constexpr const char* STATS_ROWS[] = {"Best score:", "Times played:", "Circles passed:", "Best Combo:"};
constexpr float STATS_ROW_HEIGHT = 17;  // of a line of its size

// Missions have a best score for each level: this is the best of them all.
int readStatistic(int key) {
    if (key != Key::MissionBestScore) return persistencehelper::key(key)->getint();
    // The level index is capped at the last level. With an index of 0 the loop does not run and
    // the best is 0.
    const int reached = std::min(persistencehelper::key(Key::LevelIndex)->getint(), VSHAppSession::LAST_LEVEL);
    int best = 0;
    for (int level = 1; level <= reached; ++level)
        best = std::max(best, persistencehelper::key(key)->index(level)->getint());
    return best;
}

// The rows follow directly upon one another.
float heightOfStatsRow(Node* page, int row) {
    // On a page 400 high, row 0 stands at 260 and row 3 at 209.
    return page->getContentSize().height * 0.65f - STATS_ROW_HEIGHT * static_cast<float>(row);
}

// The tap callback keeps a reference to `mode`, which must therefore outlive the page; do not pass
// a local copy.
void addStatsColumn(Node* page, const OfferedMode& mode, float x) {
    Node* icon =
        spritehelper::newsprite(mode.icon)->stw(25)->add(page)->pos({x, page->getContentSize().height * 0.75f})->get();
    buttonhelper::set(icon)
        ->callback([&mode] { running::scene()->showMessage(mode.statsMessage, nullptr, 1.5f); })
        ->setsimplepopout();
    // A locked mode shows dashes, which sets it apart from an unlocked one with a record of 0.
    const bool unlocked = VSHGameplayModel::isGameModeEnabled(mode.mode);
    for (int row = 0; row < std::ssize(STATS_ROWS); ++row) {
        const std::string text = unlocked ? std::to_string(readStatistic(mode.bestScore + row)) : "-";
        // The limit of 36 keeps long numbers within the 41 between columns.
        auto* cell = labelhelper::newlabel(13, text)->name(mode.name + std::to_string(row))->scaleToMaxWidth(36);
        cell->add(page)->pos({x, heightOfStatsRow(page, row)});
    }
}

void showLeaderboard() {
    if (persistencehelper::key(Key::HighestAvailableObstacleIndex)->getint() < 1) {
        running::scene()->showMessage("No obstacles unlocked at the moment", nullptr, 1.5f);
    } else {
        common::ServiceSettings::open("LeaderboardPage");
    }
}

void sendPhotoOfStats(Node* menu) {
    // While a child named "photo" is on the menu, another tap neither takes a picture nor shares
    // one.
    if (menu->getChildByName("photo")) return;
    flow()->takePhotoSnap();
    Node* photo = flow()->getPhotoSnap(
        {nodehelper::visibler({0.5f, 0.65f}), {nodehelper::vs.width, nodehelper::vs.height * 0.6f}});
    if (!photo) return;
    dress::addPhoto(photo, menu, 1000);
    spritehelper::newsprite("ui/title.png")
        ->sth(0.22f * photo->getContentSize().height)
        ->anchor({0.5f, 0})
        ->add(photo)
        ->posrparent({0.5f, 0.02f});

    // The final scale is read before it is set to 0, since the flight has to grow back to it.
    const float scale = photo->getScale();
    photo->setScale(0);
    auto* flight = actionhelper::newaction()->sequence();
    // Half a second of growing and turning, half a second at rest, one second of falling away: the
    // photo removes itself after two seconds.
    flight->spawn()->scaleto(0.25f, scale)->rotateby(0.5f, 360)->easebackout()->end()->delay(0.5f);
    flight->spawn()
        ->scaleto(1, 0)
        ->easeelasticin()
        ->rotateby(1, 90)
        ->easeelasticin()
        ->moveby(1, Vec2(0, -150))
        ->easesinein()
        ->end();
    flight->removeself()->end()->run(photo);
    flow()->share();
}

// Only those that lead somewhere.
void addStatsButtons(Node* page, Node* menu) {
    float y = page->getContentSize().height * 0.3f;
    // `y` moves down only when a button is added, so without a leaderboard the share button takes
    // the upper place.
    const auto add = [&](const dress::BoxButton& look, std::function<void()> onTap) {
        nodehelper::set(dress::createBoxButton(look, std::move(onTap)))->add(page)->pos({160, y});
        y -= look.size.height + 10;
    };
    if (common::ServiceSettings::has("LeaderboardPage")) add({"leaderboardButton", "Leaderboard"}, showLeaderboard);
    if (flow()->canShare()) add({"shareButton", "Share"}, [menu] { sendPhotoOfStats(menu); });
}

}  // namespace

Node* StatsPage::create(Node* menu) {
    Node* page = dress::createPage();
    // White words need more than the pale top of the sky.
    const float height = page->getContentSize().height;
    // The lower edge is measured from the row after the last. At a height of 400 the board reaches
    // from 190 to 322.
    const float top = height * 0.75f + 22, bottom = heightOfStatsRow(page, std::ssize(STATS_ROWS)) - 2;
    auto* board = nodehelper::newscale9sprite()->size({308, top - bottom})->color(43, 35, 80)->opacity(0.45f);
    board->add(page)->pos({160, (top + bottom) / 2});
    dress::addRim(labelhelper::newlabel(16, "Stats")->add(page)->pos({160, height * 0.85f})->getlabel());
    for (int row = 0; row < std::ssize(STATS_ROWS); ++row) {
        labelhelper::newlabel(13, STATS_ROWS[row])
            ->anchor({0, 0.5f})
            ->add(page)
            ->pos({16, heightOfStatsRow(page, row)});
    }
    float x = 160;
    // exchange() hands over the old x and then steps on: 160, 201, 242, 283. A fifth column at 324
    // would lie beyond the board, which ends at 314.
    for (const OfferedMode& mode : OFFERED_MODES) addStatsColumn(page, mode, std::exchange(x, x + 41));

    addStatsButtons(page, menu);
    return page;
}

}  // namespace vashtel
