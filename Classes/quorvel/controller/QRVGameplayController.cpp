/*
 * Runs the course of the game: which level comes next, which screen lies over play, and who steers
 * the board. A level's definition is put into gameDefinition_ first, and loadGameLevel() then
 * hands it to lifecycle_, which knows whether a level is loaded or being solved. The model's
 * GameLevelId is the place all of this works from, so it is set before loadGameDef() reads it.
 * When a level is done, continueGameLevel() looks for an unfinished one or unlocks the next
 * chapter. bootstrap() has to run before any of it.
 */
#include "quorvel/controller/QRVGameplayController.h"

#include "engine/base/Random.h"
#include "muvex/controller/input/TapInputHandler.h"
#include "muvex/model/events/EventDispatcher.h"
#include "muvex/model/events/ListenAs.h"
#include "muvex/utils/TimerUtils.h"
#include "muvex/utils/analyticshelper.h"
#include "muvex/utils/persistencehelper.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/layerhelper.h"
#include "muvex/utils/stringhelper.h"
#include "pelkin/Cover.h"
#include "pelkin/SheetLoader.h"
#include "quorvel/QRVGameplaySession.h"
#include "quorvel/controller/accounts/PluginPlayListener.h"
#include "quorvel/controller/hints/HintManager.h"
#include "quorvel/controller/input/QRVGameplayInputHandler.h"
#include "quorvel/controller/lessons/QrvGameLevel.h"
#include "quorvel/controller/steering/BoardAutopilotSolveControl.h"
#include "quorvel/controller/steering/BoardAutopilotUndoControl.h"
#include "quorvel/model/QRVGameplayModel.h"
#include "quorvel/model/QrvEvent.h"
#include "quorvel/model/board/MainGameBoard.h"
#include "quorvel/model/character/Definition.h"
#include "quorvel/model/color/ColorPaletteManager.h"
#include "quorvel/model/editor/EditorLevelGenerator.h"
#include "quorvel/model/levels/BoardGameLevelDefinition.h"
#include "quorvel/model/modes/GameMode.h"
#include "quorvel/model/progress/AppSession.h"
#include "quorvel/model/progress/PackProgress.h"
#include "quorvel/view/QRVGameplayScene.h"
#include "quorvel/view/Running.h"
#include "quorvel/view/boxes/ModalFocusMessageLayer.h"
#include "quorvel/view/boxes/ModalMessageRegistry.h"
#include "quorvel/view/screens/Celebration.h"
#include "quorvel/view/screens/ChapterSelectLayer.h"
#include "quorvel/view/screens/GameplayChapterCompleteLayer.h"
#include "quorvel/view/screens/GameplayCompleteLayer.h"
#include "quorvel/view/screens/GameplayLevelPackSelectLayer.h"
#include "quorvel/view/screens/GameplaySelectLayer.h"
#include "quorvel/view/screens/ModeSelectionLayer.h"
#include "quorvel/view/screens/MoreGamesLayer.h"
#include "quorvel/view/screens/PromoLayer.h"
#include "quorvel/view/screens/QRVLoadingScene.h"
#include "quorvel/view/screens/options/OverheadAnimationLayer.h"
#include "quorvel/view/screens/options/SettingsLayer.h"
#include "quorvel/view/screens/options/ThemeLayer.h"

