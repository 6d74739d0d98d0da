#include "sklenta/Main.h"

#include "common/model/modal/MessageRegistry.h"
#include "engine/scene/Scene.h"
#include "sklenta/Mvc.h"
#include "sklenta/controller/DeveloperCalls.h"
#include "sklenta/view/screens/StartMessage.h"

namespace sklenta {

void Main::init() {
    startServices({.font = "junegull", .social = true});
    common::modal::MessageRegistry::getInstance()->refuse(view::StartMessage::ID);
    showLoadingScene({.languages = {}}, [](engine::Scene* scene) {
        Mvc::init();
        scene->addChild(Mvc::layer());
        controller::offerDeveloperCalls();
    });
}

}  // namespace sklenta
