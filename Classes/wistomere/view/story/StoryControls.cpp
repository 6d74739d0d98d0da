/*
 * Holds what rises from below the screen: either the drag hint or the pause button, both built on
 * the same base below the edge. Rising and leaving may interrupt each other at any moment. Leaving
 * ends with the controls taken off their parent, so they must be added again before they can be
 * seen. While paused, a child node carries the back key's action.
 */
#include "wistomere/view/story/StoryControls.h"

#include "muvex/controller/input/BackKey.h"
#include "wistomere/model/Builders.h"
#include "wistomere/view/Buttons.h"
#include "wistomere/view/Flow.h"

namespace wistomere {

StoryControls* StoryControls::createBelowScreen(int z) {
    auto* controls = engine::autoreleased(new StoryControls);
    controls->init();
    // The controls wait a tenth of the safe area's height below it; rise brings them to 0.15 above
    // its foot.
    nodehelper::set(controls)->positionRelativeSafeArea({0.5f, -0.1f})->zorder(z);
    return controls;
}

StoryControls* StoryControls::createDragHint() {
    StoryControls* controls = createBelowScreen(100);
    controls->setName("dragHint");
    // One picture serves both sides, mirrored, each 25 from the middle.
    spritehelper::newsprite("controlHint.png")->stw(40)->anchor({0, 1})->pos({25, -5})->add(controls);
    spritehelper::newsprite("controlHint.png")->flipx(true)->stw(40)->anchor({1, 1})->pos({-25, -5})->add(controls);
    Node* label = labelhelper::newlabel(13, stringhelper::get("ui", "drag-hint"))
                      ->add(controls)
                      ->color(0x000000)
                      ->opacity(0)
                      ->get();
    newPlate({nodehelper::width(label) + 15, 30}, 0xFFFFFF)->opacity(0.75f)->zorder(-1)->add(label)->center(nullptr);
    actionhelper::newaction()->spawn()->moveby(0.5f, Vec2(0, 20))->easebackout()->fadein(0.25f)->end()->run(label);
    return controls;
}

StoryControls* StoryControls::createPauseButton(std::function<void()> onClick) {
    StoryControls* controls = createBelowScreen(6);  // above the white between scenes, where a story can be paused too
    controls->pauseButton_ =
        spritehelper::newsprite("pauseButton.png")->stw(visibleWidth() * 0.1f)->y(-20)->add(controls)->getsprite();
    makeButton(controls->pauseButton_, "pause", std::move(onClick));
    return controls;
}

void StoryControls::rise() {
    // Also cancels a leave that is waiting or under way, so the controls stay. The move goes to a
    // fixed place and works from wherever they were stopped.
    stopAllActions();
    actionhelper::newaction()
        ->moveto(0.5f, muvex::view::getPositionRelativeSafeArea({0.5f, 0.15f}))
        ->easeexpout()
        ->run(this);
}

void StoryControls::leave(float delay) {
    constexpr int LEAVING = 1;
    // A new leave replaces an earlier one and its delay. Stopping by tag spares a rise that is
    // still running.
    stopActionByTag(LEAVING);
    // Without a parent they have left already.
    if (!getParent()) return;
    actionhelper::newaction()
        ->sequence()
        ->delay(delay)
        ->moveby(0.25f, Vec2(0, -100))
        ->easesinein()
        ->removeself()
        ->end()
        ->tag(LEAVING)
        ->run(this);
}

void StoryControls::showPaused(bool paused) {
    // The drag hint has no pause button and ignores this.
    if (!pauseButton_) return;
    spritehelper::set(pauseButton_)->reinit(paused ? "playButton.png" : "pauseButton.png");
    // Removed in either case, so pausing twice doesn't leave two such nodes.
    if (getChildByName("paused")) removeChildByName("paused");
    if (!paused) return;
    // Brings the button up, and keeps it from leaving, so that the story can be resumed.
    rise();
    // Who presses the back key twice wants to leave; to go on there is the button.
    muvex::backkey::closes(nodehelper::set(Node::create())->name("paused")->add(this)->get(),
                           [] { flow()->returnToList(); });
}

}  // namespace wistomere
