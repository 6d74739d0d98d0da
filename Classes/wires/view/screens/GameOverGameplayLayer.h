#pragma once

#include "wires/model/ghost/StateTimeline.h"
#include "wires/view/screens/Overlay.h"

namespace wires {

// The end of a run: the score, a hint, and the ways on. It holds the run's recording and offers it as a challenge, at
// the latest when it leaves.
class GameOverGameplayLayer : public Overlay {
public:
    struct Actions {
        std::function<void()> playAgain;
        std::function<void()> toMenu;
    };

    void setStateTimeline(LevelType type, ghost::StateTimeline* timeline);  // before init(); null: no recording
    using Overlay::init;
    virtual bool init(const Actions& actions);

    void showScore(int score, int best, bool newRecord);  // in labels "finalScore" (without a record) and "best"
    void generateNextHint();                              // any of three
    void generateExplodedHint() { showHint("hint-exploded"); }
    void generateTimeoutHint() { showHint("hint-timeout"); }
    void hideHint() { hint_->setVisible(false); }

    void onExit() override;

protected:
    const ghost::StateTimeline* getStateTimeline() const { return timeline_; }
    engine::Node* getPlayButton() const { return playButton_; }
    engine::Label* getHint() const { return hint_; }
    static std::string getBestText(int best);
    void submitRun(const std::string& name);  // once; without a name under the one that was signed last

private:
    engine::Node* addRecordRibbon();
    void showHint(const std::string& key);

    engine::RefPtr<ghost::StateTimeline> timeline_;
    // Children.
    engine::Node* playButton_ = nullptr;
    engine::Label* hint_ = nullptr;
};

}  // namespace wires
