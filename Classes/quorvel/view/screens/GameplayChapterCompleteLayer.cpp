#include "quorvel/view/screens/GameplayChapterCompleteLayer.h"

#include "muvex/model/events/EventScheduler.h"
#include "muvex/utils/persistencehelper.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "muvex/utils/stringhelper.h"
#include "muvex/view/effects/Particle.h"
#include "quorvel/Play.h"
#include "quorvel/model/QRVGameplayModel.h"
#include "quorvel/model/progress/AppSession.h"
#include "quorvel/view/QRVGameplayScene.h"
#include "quorvel/view/boxes/ModalMessageRegistry.h"
#include "quorvel/view/boxes/NoticeBox.h"
#include "quorvel/view/chapters/ChapterCard.h"
#include "quorvel/view/flow/LevelFlow.h"
#include "quorvel/view/flow/OutsideWorld.h"
#include "quorvel/view/flow/ScreenFlow.h"
#include "quorvel/view/screens/Celebration.h"

namespace quorvel {

using namespace engine;
using namespace muvex;

namespace {

constexpr int SCENE_MOVE = 5;  // tag of the action that moves the scene aside
constexpr float CARD_GAP = 8;

using play::scene;

}  // namespace

bool GameplayChapterCompleteLayer::init() {
    if (!Layer::init()) return false;
    const Size screen = nodehelper::vs;
    const float adHeight = scene()->getBottomBannerAdHeight();
    nodehelper::set(this)->size({screen.width, screen.height - adHeight})->pos(nodehelper::vo + Vec2(0, adHeight));

    const int unlocked = persistencehelper::key(AppSession::UnlockedLevelPack)->getint();
    const float cardWidth = 0.6f * screen.width;
    Node* card = ChapterCard::create(unlocked - 1, cardWidth, 14);
    nodehelper::set(card)->add(this)->posrparent({0.5f, 0.45f})->name("chapterCard");
    ChapterCard::addShadow(card, 1.1f * cardWidth);

    const auto text = [](const std::string& key) { return stringhelper::get("chapter", key); };
    Node* heading = labelhelper::newlabel(20, text("chapter-complete"))->add(this)->posrparent({0.5f, 0.85f})->get();
    const bool isLast = !play::model()->getLevelPack(unlocked);
    labelhelper::newlabel(12, text(isLast ? "all-chapters-complete" : "chapter-complete-detail"))
        ->maxLineWidth(0.8f * screen.width)
        ->add(this);
    nodehelper::set(labelhelper::helper()->getNode())->offsetfrom(heading, {0, -10}, {0, -1});

    Node* button = Celebration::createContinueButton(this, [this] { continueLevel(); });
    nodehelper::set(button)->posrparent({0.5f, 0.15f});
    // On a short screen it gives way to the card.
    const float belowCard = card->getBoundingBox().getMinY() - CARD_GAP - nodehelper::height(button) / 2;
    button->setPositionY(std::min(button->getPositionY(), belowCard));

    card->setVisible(false);
    button->setVisible(false);
    NoticeBox::show(stringhelper::get("misc", "just-a-sec"), stringhelper::get("misc", "saving-to-cloud"), false, true);
    EventScheduler::scheduleFunction(
        [this, card, button] {
            flow::outside()->saveGameStateToCloud();
            modal::MessageRegistry::getInstance()->hide("custom-modal");
            celebrate(card, button);
        },
        1, this);
    return true;
}

// The card falls in from above. Where it lands, the next chapter's land begins.
void GameplayChapterCompleteLayer::celebrate(Node* card, Node* button) {
    Celebration::cheer();
    const Vec2 place = card->getPosition();
    const float scale = card->getScaleY();
    nodehelper::set(card)->visible(true)->rot(-12)->addy(getContentSize().height);
    auto* fall = actionhelper::newaction()->sequence()->spawn();
    fall->moveto(0.45f, place)->easesinein()->rotateto(0.45f, 0)->easesinein()->end();
    fall->func([this] { land(); })->scaleto(0.06f, card->getScaleX(), 0.94f * scale);
    fall->scaleto(0.06f, card->getScaleX(), scale);
    for (const float height : {8.0f, 3.0f}) {
        fall->moveby(0.08f, {0, height})->easesineout()->moveby(0.08f, {0, -height})->easesinein();
    }
    fall->end()->run(card);

    const float below = button->getPositionY() + nodehelper::height(button);
    const auto mayLeave = [this] { setTouchEnabled(true); };
    auto* rise = actionhelper::newaction()->sequence()->delay(0.75f)->moveby(0, {0, -below})->show();
    rise->moveby(0.25f, {0, below})->easebackout()->func(mayLeave)->end()->run(button);
}

void GameplayChapterCompleteLayer::land() {
    const int next = persistencehelper::key(AppSession::UnlockedLevelPack)->getint();
    scene()->setBackground(scene()->getBackgroundColors().at(scene()->getGroundOfChapter(next)));
    Celebration::throwConfetti(this, {0.5f, 0})->setLocalZOrder(-1);  // or it would hide the words
    if (play::model()->getLevelPack(next)) return;
    for (const auto& corner : Celebration::throwConfettiFromCorners(this)) corner->setLocalZOrder(-1);
}

void GameplayChapterCompleteLayer::continueLevel() {
    ScreenFlow::transitionOutAndCallFunc(
        this, [] { flow::levels()->continueGameLevel(true); }, 0);
}

bool GameplayChapterCompleteLayer::onBackButton() {
    if (!isTouchEnabled()) return false;
    continueLevel();
    return true;
}

void GameplayChapterCompleteLayer::fadeOutAndCall(FiniteAction* action) {
    if (!isTouchEnabled()) return;
    setTouchEnabled(false);
    scene()->stopActionByTag(SCENE_MOVE);
    const RefPtr<FiniteAction> first(action);
    actionhelper::newaction()->sequence()->custom(first)->targeted(this)->removeself()->end()->end()->run(scene());
}

}  // namespace quorvel
