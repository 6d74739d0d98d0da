#pragma once

#include "common/view/effects/EffectManager.h"
#include "common/view/notifications/NotificationManager.h"
#include "engine/input/Touch.h"
#include "muvex/model/state/GameplayModel.h"
#include "wistomere/model/Display.h"
#include "wistomere/model/puzzles/Puzzle.h"

namespace wistomere {

// Holds the puzzle that is open and drives its story: it plays by itself, follows a finger, coasts on after a fling,
// and can be paused.
class WTMGameplayModel : public muvex::GameplayModel {
public:
    void setDisplay(std::unique_ptr<Display> display) { display_ = std::move(display); }  // before the bootstrap
    Display& getDisplay() const { return *display_; }
    void bootstrap() override;

    // Null for a number outside 1 to 6, and when the puzzle's files are broken.
    static Puzzle* createPuzzle(int number, Puzzle::Mode mode);
    bool loadPuzzle(int number, Puzzle::Mode mode);  // when it can't, the player is back at the list
    bool play(Puzzle* puzzle);                       // the same for one that is made but not initialised
    void unloadPuzzle();
    Puzzle* getPuzzle() const { return puzzle_; }
    void showSolution(bool direct);  // `direct`: in words, even if the puzzle has a story for it

    // Times are seconds. The story doesn't play by itself meanwhile.
    void rewindTimelineTo(float time, float duration, std::function<void()> onArrival = nullptr);
    void rewindTimelineBy(float seconds) { velocity_ = -seconds; }  // as after a fling of so much a frame

    void setPuzzleTimelinePaused(bool paused);
    bool isPuzzleTimelinePaused() const { return timelinePaused_; }
    void setTouchPaused(bool paused);  // fingers don't wind the story, and the back key doesn't pause it
    bool isTouchPaused() const { return touchPaused_; }
    engine::Vec2 getTouchDelta() const;  // from where the finger came down
    void setAudioDubEnabled(bool enabled) { audioDubEnabled_ = enabled; }
    bool isAudioDubEnabled() const { return audioDubEnabled_; }
    bool isMovieModeEnabled() const { return movieModeEnabled_; }

    common::EffectManager* getEffects() const { return effects_; }
    void sayThankYou();

private:
    void listen();
    void pauseStory();
    void showPauseButton();
    bool onTouchBegan(engine::Touch* touch);
    void onTouchMoved(engine::Touch* touch);
    void liftFinger();
    void onFrame(float dt);

    std::unique_ptr<Display> display_;
    engine::RefPtr<common::EffectManager> effects_;
    engine::RefPtr<common::modal::NotificationManager> notifications_;
    engine::RefPtr<Puzzle> puzzle_;
    engine::RefPtr<engine::Node> hooks_;  // carries the open puzzle's listener, clock and winding
    engine::RefPtr<Display::Controls> controls_;
    engine::RefPtr<engine::Touch> touch_;
    float velocity_ = 0;          // seconds of story a frame
    float scrubbedDistance_ = 0;  // seconds, in either direction
    bool timelinePaused_ = false;
    bool touchPaused_ = false;
    bool audioDubEnabled_ = true;
    bool dragHintEnabled_ = true;
    bool movieModeEnabled_ = false;
};

}  // namespace wistomere
