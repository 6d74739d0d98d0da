/*
 * Shakes a coin, then bursts it into a puff and flying coins. create() fills in the counts before
 * init(), which builds the whole course from them; the course ends in burst() and removes the
 * shaken coin, while the effect stays until the flung coins are gone.
 */
#include "vashtel/view/effects/CandyExplodeEffect.h"

#include "muvex/view/effects/Particle.h"
#include "vashtel/model/Basics.h"
#include "vashtel/view/Dress.h"
#include "vashtel/view/Running.h"
#include "vashtel/view/VSHGameplayScene.h"
#include "vashtel/view/effects/FlyingCoin.h"

namespace vashtel {

CandyExplodeEffect* CandyExplodeEffect::create(int shakes, int coins, std::function<void()> onBurst) {
    auto* effect = engine::autoreleased(new CandyExplodeEffect);
    effect->shakeCount_ = shakes;
    effect->coinCount_ = coins;
    effect->onBurst_ = std::move(onBurst);
    effect->setName("candy");
    effect->init();
    return effect;
}

bool CandyExplodeEffect::init() {
    ScreenObject::init();
    Node* coin = spritehelper::newsprite("collectable.png")->posr({0.5f, 0.5f})->add(this)->get();
    auto* shaking = actionhelper::newaction()->sequence()->delay(0);
    for (int i = 0; i < shakeCount_; ++i) {
        shaking->spawn()->scaleto(SHAKE_SECONDS, 0.8f + 0.2f * chance());
        shaking->rotateby(SHAKE_SECONDS, 40 * chance() - 20)->end();
    }
    shaking->func([this] { burst(); })->removeself()->end()->run(coin);
    return true;
}

void CandyExplodeEffect::burst() {
    auto* puff = muvex::Particle::create("particles/cloudpuff.plist", -1);
    nodehelper::set(puff)->posr({0.5f, 0.5f})->addpos(getPosition())->zorder(level::MODAL)->add(running::scene());
    dress::endWithRun(puff);

    // It must hold a function: calling an empty one throws.
    onBurst_();
    // Each coin rests 0.05 longer than the last, so they tend to vanish one by one. With 10 coins
    // the last rests 0.95 and is gone by 0.5 + 0.95 + 0.05 = 1.5 seconds; the effect, their
    // parent, goes at 1.0 + 0.6 = 1.6.
    float rest = 0.5f;
    for (int i = 0; i < coinCount_; ++i, rest += 0.05f) FlyingCoin{.rest = rest, .fade = 0.05f}.throwOn(this);
    actionhelper::newaction()->sequence()->delay(rest + 0.6f)->removeself()->end()->run(this);
}

}  // namespace vashtel
