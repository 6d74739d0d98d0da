/*
 * Hangs the knife on a cord and pins the piñata to the knife, so that the piñata can fall and
 * leave the knife behind. Contacts drive the rest: a hit darkens the piñata and starts a burst of
 * confetti, and no further hit counts until the burst is over. The emission rate is both the
 * strength of the burst and the sign that one is running.
 */
#include "dranbe/model/Display.h"
#include "dranbe/model/LevelTable.h"
#include "dranbe/model/level/Level.h"
#include "dranbe/model/machinery/Hinges.h"
#include "dranbe/model/machinery/Props.h"
#include "dranbe/model/physics/Physics.h"
#include "engine/base/Random.h"
#include "engine/scene/ParticleEmitter.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"

namespace dranbe::model {

// A piñata hides a knife. Each hit costs it confetti and leaves it more battered, and the sixth brings it down.
class PinataLevel : public Level {
    void handleLevelLoaded() override {
        setShowHint(false);
        Obstacle *pinata = solid("pinata"), *knife = solid("knife");
        for (const auto& [part, weight] : {std::pair(knife, 0.5f), std::pair(pinata, 1.0f)}) {
            meetOnlySausages(part);
            makeHeavy(part, weight, weight);
        }
        b2::FILTER.setContactOnlyWith(solid("ground")->body, {b2::FIXED});
        pinTo(pinata, knife, b2_pi / 20);
        const LevelHelper::Rope cord{
            .segmentLength = 0.4f, .targetAnchor = {0.5f, 1}, .density = 0.5f, .range = b2_pi / 6};
        for (Obstacle* link : hangOnCord(knife, obstacle("hook"), 0x414042, cord)) meetOnlySausages(link);

        bruises_ = muvex::spritehelper::newsprite(obstacle("pinataDark")->getImagePath())->get();
        nodeOf(pinata)->addChild(bruises_);
        bruises_->setPosition(Vec2(nodeOf(pinata)->getContentSize()) / 2);
        bruises_->setOpacity(0);
        // Passes the tint of a hit on to the child pictures, the bruises among them.
        nodeOf(pinata)->setCascadeColorEnabled(true);
        fillWithConfetti(nodeOf(pinata));
        b2::contacts()->registerBeginContactListener(pinata, [this, pinata](engine::Ref*) {
            // The check comes before the rate is raised, or a hit would block itself.
            if (!isSpilling()) takeHit(pinata);
            confetti_->setEmissionRate(10);
        });
    }

    void fillWithConfetti(Node* pinata) {
        confetti_ = createParticles("particles/konfettiPieces.plist");
        confetti_->setEmissionRate(0);
        display()->addObstacleToView(obstacle("pinataEffect"), confetti_);
        // Start and end share one random colour, so a piece doesn't change its colour in flight.
        // The source is the piñata's place as seen from the emitter, and so follows its swing.
        everyFrame(confetti_, [this, pinata](float) {
            if (!isSpilling()) return;
            auto& settings = confetti_->getEmitter()->settings();
            settings.startColor = settings.endColor = engine::ColorRgbaF(rgba(engine::pickOne(COLORS)));
            settings.source = pinata->getPosition() - confetti_->getPosition();
        });
    }

    bool isSpilling() const { return confetti_->getEmitter()->settings().rate > 0; }

    void takeHit(Obstacle* pinata) {
        // Ends the burst after a second, which also lets the next hit count.
        runLater(1, [this] { confetti_->setEmissionRate(0); });
        Node* node = nodeOf(pinata);
        // Five hits raise the opacity by 51 each, from 0 to 255. The sixth finds at least 250 and
        // releases the piñata.
        if (bruises_->getOpacity() >= 250 && node->isVisible()) {
            // Box2D's world is locked during a contact callback, so the joint is destroyed
            // afterwards. A later hit finds no joint and changes nothing.
            return runLater(0, [pinata] {
                if (b2Joint* hold = LevelHelper::getRotatingJoint(pinata)) engine::physics::destroyJoint(hold);
            });
        }
        bruises_->setOpacity(bruises_->getOpacity() + 51);
        muvex::actionhelper::newaction()
            ->sequence()
            ->tintto(0.05f, rgb(0x666666))
            ->tintto(0.3f, rgb(0xFFFFFF))
            ->end()
            ->run(node);
    }

    static constexpr int COLORS[] = {0xEA4F69, 0x44B2D8, 0xE95F4A, 0x9E7BB7, 0x5EC7DA, 0xD1D2D4, 0xEA4F69, 0xEA4F69};

    RefPtr<Node> bruises_;
    RefPtr<muvex::Particle> confetti_;
};

const LevelEntry<PinataLevel> PINATA("levelPinata");

}  // namespace dranbe::model
