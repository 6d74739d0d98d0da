/*
 * Gives lessons their building blocks: steps for a script, ways to lay out the board, an
 * explanation box, and a talking character with its bubble. A lesson builds its steps and hands
 * them to play(), which passes them to the session's action manager; steps that wait for something
 * are ended through finish() with their tag. Steps made by call() and repeat() keep the level
 * alive and check that it hasn't stopped. The board is laid out before the stage, and createChef()
 * comes before the other chef steps are used.
 */
#include "quorvel/controller/lessons/TutorialLevel.h"

#include "muvex/model/actions/ActionSteps.h"
#include "muvex/model/actions/GameActionManager.h"
#include "muvex/utils/VisibleRect.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "muvex/utils/stringhelper.h"
#include "quorvel/QRVGameplaySession.h"
#include "quorvel/model/board/MainGameBoard.h"
#include "quorvel/model/board/block/DisplayBlock.h"
#include "quorvel/model/character/Definition.h"
#include "quorvel/model/modes/MissionGameMode.h"
#include "quorvel/view/Running.h"
#include "quorvel/view/boxes/Panel.h"
#include "quorvel/view/character/BlockSetCharacter.h"
#include "quorvel/view/character/CharacterMessageBubble.h"
#include "quorvel/view/shapes/BlockShapePreview.h"

#include <algorithm>
#include <cmath>

