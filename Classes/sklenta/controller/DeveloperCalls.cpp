#include "sklenta/controller/DeveloperCalls.h"

#include "engine/app/DeveloperFunctions.h"
#include "engine/app/Director.h"
#include "sklenta/Mvc.h"

namespace sklenta::controller {

void offerDeveloperCalls() {
    using engine::DeveloperFunctions;
    static constexpr auto player = [] { return Mvc::model()->getPlayer(); };

    DeveloperFunctions::add("tutorial", [] { Mvc::model()->createWorld(model::Model::Start::Tutorial); });
    DeveloperFunctions::add("touch-control", [] { player()->createTouchControls(); });
    DeveloperFunctions::add("brake", [] {
        player()->setBraking(true);
        Mvc::controller()->setBreaking(player(), true);
    });
    DeveloperFunctions::add("rival", [] {
        constexpr float LEAD = 90;
        const auto* cursor = player()->getActiveCamera()->getCursor();
        Mvc::model()->addRival(cursor->getPoint().distance(cursor->front()) + LEAD);
    });
    DeveloperFunctions::add("finish-line", [] { Mvc::controller()->addFinishLine(player()->getActiveLevel()); });
    DeveloperFunctions::add("pause", [] { Mvc::controller()->setGamePaused(true); });
    DeveloperFunctions::add("game-over", [] {
        engine::Director::get().getRunningScene()->addChild(Mvc::controller()->createGameOverLayer(), 2);
    });
}

}  // namespace sklenta::controller
