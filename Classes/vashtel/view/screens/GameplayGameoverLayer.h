#pragma once

#include "muvex/model/core/vars/AtomicRef.h"
#include "vashtel/model/GameMode.h"
#include "vashtel/view/screens/CircleDimLayer.h"
#include "vashtel/view/screens/GameOverStatsSummary.h"

namespace vashtel {

// After a lost run: why it ended, a photo of its last moment, and the score. Left alone it starts the next run.
class GameplayGameoverLayer : public CircleDimLayer {
public:
    static GameplayGameoverLayer* create();
    bool init() override;
    virtual void setScore(int circles, int best);
    virtual void setReason(GameOverReason reason,
                           engine::Ref* cause);  // once it is on the scene; the cause may be null
    virtual bool onBackButton() { return false; }

    void transitonIn();
    using CircleDimLayer::transitionOut;
    void transitionOut();  // into the next run

private:
    void addRestartButton();
    void addPhoto();
    void stopCountdown();
    void offerPrompt();

    Node* restartButton_ = nullptr;  // children
    Node* countdown_ = nullptr;
    muvex::AtomicRef<GameOverStatsSummary*> statsSummary_;
    bool counting_ = true;
    bool leaving_ = false;
};

}  // namespace vashtel
