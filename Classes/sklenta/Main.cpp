#include "sklenta/Main.h"

#include "engine/scene/Scene.h"
#include "sklenta/Mvc.h"
#include "sklenta/controller/Showroom.h"

namespace sklenta {

void Main::init() {
    startServices({.font = "junegull", .social = true});
    showLoadingScene({.languages = {}}, [](engine::Scene* scene) {
        Mvc::create();
        Mvc::model()->init(Mvc::controller());
        Mvc::layer()->init();
        scene->addChild(Mvc::layer());
        Mvc::controller()->init(Mvc::model(), Mvc::layer());
        controller::offerShowroom();
    });
}

}  // namespace sklenta
