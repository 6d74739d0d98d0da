/*
 * Builds a panel out of the pictures of a scene file, sets the reward in the middle of the spiral
 * and turns the spiral for as long as the box stands. Without a reward the title and the pictures
 * are shown alone.
 */
#include "quorvel/view/boxes/RewardBox.h"

#include "common/scene/Scene.h"
#include "engine/scene/Sprite.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/buttonhelper.h"
#include "muvex/utils/render/nodehelper.h"
#include "muvex/utils/stringhelper.h"
#include "quorvel/view/boxes/Panel.h"
#include "quorvel/view/boxes/ScenePictures.h"

namespace quorvel {

using engine::Node;
using muvex::nodehelper;
using muvex::stringhelper;

void RewardBox::show(engine::Node* reward) {
    Panel panel("reward");
    if (!panel.mayOpen()) return;
    const engine::RefPtr<common::Scene> pictures = common::Scene::create("scenes/reward");
    Node* stage = addStage(panel.addContent({0.8f * nodehelper::vs.width, 150}), pictures);
    // In the stage's coordinates, which span the whole screen. It holds if the scene has no
    // spiral.
    engine::Vec2 middle = engine::Vec2(nodehelper::vs) * 0.5f;
    if (pictures->requireAll({"spiral"})) {
        common::Image* spiral = pictures->getImage("spiral");
        middle = spiral->center;
        muvex::actionhelper::newaction()->forever()->rotateby(4, 360)->end()->run(spiral->sprite);
    }
    if (reward) {
        nodehelper::set(reward)->add(stage)->pos(middle);
        if (muvex::buttonhelper::set(reward)->isbutton()) {
            // The button's own action runs first, while the box still stands, and only then is the
            // box hidden.
            muvex::buttonhelper::helper()->appendCallbackToExistingButton([](const std::function<void()>& own) {
                own();
                modal::MessageRegistry::getInstance()->hide("reward");
            });
        } else {
            // Any other reward is made a button here, so that a tap on it closes the box as well.
            muvex::buttonhelper::callback([] { modal::MessageRegistry::getInstance()->hide("reward"); });
            muvex::buttonhelper::set(reward)->setsimplepopout();
        }
    }
    panel.display->verticalPosition = 0.5f;
    panel.open(stringhelper::get("paused", "congrats"));
}

}  // namespace quorvel
