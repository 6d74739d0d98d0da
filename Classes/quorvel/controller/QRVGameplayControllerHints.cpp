// The controller's panels about hints: a video for new ones, and the reward.

#include "common/scene/Scene.h"
#include "engine/scene/Layer.h"
#include "engine/services/Social.h"
#include "muvex/model/core/vars/AtomicRef.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "muvex/utils/stringhelper.h"
#include "quorvel/QRVGameplaySession.h"
#include "quorvel/controller/QRVGameplayController.h"
#include "quorvel/model/QRVGameplayModel.h"
#include "quorvel/view/QRVGameplayScene.h"
#include "quorvel/view/boxes/Panel.h"
#include "quorvel/view/widgets/HintManager.h"
#include "quorvel/view/widgets/ScenePictures.h"

namespace quorvel {

using engine::Node;
using muvex::nodehelper;
using muvex::stringhelper;

namespace {

constexpr int HINTS_FOR_A_VIDEO = 3;

// The id must be the one that the Panel was made with.
void hide(const char* id) { modal::MessageRegistry::getInstance()->hide(id); }

// Scene files are laid out for the whole screen: shown smaller, with its middle in the middle of the panel.
Node* addStage(Node* content, common::Scene* pictures) {
    const engine::Size screen = nodehelper::vs;
    // In a panel 0.75 of the screen wide, the scale is 0.75.
    const float scale = content->getContentSize().width / screen.width;
    auto* stage = engine::Layer::create();
    nodehelper::set(stage)->anchor({0, 0})->size(screen)->scale(scale)->add(content);
    // The anchor is the lower left corner, so the stage moves back by half its scaled size. For a
    // screen of 320 by 480 at scale 0.75, that is (-120, -180).
    stage->setPosition(engine::Vec2(screen) * (-scale / 2));
    for (const auto& picture : pictures->images) stage->addChild(picture->createSprite(), picture->zOrder);
    return stage;
}

}  // namespace

void QRVGameplayController::showHintOptionsLayer() {
    Panel panel("hint-options");
    if (!panel.mayOpen()) return;
    const engine::RefPtr<common::Scene> pictures = common::Scene::create("scenes/hint-options");
    Node* content = panel.addContent({0.75f * nodehelper::vs.width, 125});
    const auto onRewarded = [this](bool rewarded) {
        if (!rewarded) return;
        auto* session = QRVGameplaySession::getInstance();
        // The hints are added before the reward panel is asked for, so they count even if that
        // panel may not open. A video that ends without a reward changes nothing here.
        session->getModel()->getHintManager()->addHints(HINTS_FOR_A_VIDEO);
        showRewardLayer(session->getScene()->createHintButton(true, 0.4f * nodehelper::vs.width));
    };
    // Runs on a later click, after this method has returned, so it holds its own copy of
    // onRewarded.
    const auto watch = [this, onRewarded] {
        engine::Social::get().logEvent("Show Hint Video Ad");
        showVideoAd(onRewarded);
        hide("hint-options");
    };
    const std::string text = stringhelper::get("paused", "watch-ad");
    // Two names are listed twice because the button below takes its bottom and shadow with index
    // 1. If pictures are lacking, a plain button with the same text and action takes their place,
    // and no stage is built.
    if (hasPictures(pictures, "scenes/hint-options",
                    {"watchAdButtonTop", "buttonBottom", "buttonBottom", "buttonShadow", "buttonShadow"})) {
        createSceneButton(pictures->getImage("watchAdButtonTop"), pictures->getImage("buttonBottom", 1),
                          pictures->getImage("buttonShadow", 1), pictures->getImage("highlightStripes", 1), text,
                          addStage(content, pictures), watch, true);
    } else {
        TextButton{{0.6f * nodehelper::vs.width, 45}, panel.box->getDefaultButtonColor(), text, watch}.addTo(content,
                                                                                                             {});
    }
    panel.display->verticalPosition = 0.5f;
    panel.open(stringhelper::get("paused", "get-hints"));
}

void QRVGameplayController::showRewardLayer(Node* reward) {
    Panel panel("reward");
    if (!panel.mayOpen()) return;
    const engine::RefPtr<common::Scene> pictures = common::Scene::create("scenes/reward");
    // Built even if the spiral is missing, since the reward itself is placed on it.
    Node* stage = addStage(panel.addContent({0.8f * nodehelper::vs.width, 150}), pictures);
    // Counted in the stage's own coordinates, which are those of the whole screen. addStage()
    // brings this point to the middle of the panel, and the spiral's centre replaces it when there
    // is one.
    engine::Vec2 middle = engine::Vec2(nodehelper::vs) * 0.5f;
    if (hasPictures(pictures, "scenes/reward", {"spiral"})) {
        common::Image* spiral = pictures->getImage("spiral");
        middle = spiral->center;
        // One full turn in 4 s, without end. The sprite is used only after addStage() has called
        // createSprite() for the pictures.
        muvex::actionhelper::newaction()->forever()->rotateby(4, 360)->end()->run(spiral->sprite);
    }
    // Without a reward, the panel still opens with its title and pictures.
    if (reward) {
        nodehelper::set(reward)->add(stage)->pos(middle);
        if (muvex::buttonhelper::set(reward)->isbutton()) {
            // A reward that is already a button keeps its own action, which runs first. The panel
            // closes after it.
            muvex::buttonhelper::helper()->appendCallbackToExistingButton([](const std::function<void()>& own) {
                own();
                hide("reward");
            });
        } else {
            // Any other node becomes a button that only closes the panel.
            muvex::buttonhelper::callback([] { hide("reward"); });
            muvex::buttonhelper::set(reward)->setsimplepopout();
        }
    }
    panel.display->verticalPosition = 0.5f;
    panel.open(stringhelper::get("paused", "congrats"));
}

}  // namespace quorvel
