/*
 * Keeps the packs, the current level and the states of the levels played last, and answers
 * gameplay events with sounds, rewards and statistics. The constructor makes the packs, the
 * palettes and the level id; the display is set next, and bootstrap() then registers the listeners
 * and makes the remaining managers. Level events are passed to the state of the current level,
 * which is looked up by id in states_. Two flags carry over from one block event to a later stop
 * and decide whether that stop is heard and rewarded.
 */
#include "quorvel/model/QRVGameplayModel.h"

#include "common/view/effects/EffectManager.h"
#include "engine/base/Dictionary.h"
#include "engine/base/LogOnce.h"
#include "engine/files/Files.h"
#include "engine/files/PropertyList.h"
#include "engine/services/Social.h"
#include "muvex/audio/AudioManager.h"
#include "muvex/audio/audiohelper.h"
#include "muvex/model/events/EventDispatcher.h"
#include "muvex/model/events/ListenAs.h"
#include "muvex/utils/persistencehelper.h"
#include "quorvel/model/Display.h"
#include "quorvel/model/QrvEvent.h"
#include "quorvel/model/Running.h"
#include "quorvel/model/board/MainGameBoard.h"
#include "quorvel/model/color/ColorPaletteManager.h"
#include "quorvel/model/hearts/DopamineManager.h"
#include "quorvel/model/levels/BoardGameLevelDefinition.h"
#include "quorvel/model/progress/AppSession.h"

