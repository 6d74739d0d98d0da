/*
 * Registers functions that a developer's script can call by name: one kind takes a number, the
 * other puts a constellation on the running scene.
 */
#include "shapes/showroom/Showroom.h"

#include "common/view/ScenePanel.h"
#include "engine/app/DeveloperFunctions.h"
#include "engine/app/Director.h"
#include "engine/base/Text.h"
#include "shapes/constellation/ConstellationNode.h"

namespace shapes {

void offerWithNumber(const std::string& name, std::function<void(int)> show) {
    engine::DeveloperFunctions::addWithArgument(name, [show](const std::string& word) {
        const int number = engine::leadingInt(word);
        // Only the plain form of a number passes: "17" does, "017", "17a" and "-3" don't. Nine
        // digits at most always fit an int.
        if (number < 0 || word.size() > 9 || std::to_string(number) != word) return false;
        show(number);
        return true;
    });
}

void offerConstellation() {
    engine::DeveloperFunctions::add("constellation", [] {
        engine::Director::get().getRunningScene()->addChild(ConstellationNode::create(), common::ScenePanel::Z_ORDER);
    });
}

}  // namespace shapes
