/*
 * Rolls in a small panel and lets the caller choose what it explains. show() builds the frame and
 * its close button; one of the description methods then draws a help card on the page. Nothing
 * here clears the page, so a second description would land on top of the first.
 */
#include "vashtel/view/help/ObstacleTutorialLayer.h"

#include "vashtel/model/obstacles/Obstacle.h"
#include "vashtel/view/help/ModeCards.h"
#include "vashtel/view/help/ObstacleCard.h"

namespace vashtel {

ObstacleTutorialLayer* ObstacleTutorialLayer::show() {
    auto* layer = engine::autoreleased(new ObstacleTutorialLayer);
    layer->initPanel("obstacleCard", {0.95f * dress::PAGE_WIDTH, 150}, dress::palette().backgroundColor);
    // It has the colour of the sky that it may stand against.
    auto* rim = nodehelper::newscale9sprite()->size(layer->page_->getContentSize() + Size(5, 5));
    // 5 larger than the page in both directions and behind it, which leaves an edge of 2.5 all
    // round.
    rim->zorder(-1)->add(layer->page_)->center(nullptr);
    layer->rollIn(200, 200, true);
    layer->addCloseButton();
    return layer;
}

void ObstacleTutorialLayer::addCloseButton() {
    Node* button = dress::createRoundButton({"closeButton", "widgets/buttons/close.png", 35, true}, [this] { hide(); });
    nodehelper::set(button)->add(this)->posrparent({0.85f, 1.05f});
}

void ObstacleTutorialLayer::addObstacleDescription(ObstacleType type) { ObstacleCard::create(type)->drawOnCard(page_); }

void ObstacleTutorialLayer::addObstacleDescription(const Obstacle* obstacle) {
    addObstacleDescription(obstacle->getType());
}

void ObstacleTutorialLayer::addGeneralDescription() { engine::autoreleased(new GeneralHelpCard)->drawOnCard(page_); }

}  // namespace vashtel
