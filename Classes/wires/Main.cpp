/*
 * Starts the services, then shows the loading scene, whose callback creates the session and adds
 * its scene to the one handed in.
 */
#include "wires/Main.h"

#include "common/model/Languages.h"
#include "engine/scene/Scene.h"
#include "muvex/utils/stringhelper.h"

namespace wires {

void Main::load(const Settings& settings, bool ads, std::function<Session*()> createSession) {
    startServices({.font = settings.font, .ads = ads});
    const pelkin::LoadingScene::Settings loading{
        .colorA = 0xFDD209,
        .colorB = 0xF99B1F,
        .opaque = true,
        .tiles = {.tileWidth = 40, .gap = 80, .first = -512},
        .sheets = {"spritesheet/spritesheet0", "spritesheet/spritesheet1"},
        .languages = settings.languages,
    };
    // The order matters: offerCalls() relies on the session, which createSession() makes only
    // here, after the language file is checked.
    showLoadingScene(loading, [this, createSession](engine::Scene* scene) {
        common::Languages::checkFileOf(muvex::stringhelper::getlang());
        scene->addChild(createSession()->getScene());
        offerCalls();
    });
}

}  // namespace wires
