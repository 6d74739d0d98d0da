#include "dranbe/model/Display.h"
#include "dranbe/model/LevelTable.h"
#include "dranbe/model/level/Level.h"
#include "dranbe/model/machinery/Props.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"

namespace dranbe::model {

using namespace muvex;

// The sausage lights the fuse of a cannon, and the hand comes back the worse for it.
class CannonLevel : public Level {
    void handleLevelComplete() override {
        setReleasedSausageOnFire();

        Node* cannon = nodeOf(obstacle("cannon"));
        endEveryFrame(cannon);
        nodehelper::set(cannon)->moveAnchor({0.8f, 0.5f});
        const float scale = cannon->getScale();
        auto* shot = actionhelper::newaction()->sequence();
        shot->scaleto(0.75f, 0.8f * scale, scale)->easesineout()->func([this] { fireBall(); });
        shot->scaleto(0.5f, scale)->easeelasticout()->end()->run(cannon);
        burnHand();
    }

    void fireBall() {
        playSound("audio/stomp.mp3");
        actionhelper::newaction()->moveby(0.25f, Vec2(-200, 50))->run(nodeOf(obstacle("ball")));
    }

    // As wide as it is drawn, because the hand that it replaces has a longer sleeve on some screens.
    void burnHand() {
        auto* hand = dynamic_cast<engine::Sprite*>(display()->getSausagePinNode());
        if (!hand) return;
        const Obstacle* burned = obstacle("burnedHand");
        spritehelper::set(hand)->reinit(burned->getImagePath())->anchor({0.84f, 0.12f})->stw(burned->getSize().width);
    }
};

const LevelEntry<CannonLevel> CANNON("levelCannon");

}  // namespace dranbe::model
