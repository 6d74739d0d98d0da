#pragma once

#include "engine/base/Containers.h"
#include "muvex/model/core/vars/AtomicRef.h"
#include "muvex/model/state/GameplayModel.h"
#include "quorvel/model/Display.h"
#include "quorvel/model/Kept.h"
#include "quorvel/model/levels/GameLevelId.h"
#include "quorvel/model/levels/GameLevelPack.h"
#include "quorvel/model/levels/GameLevelState.h"

#include <functional>
#include <memory>
#include <string>

namespace muvex {
class Event;
}

namespace common {
class EffectManager;
}

namespace quorvel {

class BoardGameLevelDefinition;
class ColorPaletteManager;
class DopamineManager;
class HintManager;

// Which levels there are, which one is current and what happened on the last few. It also gives the board its sounds.
class QRVGameplayModel : public muvex::GameplayModel {
public:
    QRVGameplayModel();
    ~QRVGameplayModel() override;

    void setDisplay(std::unique_ptr<Display> display);  // before the bootstrap
    Display& getDisplay() const { return *display_; }
    void bootstrap() override;

    // The current level. Callers change it in place.
    GameLevelId* getGameLevelId() const { return levelId_; }
    virtual void resetGameLevelId();  // to the first level of the last open pack

    virtual GameLevelPack* getLevelPack(int index) const;  // null outside the list
    virtual engine::RefVector<GameLevelPack> getLevelPacks() const { return packs_; }

    // Packs beyond the last one share its folder.
    virtual std::string getFileForLevel(const GameLevelId* id) const;
    virtual std::string getFileForSolution(const GameLevelId* id) const;
    virtual bool isLevelExist(const GameLevelId* id) const;
    // Null, with a line in the log, when it can't be played.
    virtual BoardGameLevelDefinition* getLevelDef(const GameLevelId* id) const;

    // The last levels that were played; without an id the current one. Null when it isn't among them.
    GameLevelState* getGameLevelState(const GameLevelId* id = nullptr) const;
    GameLevelState* getGameLevelStateByPlaySequence(int sequence) const;
    GameLevelState* getOrCreateGameLevelState(const GameLevelId* id, bool moveToEnd);  // moveToEnd: it is entered now
    void clearGameLevelStates() { states_.clear(); }

    HintManager* getHintManager() const { return hintManager_; }
    ColorPaletteManager* getColorPaletteManager() const { return paletteManager_; }
    common::EffectManager* getEffectManager() const { return effectManager_; }
    virtual DopamineManager* getDopamineManager() const { return dopamineManager_; }

    // Hearts don't count in this game.
    int getHeartTime() const { return 0; }
    void setHeartTime() {}
    void loseHeart() {}

private:
    void onLevelLoaded(muvex::Event* event);
    void onLevelGameOver(muvex::Event* event);
    void onBlockStopped();
    void onBlockPickedUp();

    GameLevelState* findState(const std::function<bool(const GameLevelState*)>& test) const;  // the latest
    std::string getFolder(const GameLevelId* id) const;

    std::unique_ptr<Display> display_;
    muvex::AtomicRef<common::EffectManager*> effectManager_;
    Kept<HintManager> hintManager_;
    muvex::AtomicRef<ColorPaletteManager*> paletteManager_;
    muvex::AtomicRef<DopamineManager*> dopamineManager_;
    engine::RefVector<GameLevelPack> packs_;
    muvex::AtomicRef<GameLevelId*> levelId_;
    engine::RefVector<GameLevelState> states_;  // the one entered last is at the end
    bool skipNextStop_ = false;                 // the first stop after a level has come in is no drop
    bool quietNextStop_ = false;                // a drop that picks blocks up has made its sound already
};

}  // namespace quorvel
