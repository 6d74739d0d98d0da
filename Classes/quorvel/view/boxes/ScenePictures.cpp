/*
 * Turns a scene's pictures into sprites on a layer as large as the screen, scaled by its width
 * alone to fit the content.
 */
#include "quorvel/view/boxes/ScenePictures.h"

#include "engine/scene/Layer.h"
#include "engine/scene/Sprite.h"
#include "muvex/utils/render/nodehelper.h"

#include <algorithm>

namespace quorvel {

engine::Node* addStage(engine::Node* content, common::Scene* pictures) {
    const engine::Size screen = muvex::nodehelper::vs;
    const float scale = content->getContentSize().width / screen.width;
    auto* stage = engine::Layer::create();
    muvex::nodehelper::set(stage)->anchor({0, 0})->size(screen)->scale(scale)->add(content);
    // The layer hangs from its lower left corner: on a screen of 400 x 800 at scale 0.8 it starts
    // at (-160, -320), which puts its middle on the content's origin.
    stage->setPosition(engine::Vec2(screen) * (-scale / 2));
    for (const auto& picture : pictures->images) stage->addChild(picture->createSprite(), picture->zOrder);
    return stage;
}

}  // namespace quorvel
