/*
 * Brings the game up step by step: services and first scene, switches and music, then the stored
 * progress, and last the helpers and the intro. The progress becomes the store before the intro,
 * since that start depends on a stored key.
 */
#include "vashtel/Main.h"

#include "engine/app/Director.h"
#include "muvex/audio/audiohelper.h"
#include "muvex/utils/game/gamehelper.h"
#include "muvex/utils/persistencehelper.h"
#include "vashtel/controller/intro/IntroSequence.h"
#include "vashtel/model/characters/charactershelper.h"
#include "vashtel/model/progress/VSHAppSession.h"
#include "vashtel/model/sounds/soundhelper.h"
#include "vashtel/model/themes/themeshelper.h"
#include "vashtel/view/menu/SettingsWidget.h"
#include "vashtel/view/prompts/notificationhelper.h"

namespace vashtel {

void Main::init() {
    startServices(
        {.font = "Sora", .nineSlices = {{"", "widgets/buttons/scale9box.png", 0.25f}}, .review = true, .social = true});
    engine::Director::get().setDisplayStats(false);
    runFirstScene();
    SettingsWidget::restoreSwitches();
    muvex::audiohelper::playmusic("audio/music.mp3", true)->volume(soundhelper::MUSIC_VOLUME);
    muvex::gamehelper::init("Skarvelin", 1, 0);

    auto* progress = engine::autoreleased(new VSHAppSession);
    progress->init();
    muvex::persistencehelper::setstore(progress);
    progress->loadConfig("bootstrap_vars.txt");
    // The order matters at the end: what is stored gets flushed while the session is still there,
    // and only then is the session cleared and the game helper put back to its default value.
    common::GameServices::atEnd([] {
        muvex::persistencehelper::flush();
        VSHAppSession::clearSession();
        *muvex::gamehelper::helper() = {};
    });

    soundhelper::init();
    charactershelper::init();
    themeshelper::init();
    notificationhelper::init();
    // The flag is true as long as the tutorial's key is not set.
    IntroSequence::start(!muvex::persistencehelper::key(Key::TutorialIntro)->getbool());
}

}  // namespace vashtel
