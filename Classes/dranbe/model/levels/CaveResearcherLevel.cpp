/*
 * Plays a small scripted story around two spikes. The intro's end starts a walk and timed speech
 * bubbles, and the first sausage spawns when they are done. Each taken spike puts out a flame, and
 * the last one starts the escape, whose final step completes the level.
 */
#include "dranbe/model/Display.h"
#include "dranbe/model/LevelTable.h"
#include "dranbe/model/Voices.h"
#include "dranbe/model/level/Level.h"
#include "dranbe/model/machinery/Lights.h"
#include "dranbe/model/machinery/Props.h"
#include "engine/skeleton/SkeletonNode.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"

#include <algorithm>

namespace dranbe::model {

using namespace engine;
using namespace muvex;

// A guard won't let the researcher pass. Two sausages put out the torches, and she slips by in the dark.
class CaveResearcherLevel : public Level {
    // They stand half a screen to the right until she has walked up to them.
    static constexpr const char* SCENERY[] = {"guardStatic", "flame1", "flame2", "stick1", "stick2", "background"};

    Node* node(const std::string& name) { return nodeOf(obstacle(name)); }

    void handleLevelLoaded() override {
        setBgColor(0x472913);
        setHintColor(0xDDDDDD);
        setShowHint(false);
        setForceUseLongHand(true);
        setAutoSpawnFirstSausage(false);
        setRequireAllSpikesToCompleteLevel(true);
        // Filling both spikes must not end the level yet: laughFromInside completes it once the
        // escape has been played.
        setAllowCompleteLevel(false);

        researcher_ = showAsSkeleton(solid("researcherStatic"), "levels/levelCaveResearcher/researcher", "torso");
        researcher_->setMix("walk", "idle", 0.25f);
        researcher_->setMix("idle", "walk", 0.25f);
        researcher_->setAnimation("idle", true);
        SkeletonNode* guard = showAsSkeleton(solid("guardStatic"), "levels/levelCaveResearcher/guard", "torso");
        guard->setAnimation("idle", true);
        guard->setFlippedX(true);
        // Shifted by the same half width that handleIntroHidden takes off again; the two must
        // agree. On a screen 1000 wide the scenery goes 500 right, then 500 back.
        for (const char* name : SCENERY) nodehelper::set(node(name))->addx(0.5f * nodehelper::vs.width);
        for (const char* name : {"caveOverlay", "eyes"}) node(name)->setVisible(false);
    }

    // There is no pausing during the intro; the button comes back in handleIntroHidden.
    void handleLevelUiCreated() override { display()->destroyPauseButton(); }

    void handleIntroHidden() override {
        display()->createPauseButton(defaultButtonsColor);
        researcher_->setAnimation("walk", true);
        for (const char* name : SCENERY)
            actionhelper::newaction()->moveby(4, Vec2(-0.5f * nodehelper::vs.width, 0))->run(node(name));
        // Four seconds is also the length of the scenery's slide, so she stops walking just as it
        // comes to rest.
        runLater(4, [this] {
            researcher_->setAnimation("idle", true);
            createSpeechBubbleImageOverSkeleton("shieldIcon", "researcherStatic");
            playBabblingSpeechSound();
        });
        runLater(7, [this] {
            createSpeechBubbleImageOverSkeleton("lightBulbIcon", "researcherStatic");
            spawnSausage();
        });
    }

    void handleSausageAttachedToSpike() override {
        // The spikes may be filled in either order, so each one's type, not the count, picks the
        // flame.
        for (const SausageSpike* spike : spikes) {
            if (spike->taken) node(spike->getType() == b2::FIRST_SPIKE ? "flame1" : "flame2")->setVisible(false);
        }
        if (std::ranges::all_of(spikes, [](const SausageSpike* spike) { return spike->taken; })) sneakPast();
    }

    void sneakPast() {
        Node* dark = coverScreen(0x000000);
        actionhelper::newaction()->fadein(0.5f)->easesineout()->run(dark);

        Node* door = node("caveOverlay");
        Node* eyes = nodehelper::set(node("eyes"))->visible(true)->opacity(0)->get();
        eyes->setLocalZOrder(getZOrderOffset() + 101);
        auto* way = actionhelper::newaction()->sequence()->fadein(0.5f)->easesineout();
        // The door is raised one layer above the eyes, so they pass behind it. This waits for the
        // eyes' half-second fade, and the three-second move to the door comes after it.
        way->targeted(door)->sequence()->zorder(getZOrderOffset() + 102)->show()->end()->end();
        way->moveto(3, door->getPosition())->func([this] { laughFromInside(); });
        way->targeted(dark)->fadeto(0.25f, 40)->end()->end()->run(eyes);

        // Each step up is undone by one down, so the bobbing leaves no lasting shift on the way to
        // the door.
        auto* steps = actionhelper::newaction()->repeat(10)->sequence();
        steps->moveby(0.25f, Vec2(0, 5))->moveby(0.25f, Vec2(0, -5))->end()->end()->run(eyes);
    }

    void laughFromInside() {
        for (const char* name : {"caveOverlay", "researcherStatic"}) node(name)->setVisible(false);
        Node* eyes = nodehelper::set(node("eyes"))->typeawareflipx(true)->get();
        eyes->setLocalZOrder(node("background")->getLocalZOrder());

        const float small = 0.5f * eyes->getScale();
        auto* blinking = actionhelper::newaction()->forever()->sequence()->scaleto(0.25f, small)->delay(0.75f);
        // A zero vertical scale shuts the eyes. One round takes 0.25 + 0.75 + 0.25 + 3.5 = 4.75
        // seconds, as long as a round of giggling, 3 * 0.25 + 4, so the hops always fall while the
        // eyes are open.
        blinking->scaleto(0.25f, small, 0)->delay(3.5f)->end()->end()->run(eyes);

        auto* giggling = actionhelper::newaction()->forever()->sequence();
        for (int hop = 0; hop < 3; ++hop) {
            giggling->moveby(0.1f, Vec2(0, 3))->moveby(0.15f, Vec2(0, -3));
            // One laugh serves all three hops of a round.
            if (hop == 0) giggling->func(playLaughingSpeechSound);
        }
        giggling->delay(4)->end()->end()->run(eyes);
        completeLevel(true);
    }

    RefPtr<SkeletonNode> researcher_;
};

const LevelEntry<CaveResearcherLevel> CAVE_RESEARCHER("levelCaveResearcher");

}  // namespace dranbe::model
