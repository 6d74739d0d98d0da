#include "quorvel/view/screens/Celebration.h"

#include "common/scene/Scene.h"
#include "engine/scene/ParticleEmitter.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "muvex/utils/stringhelper.h"
#include "muvex/view/effects/Particle.h"
#include "quorvel/controller/QRVGameplayController.h"
#include "quorvel/model/board/block/Block.h"

namespace quorvel {

using namespace engine;
using namespace muvex;

Particle* Celebration::throwConfetti(Node* layer, const Vec2& from) {
    nodehelper::loadtexture("konfettiPiece.png");
    auto* confetti = Particle::create(0);
    confetti->initWithFile("particles/konfettiPieces.plist", true);
    nodehelper::set(confetti)->add(layer)->posrparent(from)->zorder(1);
    nodehelper::helper()->updatable([confetti](float) {
        auto& settings = confetti->getEmitter()->settings();
        settings.startColor = settings.endColor = Block::getColorRGB_4F(Block::GenerateRandomColor());
    });
    return confetti;
}

Node* Celebration::createContinueButton(Node* layer, std::function<void()> onClick) {
    auto* scene = common::Scene::create("scenes/button");
    for (const auto& image : scene->images) layer->addChild(image->createSprite(), image->zOrder);
    common::Image* face = scene->getImage("buttonBottom");
    const float scale = 0.6f * nodehelper::vs.width / nodehelper::width(face->sprite);
    for (const auto& image : scene->images) nodehelper::set(image->sprite)->scaleBy(scale);

    Node* button = QRVGameplayController::createSceneButton(
        nullptr, face, scene->getImage("buttonShadow"), scene->getImage("highlightStripes"),
        stringhelper::get("message-buttons", "continue"), layer, std::move(onClick), true);
    button->setLocalZOrder(400);
    return button;
}

}  // namespace quorvel
