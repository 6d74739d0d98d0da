/*
 * Registers a function under a name; each time it is called, a new constellation joins whichever
 * scene is running at that moment.
 */
#include "shapes/DeveloperCalls.h"

#include "common/view/ScenePanel.h"
#include "engine/app/DeveloperFunctions.h"
#include "engine/app/Director.h"
#include "shapes/constellation/ConstellationNode.h"

namespace shapes {

void offerDeveloperCalls() {
    engine::DeveloperFunctions::add("constellation", [] {
        engine::Director::get().getRunningScene()->addChild(ConstellationNode::create(), common::ScenePanel::Z_ORDER);
    });
}

}  // namespace shapes