namespace quorvel {

using engine::autoreleased;
using muvex::EventDispatcher;
using muvex::persistencehelper;

namespace {

constexpr int SCREEN_Z_ORDER = 200;
constexpr const char* CHARACTER = "bird";
constexpr float ENDING_CONFETTI = 5;  // seconds

// Until the end of this day, seconds since 1970, players who were there early see fewer advertisements.
constexpr int64_t LAST_CALM_SECOND = 1596067199;
constexpr int64_t CALM_AD_INTERVAL = 25000;  // milliseconds

QRVGameplaySession* session() { return QRVGameplaySession::getInstance(); }
using running::board;
using running::model;
using running::scene;

// The screen is autoreleased before it is set up, so the caller does not own it and must add it to
// a parent or keep it within the same frame.
template <typename Screen>
Screen* initialised(Screen* screen) {
    autoreleased(screen)->init();
    return screen;
}

void rollIn(engine::Layer* panel) {
    scene()->addChild(panel, SCREEN_Z_ORDER);
    // Makes a wide panel fit but never enlarges one. With a vs.width of 1000, a panel 1900 wide is
    // scaled by 0.5, while one 500 wide would get 1.9 and stays at 1.
    panel->setScale(std::min(1.0f, 0.95f * muvex::nodehelper::vs.width / panel->getContentSize().width));
    muvex::nodehelper::set(panel)->centerWithSize(scene());
    // Replaces the x from the centring with the middle of the visible part, less half the panel's
    // width. Of the centring only the y remains.
    panel->setPositionX(muvex::nodehelper::visibler({0.5f, 0}).x - muvex::nodehelper::width(panel) / 2);
    muvex::layerhelper::set(panel)->rollout({0, -1}, 200, 275, {});
}

// −1 when there is none. The extra levels at a chapter's end are left to whoever looks for them in its list.
int findUnfinishedLevel(int pack, int from) {
    const GameLevelPack* levels = model()->getLevelPack(pack);
    const PackProgress progress(levels);
    // A negative start counts as 0. A start at or past the count looks at nothing and ends in −1.
    for (int level = std::max(from, 0); level < levels->getLevelCount(false); ++level) {
        if (!progress.isFinished(level)) return level;
    }
    return -1;
}

// First onwards from this one, then whatever was left out before. An old chapter by itself gives this one again when it
// is done. Null when there is nothing left.
GameLevelId* findNextLevel(const GameLevelId* from, bool currentPackOnly) {
    const int lastPack = static_cast<int>(model()->getLevelPacks().size()) - 1;
    // The id may point one chapter past the last, because unlockNextPack() moves it there when the
    // last one is done. With five chapters, 5 becomes 4 here.
    const int current = std::min(from->getPack(), lastPack);
    const int unlocked = PackProgress::getLatestUnlocked();
    const int last = currentPackOnly ? current : lastPack;
    // Only the current chapter begins at the given level, later ones at their first. From chapter
    // 1, level 7, with chapter 3 unlocked, this looks through chapter 1 from level 7 on, then
    // through 2 and 3 from 0.
    for (int pack = current; pack <= std::min(last, unlocked); ++pack) {
        const int level = findUnfinishedLevel(pack, pack == current ? from->getLevel() : 0);
        if (level >= 0) return GameLevelId::create(pack, level);
    }
    const int first = currentPackOnly ? current : 0;
    // Then backwards, each chapter from its first level. In the same example the levels before 7
    // in chapter 1 come next, and chapter 0 last. With currentPackOnly it ends after chapter 1.
    for (int pack = std::min(current, unlocked); pack >= first; --pack) {
        const int level = findUnfinishedLevel(pack, 0);
        if (level >= 0) return GameLevelId::create(pack, level);
    }
    // The latest unlocked chapter is left out, so that its end gives null and continueGameLevel()
    // can unlock the next one. The extra levels are left out too: after one of them the search
    // should go on elsewhere.
    const bool again = currentPackOnly && current != unlocked &&
                       from->getLevel() < model()->getLevelPack(current)->getLevelCount(false);
    return again ? GameLevelId::create(current, from->getLevel()) : nullptr;
}

// From where "Skip" looks for the next level. The last one of a chapter has none after it.
GameLevelId* getLevelAfter(const GameLevelId* id) {
    const int lastPack = static_cast<int>(model()->getLevelPacks().size()) - 1;
    const int count = model()->getLevelPack(std::min(id->getPack(), lastPack))->getLevelCount(false);
    const int next = id->getLevel() + 1;
    // With 20 levels, 18 leads to 19, but 19 stays 19, and so does an extra level beyond them.
    // Callers compare the result with the id to see whether there was a level after it.
    return GameLevelId::create(id->getPack(), next < count ? next : id->getLevel());
}

void reportLevel(const char* action, const char* source) {
    // Taken from the model at the time of the call, so the id must already, or still, be that of
    // the level in question. Without a state the duration goes out as 0.
    const GameLevelId* id = model()->getGameLevelId();
    const GameLevelState* state = model()->getGameLevelState();
    muvex::analyticshelper::category("Level")
        ->name(action)
        ->label(std::string(source) + " " + std::to_string(id->encode()))
        ->value(state ? static_cast<int>(state->getLevelDuration()) : 0)
        ->sendEvent()
        ->scheduleDispatchHits(3);
}

}  // namespace

QRVGameplayController::QRVGameplayController() = default;

QRVGameplayController::~QRVGameplayController() {
    // The listeners from bootstrap() hold a bare pointer to this controller, so they have to go
    // before it does.
    EventDispatcher::deleteListeners(this);
    if (boardInput_) boardInput_->destroyHandler();
}

void QRVGameplayController::bootstrap() {
    addInputHandler(autoreleased(new muvex::TapInputHandler));
    // isLevelLoaded(), loadGameLevel() and the autopilot's calls use this without a check for
    // null, so none of them may come before this line.
    lifecycle_ = autoreleased(new QRVGameplayLifecycleManager);

    const muvex::ListenAs on{this};
    on(QrvEvent::ON_LEVEL_UNLOADED, [this] { setInputHandlerEnabled(false); });
    on(QrvEvent::ON_LEVEL_COMPLETE, [this] {
        // The lifecycle hears of the success first. Then a game-over message that may still be up
        // is taken away, and the touches stay off until ON_LEVEL_LOADED switches them on again.
        lifecycle_->setLevelCompleted();
        modal::MessageRegistry::getInstance()->hide("game-over");
        setInputHandlerEnabled(false);
    });
    on(QrvEvent::ON_LEVEL_LOADED, [this] {
        setInputHandlerEnabled(true);
        showAd(false);
    });
    on(QrvEvent::ON_LEVEL_ENTERED, [this] { offerCallForAction(); });
    on(QrvEvent::ON_PACK_UNLOCKED, [this] { showAd(true); });

    if (muvex::timehelper::currentTimeSeconds() <= LAST_CALM_SECOND) extraAdInterval_ = CALM_AD_INTERVAL;
    PluginPlayListener::createInstance();
}

// Answers may come after this controller's session has ended.
QRVGameplayController::Callback QRVGameplayController::whileCurrent(Callback function) {
    return [this, function = std::move(function)] {
        // Compares the pointer without following it, so the test works even if this controller no
        // longer exists. An answer that comes too late is dropped without a word.
        if (session() && session()->getController() == this) function();
    };
}

void QRVGameplayController::runAfter(float seconds, Callback function) {
    // The wait runs on the scene and not on a screen, so it goes on when the screen that asked for
    // it is removed in the meantime.
    muvex::actionhelper::newaction()->sequence()->delay(seconds)->func(std::move(function))->end()->run(scene());
}

void QRVGameplayController::pauseGameplay() {
    // Without a board nobody is told of a pause either. No count is kept here: after several
    // calls, a single unpauseGameplay() switches the updates on again.
    if (!board()) return;
    board()->setUpdateEnabled(false);
    EventDispatcher::dispatchEvent(QrvEvent::ON_GAME_PAUSED);
}

void QRVGameplayController::unpauseGameplay() {
    if (!board()) return;
    board()->setUpdateEnabled(true);
    EventDispatcher::dispatchEvent(QrvEvent::ON_GAME_UNPAUSED);
}

// --- The layer over play ---

void QRVGameplayController::setCurrentGameplayOverlayLayer(engine::Layer* layer) {
    if (overlayLayer_) engine::keepForFrame(overlayLayer_);  // often the one whose button was pressed
    overlayLayer_ = layer;
    model()->getColorPaletteManager()->removeUnparentedNodes();
}

engine::Layer* QRVGameplayController::getGameplayOverlayLayer() {
    // A layer can leave the scene by itself without telling the controller. That is noticed here,
    // so callers get either a layer that is in place or null.
    if (overlayLayer_ && !overlayLayer_->getParent()) setCurrentGameplayOverlayLayer(nullptr);
    return overlayLayer_;
}

void QRVGameplayController::hideCurrentGameplayOverlayLayer() {
    if (!overlayLayer_) return;
    // Out of the scene first, because the next call clears away nodes that have no parent.
    overlayLayer_->removeFromParent();
    setCurrentGameplayOverlayLayer(nullptr);
}

void QRVGameplayController::showOverlay(engine::Layer* layer) {
    // Only the pointer changes hands. The layer before stays in the scene unless
    // hideCurrentGameplayOverlayLayer() was called first, as showPromoLayer() does.
    setCurrentGameplayOverlayLayer(layer);
    scene()->addChild(layer, SCREEN_Z_ORDER);
}

engine::Layer* QRVGameplayController::showModalFocusMessage(const std::vector<engine::Node*>& nodes) {
    pauseGameplay();
    auto* layer = initialised(new ModalFocusMessageLayer(nodes));
    showOverlay(layer);
    return layer;
}

// --- Screens ---

void QRVGameplayController::showMenuLayer() {
    if (!persistencehelper::key(AppSession::FirstTimePlay)->getbool()) {
        hideCurrentGameplayOverlayLayer();
        return showChapters(true);
    }
    // takeTransitionOut() runs here, while the function is being made, and not when it is called.
    // So the wipe is taken over now and cleared once the sheet is loaded.
    const auto beginLesson = [this, clearWipe = takeTransitionOut()] {
        clearWipe();
        // Sets only the level. The chapter stays the one that the model's id already has.
        model()->getGameLevelId()->setLevel(0);
        loadGameDef();
        loadGameLevel(GameLevelLoadSource::Continued);
    };
    QRVLoadingScene::loadSecondarySpritesheet(whileCurrent(beginLesson));
}

void QRVGameplayController::showSelectLayer() { showOverlay(initialised(new GameplaySelectLayer)); }

void QRVGameplayController::showLevelPackSelectionLayer() {
    if (isLevelLoaded()) unloadGameLevel(GameLevelUnloadSource::Leave);
    pauseGameplay();
    showOverlay(initialised(new GameplayLevelPackSelectLayer));
}

void QRVGameplayController::showModeSelectionLayer() { showOverlay(initialised(new ModeSelectionLayer)); }

void QRVGameplayController::showPromoLayer() {
    auto* promo = initialised(new PromoLayer);
    hideCurrentGameplayOverlayLayer();
    showOverlay(promo);
}

void QRVGameplayController::showSettingsLayer() { scene()->addChild(initialised(new SettingsLayer), SCREEN_Z_ORDER); }

void QRVGameplayController::showChapterCompleteLayer() {
    // Comes through here twice. The first call finds no wipe, starts one and returns. The wipe
    // then calls the function again, and now it goes on to the part below and changes the screens.
    if (!isWiping()) {
        transitionOutAndCallFunc(nullptr, whileCurrent([this] { showChapterCompleteLayer(); }), 0);
        return;
    }
    const auto show = [this, clearWipe = takeTransitionOut()] {
        clearWipe();
        showOverlay(initialised(new GameplayChapterCompleteLayer));
    };
    hideCurrentGameplayOverlayLayer();
    pauseGameplay();
    QRVLoadingScene::loadSecondarySpritesheet(whileCurrent(show));
}

void QRVGameplayController::showLevelCompleteLayer(int moves, const std::vector<int>& solutionMoveCounts,
                                                   int solutionCount) {
    hideCurrentGameplayOverlayLayer();
    modal::MessageRegistry::getInstance()->hideAll();  // moved aside with the scene, they would still take a tap
    pauseGameplay();
    // Kept apart from overlayLayer_, so getGameplayOverlayLayer() does not find it. onBackButton()
    // and hideCompletionLayer() therefore look for it here.
    completionLayer_ = initialised(new GameplayCompleteLayer(moves, solutionMoveCounts, solutionCount));
    scene()->addChild(completionLayer_, SCREEN_Z_ORDER);
}

void QRVGameplayController::hideCompletionLayer() {
    // The field is emptied before the fading begins. A second call then returns at once, and the
    // back button no longer reaches a layer that is on its way out.
    const auto layer = std::exchange(completionLayer_, nullptr);
    if (!layer) return;
    engine::keepForFrame(layer);
    if (layer->getParent()) layer->fadeOutAndCall(nullptr);
}

void QRVGameplayController::showChapters(bool toMenu) {
    // As in showMenuLayer(), the wipe is taken over now and cleared only when the sheet is there,
    // just before the chapters are built.
    const auto show = [toMenu, clearWipe = takeTransitionOut()] {
        clearWipe();
        auto* chapters = initialised(new ChapterSelectLayer);
        if (toMenu) {
            chapters->scrollToMenu();
        } else {
            chapters->scrollToLatestChapter();
        }
        scene()->addChild(chapters, SCREEN_Z_ORDER);
    };
    QRVLoadingScene::loadSecondarySpritesheet(whileCurrent(show));
}

void QRVGameplayController::removeAllAndGoToMenu(bool toMenu) {
    const engine::Node* panel = scene()->getMenuButton() ? scene()->getMenuButton()->getParent() : nullptr;
    // A copy, because removing a child changes the scene's own list while the loop is going
    // through it.
    const engine::RefVector<engine::Node> children = scene()->getChildren();
    for (const auto& child : children) {
        // Two things stay: the panel around the menu button and the cover. Without a menu button
        // the panel is null, which no child equals.
        if (child != panel && child->getName() != pelkin::Cover::NAME) child->removeFromParent();
    }
    modal::MessageRegistry::getInstance()->hideAll();
    showChapters(toMenu);
}

void QRVGameplayController::startFromMenu() {
    if (isLevelLoaded()) unloadGameLevel(GameLevelUnloadSource::Leave);
    transitionOutAndCallFunc(nullptr, whileCurrent([this] { removeAllAndGoToMenu(true); }), 0);
}

void QRVGameplayController::showThemeLayer() { rollIn(initialised(new ThemeLayer)); }

void QRVGameplayController::showAnimationSelectionLayer() {
    auto* figures = initialised(new OverheadAnimationLayer);
    engine::Node* row = nullptr;
    // The row that one call returns goes into the next, beginning with null, so the buttons build
    // on one another in the order of the list.
    for (const int type : pelkin::LOADING_FIGURES) {
        row = figures->addButton(row, pelkin::describeLoadingFigure(type), "", type == 0);
    }
    rollIn(figures);
}

MoreGamesLayer* QRVGameplayController::showMoreGamesLayer() {
    auto* games = initialised(new MoreGamesLayer);
    scene()->addChild(games, SCREEN_Z_ORDER);
    return games;
}

// --- Levels ---

void QRVGameplayController::loadCharacterDefinition() {
    // For the same character the definition is kept, and just its active entries start afresh.
    // This happens at each load and restart, so it should stay cheap.
    if (characterDefinition_ && characterDefinition_->getName() == CHARACTER) {
        characterDefinition_->resetActiveEntries();
        return;
    }
    characterDefinition_ = character::Definition::create(CHARACTER);
    // A character already on the board was made from the definition before, so it is built again.
    // Without a board there is nothing to replace.
    if (board()) board()->createCharacter();
}

BoardGameLevelDefinition* QRVGameplayController::createGameDef(GameLevelId* id) { return model()->getLevelDef(id); }

void QRVGameplayController::loadGameDef() {
    loadCharacterDefinition();
    // May leave null behind when the model has no such level. loadGameLevel() is the place that
    // deals with it.
    setNextGameDefinition(createGameDef(model()->getGameLevelId()));
}

bool QRVGameplayController::loadRandomGeneratedGameDef() {
    const auto generator = autoreleased(new EditorLevelGenerator);
    generator->boardSize = 16;
    generator->stageType = BoardStageType::SimpleCollective;  // without a type nothing would come onto the board

    // Not each set of numbers gives a stage, so every attempt draws new ones. After five failures
    // the answer is false, and gameDefinition_ is still what it was.
    for (int attempt = 0; attempt < 5; ++attempt) {
        const int shapeSize = engine::uniformInt(3, 8), largestPiece = engine::uniformInt(2, 4);
        if (!generator->generateStage(true, 0, shapeSize, largestPiece, 1, true, -1)) continue;
        setNextGameDefinition(generator->serialize());
        // Belongs to no place in a chapter. loadGameLevel() copies the −1 into the model's id, and
        // a search for the next level from there begins at 0.
        gameDefinition_->setId(-1);
        return true;
    }
    return false;
}

void QRVGameplayController::setNextGameDefinition(BoardGameLevelDefinition* definition) {
    gameDefinition_ = definition;
}

void QRVGameplayController::loadGameLevel(GameLevelLoadSource source) {
    if (!gameDefinition_) {
        showSelectLayer();  // there is no such level: the player picks another one
        return;
    }
    // The definition has the last word on the number, and the id is set before loading, so that
    // the lifecycle and the report below both find the right level.
    model()->getGameLevelId()->setLevel(gameDefinition_->getId());
    lifecycle_->loadLevel(gameDefinition_, source);
    reportLevel("Entered", getSourceName(source));
}

void QRVGameplayController::unloadGameLevel(GameLevelUnloadSource source) {
    // Read before the level is unloaded, while its input is still there. The event takes a whole
    // number, so the height is scaled up: 0.5 goes out as 5000.
    if (source == GameLevelUnloadSource::Complete && boardInput_) {
        muvex::analyticshelper::category("Mouse")
            ->name("Move")
            ->label(std::to_string(model()->getGameLevelId()->encode()))
            ->value(static_cast<int>(boardInput_->getSmoothedHeight() * 10000))
            ->sendEvent()
            ->scheduleDispatchHits(5);
    }
    lifecycle_->unloadLevel(source);
    reportLevel("Ended", getSourceName(source));
}

void QRVGameplayController::reloadGameLevel(bool next, GameLevelUnloadSource source) {
    GameLevelId* id = model()->getGameLevelId();
    if (next) {
        // findNextLevel() also considers the level it starts from, so an unfinished level would be
        // found again at once. The id therefore moves on first: from 5 to 6, and the search begins
        // at 6. On a chapter's last level it stays, and the search turns to what was left out
        // earlier.
        const GameLevelId* after = getLevelAfter(id);
        if (!after->equals(id)) {
            id->setLevel(after->getLevel());
            if (auto* state = model()->getGameLevelState()) state->resetCallForActionShown();
        }
        continueGameLevel(true);
        return;
    }
    unloadGameLevel(source);
    runAfter(0.5f, [this] {
        hideCurrentGameplayOverlayLayer();
        // A restart uses the definition at hand, which spares asking the model for it again. It is
        // fetched anew if it is missing or stale. Either way the character's entries are reset.
        if (!gameDefinition_ || gameDefinition_->isStale()) {
            loadGameDef();
        } else {
            loadCharacterDefinition();
        }
        loadGameLevel(GameLevelLoadSource::Restarted);
    });
}

void QRVGameplayController::reloadPreviousLevel() {
    const auto* current = model()->getGameLevelState();
    // Goes by the order of play and not by the level's number: from the seventh level played back
    // to the sixth, whatever chapter that was in. Without a state, or with nothing before it, the
    // call does nothing.
    const auto* previous = current ? model()->getGameLevelStateByPlaySequence(current->getPlaySequence() - 1) : nullptr;
    if (!previous) return;
    playLevel(previous->getId()->getPack(), previous->getId()->getLevel(), GameLevelUnloadSource::LeaveForPrevious,
              GameLevelLoadSource::CameBack);
}

// Ends the level on the board first, if there is one.
void QRVGameplayController::playLevel(int pack, int level, GameLevelUnloadSource end, GameLevelLoadSource source) {
    // Holds copies of its arguments, since it may run half a second after this function has
    // returned. The id changes only in here, so the level that is ending is still reported under
    // its own number.
    const auto play = [this, pack, level, source] {
        model()->getGameLevelId()->setPack(pack);
        model()->getGameLevelId()->setLevel(level);
        loadGameDef();
        loadGameLevel(source);
    };
    if (!isLevelLoaded()) {
        play();
        return;
    }
    unloadGameLevel(end);
    runAfter(0.5f, play);
}

void QRVGameplayController::continueGameLevel(bool currentPackOnly) {
    const int lastPack = static_cast<int>(model()->getLevelPacks().size()) - 1;
    const int current = std::min(model()->getGameLevelId()->getPack(), lastPack);
    // Tries in turn an unfinished level, the unlocking of the next chapter, a search through the
    // other chapters, and at last the grid of levels.
    if (const GameLevelId* next = findNextLevel(model()->getGameLevelId(), currentPackOnly)) {
        return playLevel(next->getPack(), next->getLevel(), GameLevelUnloadSource::Continued,
                         GameLevelLoadSource::Continued);
    }
    if (PackProgress::getLatestUnlocked() == current) return unlockNextPack(current);
    // Reached, for example, from an extra level of an old chapter with nothing left to do. The
    // second round passes false, so it cannot come back here.
    if (currentPackOnly) return continueGameLevel(false);
    if (isLevelLoaded()) unloadGameLevel(GameLevelUnloadSource::Continued);
    showSelectLayer();
}

// Also after the last chapter, whose end is celebrated like any other.
void QRVGameplayController::unlockNextPack(int current) {
    if (isLevelLoaded()) unloadGameLevel(GameLevelUnloadSource::Continued);
    // Written out at once, so the new chapter is not lost if the app ends during the celebration.
    persistencehelper::key(AppSession::UnlockedLevelPack)->setint(current + 1);
    persistencehelper::flush();
    // After the last chapter this points past the list. That is why the places that look up a
    // chapter by this id first limit it to the last one.
    model()->getGameLevelId()->setPack(current + 1);
    model()->getGameLevelId()->setLevel(0);
    showChapterCompleteLayer();
    EventDispatcher::dispatchEvent(QrvEvent::ON_PACK_UNLOCKED);
}

void QRVGameplayController::showEnding() {
    hideCurrentGameplayOverlayLayer();
    showCustomModalMessage(muvex::stringhelper::get("paused", "info"),
                           muvex::stringhelper::get("paused", "all-levels-done"), true, false);
    // The chapters appear only when their sheet is loaded. The confetti does not wait for that, as
    // it is thrown over the scene itself.
    showChapters(true);
    Celebration::throwConfettiOver(scene(), ENDING_CONFETTI);
    Celebration::cheer();
}

void QRVGameplayController::continueChaper() {
    GameLevelId* id = model()->getGameLevelId();
    const int lastPack = static_cast<int>(model()->getLevelPacks().size()) - 1;
    id->setPack(std::min(id->getPack(), lastPack));
    // Finishing the last chapter unlocks the number after it, although no chapter is there. So
    // that number being unlocked means that the end was reached.
    if (id->getPack() == lastPack && PackProgress::isUnlocked(lastPack + 1)) return showEnding();

    const GameLevelPack* pack = model()->getLevelPack(id->getPack());
    const PackProgress progress(pack);
    // Steps back from the end to just behind the last finished level. With 10 levels, of which 0
    // to 3 and 6 are finished, it stops at 7, and the gap at 4 and 5 waits until nothing is left
    // after it. With none finished it gives 0, with all finished 10, from where the next chapter
    // is unlocked.
    int level = pack->getLevelCount(false);
    while (level > 0 && !progress.isFinished(level - 1)) --level;
    id->setLevel(level);
    continueGameLevel(true);
}

bool QRVGameplayController::isLevelLoaded() const { return lifecycle_->isLevelLoaded(); }
bool QRVGameplayController::isNotPlaying() const { return lifecycle_->isNotPlaying(); }

// --- The autopilot ---

bool QRVGameplayController::setSolving(BoardControl* control) { return lifecycle_->setSolving(control, true); }
bool QRVGameplayController::stopSolving() { return lifecycle_->stopSolving(); }
bool QRVGameplayController::isSolving() const { return lifecycle_->isSolving(); }
bool QRVGameplayController::setSelectingBlockState() { return lifecycle_->setSelectingBlockState(); }
bool QRVGameplayController::stopSelectingBlockState() { return lifecycle_->stopSelectingBlockState(); }

BoardControl* QRVGameplayController::solveMoves(int moves, bool replace, bool requireBest) {
    // There are no moves to make without a set on the board. Callers have to expect null, here and
    // when the lifecycle does not accept the control.
    if (!board() || !board()->getCurrentBlockSet()) return nullptr;
    auto* control = BoardAutopilotSolveControl::create(moves);
    control->setRequireBestSolution(requireBest);
    return lifecycle_->setSolving(control, replace) ? control : nullptr;
}

BoardControl* QRVGameplayController::undoMoves(int moves, bool replace) {
    if (!board() || !board()->getCurrentBlockSet()) return nullptr;
    auto* control = BoardAutopilotUndoControl::create(moves);
    return lifecycle_->setSolving(control, replace) ? control : nullptr;
}

void QRVGameplayController::undoAndReviveAfterGameOver() {
    // The pause had stopped the board's updates, so they go on first. Then the shifts in the
    // picture return to rest, and the autopilot takes back three moves in place of whatever was
    // steering.
    unpauseGameplay();
    scene()->boardRise = 0;
    scene()->blockRecoil = {};
    undoMoves(3, true);
}

void QRVGameplayController::showHints() {
    if (auto* mode = scene()->getCurrentMode()) mode->showHints(true, false, false, {});
}

// --- The player's touches ---

void QRVGameplayController::setBoardInputEnabled(bool on) {
    // A repeated request changes nothing. So a handler in use is not replaced, and one that is
    // gone is not destroyed again.
    if (on == isBoardInputEnabled()) return;
    if (!on) {
        const auto handler = std::exchange(boardInput_, nullptr);
        engine::keepForFrame(handler);  // its touch may be under way
        handler->destroyHandler();
        return;
    }
    boardInput_ = autoreleased(new QRVGameplayInputHandler);
    boardInput_->initHandler();
    // There are two switches: this function makes or destroys the handler, while
    // setInputHandlerEnabled() just silences it. A handler made while touches are off must begin
    // silent, so the setting is kept outside it.
    boardInput_->setEnabled(inputHandlerEnabled_);
}

void QRVGameplayController::resetBoardInput() {
    if (!isBoardInputEnabled()) return;
    // Keeps the old handler alive past its destruction as an input, because the new one still
    // copies its settings from it.
    const engine::RefPtr<QRVGameplayInputHandler> old(boardInput_);
    setBoardInputEnabled(false);
    setBoardInputEnabled(true);
    boardInput_->takeOverFrom(*old);  // a lesson may have switched something off
}

void QRVGameplayController::setInputHandlerEnabled(bool enabled) {
    inputHandlerEnabled_ = enabled;
    if (boardInput_) boardInput_->setEnabled(enabled);
}

// --- Settings and rules ---

void QRVGameplayController::toggleColorBlindEnabled() {
    persistencehelper::key(AppSession::ColorBlindEnabled)->togglebool();
    // The saved setting alone does not change blocks that are already drawn. Without a board the
    // next one has to read it.
    if (board()) board()->refreshColorBlindMode();
}

bool QRVGameplayController::isColorBlindEnabled() const {
    return persistencehelper::key(AppSession::ColorBlindEnabled)->getbool();
}

void QRVGameplayController::toggleVibrationEnabled() {
    persistencehelper::key(AppSession::VibrationEnabled)->togglebool();
    persistencehelper::flush();
}

bool QRVGameplayController::isVibrationEnabled() const {
    return persistencehelper::key(AppSession::VibrationEnabled)->getbool();
}

bool QRVGameplayController::isMoveConstraintEnabled() const {
    // A limit of 0 or less means that the moves are free, and so does having no definition.
    return gameDefinition_ && gameDefinition_->getMoveConstraint() > 0;
}

bool QRVGameplayController::isGameOverDetectionEnabled() const {
    const auto* mode = scene()->getCurrentMode();
    // Both must agree: the level, which may rule the detection out, and the player's saved
    // setting. Between levels there is no mode, and the answer is no.
    return mode && mode->getLevel() && mode->getLevel()->isNoSolutionGameOverDetectionEnabled() &&
           persistencehelper::key(AppSession::GameOverSolutionDetectedEnabled)->getbool();
}

bool QRVGameplayController::isSkipLevelEnabled(bool requireStruggle) const {
    const GameLevelId* id = model()->getGameLevelId();
    // The first chapter cannot be skipped, nor can anything while hints are off.
    if (!id || id->getPack() == 0 || !model()->getHintManager()->isEnabled()) return false;
    const auto* mode = scene()->getCurrentMode();
    if (mode && mode->getLevel() && mode->getLevel()->isTagged()) return false;
    // Searches as reloadGameLevel() would. If just level 5 of a chapter is unfinished, nothing is
    // found from 6 on, the search returns to the beginning and finds 5 again, so there is nothing
    // to skip to.
    const GameLevelId* next = findNextLevel(getLevelAfter(id), true);
    if (next && next->equals(id)) return false;  // it would begin again
    if (!requireStruggle) return true;

    const GameLevelState* state = model()->getGameLevelState();
    // At least two defeats in a row, and enough time since the level was first loaded. A level
    // without a state passes as well.
    return !state ||
           (state->getNumberOfGameOversInSequence() > 1 && state->getTimeSinceFirstLoaded() >= STRUGGLE_MILLIS);
}

bool QRVGameplayController::onBackButton() {
    // Asked through the getter, so a layer that has already left the scene does not swallow the
    // press. True means that the press was used, false leaves it to the caller.
    engine::Layer* layer = getGameplayOverlayLayer();
    if (!layer) {
        // The completion layer comes before the pause, since it is not among the overlays. The
        // pause menu opens only during play.
        if (completionLayer_ && completionLayer_->getParent()) return completionLayer_->onBackButton();
        if (isNotPlaying()) return false;
        showPauseLayer(PauseContext::Play);
        return true;
    }
    if (auto* complete = dynamic_cast<GameplayChapterCompleteLayer*>(layer)) return complete->onBackButton();
    if (auto* grid = dynamic_cast<GameplaySelectLayer*>(layer)) return grid->onBackButton();
    // Other overlays are not closed from here. A focus message lies over a running level, so going
    // back from it also ends that level.
    if (!dynamic_cast<ModalFocusMessageLayer*>(layer)) return false;
    // Removed before the grid is shown, because showOverlay() would leave it in the scene.
    hideCurrentGameplayOverlayLayer();
    unloadGameLevel(GameLevelUnloadSource::Leave);
    showSelectLayer();
    return true;
}

}  // namespace quorvel
