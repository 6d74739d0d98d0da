/*
 * Plays a timed story once the sausage sticks. The chimney skeleton shoves Santa inside, the
 * sausage comes loose and soot puffs out, and then a white screen hides the change to the dancing
 * Santa. Ordinary completion is switched off on loading, and rejoice completes the level at the
 * end of the story.
 */
#include "dranbe/model/LevelTable.h"
#include "dranbe/model/Voices.h"
#include "dranbe/model/level/Level.h"
#include "dranbe/model/machinery/Lights.h"
#include "dranbe/model/machinery/Props.h"
#include "engine/base/Random.h"
#include "engine/skeleton/SkeletonNode.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"

#include <algorithm>

namespace dranbe::model {

using namespace engine;
using namespace muvex;

// Santa is stuck in a chimney. A sausage on his hat is just the push that he needs.
class SantaLevel : public Level {
    void handleLevelLoaded() override {
        setBgColor(0x445C7B);
        setHintColor(0xDDDDDD);
        setAllowCompleteLevel(false);
        meetOnlySausages(solid("chimneyStatic"));
        chimney_ = showAsSkeleton(solid("chimneyStatic"), "levels/levelSanta/chimney");
        // Blends the two animations over a quarter of a second, so the chimney doesn't jump from
        // one pose to the other.
        chimney_->setMix("wiggle", "shoveInside", 0.25f);
        chimney_->setAnimation("wiggle", true);
    }

    void handleSausageAttachedToSpike() override {
        chimney_->setAnimation("shoveInside", false);
        // Queued, so it starts after the shove instead of replacing it.
        chimney_->queueAnimation("squeezeInside", false);
        dropSausage();
        puffSoot();

        // The story hangs on the white screen: it is there at 2.25 seconds, Santa changes behind
        // it at 3.75, and it has faded by 4.25, when rejoice runs.
        Node* flash = coverScreen(0xFFFFFF);
        auto* story = actionhelper::newaction()->sequence()->delay(2)->fadein(0.25f)->easesineout();
        story->func([flash] { greet(flash); })->delay(1.5f);
        story->func(
            [this] { showAsSkeleton(obstacle("santa"), "levels/levelSanta/santa")->setAnimation("dance", true); });
        story->fadeout(0.5f)->func([this] { rejoice(); })->removeself()->end()->run(flash);
    }

    // Takes the spikes away, then lets the sausage's bodies turn and touch FIXED bodies again.
    // Without a released sausage only the spikes go.
    void dropSausage() {
        for (SausageSpike* spike : spikes) spike->destroy();
        Sausage* sausage = pin->getReleasedSausage();
        if (!sausage) return;
        sausage->setNormalLinearDamping();
        for (b2Body* body : sausage->getBodies()) {
            body->SetFixedRotation(false);
            b2::FILTER.addContactWith(body, {b2::FIXED});
        }
    }

    // The emitter starts at rate 0 and waits 1.25 seconds. Half a second at 40 a second then gives
    // about 20 puffs.
    void puffSoot() {
        Particle* soot = createParticles("particles/cloud.plist");
        soot->setEmissionRate(0);
        addEffect(soot, 100, solid("chimneyStatic")->position);
        auto* puff = actionhelper::newaction()->sequence()->delay(1)->fadein(0.25f);
        puff->func([soot] { soot->setEmissionRate(40); })->delay(0.5f)->func([soot] { soot->end(); })->end()->run(soot);
    }

    // Lasts 0.25 + 0.5 + 6 * 0.05 + 0.2 + 0.25 = 1.5 seconds, just as long as the story waits
    // before it brings in Santa. Change both together.
    static void greet(Node* flash) {
        const Vec2 place(0, -0.05f * nodehelper::vs.height);
        Node* words = labelhelper::color(rgb(0xDDDDDD))
                          ->newlabel(30, "Ho! Ho! Ho!")
                          ->enableShadow()
                          ->pos(place)
                          ->opacity(0)
                          ->add(flash)
                          ->get();
        // Shrinks words wider than 70% of the screen, but never enlarges them.
        words->setScale(std::min(words->getScale(), 0.7f * nodehelper::vs.width / words->getContentSize().width));
        auto* action = actionhelper::newaction()->sequence()->fadein(0.25f)->delay(0.5f);
        action->func([] { playSound("audio/stomp.mp3"); });
        // Each jolt is measured from the same place, so the words shake without wandering off.
        for (int i = 0; i < 6; ++i) action->moveto(0.05f, place + Vec2{uniformFloat(-5, 5), uniformFloat(-5, 5)});
        action->delay(0.2f)->fadeout(0.25f)->end()->run(words);
    }

    void rejoice() {
        playHoHoHoSound();
        completeLevel(true);
        Particle* stars = Particle::create("particles/stars.plist", 1.5f);
        addEffect(stars, 100, obstacle("santa")->position);
        stars->setScale(0.25f);
    }

    RefPtr<SkeletonNode> chimney_;
};

const LevelEntry<SantaLevel> SANTA("levelSanta");

}  // namespace dranbe::model
