#include "wistomere/WTMGameplayBootstrap.h"

#include "common/app/GameServices.h"
#include "common/model/Languages.h"
#include "engine/base/AutoreleasePool.h"
#include "muvex/audio/audiohelper.h"
#include "muvex/model/collision/CollisionWorld.h"
#include "muvex/model/core/loop/MainGameLoop.h"
#include "muvex/model/state/GameLevel.h"
#include "muvex/model/state/GameplayBootstrap.h"
#include "muvex/model/state/GameplayStateManager.h"
#include "muvex/utils/Assertion.h"
#include "muvex/utils/persistencehelper.h"
#include "muvex/utils/stringhelper.h"
#include "muvex/view/GameplayCamera.h"
#include "muvex/view/GameplayView.h"
#include "wistomere/Play.h"
#include "wistomere/model/AppSession.h"
#include "wistomere/view/WTMGameplayScene.h"

namespace wistomere {

using engine::autoreleased;

// The game adds nothing to these parts of a session.
class WTMGameplayView : public muvex::GameplayView {};
class WTMGameplayCamera : public muvex::GameplayCamera {};
class WTMCollisionWorld : public muvex::CollisionWorld {};

engine::RefPtr<WTMGameplaySession> WTMGameplayBootstrap::session;

WTMGameplaySession* WTMGameplayBootstrap::createSession() {
    muvex::Assertion::make(!session);
    AppSession* settings = autoreleased(new AppSession);
    settings->init();
    AppSession::setInstance(settings);
    common::GameServices::atEnd(AppSession::clearSession);
    settings->loadConfig("bootstrap_vars.txt");
    muvex::stringhelper::load({"fr", "pl", "en"}, "en", AppSession::getStoredLanguage());
    common::Languages::checkFileOf(muvex::stringhelper::getlang());
    muvex::audiohelper::setsfxmuted(!muvex::persistencehelper::key(AppSession::SOUND_ENABLED)->getbool());

    auto* scene = autoreleased(new WTMGameplayScene);
    auto* loop = autoreleased(new muvex::MainGameLoop);
    session = autoreleased(new WTMGameplaySession(
        autoreleased(new muvex::GameLevel), loop, scene, autoreleased(new WTMGameplayController),
        autoreleased(new WTMGameplayModel), autoreleased(new WTMGameplayView), autoreleased(new WTMGameplayCamera),
        autoreleased(new WTMCollisionWorld), autoreleased(new muvex::GameplayStateManager), nullptr));
    common::GameServices::atEnd([] {
        controller().closePuzzle();
        engine::AutoreleasePool::drain();  // a story's sounds still need the session while they end
        session->getScene()->removeFromParent();
        session.reset();
    });
    muvex::GameplayBootstrap::start(session);
    return session;
}

}  // namespace wistomere
