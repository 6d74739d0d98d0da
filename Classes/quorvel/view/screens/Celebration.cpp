#include "quorvel/view/screens/Celebration.h"

#include "common/scene/Scene.h"
#include "common/view/effects/Confetti.h"
#include "engine/scene/Sprite.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "muvex/utils/stringhelper.h"
#include "quorvel/model/board/block/Block.h"
#include "quorvel/model/color/ColorPaletteManager.h"
#include "quorvel/view/boxes/Panel.h"
#include "quorvel/view/buttons/Buttons.h"

namespace quorvel {

using namespace engine;
using namespace muvex;

Particle* Celebration::throwConfetti(Node* layer, const Vec2& from) {
    return common::confettiFountain(layer, {[] { return Block::getColorRGB(Block::GenerateRandomColor()); }, from, 1});
}

Node* Celebration::createContinueButton(Node* layer, std::function<void()> onClick) {
    const std::string text = stringhelper::get("message-buttons", "continue");
    auto* scene = common::Scene::create("scenes/button");
    if (!scene->requireAll({"buttonBottom", "buttonShadow"})) {
        const ColorRgb color = rgb(ColorPaletteManager::backgroundOkButtonColor);
        Node* plain = TextButton{{0.6f * nodehelper::vs.width, 45}, color, text, std::move(onClick)}.addTo(layer, {});
        return nodehelper::set(plain)->zorder(400)->name("continueButton")->get();
    }

    for (const auto& image : scene->images) layer->addChild(image->createSprite(), image->zOrder);
    common::Image* face = scene->getImage("buttonBottom");
    const float scale = 0.6f * nodehelper::vs.width / nodehelper::width(face->sprite);
    for (const auto& image : scene->images) nodehelper::set(image->sprite)->scaleBy(scale);

    Node* button =
        Buttons::createSceneButton(nullptr, face, scene->getImage("buttonShadow"), scene->getImage("highlightStripes"),
                                   text, layer, std::move(onClick), true);
    return nodehelper::set(button)->zorder(400)->name("continueButton")->get();
}

}  // namespace quorvel
