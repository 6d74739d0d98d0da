/*
 * Turns game events into achievements that are granted once, with a sound and a notice. init()
 * claims the single instance, registers the look of the notice and subscribes to the events; the
 * handlers compare the level, the pack's progress or stored settings with what each achievement
 * asks for. They all end in unlockAchievement(), which stores a flag for key and index, so repeats
 * stop there. showNotification() then turns the message id into text and shows it after a delay.
 */
#include "quorvel/controller/achievements/AchievementManager.h"

#include "engine/base/Random.h"
#include "engine/base/Text.h"
#include "muvex/audio/audiohelper.h"
#include "muvex/model/events/EventDispatcher.h"
#include "muvex/model/events/EventScheduler.h"
#include "muvex/model/events/ListenAs.h"
#include "muvex/utils/StringUtils.h"
#include "muvex/utils/persistencehelper.h"
#include "muvex/utils/stringhelper.h"
#include "quorvel/QRVGameplaySession.h"
#include "quorvel/model/QRVGameplayModel.h"
#include "quorvel/model/QrvEvent.h"
#include "quorvel/model/Running.h"
#include "quorvel/model/board/MainGameBoard.h"
#include "quorvel/model/progress/PackProgress.h"
#include "quorvel/view/QRVGameplayScene.h"
#include "quorvel/view/notifications/NotificationManager.h"

