/*
 * Builds the game in a fixed order: the settings store first, then the texts and the sound switch
 * that are read from it, then the session with its display. Only after that is the session
 * started.
 */
#include "wistomere/WTMGameplayBootstrap.h"

#include "common/app/GameServices.h"
#include "common/model/Languages.h"
#include "engine/base/AutoreleasePool.h"
#include "muvex/audio/audiohelper.h"
#include "muvex/model/state/GameplayBootstrap.h"
#include "muvex/utils/Assertion.h"
#include "muvex/utils/persistencehelper.h"
#include "wistomere/controller/GameDisplay.h"
#include "wistomere/controller/Running.h"
#include "wistomere/model/AppSession.h"

namespace wistomere {

engine::RefPtr<WTMGameplaySession> WTMGameplayBootstrap::session;

WTMGameplaySession* WTMGameplayBootstrap::createSession() {
    muvex::Assertion::make(!session);
    AppSession* settings = engine::autoreleased(new AppSession);
    settings->init();
    // This must come before the language and sound lines below, because it makes the new settings
    // the store that persistencehelper reads.
    AppSession::setInstance(settings);
    common::GameServices::atEnd(AppSession::clearSession);
    settings->loadConfig("bootstrap_vars.txt");
    common::Languages::loadTexts(AppSession::LANGUAGES, AppSession::getStoredLanguage());
    muvex::audiohelper::setsfxmuted(!muvex::persistencehelper::key(AppSession::SOUND_ENABLED)->getbool());

    session = WTMGameplaySession::create();
    // The model's bootstrap opens the puzzle list through the display, so the display has to be in
    // place before the start.
    session->getModel()->setDisplay(createDisplay());
    common::GameServices::atEnd([] {
        running::controller().closePuzzle();
        engine::AutoreleasePool::drain();  // a story's sounds still need the session while they end
        session->getScene()->removeFromParent();
        session.reset();
    });
    muvex::GameplayBootstrap::start(session);
    return session;
}

}  // namespace wistomere