namespace quorvel {

using engine::autoreleased;
using muvex::Event;
using muvex::EventDispatcher;

namespace {

struct PackSize {
    int levels;
    int locked;
};

// The position in this table is the pack's number, and the last one, 4, also names the folder that
// higher packs fall back on.
constexpr PackSize PACKS[] = {{10, 0}, {30, 5}, {20, 5}, {10, 0}, {30, 5}};

constexpr std::size_t REMEMBERED_LEVELS = 8;

constexpr const char* STOP_SOUND = "audio/drop2.wav";
constexpr const char* MOVE_SOUND = "audio/pop.mp3";
constexpr const char* PICK_UP_SOUND = "audio/joinblocks.wav";

// What a game over is called in statistics, by its reason.
constexpr const char* REASONS[] = {"No Moves", "No Solution", "Shape Doesnt Match", "Spikes Detected",
                                   "Untouchable Color"};
// The longest text above has 18 characters, so none of them is cut.
constexpr std::size_t REASON_LENGTH = 20;  // the service takes no more

// An event without a sender, or with one that isn't a boxed int, gives the fallback.
int numberOf(const Event* event, int otherwise) {
    const auto* number = dynamic_cast<engine::IntObject*>(event->getSender());
    return number ? number->getValue() : otherwise;
}

std::string address(const GameLevelId* id) {
    return std::to_string(id->getPack()) + "-" + std::to_string(id->getLevel());
}

void report(const std::string& event) { engine::Social::get().logEvent(event); }

}  // namespace

QRVGameplayModel::QRVGameplayModel() {
    for (int i = 0; i < static_cast<int>(std::size(PACKS)); ++i) {
        packs_.pushBack(GameLevelPack::create(i, PACKS[i].levels, PACKS[i].locked));
    }
    paletteManager_ = autoreleased(new ColorPaletteManager);
    paletteManager_->loadPalettes();
    // Virtual calls in a constructor don't reach a derived class; the qualified name shows that
    // this very version runs.
    QRVGameplayModel::resetGameLevelId();
}

void QRVGameplayModel::setDisplay(std::unique_ptr<Display> display) {
    display_ = std::move(display);
    // The hint manager comes from the new display, so display_ has to be set first.
    hintManager_ = display_->createHintManager();
}

QRVGameplayModel::~QRVGameplayModel() {
    // There is no manager yet if bootstrap() never ran.
    if (dopamineManager_) dopamineManager_->destroy();
    EventDispatcher::deleteListeners(this);
}

void QRVGameplayModel::bootstrap() {
    // Several of these handlers use dopamineManager_ without a check, so their events must not be
    // dispatched before it is made further down.
    const muvex::ListenAs on{this};
    on(QrvEvent::ON_LEVEL_LOADED, [this](Event* event) { onLevelLoaded(event); });
    on(QrvEvent::ON_LEVEL_UNLOADED, [this](Event* event) {
        const auto source =
            static_cast<GameLevelUnloadSource>(numberOf(event, static_cast<int>(GameLevelUnloadSource::Other)));
        // The state can be absent, as clearGameLevelStates() may have emptied the list.
        if (auto* state = getGameLevelState()) state->onLevelUnloaded(source);
        skipNextStop_ = true;
    });
    on(QrvEvent::ON_LEVEL_COMPLETE, [this] {
        if (auto* state = getGameLevelState()) state->onCompleted();
        dopamineManager_->reward(50);
        report("Level Complete " + address(levelId_));
    });
    on(QrvEvent::ON_LEVEL_GAMEOVER, [this](Event* event) { onLevelGameOver(event); });
    on(QrvEvent::ON_BLOCK_MOVED, [this] {
        muvex::audiohelper::play(MOVE_SOUND, false, true);
        dopamineManager_->reward(1);
    });
    on(QrvEvent::ON_BLOCK_STOPPEDSPEEDMOVE, [this] { onBlockStopped(); });
    on(QrvEvent::ON_BLOCK_PICKEDUP, [this] { onBlockPickedUp(); });

    skipNextStop_ = true;
    dopamineManager_ = autoreleased(new DopamineManager);
    dopamineManager_->init();
    effectManager_ = common::EffectManager::create();
}

void QRVGameplayModel::resetGameLevelId() {
    levelId_ = GameLevelId::create(muvex::persistencehelper::key(AppSession::UnlockedLevelPack)->getint());
}

GameLevelPack* QRVGameplayModel::getLevelPack(int index) const {
    return index >= 0 && index < static_cast<int>(packs_.size()) ? packs_[static_cast<std::size_t>(index)] : nullptr;
}

std::string QRVGameplayModel::getFolder(const GameLevelId* id) const {
    // With five packs the highest folder is 4, so pack 7 reads from levels/4/ and pack 2 from
    // levels/2/.
    return "levels/" + std::to_string(std::min(id->getPack(), static_cast<int>(packs_.size()) - 1)) + "/";
}

std::string QRVGameplayModel::getFileForLevel(const GameLevelId* id) const {
    return getFolder(id) + "level" + std::to_string(id->getLevel()) + ".plist";
}

std::string QRVGameplayModel::getFileForSolution(const GameLevelId* id) const {
    return getFolder(id) + "generated/solutions" + std::to_string(id->getLevel()) + ".plist";
}

bool QRVGameplayModel::isLevelExist(const GameLevelId* id) const {
    const std::string file = getFileForLevel(id);
    // The file is parsed only if it exists, and a list without entries counts as no level.
    return engine::Files::get().exists(file) && engine::readPropertyList(file)->count() > 0;
}

BoardGameLevelDefinition* QRVGameplayModel::getLevelDef(const GameLevelId* id) const {
    const std::string file = getFileForLevel(id);
    // An empty file is turned away before it gets to the parser. The file name is the key of the
    // log entry, so asking for the same level again doesn't repeat the line.
    if (engine::Files::get().readText(file).empty()) {
        engine::logErrorOnce(file, "%s can't be played: it is empty", file.c_str());
        return nullptr;
    }
    auto* content = engine::readPropertyList(file);
    if (content->count() == 0) return nullptr;
    auto* definition = autoreleased(new BoardGameLevelDefinition);
    definition->setId(id->getLevel());
    definition->fromDict(content);
    // An empty text means that the definition can be played; anything else is the reason that goes
    // into the log.
    const std::string fault = definition->findFault();
    if (fault.empty()) return definition;
    engine::logErrorOnce(file, "%s can't be played: %s", file.c_str(), fault.c_str());
    return nullptr;
}

GameLevelState* QRVGameplayModel::getGameLevelState(const GameLevelId* id) const {
    if (!id) id = levelId_;
    return findState([id](const GameLevelState* state) { return state->getId()->equals(id); });
}

GameLevelState* QRVGameplayModel::getGameLevelStateByPlaySequence(int sequence) const {
    return findState([sequence](const GameLevelState* state) { return state->getPlaySequence() == sequence; });
}

GameLevelState* QRVGameplayModel::findState(const std::function<bool(const GameLevelState*)>& test) const {
    // Searching from the back finds the latest match. The index is unsigned, so it is tested
    // before it is lowered: 3 states give 2, 1, 0, and an empty list gives no pass at all.
    for (std::size_t i = states_.size(); i-- > 0;) {
        if (test(states_[i])) return states_[i];
    }
    return nullptr;
}

GameLevelState* QRVGameplayModel::getOrCreateGameLevelState(const GameLevelId* id, bool moveToEnd) {
    if (!id) id = levelId_;
    // The list may hold the only reference to the state, so this one keeps it alive between
    // eraseObject() and pushBack().
    engine::RefPtr<GameLevelState> state = getGameLevelState(id);
    // A state that is last already, as after a restart of the same level, is returned untouched
    // and keeps what it has counted.
    if (state && (!moveToEnd || state == states_.back())) return state;
    if (state) {
        states_.eraseObject(state);
    } else {
        state = autoreleased(new GameLevelState(id));
    }
    states_.pushBack(state);
    // The ninth state pushes out the one at the front. The state just added is at the back and so
    // stays.
    if (states_.size() > REMEMBERED_LEVELS) states_.erase(0);
    // This is called for a new state and also for an old one that moves to the end. After levels
    // A, B and A again, A is treated as loaded for the first time.
    state->onLevelLoadedFirstTime();
    return state;
}

void QRVGameplayModel::onLevelLoaded(Event* event) {
    auto* state = getOrCreateGameLevelState(nullptr, true);
    // The state is brought up to date before ON_LEVEL_ENTERED goes out, so its listeners find the
    // current level at the end of the list.
    state->onLevelLoaded(
        static_cast<GameLevelLoadSource>(numberOf(event, static_cast<int>(GameLevelLoadSource::Other))));
    EventDispatcher::dispatchEvent(QrvEvent::ON_LEVEL_ENTERED);
    report("Level Loaded " + address(levelId_));
    const int gameOvers = state->getNumberOfGameOversInSequence();
    if (gameOvers >= 3) report("Many Attempts (" + std::to_string(gameOvers) + ") " + address(levelId_));
}

void QRVGameplayModel::onLevelGameOver(Event* event) {
    if (auto* state = getGameLevelState()) state->onGameOver();
    dopamineManager_->punish(40);
    // The fallback of -1 becomes a huge unsigned number, so one comparison catches both a lacking
    // reason and one beyond the table, and the text is \"Unknown\".
    const auto reason = static_cast<std::size_t>(numberOf(event, -1));
    const std::string text = reason < std::size(REASONS) ? REASONS[reason] : "Unknown";
    report("Game Over " + address(levelId_) + " " + text.substr(0, REASON_LENGTH));
}

void QRVGameplayModel::onBlockStopped() {
    // Reading the flag also clears it, so just one stop is skipped, without sound or reward.
    // quietNextStop_ isn't touched on this way out and applies to the following stop.
    if (std::exchange(skipNextStop_, false)) return;
    if (!std::exchange(quietNextStop_, false)) muvex::audiohelper::play(STOP_SOUND, false, true);
    dopamineManager_->reward(5);
}

void QRVGameplayModel::onBlockPickedUp() {
    muvex::AudioManager::getInstance()->playSound(PICK_UP_SOUND, false);
    auto* board = running::board();
    // During a fast fall the pick-up sound stands in for the stop sound. Only the sound is left
    // out: the pick-up earns 30 and the stop after it still earns its 5.
    if (board && board->isBlockSpeedFalling()) quietNextStop_ = true;
    dopamineManager_->reward(30);
}

}  // namespace quorvel
