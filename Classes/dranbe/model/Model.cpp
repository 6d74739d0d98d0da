/*
 * Decides which level is played, creates and removes it, and keeps the player's progress. Progress
 * is not held in a counter: it is worked out from the win flags in the store whenever it is
 * needed, so a win must be stored before the next level is chosen. Loading takes away the old
 * level, notes the attempt, creates the new level through its factory and may then send a boss
 * badge; where no level is left or loading fails, the pause screen is shown. The physics world,
 * the traced outlines and the boosts are looked after here as well.
 */
#include "dranbe/model/Model.h"

#include "common/model/Stored.h"
#include "dranbe/model/Display.h"
#include "dranbe/model/LevelTable.h"
#include "engine/files/KeyValueStore.h"
#include "engine/physics/Physics.h"
#include "engine/render/OutlineTracer.h"
#include "engine/render/TextureCache.h"
#include "engine/services/Social.h"
#include "muvex/utils/Assertion.h"
#include "muvex/utils/TimerUtils.h"
#include "muvex/utils/render/SpriteUtils.h"

#include <algorithm>
#include <utility>

namespace dranbe::model {

using namespace engine;
using namespace muvex;

namespace {

using Kind = LevelMetaData::Kind;

// Keys of the store. They look encoded, and are used as they stand.
constexpr const char* LOADED_LEVEL_INDEX_KEY = "bG9hZGVkTGV2ZWxJbmRleFBlcnNpc3RlbmNlS2V5";
constexpr const char* LOADED_LEVEL_NAME_KEY = "bG9hZGVkTGV2ZWxOYW1lUGVyc2lzdGVuY2VLZXk=";
constexpr const char* USER_LIKES_GAME_KEY = "dXNlckxpa2VzR2FtZVBlcnNpc3RlbmNlS2V5";
constexpr const char* DOUBLE_ENABLED_KEY = "ZG91YmxlU2F1c2FnZUVuYWJsZWRQZXJzaXN0ZW5jZUtleQ==";
constexpr const char* DOUBLE_ACTIVE_KEY = "ZG91YmxlU2F1c2FnZUFjdGl2ZVBlcnNpc3RlbmNlS2V5";
constexpr const char* VERSION_KEY = "dmVyc2lvbg==";
// Each boost adds its own suffixes to its key, so no key here may equal another with such a
// suffix.
constexpr std::pair<BoostType, const char*> BOOST_KEYS[] = {
    {BoostType::Magnet, "cG93ZXJ1cENvdW50UGVyc2lzdGVuY2VLZXk="},
    {BoostType::Freeze, "ZnJlZXplQm9vc3RDb3VudFBlcnNpc3RlbmNlS2V5="},
    {BoostType::Bubble, "YnViYmxlQm9vc3RDb3VudFBlcnNpc3RlbmNlS2V5"},
};

// From which level of the main list each boss sends its badge.
constexpr int BADGE_THRESHOLDS[] = {10, 20, 37, 56, 63, 80, 95};

bool isWon(const LevelMetaData& meta) { return KeyValueStore::get().getBool(meta.name); }
// Names are cut to 20 characters for events and attempt counters: levelMeditatingBusinessman
// becomes levelMeditatingBusin. Two names that agree that far would share a counter.
std::string reportedName(const LevelMetaData& meta) { return meta.name.substr(0, 20); }

}  // namespace

Model::Model() = default;
Model::~Model() { destryCollisionWorld(); }

void Model::createPluginListeners() {
    // A second call changes nothing.
    if (adListener_) return;
    adListener_.emplace(common::ADListener::Settings{
        .banner = "bottom_banner", .cached = {"rewarded", "bottom_banner", "next_level"}, .reportsLeaving = true});
}

Display* display() { return Model::current()->getDisplay(); }

void Model::init(Display* display) {
    display_ = display;
    createPluginListeners();
    loop_ = MainGameLoop::createRunning();

    auto& store = KeyValueStore::get();
    doubleEnabled_ = store.getBool(DOUBLE_ENABLED_KEY);
    doubleActive_ = store.getBool(DOUBLE_ACTIVE_KEY);
    for (const auto& [type, key] : BOOST_KEYS) boosts_.pushBack(Boost::create(type, key));
    store.setInt(VERSION_KEY, 20);

    // Both lists must be there before the next two calls, which count wins in them.
    levels_ = LevelTable::mainList();
    bossLevels_ = LevelTable::bossList();
    refreshNextBadgeLevelIndex();
    restoreLoadedLevelName();
}

// Only who has won everything goes on where they were; all others start at their latest level.
void Model::restoreLoadedLevelName() {
    auto& store = KeyValueStore::get();
    loadedLevelName_ = store.getString(LOADED_LEVEL_NAME_KEY);
    // A stored index above 0 is turned into a name and then reset, so it counts only once. 0
    // stands for none.
    if (const int old = store.getInt(LOADED_LEVEL_INDEX_KEY); old > 0 && old < std::ssize(levels_)) {
        loadedLevelName_ = levels_[old].name;
        store.setInt(LOADED_LEVEL_INDEX_KEY, 0);
    }
    const auto won = std::ranges::count_if(levels_, isWon) + std::ranges::count_if(bossLevels_, isWon);
    if (won < std::ssize(levels_)) loadedLevelName_.clear();
}

// --- Levels ---

const LevelMetaData& Model::getLevelMetaData(int index) const {
    // An index past either end gives the nearest row. The list must not be empty.
    return levels_[std::clamp<int>(index, 0, std::ssize(levels_) - 1)];
}

// Searches the main list first, then the bosses. The pointer leads into the model's own list and
// is null for an unknown name.
const LevelMetaData* Model::getLevelMetaData(const std::string& name) const {
    for (const auto* list : {&levels_, &bossLevels_}) {
        if (const auto row = std::ranges::find(*list, name, &LevelMetaData::name); row != list->end()) return &*row;
    }
    return nullptr;
}

const std::string& Model::getLevelName(int index) const {
    // Here an index out of range gives the first row, not the nearest one.
    return levels_[index >= 0 && index < std::ssize(levels_) ? index : 0].name;
}

// Takes one pass over the table. With five rows of which 0, 1 and 3 are won, latest is 4, for a
// gap does not hold it back. A name that is not in the table makes current equal to latest.
LevelState Model::getLevelState(const std::string& name, const std::vector<LevelMetaData>& table) {
    LevelState state{.current = -1, .count = static_cast<int>(table.size())};
    for (int i = 0; i < state.count; ++i) {
        if (table[i].name == name) state.current = i;
        if (!isWon(table[i])) continue;
        state.latest = i + 1;
        // Reached only for rows that are won, so a double win without the plain one is not
        // counted.
        if (KeyValueStore::get().getBool(table[i].doubleName())) state.doubles.insert(i);
    }
    // When all five are won, latest is 5, which is no row, and current is held at 4.
    state.current = std::min(state.current < 0 ? state.latest : state.current, state.count - 1);
    return state;
}

LevelState Model::getBossLevelState() const {
    // While a main level is loaded its name matches no boss, so current falls back to the first
    // boss after the last one beaten.
    return getLevelState(level_ ? level_->getMetaData().name : loadedLevelName_, bossLevels_);
}

void Model::createWorld() {
    const LevelState state = getLevelState();
    // As long as something is unwon the latest level is loaded. Only after that does the current
    // one count.
    if (state.latest < state.count) return loadLatestLevel(state);
    loadLevel(getLevelMetaData(state.current), state);
}

void Model::loadLatestLevel(const LevelState& state) {
    if (state.latest >= state.count) return display()->showPause(state, getBossLevelState());
    LevelState there = state;
    there.current = state.latest;  // or the next level would be the one after an old one that was played in between
    loadLevel(getLevelMetaData(there.current), there);
}

void Model::loadNextLevel(std::optional<LevelState> state) {
    LevelState next = getLevelState();  // anew, for the win that has just been stored
    // With a state the level right after it follows, even when latest is further on: current 4
    // leads to 5. Without one, current stays as just worked out.
    if (state) next.current = state->current + 1;
    if (next.current >= next.count) return display()->showPause(next, getBossLevelState());
    loadLevel(getLevelMetaData(next.current), next);
}

// The row must have a factory, since calling an empty one throws. Without a state, one is worked
// out for main levels only; bosses and unlisted levels go on without.
void Model::loadLevel(const LevelMetaData& meta, std::optional<LevelState> state) {
    unloadLevel();
    recordLoadLevelAnalytics(meta);
    if (!state && meta.kind == Kind::Main) state = getLevelState();
    // Negative means not yet set, so only the first level with a state is noted.
    if (state && firstLoadedLevelIndex_ < 0) firstLoadedLevelIndex_ = state->current;
    forgetPicturesOfOtherLevels(meta.name);

    level_ = autoreleased(meta.factory());
    if (level_->load(meta, state)) return tryShowFlyingBossBadge();
    // A level that failed to load must not remain as the current one, because the status and the
    // boss state are read from it.
    level_ = nullptr;
    display()->showPause(getLevelState(), getBossLevelState());
}

void Model::forgetPicturesOfOtherLevels(const std::string& name) {
    // Loading the same level again keeps its outlines and pictures, so a retry does not trace them
    // anew.
    if (std::exchange(picturedLevel_, name) == name) return;
    outlines_.clear();
    // Not before the old level's nodes have gone.
    scheduled_.schedule(
        nullptr, [] { TextureCache::get().purgeUnused(); }, 0.5f);
}

void Model::recordLoadLevelAnalytics(const LevelMetaData& meta) {
    auto& store = KeyValueStore::get();
    // Bosses and unlisted levels leave the stored name alone, so the player's place in the main
    // list outlasts them.
    if (meta.kind == Kind::Main) {
        loadedLevelName_ = meta.name;
        store.setString(LOADED_LEVEL_NAME_KEY, meta.name);
    }
    const std::string name = reportedName(meta);
    Social::get().logEvent((doubleEnabled_ && doubleActive_ ? "Loaded Double " : "Loaded Level ") + name);
    // The upper limit leaves room for adding 1 without overflow.
    const int attempts = common::readStoredInt("Attempts-" + name, 0, 1'000'000'000) + 1;
    store.setInt("Attempts-" + name, attempts);
    store.flush();
    // The present attempt is included, so the first report comes with the fourth.
    if (attempts > 3)
        Social::get().logEvent("Many Level Attempts (" + name + ")", {{"value", std::to_string(attempts)}});
}

LevelStatus Model::getLevelStatus() const { return level_ ? level_->getStatus() : LevelStatus::Unloaded; }

bool Model::isPlaying() const { return getLevelStatus() == LevelStatus::Playing; }

bool Model::canUnloadLevel() const {
    // With no level there is nothing in the way. Otherwise the level must be playing or cancelled,
    // and its intro must be gone.
    return !level_ || ((isPlaying() || level_->isCancelled()) && !level_->isIntroVisible());
}

void Model::cancelLevel() {
    if (level_) level_->cancel();
}

void Model::unloadLevel() {
    if (!level_) return;
    keepForFrame(level_);
    // The member is emptied before destroy runs, so whatever asks the model meanwhile finds no
    // level.
    std::exchange(level_, nullptr)->destroy();
}

void Model::keepWin() {
    const LevelMetaData& meta = level_->getMetaData();
    // A win with the double sausage sets only the double flag; the plain flag is left as it was.
    common::storeFlag(level_->getPin()->bringsDoubles() ? meta.doubleName() : meta.name, true);
}

void Model::advanceLevel() {
    if (!Assertion::make(level_)) return;
    // Must come before the badge index is refreshed below, which counts the stored wins.
    keepWin();
    const LevelMetaData& meta = level_->getMetaData();
    const bool withDouble = level_->getPin()->bringsDoubles();
    Social::get().logEvent((withDouble ? "Achieved Double " : "Achieved Level ") + reportedName(meta));
    // A boost is paid for only when it helped; one that was active without helping stays in stock.
    if (level_->isBoostActive() && level_->didBoostHelpSolveLevel()) getBoost(level_->getBoostType())->addCount(-1);
    if (meta.kind != Kind::Boss) return;

    playSound("audio/completedClaps.mp3");
    const int before = nextBadgeLevelIndex_;
    refreshNextBadgeLevelIndex();
    // True only when the first boss in the list has just been beaten. Beating him again finds the
    // index already at 1 or more.
    if (before == 0 && nextBadgeLevelIndex_ == 1) display()->showAchievement("hidden-levels", 3);
}

void Model::refreshNextBadgeLevelIndex() {
    // Only latest is used, and it does not depend on the name that is passed.
    const int next = getLevelState("", bossLevels_).latest;
    // A new boss clears the waiting time, so his badge need not wait for the end of the last
    // one's.
    if (std::exchange(nextBadgeLevelIndex_, next) != next) nextBadgeTimeMillis_ = 0;
}

void Model::tryShowFlyingBossBadge() {
    refreshNextBadgeLevelIndex();  // a boss may have been left in the middle of his story, beaten
    const LevelMetaData& meta = level_->getMetaData();
    const std::int64_t now = timehelper::getActiveMillis();
    if (meta.kind != Kind::Main || !isPlaying() || now <= nextBadgeTimeMillis_) return;
    // The range is checked first, since the thresholds are read with the same index. While no boss
    // is beaten the threshold is 10, so the badge can come from the eleventh main level on.
    if (nextBadgeLevelIndex_ >= std::ssize(bossLevels_) || meta.index < BADGE_THRESHOLDS[nextBadgeLevelIndex_]) return;
    // The same badge waits at least 90 seconds of active time before it is sent again.
    nextBadgeTimeMillis_ = now + 90'000;
    display()->createFlyngBossBadge(nextBadgeLevelIndex_);
}

// --- Physics ---

void Model::createCollisionWorld(float pointsPerMetre) {
    destryCollisionWorld();
    // The ratio must be set before toMeters is used for the floor below.
    b2::setPointsToMetersRatio(pointsPerMetre);
    world_ = CollisionWorld::create(loop_, {0, -25});
    world_->setPixelsPerMetre(pointsPerMetre);
    setGamePaused(false);
    contactListener_ = common::ContactListener::create(world_, {});

    const Size screen = b2::toMeters(nodehelper::vs);
    b2BodyDef definition;
    // The floor lies one screen height below the origin and reaches two screen widths to each
    // side.
    definition.position = {0, -screen.height};
    b2Body* floor = b2::createBody(definition, nullptr);
    physics::addEdge(floor, {-2 * screen.width, 0}, {2 * screen.width, 0}, b2FixtureDef());
    b2::FILTER.setContactType(floor, b2::FIXED);
}

// Stops the world first, then drops the listener before the world it was created on. Calling it
// without a world does no harm, so both the destructor and createCollisionWorld can do so.
void Model::destryCollisionWorld() {
    setGamePaused(true);
    contactListener_ = nullptr;
    world_ = nullptr;
}

void Model::setGamePaused(bool paused) {
    if (world_) world_->setRunning(!paused, nullptr, loop_);
}

const std::vector<Vec2>& Model::getOutline(const std::string& image) {
    // One lookup both finds the entry and makes a missing one, so each image is traced once. The
    // reference must not be kept beyond a change of level, which clears the outlines.
    const auto [entry, fresh] = outlines_.try_emplace(image);
    if (fresh) entry->second = OutlineTracer::trace(image, OUTLINE_TOLERANCE);
    return entry->second;
}

void Model::schedule(Ref* owner, std::function<void()> function, float seconds) {
    scheduled_.schedule(owner, std::move(function), seconds);
}

// --- The player ---

bool Model::setDoubleSausageEnabled(bool enabled) {
    // Returns whether anything changed; an equal value is not written again.
    if (std::exchange(doubleEnabled_, enabled) == enabled) return false;
    common::storeFlag(DOUBLE_ENABLED_KEY, enabled);
    return true;
}

bool Model::setDoubleSausageActive(bool active) {
    if (std::exchange(doubleActive_, active) == active) return false;
    common::storeFlag(DOUBLE_ACTIVE_KEY, active);
    return true;
}

void Model::setUserLikesGame(bool likes) {
    Social::get().logEvent(likes ? "User Likes Game" : "User Dislikes Game");
    // Once a dislike is stored it stays: a later like is still logged as an event but no longer
    // saved.
    if (!doesUserNotLikeGame()) common::storeFlag(USER_LIKES_GAME_KEY, likes);
}

bool Model::doesUserLikeGame() const { return KeyValueStore::get().getBool(USER_LIKES_GAME_KEY, false); }
// The default here is the opposite of the one above, so a player who has not answered counts
// neither as liking the game nor as disliking it.
bool Model::doesUserNotLikeGame() const { return !KeyValueStore::get().getBool(USER_LIKES_GAME_KEY, true); }

}  // namespace dranbe::model
