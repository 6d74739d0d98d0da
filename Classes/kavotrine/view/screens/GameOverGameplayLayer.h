#pragma once

#include "wires/view/banners/Banners.h"
#include "wires/view/screens/GameOverGameplayLayer.h"

namespace kavotrine {

// The end of a run. After a good one the player may sign it and send it as a challenge.
class GameOverGameplayLayer : public wires::GameOverGameplayLayer {
public:
    explicit GameOverGameplayLayer(wires::Banners& banners) : banners_(banners) {}

    using wires::GameOverGameplayLayer::init;
    bool init(const Actions& actions) override;
    // Once it shows the score: that counts up to its value, large at first.
    void bringIn(int score, int countFrom, bool newRecord);
    void onExit() override;

private:
    void count(engine::Label* label, std::string (*write)(int), int from, int to);
    void sinkToSize(engine::Label* label, float times, float rest);
    void loseFeathers();
    void addSendButton();
    void sign(engine::Node* button);

    wires::Banners& banners_;
    engine::RefPtr<wires::Banners::Request> signing_;
};

}  // namespace kavotrine
