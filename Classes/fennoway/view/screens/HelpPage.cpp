/*
 * Shows one numbered page of the help, with a looping clip and a row of dots. It slides in from
 * the right and leaves to the left. The next page isn't opened here: the callback is told as soon
 * as this one starts to leave, so both can slide at the same time.
 */
#include "fennoway/view/screens/HelpPage.h"

#include "engine/ui/VideoPanel.h"
#include "muvex/controller/input/BackKey.h"
#include "muvex/utils/Assertion.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "muvex/view/widgets/DotsWidgets.h"

namespace fennoway {

using muvex::actionhelper;
using muvex::nodehelper;

HelpPage* HelpPage::open(int page, std::function<void()> onNext) {
    auto* screen = engine::autoreleased(new HelpPage);
    screen->load("tutorial" + std::to_string(page),
                 {.drawsPlaceholders = false, .swallowsTouches = true, .closesOnBackground = false});
    screen->addClip(page);
    screen->addDots(page);

    const engine::Vec2 across(-nodehelper::vs.width, 0);
    const auto turn = [screen, across, onNext = std::move(onNext)] {
        // The button and the back key share this function, so a second call while the page leaves
        // must not call onNext again.
        if (screen->isClosing()) return;
        playClickSound();
        screen->close();
        // This has to stand between close() and the slide: earlier it would miss what close()
        // starts, later it would stop the slide. The slide then removes the page itself.
        nodehelper::set(screen)->stopallactions();  // it leaves as it is, and doesn't fade
        actionhelper::newaction()->sequence()->moveby(0.25f, across)->removeself()->end()->run(screen);
        onNext();
    };
    screen->addButton(screen->wayOut("nextButton"), turn, ONE_SHOT);
    muvex::backkey::closes(screen, turn);

    screen->show();
    // Placed one screen width to the right, and the move by `across` brings it back to its place.
    nodehelper::set(screen)->addpos(-across);
    actionhelper::newaction()->moveby(0.5f, across)->easebackout()->run(screen);
    return screen;
}

void HelpPage::addClip(int page) {
    constexpr const char* CLIPS[] = {"video/helpMoves.mp4", "video/helpCombo.mp4", "video/helpDragDown.mp4"};
    const common::Image* bounds = getLayout()->getImage("videoBounds");
    // Pages 2 to 4 have clips, at positions 0 to 2 of the array. A layout without "videoBounds"
    // returns before the page number is checked.
    if (!bounds || !muvex::Assertion::make(page >= 2 && page <= 4)) return;

    auto* clip = engine::VideoPanel::create(CLIPS[page - 2]);
    clip->setKeepAspectRatio(true);
    clip->setEventCallback([clip](engine::VideoPanel::Event event) {
        if (event != engine::VideoPanel::Event::Completed) return;
        clip->seekTo(0);
        clip->play();
    });
    nodehelper::set(clip)->size(bounds->size)->pos(bounds->center)->scale(0)->zorder(10)->name("clip")->add(this);
    // Waits for the 0.5 s in which the page slides in. The clip starts at scale 0 and grows only
    // 0.1 s after it began to play.
    actionhelper* steps = actionhelper::newaction()->sequence()->delay(0.5f)->func([clip] { clip->play(); });
    steps->delay(0.1f)->scaleto(0.5f, 1)->end()->run(clip);
}

void HelpPage::addDots(int page) {
    engine::Node* card = requireSprite("bg");
    if (!card) return;
    auto* dots = muvex::DotsWidgets::create("dotUnselect.png", "dotSelect.png", 10, 6, COUNT);
    // Pages count from 1, dots from 0.
    dots->setSelectionIndex(page - 1);
    nodehelper::set(dots)->add(this)->offsetfrom(card, {0, 25}, {0, -1});
}

}  // namespace fennoway
