#pragma once

#include "engine/scene/Label.h"
#include "muvex/model/core/vars/AtomicRef.h"
#include "muvex/view/GameplayScene.h"

#include <vector>

namespace vashtel {

class ClockMeter;
class EasyAdvanceBar;
class JuiceBar;
class MessageWidget;
class TouchFeedbackWidget;

// What every screen is stacked on. It holds the score, the bars, the clock, the controls and one message at a time.
class VSHGameplayScene : public muvex::GameplayScene {
public:
    static constexpr const char* RISING_WORDS = "risingMessage";

    VSHGameplayScene();
    ~VSHGameplayScene() override;
    bool init() override;
    virtual void restartGame();

    ClockMeter* getClockMeter() const { return clockMeter_; }
    JuiceBar* getJuiceBar() const { return juiceBar_; }
    EasyAdvanceBar* getEasyAdvanceBar() const { return easyAdvanceBar_; }
    TouchFeedbackWidget* getTouchFeedback() const { return touchFeedback_; }
    virtual void setClockMeterVisible(bool visible);
    virtual void setJuiceBarVisible(bool visible);
    void setUiElementsHidden(bool hidden);  // showing them again gives each the visibility that it had
    bool areUiElementsHidden() const { return !visibilityStates_.empty(); }
    void holdWords(const std::string& name, bool held);  // unseen, until play goes on

    void addScoreEffect(int points);
    int getScore() const { return score_; }

    // The image may be null. Without a duration (seconds) the message stays until the next one.
    virtual void showMessage(const char* text, const char* image, float duration);
    virtual void hideMessage();
    virtual bool isMessageShown() const;
    MessageWidget* getMessageWidget() const { return messageWidget_; }  // null without a message
    void showRisingMessage(const std::string& text);                    // floats up through the screen
    void showPrize(const std::string& text);                            // floats up to below the reels

private:
    void addPauseDial();

    struct VisibilityState {
        muvex::AtomicRef<engine::Node*> node;
        bool initiallyVisible;

        void hide() const { node->setVisible(false); }
        void restoreToInitialState() const { node->setVisible(initiallyVisible); }
    };

    muvex::AtomicRef<ClockMeter*> clockMeter_;
    muvex::AtomicRef<JuiceBar*> juiceBar_;
    muvex::AtomicRef<EasyAdvanceBar*> easyAdvanceBar_;
    muvex::AtomicRef<TouchFeedbackWidget*> touchFeedback_;
    muvex::AtomicRef<MessageWidget*> messageWidget_;
    engine::Node* pauseCorner_ = nullptr;  // a child; it holds the dial, which is shown only during a run
    engine::Label* scoreLabel_ = nullptr;  // a child, as is the next
    engine::Label* scoreEffectLabel_ = nullptr;
    int score_ = 0;
    int scoreEffectCount_ = 0;                       // bounces under way
    int scoreEffectTotal_ = 0;                       // the points that they show together
    std::vector<VisibilityState> visibilityStates_;  // empty unless hidden
};

}  // namespace vashtel
