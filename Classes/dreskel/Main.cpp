#include "dreskel/Main.h"

#include "dreskel/DRKGameplayBootstrap.h"
#include "dreskel/controller/DRKAppSession.h"
#include "dreskel/controller/DRKGameplayController.h"
#include "dreskel/controller/DeveloperCalls.h"
#include "engine/app/Director.h"
#include "engine/render/TextureCache.h"

namespace dreskel {

namespace {

constexpr std::uint32_t TEXTURE_KEY[] = {0, 0, 0, 0};  // no picture of this game is packed

}  // namespace

void Main::init() {
    for (int part = 0; part < 4; ++part) engine::TextureCache::get().setTextureKeyPart(part, TEXTURE_KEY[part]);
    startServices({.font = "Comic Book"});
    muvex::autoreleased(new DRKAppSession)->init();
    common::GameServices::atEnd(DRKAppSession::clearSession);
    common::GameServices::atEnd(DRKGameplayBootstrap::clearSession);
    engine::Director::get().setDisplayStats(false);

    DRKGameplayController::openSessionIn(runFirstScene())->showMenu();
    offerDeveloperCalls();
}

}  // namespace dreskel