namespace quorvel {

using engine::Vec2;
using muvex::actionhelper;
using muvex::nodehelper;

namespace {

// The manager comes from the session and not from the level, which is why finish() and play() can
// be static.
muvex::GameActionManager* steps() { return QRVGameplaySession::getInstance()->getActionManager(); }

Vec2 halfSize(engine::Node* node) { return Vec2(nodehelper::getscaledsize(node)) * 0.5f; }

// Adding the size once brings cells just past the left edge back in: with 10 cells, -1 becomes 9
// and 11 becomes 1. A cell below -count would stay negative, as fmod keeps the sign.
float wrap(float cell, int count) {
    const float size = static_cast<float>(count);
    return std::fmod(cell + size, size);
}

}  // namespace

TutorialLevel::TutorialLevel() = default;

// Everything removed here hangs in the scene and would stay in view after the level. Bubble and
// chef go at once and may be null, as few lessons make them; the hint nodes fade first and then
// remove themselves.
TutorialLevel::~TutorialLevel() {
    if (bubble_) bubble_->removeFromParent();
    if (chef_) chef_->removeFromParent();
    for (const auto& node : hintNodes_) {
        actionhelper::newaction()->sequence()->fadeout(0.15f)->removeself()->end()->run(node);
    }
    fadeOutHandAndGuy();
}

void TutorialLevel::start() { createHandSprite(); }

// --- Steps ---

muvex::Action* TutorialLevel::wait(float seconds) { return muvex::DelayAction::create()->by(seconds); }

// The captured reference keeps the level alive as long as the step exists, so a function that
// captured the bare this stays usable. After a stop the step still runs, but skips the function.
muvex::Action* TutorialLevel::call(std::function<void()> function) {
    return muvex::CallFuncAction::create()->func([level = engine::RefPtr(this), function = std::move(function)] {
        if (!level->isStopped()) function();
    });
}

// The action never ends by itself, and wait() holds the script at this step, so something has to
// call finish() with the same tag. The first call comes after 0.1 seconds, not at once. The hand
// sprite carries the action.
muvex::Action* TutorialLevel::repeat(int tag, std::function<void()> function) {
    const auto tick = [level = engine::RefPtr(this), function = std::move(function)] {
        if (!level->isStopped()) function();
    };
    auto* action = actionhelper::newaction()->forever()->sequence()->delay(0.1f)->func(tick)->end()->end()->getaction();
    return muvex::CallActionSpriteAction::create()->sprite(createHandSprite())->action(action)->wait()->tag(tag);
}

muvex::Action* TutorialLevel::untilAtRest(int tag) {
    return repeat(tag, [tag] {
        // The board is fetched anew at each look, so no pointer to it is kept between two of them.
        const MainGameBoard* board = running::board();
        if (board->isUpdateEnabled() && board->isBoardEnabled()) finish(tag);
    });
}

void TutorialLevel::finish(int tag) { steps()->finishActionByTag(tag, false); }

void TutorialLevel::play(std::vector<muvex::Action*> script) {
    steps()->runActions(script.data(), static_cast<int>(script.size()));
}

void TutorialLevel::layOutBoard(bool autoSpawn) {
    running::mode()->setAutoSpawnEnabled(autoSpawn);
    running::mode()->initGameBoard();
    // Set after initGameBoard(), so these values hold whatever it leaves behind. A lesson that
    // wants wall bounce has to turn it on again afterwards.
    running::board()->setWallBounceEnabled(false);
    running::board()->setRotation(0);
}

// Does nothing in a mode without missions.
void TutorialLevel::layOutStage() {
    if (auto* mission = dynamic_cast<MissionGameMode*>(running::mode())) mission->initCurrentStage();
}

// There must be a current piece. With a width of 10, the pivot at x = 8, a way of (1, 0) and a
// count of 4, x becomes 12 and wraps to 2. The clamp then keeps the coordinate two cells clear of
// both edges, here within 2 to 7; it needs a board at least 5 cells across.
Vec2 TutorialLevel::getCellBeside(int count) {
    const BlockSet* set = running::blockSet();
    const MainGameBoard* board = running::board();
    const int width = board->getWidth(), height = board->getHeight();
    const Vec2 way = BoardMath::rotateTo(set->getDirection(), {1, 0});
    Vec2 cell = set->getPivot() + way * static_cast<float>(count);
    cell = {wrap(cell.x, width), wrap(cell.y, height)};
    if (BoardMath::isHorizontal(set->getDirection())) {
        cell.x = std::clamp(cell.x, 2.0f, static_cast<float>(width - 3));
    } else {
        cell.y = std::clamp(cell.y, 2.0f, static_cast<float>(height - 3));
    }
    return cell;
}

// If the box may not open, draw isn't called at all. Otherwise it runs before this method returns,
// so it may refer to the caller's local variables.
void TutorialLevel::explain(const std::string& titleKey, float height, const std::function<void(engine::Node*)>& draw,
                            bool staysOpen) {
    Panel panel("simple-tutorial-info-start-message");
    if (!panel.mayOpen()) return;
    panel.keepPlayGoing();
    panel.display->disableRolloutTouch = staysOpen;
    panel.display->shakeWhenClickedOutside = true;
    panel.setFrameHeight(120);
    draw(panel.addContent({0.8f * nodehelper::vs.width, height}));
    panel.box->addButton(ButtonType::Continue, nullptr);
    panel.box->setDim(0.2f);
    panel.open(muvex::stringhelper::get("level", titleKey));
}

// --- The chef ---

void TutorialLevel::createChef() {
    chef_ = muvex::spritehelper::newsprite("smallCircle.png")->getsprite();
    nodehelper::set(chef_)->stw(100)->color(0x455967)->pos(-halfSize(chef_))->zorder(1)->add(running::scene());

    auto* face = DisplayBlock::createWithSpriteSheet(BlockColor::Red, false);
    // The face is a child of the chef and takes on its scale as well, so that is divided out: at a
    // chef scale of 0.5 the face's own scale doubles, and its size on screen stays the same.
    const float scale = 60 / Block::size / chef_->getScale();
    nodehelper::set(face->getTopSprite())->add(chef_)->scale(scale)->center(chef_);

    auto* character = engine::autoreleased(new BlockSetCharacter);
    character->init(false, character::Definition::create("vornisel"));
    character->setBlock(face);
    chef_->setUserObject(character);  // its face would fade away with it
}

// Reads chef_ while the step is being built, so createChef() has to be called before that, not in
// an earlier step of the same script.
muvex::Action* TutorialLevel::createChefTransitionInAction() {
    const Vec2 place = muvex::VisibleRect::leftBottom() + Vec2(5, 10) + halfSize(chef_);
    auto* move = actionhelper::newaction()->moveto(0.5f, place)->easeexpout()->getaction();
    return muvex::CallActionSpriteAction::create()->sprite(chef_)->action(move)->wait();
}

// Reads chef_ only when the step runs. The script doesn't wait for the half second that the
// movement takes.
muvex::Action* TutorialLevel::createChefTransitionOutAction() {
    return call([this] {
        if (bubble_) bubble_->hide();
        const Vec2 outside = muvex::VisibleRect::leftBottom() - halfSize(chef_);
        actionhelper::newaction()->moveto(0.5f, outside)->easebackin()->run(chef_);
    });
}

muvex::Action* TutorialLevel::createChefBubbleCreateAction(const std::string& text) {
    return call([this, text] {
        // Down 8 and up 8 again, so the chef bobs without drifting.
        actionhelper::newaction()
            ->forever()
            ->sequence()
            ->moveby(1, Vec2(0, -8))
            ->easesinein()
            ->moveby(0.5f, Vec2(0, 8))
            ->easesineout()
            ->end()
            ->end()
            ->run(chef_);
        bubble_ = engine::autoreleased(new CharacterMessageBubble);
        bubble_->init();
        bubble_->setTypingAnimationEnabled(true);
        nodehelper::set(bubble_)->zorder(100)->add(running::scene())->anchor({0, 0});
        bubble_->show(text, 0);
        nodehelper::set(bubble_)->offsetfrom(chef_, {-20, 20}, {0, 1});
        bubble_->setArrowOffset(-1000);
    });
}

// The function's result tells whether the tap ends the wait. Without a bubble, or with its text
// complete, it does; during a transition the tap has no effect; while the text is being typed it
// only completes it.
muvex::Action* TutorialLevel::createCharacterMessageBubbleFastforwardOnTapAction(float seconds) {
    return muvex::DelayAction::create()->by(seconds)->tapFunction([level = engine::RefPtr(this)] {
        CharacterMessageBubble* bubble = level->bubble_;
        if (!bubble) return true;
        if (bubble->isTransitioning()) return false;
        if (!bubble->isTypingAnimationInProgress()) return true;
        bubble->fastforwardTypingAnimation();
        return false;
    });
}

void TutorialLevel::showCompleteShapeHintArrow() {
    QRVGameplayScene* scene = running::scene();
    engine::Node* arrow = muvex::spritehelper::newsprite("hintArrow.png")->get();
    nodehelper::set(arrow)
        ->color(engine::ColorRgb::BLACK)
        ->stw(50)
        ->add(scene)
        ->anchor({1, 1})
        ->offsetfrom(scene->getBlockShapePreview(), {-50, 0}, {-1, 0});
    muvex::labelhelper::color(engine::ColorRgb::BLACK);
    engine::Node* label = muvex::labelhelper::newlabel(14, muvex::stringhelper::get("level", "create-shape"))
                              ->add(scene)
                              ->offsetfrom(arrow, {-10, -10}, {0, -1})
                              ->get();

    // Read after the arrow has been sized and before it pulses, so that the pulse is relative to
    // the fitted size: 0.4 grows to 0.44 and returns.
    const float scale = arrow->getScale();
    actionhelper::newaction()
        ->forever()
        ->sequence()
        ->scaleto(0.5f, 1.1f * scale)
        ->scaleto(0.5f, scale)
        ->end()
        ->end()
        ->run(arrow);
    // Kept so that the destructor can fade them out.
    hintNodes_.pushBack(arrow);
    hintNodes_.pushBack(label);
}

}  // namespace quorvel
