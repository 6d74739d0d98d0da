/*
 * Fills in the settings that turn the shared wires code into this game, starts the session with
 * them and then mutes music and effects. The settings are a local object, so they have to be
 * complete before start is called.
 */
#include "lumotrine/Main.h"

#include "lumotrine/KVTGameplaySession.h"
#include "lumotrine/controller/DeveloperCalls.h"
#include "muvex/audio/audiohelper.h"

namespace lumotrine {

void Main::init() {
    const std::string pole = "pathBlockBasketball.png";
    wires::Settings settings;
    settings.font = "Play-Bold";
    settings.languages = {"en"};
    settings.player = {.gravity = 35, .hopStrength = 37500, .boostPerHop = 0.5f, .bubbleZOrder = 301};
    settings.ghostPicture = "donutBall.png";
    settings.path = {.blockSpacing = 40, .blocks = {pole, pole, pole}, .hasEggs = false, .eggIsShot = true};
    // Set one by one, unlike the groups in braces, so the other fields of the chain keep their
    // defaults.
    settings.chain.color = engine::ColorRgb::WHITE;
    settings.chain.angularDamping = 1;
    settings.chain.jointLimit = 30;
    settings.chain.fadeSeconds = 0.5f;
    settings.chain.sparkleChance = 1;
    settings.chain.lastBirdCountsTwice = true;
    settings.sitters = {.density = 0.0001f, .lift = 1};
    settings.sky = {.night = "", .rainSource = {0.5f, 1}};
    settings.screens = {
        .menuButton = "homeButton.png", .playButtonGives = false, .pauseTitleDrop = 130, .rarelyKey = "rare"};
    settings.worldsPerRecord = 1;
    // Whatever is stored under one key is not found under another, so these strings have to stay
    // as they are.
    settings.tutorialKey = "lumotrineprecord877721312asdfasdf";
    settings.eggHintKey = "lumotrineprecord87egghint";
    start<KVTGameplayBootstrap>(settings, true);

    muvex::audiohelper::setmusicmuted(true);
    muvex::audiohelper::setsfxmuted(true);
}

void Main::offerCalls() { offerDeveloperCalls(); }

}  // namespace lumotrine
