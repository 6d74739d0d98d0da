/*
 * Builds one coin with its whole course as actions, ending in its removal; the struct only holds
 * the settings and can throw any number of coins.
 */
#include "vashtel/view/effects/FlyingCoin.h"

#include "engine/base/Random.h"
#include "vashtel/model/Basics.h"
#include "vashtel/view/Dress.h"

namespace vashtel {

void FlyingCoin::throwOn(Node* screen) const {
    using engine::uniformFloat;
    Node* coin = spritehelper::newsprite("collectable.png")->stw(20)->zorder(z)->posr({0.5f, 0.5f})->add(screen)->get();
    const Vec2 direction = Vec2::forAngle(uniformFloat(0, 2 * PI));
    const Vec2 way = direction * static_cast<float>(engine::uniformInt(50, 200));
    const float degrees = uniformFloat(0, PI / 2);
    // Move and turn run together, each with its own length, and the rest begins when the longer is
    // done: 0.3 and 0.5 seconds, a rest of 0.5 and a fade of 0.2 end at 1.2.
    auto* flight = actionhelper::newaction()->sequence()->delay(delay)->spawn();
    flight->moveby(uniformFloat(0.25f, 0.5f), way)->easeexpout();
    flight->rotateby(uniformFloat(0.25f, 0.5f), degrees)->easeexpout()->end();
    flight->delay(rest)->fadeout(fade)->removeself()->end()->run(coin);
}

}  // namespace vashtel