namespace quorvel {

using muvex::EventDispatcher;
using muvex::persistencehelper;
using muvex::stringhelper;

AchievementManager* AchievementManager::instance = nullptr;

namespace {

constexpr const char* KIND = "achievement";
constexpr const char* FINISHED_PERCENT = "finished-percent-";
constexpr const char* UNLOCKED_PACK = "unlocked-pack-";

struct Achievement {
    AppSession::PersistentKey key;
    const char* messageId;  // of an achievement with packs: up to the number of the pack
};

// A key that is not listed here can't be unlocked, as unlockAchievement() gives up before it
// stores anything. Ids that end in a dash get the pack number added: "finished-percent-25-"
// becomes "finished-percent-25-2" for pack 2.
constexpr Achievement ACHIEVEMENTS[] = {
    {AppSession::Achievement_FirstStep, "first-step"},
    {AppSession::Achievement_GettingAHangOfIt, "getting-a-hang-of-it"},
    {AppSession::Achievement_AllBlocksOnBoard, "all-blocks-on-board"},
    {AppSession::Achievement_MultiStageLevels, "multi-stage-levels"},
    {AppSession::Achievement_TutorialComplete, "tutorial-complete"},
    {AppSession::Achievement_WorldIsSpinning, "world-is-spinning"},
    {AppSession::Achievement_ToughShape, "tough-shape"},
    {AppSession::Achievement_LearnByExploring, "learn-by-exploring"},
    {AppSession::Achievement_FirstMistake, "first-mistake"},
    {AppSession::Achievement_UsedAHint, "used-a-hint"},
    {AppSession::Achievement_FastForwarding, "fast-forwarding"},
    {AppSession::Achievement_UnlockedPack, UNLOCKED_PACK},
    {AppSession::Achievement_FinishPercent25, "finished-percent-25-"},
    {AppSession::Achievement_FinishPercent50, "finished-percent-50-"},
    {AppSession::Achievement_FinishPercent75, "finished-percent-75-"},
    {AppSession::Achievement_FinishPercent90, "finished-percent-90-"},
    {AppSession::Achievement_FinishPercent100, "finished-percent-100-"},
};

struct CompletedLevel {
    int code;  // GameLevelId::encode()
    AppSession::PersistentKey key;
};

constexpr CompletedLevel FOR_LEVELS[] = {
    {1000, AppSession::Achievement_FirstStep},        {1004, AppSession::Achievement_GettingAHangOfIt},
    {1007, AppSession::Achievement_AllBlocksOnBoard}, {1008, AppSession::Achievement_MultiStageLevels},
    {2000, AppSession::Achievement_WorldIsSpinning},  {2003, AppSession::Achievement_ToughShape},
};

// Small packs have fewer steps on the way.
struct Milestone {
    int percent;
    int minLevels;
    AppSession::PersistentKey key;
};

// The second number is the least count of levels a pack needs for the step. A pack of 10 has only
// the 100 percent step, one of 11 to 20 also the one at 50, and from 21 on all five apply.
constexpr Milestone FOR_PROGRESS[] = {
    {25, 21, AppSession::Achievement_FinishPercent25},  {50, 11, AppSession::Achievement_FinishPercent50},
    {75, 21, AppSession::Achievement_FinishPercent75},  {90, 21, AppSession::Achievement_FinishPercent90},
    {100, 1, AppSession::Achievement_FinishPercent100},
};

constexpr int LAST_PACK = 4;
constexpr std::size_t LONGEST_TEXT = 34;  // characters

// What the player reads, and how long it waits for the screen to settle.
struct Message {
    std::string text;
    float delay = 0;  // seconds
};

// The pack number in an id only tells the achievements apart; it does not reach the text. Ids
// without one of the two prefixes are text keys themselves and have no delay.
Message messageOf(const std::string& id) {
    const auto text = [](const std::string& key) { return stringhelper::get("achievement", key); };
    if (id.starts_with(UNLOCKED_PACK)) return {text("unlocked-pack"), 1};
    if (!id.starts_with(FINISHED_PERCENT)) return {text(id)};

    // Of "finished-percent-75-2" this leaves "75-2", from which 75 is read.
    const int percent = engine::leadingInt(id.substr(std::string(FINISHED_PERCENT).size()));
    if (percent == 100) return {text("finished-perfect"), 1};
    std::string message = text("finished-percent");
    // The placeholders are filled in by hand: a text like "%d%% done" becomes "75%% done" and then
    // "75% done".
    muvex::StringUtils::replace(message, "%d", std::to_string(percent));
    muvex::StringUtils::replace(message, "%%", "%");
    return {message, 1};
}

}  // namespace

// The listeners hold this object's bare pointer, so they must go with it. The instance is cleared
// only if it is this one, so that another manager's entry stays.
AchievementManager::~AchievementManager() {
    EventDispatcher::deleteListeners(this);
    if (instance == this) instance = nullptr;
}

void AchievementManager::init() {
    muvex::Assertion::make(!instance);
    instance = this;

    using namespace common::modal;
    modal::NotificationManager::getInstance()->registerNotification(
        KIND, nullptr, [](NotificationRequest* request, engine::Node* node) {
            const auto color = static_cast<BlockColor>(engine::uniformInt(0, 6));
            NotificationManager::createButton(request, node, "achievementIcon.png", Block::getColorRGB(color),
                                              request->getMessage());
        });

    const muvex::ListenAs on{this};
    on(QrvEvent::ON_LEVEL_COMPLETE, [this] { onLevelComplete(); });
    on(QrvEvent::ON_PACK_PROGRESS_CHANGED, [this] { onPackProgress(running::model()->getGameLevelId()->getPack()); });
    on(QrvEvent::ON_PACK_UNLOCKED, [this] {
        // The handler reads the new pack from storage, so the value must be written before the
        // event is sent. When pack 3 opens, pack 2 is checked for its milestones first.
        const int pack = persistencehelper::key(AppSession::UnlockedLevelPack)->getint();
        if (pack > LAST_PACK) return;
        onPackProgress(pack - 1);  // the game may have been closed before its last win was shown
        unlockAchievement(AppSession::Achievement_UnlockedPack, pack);
    });
    // The flag links three events: a hint shown in this level, then a successful step while the
    // block is falling fast, earns the achievement. Unloading the level clears it, so a hint never
    // counts for the next one.
    on(QrvEvent::ON_SIDEDROP_HINT_SHOWN, [this] { sideDropHintShown_ = true; });
    on(QrvEvent::ON_LEVEL_UNLOADED, [this] { sideDropHintShown_ = false; });
    on(QrvEvent::ON_LEVEL_STEP_SUCCESS, [this] {
        auto* board = running::board();
        if (sideDropHintShown_ && board && board->isBlockSpeedFalling()) {
            unlockAchievement(AppSession::Achievement_LearnByExploring, -1);
        }
    });
    on(QrvEvent::ON_LEVEL_GAMEOVER, [this] {
        // The exchange clears the flag in the same step, so further game overs do nothing unless
        // it is set again.
        if (std::exchange(firstMistakePending_, false)) unlockAchievement(AppSession::Achievement_FirstMistake, -1);
    });
    on(QrvEvent::ON_REPLAY_HINT_USED, [this] {
        if (persistencehelper::key(AppSession::ReplayHintEnabled)->getbool()) {
            unlockAchievement(AppSession::Achievement_FastForwarding, -1);
        }
    });
    on(QrvEvent::ON_HINT_ACTIVATED, [this] {
        if (persistencehelper::key(AppSession::AutoSolveHintEnabled)->getbool()) {
            unlockAchievement(AppSession::Achievement_UsedAHint, -1);
        }
    });
}

void AchievementManager::onLevelComplete() {
    const int code = running::model()->getGameLevelId()->encode();
    for (const CompletedLevel& level : FOR_LEVELS) {
        if (level.code == code) unlockAchievement(level.key, -1);
    }
}

// Checks all milestones, not just the newest, so steps that were missed earlier are made up for.
// Those already granted are stopped by unlockAchievement().
void AchievementManager::onPackProgress(int index) {
    const auto* pack = running::model()->getLevelPack(index);
    if (!pack) return;
    const PackProgress progress(pack);
    const int levels = progress.getLevelCount(), finished = progress.countFinished();
    for (const Milestone& milestone : FOR_PROGRESS) {
        // Multiplying avoids the rounding of a division: of 30 levels, 7 finished give 700 against
        // 750 and miss 25 percent, while 8 give 800 and reach it. The minimum, at least 1, also
        // keeps an empty pack from counting as complete with 0 against 0.
        if (levels >= milestone.minLevels && finished * 100 >= milestone.percent * levels) {
            unlockAchievement(milestone.key, index);
        }
    }
}

// An index of -1 marks an achievement without packs; otherwise each pack has its own flag under
// the same key. The result is true only when the achievement is new.
bool AchievementManager::unlockAchievement(AppSession::PersistentKey key, int index) {
    const auto achievement = std::find_if(std::begin(ACHIEVEMENTS), std::end(ACHIEVEMENTS),
                                          [key](const Achievement& one) { return one.key == key; });
    if (achievement == std::end(ACHIEVEMENTS)) return false;

    if (persistencehelper::key(key)->index(index)->getbool()) return false;
    // Stored and flushed before the sound and the delayed notice, so an achievement survives if
    // the game closes in between, though its notice won't come again.
    persistencehelper::key(key)->index(index)->setbool(true);
    persistencehelper::flush();
    if (!muvex::audiohelper::issfxmuted()) muvex::audiohelper::play("audio/achievement.mp3", false, true)->volume(0.5f);
    showNotification(index < 0 ? achievement->messageId : achievement->messageId + std::to_string(index));
    return true;
}

void AchievementManager::showNotification(const std::string& id) {
    const Message message = messageOf(id);
    muvex::EventScheduler::scheduleFunction(
        [text = muvex::StringUtils::shorten(message.text, LONGEST_TEXT)] {
            const auto* session = QRVGameplaySession::getInstance();
            if (!session) return;
            auto* notifications = modal::NotificationManager::getInstance();
            notifications->show(notifications->createRequest(KIND, 3, text, session->getScene()->getParent()));
        },
        message.delay);
}

}  // namespace quorvel
