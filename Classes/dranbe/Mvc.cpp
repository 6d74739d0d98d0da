#include "dranbe/Mvc.h"

#include "dranbe/controller/Controller.h"
#include "dranbe/model/Model.h"
#include "dranbe/view/MainLayer.h"

namespace dranbe {

void Mvc::init(engine::Node* scene) {
    create();
    // A level takes its things off the stage, so it has to go before the stage does.
    common::GameServices::atEnd([] { model()->unloadLevel(); });
    model()->init(controller());
    layer()->init();
    scene->addChild(layer());
    controller()->init();
}

}  // namespace dranbe
