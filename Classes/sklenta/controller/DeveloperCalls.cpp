#include "sklenta/controller/DeveloperCalls.h"

#include "common/model/modal/MessageRegistry.h"
#include "engine/app/DeveloperFunctions.h"
#include "sklenta/Mvc.h"
#include "sklenta/view/screens/StartMessage.h"

namespace sklenta::controller {

void offerDeveloperCalls() {
    using engine::DeveloperFunctions;
    using model::Model;
    DeveloperFunctions::add("lessons", [] { Mvc::model()->createWorld(Model::Start::Tutorial); });
    DeveloperFunctions::addWithNumber("race", 1, 99, [](int number) {
        Mvc::model()->getTour().setRace(number);
        Mvc::model()->createWorld();
    });
    DeveloperFunctions::add("start-message", [] {
        common::modal::MessageRegistry::getInstance()->refuse(view::StartMessage::ID, false);
        view::StartMessage::show(Mvc::layer()->getUiNode());
    });
}

}  // namespace sklenta::controller
