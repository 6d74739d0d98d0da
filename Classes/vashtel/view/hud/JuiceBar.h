#pragma once

#include "engine/scene/Label.h"
#include "muvex/model/core/vars/AtomicRef.h"
#include "muvex/model/core/vars/Cancellable.h"

namespace vashtel {

class PlanetPassage;
class SlotMachine;

// The bar between the numbers of this level and the next, which fills planet by planet. Combos, words of praise and
// the slot machine appear around it.
class JuiceBar : public engine::Node {
public:
    static int EVENT_ON_JUICEBARFULL;  // in the frame after the level's last planet is reached

    JuiceBar();
    ~JuiceBar() override;
    bool init() override;
    virtual void reset();  // for a new run

    int getLevelIndex() const { return levelIndex_; }
    void setLevelIndex(int index);
    virtual void advanceLevelIndex();                            // and stores it
    int getNextMaxSequence() const { return nextMaxSequence_; }  // planets of this level, from the next run on
    virtual int getMaxSequence() const { return maxSequence_; }  // planets of this run
    virtual void setMaxSequence(int planets);
    int getCurrentSequence() const { return currentSequence_; }
    int getDestroyedCount() const { return destroyedCount_; }  // crashes in this level
    float getProgress() const { return progress_; }            // 0 to 1
    bool isFull() const { return progress_ == 1; }             // the level is won, and the next frame ends it
    void updateProgress();

    virtual void showCombo(int count);
    virtual void hideCombo();
    virtual void showAffirmation(int index);
    virtual void handleCombo(int count);  // opens the slot machine, or stops its next reel
    virtual void cancelCombo();
    virtual SlotMachine* getSlotMachine() const { return slotMachine_; }

private:
    void buildBar();
    void listen();
    void showLevelNumbers();
    void reachPlanet(int sequence);
    void hideIfBeyondLevel(PlanetPassage* passage) const;
    void payOut(bool won);
    bool isComboCheckPending() const { return pendingComboCheck_ && !pendingComboCheck_->isDone(); }

    muvex::AtomicRef<engine::Label*> comboLabel_;
    muvex::AtomicRef<muvex::Cancellable*> pendingComboCheck_;
    // Children.
    SlotMachine* slotMachine_ = nullptr;
    Node* barFill_ = nullptr;
    Node* barBackground_ = nullptr;
    Node* levelCircle_ = nullptr;
    Node* nextLevelCircle_ = nullptr;
    engine::Label* levelLabel_ = nullptr;
    engine::Label* nextLevelLabel_ = nullptr;

    int levelIndex_ = -1;
    int nextMaxSequence_ = 0;
    int maxSequence_ = 1;
    int currentSequence_ = 0;
    int destroyedCount_ = 0;
    float fullFillScale_ = 0;
    float progress_ = 0;
};

}  // namespace vashtel
