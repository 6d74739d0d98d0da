/*
 * Lays out the finished chapter's card, the words and the way on, and then saves the game behind a
 * notice. A second later the save runs, and if the player is still here, the notice goes and the
 * celebration starts. The button and the back key both lead to continueLevel(), which picks the
 * next destination. Whether touches are enabled tells whether the screen is still open:
 * fadeOutAndCall() turns them off once and removes the layer.
 */
#include "quorvel/view/screens/GameplayChapterCompleteLayer.h"

#include "muvex/model/events/EventScheduler.h"
#include "muvex/utils/persistencehelper.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "muvex/utils/stringhelper.h"
#include "muvex/view/effects/Particle.h"
#include "quorvel/model/QRVGameplayModel.h"
#include "quorvel/model/progress/AppSession.h"
#include "quorvel/view/QRVGameplayScene.h"
#include "quorvel/view/Running.h"
#include "quorvel/view/boxes/ModalMessageRegistry.h"
#include "quorvel/view/boxes/NoticeBox.h"
#include "quorvel/view/chapters/ChapterCard.h"
#include "quorvel/view/flow/LevelFlow.h"
#include "quorvel/view/flow/OutsideWorld.h"
#include "quorvel/view/flow/ScreenFlow.h"
#include "quorvel/view/screens/Celebration.h"

#include <cmath>

namespace quorvel {

using namespace engine;
using namespace muvex;

namespace {

constexpr int SCENE_MOVE = 5;  // tag of the action that moves the scene aside
constexpr float HEADING_GAP = 10;
constexpr float CARD_GAP = 8;

using running::scene;

}  // namespace

bool GameplayChapterCompleteLayer::init() {
    if (!Layer::init()) return false;
    const Size screen = nodehelper::vs;
    const float adHeight = scene()->getBottomBannerAdHeight();
    // The layer covers only the area above the banner, so the relative positions below refer to
    // that free area.
    nodehelper::set(this)->size({screen.width, screen.height - adHeight})->pos(nodehelper::vo + Vec2(0, adHeight));

    const int unlocked = persistencehelper::key(AppSession::UnlockedLevelPack)->getint();
    const float cardWidth = 0.6f * screen.width;
    // The stored number has to be raised already: at 3 the card shows pack 2, the one just
    // finished, and `isLast` holds if there is no pack 3.
    Node* card = ChapterCard::create(unlocked - 1, cardWidth, 14);
    nodehelper::set(card)->add(this)->posrparent({0.5f, 0.45f})->name("chapterCard");
    ChapterCard::addShadow(card, 1.1f * cardWidth);

    const auto text = [](const std::string& key) { return stringhelper::get("chapter", key); };
    Node* heading = labelhelper::newlabel(20, text("chapter-complete"))->add(this)->posrparent({0.5f, 0.85f})->get();
    const bool isLast = !running::model()->getLevelPack(unlocked);
    labelhelper::newlabel(12, text(isLast ? "all-chapters-complete" : "chapter-complete-detail"))
        ->maxLineWidth(0.8f * screen.width)
        ->scaleToMaxHeight(heading->getBoundingBox().getMinY() - HEADING_GAP - card->getBoundingBox().getMaxY())
        ->add(this);
    nodehelper::set(labelhelper::helper()->getNode())->offsetfrom(heading, {0, -HEADING_GAP}, {0, -1});

    Node* button = Celebration::createContinueButton(this, [this] { continueLevel(); });
    nodehelper::set(button)->posrparent({0.5f, 0.15f});
    // On a short screen it gives way to the card.
    const float belowCard = card->getBoundingBox().getMinY() - CARD_GAP - nodehelper::height(button) / 2;
    // With the card's lower edge at 140 and a button 50 high, the button's centre may lie at 107
    // at most.
    button->setPositionY(std::min(button->getPositionY(), belowCard));

    NoticeBox::show(stringhelper::get("misc", "just-a-sec"), stringhelper::get("misc", "saving-to-cloud"), false, true);
    EventScheduler::scheduleFunction(
        [this, card, isLast] {
            // Comes before the check, so the game is saved even when the player has already left
            // this screen.
            flow::outside()->saveGameStateToCloud();
            if (!isRunning()) return;  // the player has gone on
            modal::MessageRegistry::getInstance()->hide("custom-modal");
            celebrate(card, isLast);
        },
        1, this);
    setTouchEnabled(true);
    return true;
}

void GameplayChapterCompleteLayer::celebrate(Node* card, bool isLast) {
    Celebration::cheer();
    Celebration::throwConfetti(this, {0.5f, 0})->setLocalZOrder(-1);  // or it would hide the words
    if (isLast) {
        for (const auto& corner : Celebration::throwConfettiFromCorners(this)) corner->setLocalZOrder(-1);
    }
    auto* hops = actionhelper::newaction()->sequence();
    for (const float height : {24.0f, 8.0f, 3.0f}) {
        // Time grows with the square root of the height, as in a real fall: about 0.2 seconds up
        // for 24 units and 0.07 for 3. Each hop goes down as far as it went up, so the card ends
        // where it began.
        const float seconds = 0.04f * std::sqrt(height);
        hops->moveby(seconds, {0, height})->easesineout()->moveby(seconds, {0, -height})->easesinein();
    }
    hops->end()->run(card);
}

void GameplayChapterCompleteLayer::continueLevel() {
    // Over the next level it would keep that one's box away.
    modal::MessageRegistry::getInstance()->hide("custom-modal");
    // Behind the last chapter there is no level to go on with, and it would begin anew.
    const bool isLast = !running::model()->getLevelPack(running::model()->getGameLevelId()->getPack());
    // The lambda carries only the finished answer and not the layer, so it doesn't depend on the
    // layer still being there.
    ScreenFlow::transitionOutAndCallFunc(
        this, [isLast] { isLast ? flow::levels()->continueChaper() : flow::levels()->continueGameLevel(true); }, 0);
}

bool GameplayChapterCompleteLayer::onBackButton() {
    // False while the layer is leaving, so a second press can't start another transition.
    if (!isTouchEnabled()) return false;
    continueLevel();
    return true;
}

void GameplayChapterCompleteLayer::fadeOutAndCall(FiniteAction* action) {
    if (!isTouchEnabled()) return;
    // From here on a further call returns at the check above, and its action isn't run.
    setTouchEnabled(false);
    scene()->stopActionByTag(SCENE_MOVE);
    const RefPtr<FiniteAction> first(action);
    // The scene runs the sequence, so the given action moves the scene, while the removal is aimed
    // at this layer. An earlier move under the same tag is stopped first so that the two don't
    // compete.
    actionhelper::newaction()->sequence()->custom(first)->targeted(this)->removeself()->end()->end()->run(scene());
}

}  // namespace quorvel
