/*
 * Makes the confetti, the cheering sound and the way-on button for the end screens. The corner
 * emitters are thinner versions of the single fountain, and the full-screen variant puts them
 * under a node of its own that ends and removes them after a set time. No state is kept between
 * calls, so whoever asks for the fountain or the corners directly has to end them.
 */
#include "quorvel/view/screens/Celebration.h"

#include "common/scene/Scene.h"
#include "common/view/effects/Confetti.h"
#include "engine/base/Random.h"
#include "engine/scene/ParticleEmitter.h"
#include "muvex/audio/audiohelper.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "muvex/utils/stringhelper.h"
#include "muvex/view/effects/Particle.h"
#include "quorvel/model/board/block/Block.h"
#include "quorvel/model/color/ColorPaletteManager.h"
#include "quorvel/view/QRVGameplayScene.h"
#include "quorvel/view/boxes/Panel.h"
#include "quorvel/view/buttons/Buttons.h"

namespace quorvel {

using namespace engine;
using namespace muvex;

Particle* Celebration::throwConfetti(Node* layer, const Vec2& from) {
    return common::confettiFountain(layer, {[] { return Block::getColorRGB(Block::GenerateRandomColor()); }, from, 1});
}

std::vector<RefPtr<Particle>> Celebration::throwConfettiFromCorners(Node* layer) {
    std::vector<RefPtr<Particle>> corners;
    for (const float x : {0.1f, 0.9f}) {
        Particle* confetti = throwConfetti(layer, {x, 0});
        nodehelper::set(confetti)
            ->addy(-view::getSafeAreaBottomHeight())
            ->scale(QRVGameplayScene::isLandscape() ? 0.5f : 1);
        auto& settings = confetti->getEmitter()->settings();
        settings.area.x = 0.25f * nodehelper::vs.width;
        // Two corners at a quarter of the rate together throw half as much as one fountain.
        settings.rate /= 4;
        corners.emplace_back(confetti);
    }
    return corners;
}

void Celebration::throwConfettiOver(Node* scene, float seconds) {
    constexpr float FALL = 4;
    Node* air = Node::create();
    nodehelper::set(air)->size(nodehelper::vs)->pos(nodehelper::vo)->add(scene);
    // The lambda holds the references, so the emitters last until it has ended them.
    const auto end = [corners = throwConfettiFromCorners(air)] {
        for (const auto& confetti : corners) confetti->end();
    };
    // Confetti already in the air gets FALL seconds to come down before its node goes: with
    // `seconds` at 3, the node is removed after 7.
    actionhelper::newaction()->sequence()->delay(seconds)->func(end)->delay(FALL)->removeself()->end()->run(air);
}

void Celebration::cheer() {
    constexpr const char* CHEERS[] = {"audio/celebrate1.mp3", "audio/celebrate2.mp3", "audio/celebrate3.wav"};
    // The upper bound is the last index of the list and has to change with it.
    audiohelper::play(CHEERS[uniformInt(0, 2)], false, true)->volume(0.5f);
}

Node* Celebration::createContinueButton(Node* layer, std::function<void()> onClick) {
    const std::string text = stringhelper::get("message-buttons", "continue");
    auto* scene = common::Scene::create("scenes/button");
    // Without both of these images a plain text button takes over, with the same name and z order,
    // so callers can treat the two alike.
    if (!scene->requireAll({"buttonBottom", "buttonShadow"})) {
        const ColorRgb color = rgb(ColorPaletteManager::backgroundOkButtonColor);
        Node* plain = TextButton{{0.6f * nodehelper::vs.width, 45}, color, text, std::move(onClick)}.addTo(layer, {});
        return nodehelper::set(plain)->zorder(400)->name("continueButton")->get();
    }

    // This must come first: the lines below read the sprites that are created here.
    for (const auto& image : scene->images) layer->addChild(image->createSprite(), image->zOrder);
    common::Image* face = scene->getImage("buttonBottom");
    // The face ends up 0.6 of the screen wide. The other images get the same factor, so they still
    // fit around it.
    const float scale = 0.6f * nodehelper::vs.width / nodehelper::width(face->sprite);
    for (const auto& image : scene->images) nodehelper::set(image->sprite)->scaleBy(scale);

    Node* button =
        Buttons::createSceneButton(nullptr, face, scene->getImage("buttonShadow"), scene->getImage("highlightStripes"),
                                   text, layer, std::move(onClick), true);
    return nodehelper::set(button)->zorder(400)->name("continueButton")->get();
}

}  // namespace quorvel
