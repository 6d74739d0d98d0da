/*
 * Supplies the parts that screens with good news share: a confetti fountain, and a headline with a
 * button in front of turning rays. Subclasses decide when each part comes and at which depth. The
 * button and the back key run the same function, which calls the onLeave hook and then dismisses
 * the screen with the caller's continuation.
 */
#include "lumotrine/view/screens/Celebration.h"

#include "common/view/buttons/Allure.h"
#include "common/view/effects/Confetti.h"
#include "common/view/screens/Arrival.h"
#include "engine/base/Random.h"
#include "lumotrine/model/ball/Skins.h"
#include "muvex/controller/input/BackKey.h"
#include "muvex/utils/VisibleRect.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "muvex/utils/render/view.h"

namespace lumotrine {

using engine::Node;
using engine::Vec2;
using muvex::actionhelper;
using muvex::nodehelper;

void Celebration::addConfetti(int zOrder) {
    const auto anyColor = [] { return engine::pickOne(SPRINKLE_COLORS); };
    muvex::Particle* confetti = common::confettiFountain(this, {.nextColor = anyColor, .zOrder = zOrder});
    confetti->setPosition(muvex::view::getPositionRelativeVisible({0.5f, 0}));
}

muvex::Button* Celebration::addNews(const std::string& headline, const std::string& buttonPicture,
                                    std::function<void()> onContinue) {
    const float screenWidth = nodehelper::vs.width;
    // Kept as one function because both the button and the back key need it.
    const auto leave = [this, onContinue = std::move(onContinue)] {
        // Asked before dismiss, so that a second press while the screen is leaving doesn't run the
        // hook again.
        if (!isLeaving()) onLeave();
        dismiss(onContinue, true);
    };
    muvex::Button* button = addPictureButton(buttonPicture, 0.65f * screenWidth, leave);
    button->setPosition(muvex::VisibleRect::center() - Vec2(0, 20));
    muvex::backkey::closes(this, leave);
    common::answerAfter(this, 0.2f);

    // The scale that gives the button its width. It must be read before the button is shrunk to 0,
    // since the swing ends at it.
    const float size = button->getScale();
    Node* rays = muvex::spritehelper::newsprite("rays.png")->name("rays")->add(this)->stw(1.9f * screenWidth)->get();
    nodehelper::set(rays)->pos(button->getPosition())->opacity(0);
    actionhelper::newaction()->fadeto(0.5f, 60)->run(rays);
    // One turn in 12 seconds.
    actionhelper::newaction()->forever()->rotateby(12, 360)->end()->run(rays);
    common::beat(button, 2);
    button->setScale(0);
    actionhelper::newaction()->sequence()->scaleto(1, size)->easeelasticout()->end()->run(button);

    Node* title = muvex::labelhelper::newlabel(32, headline)->maxLineWidth(0.9f * screenWidth)->enableShadow()->get();
    const float fall = 0.25f * nodehelper::vs.height;
    nodehelper::set(title)->add(this)->posr({0.5f, 0.85f})->addy(fall);
    // Two lines would reach under the banners, so it hangs a little lower until those have gone.
    constexpr float SLACK = 11;
    // With a height of 480 the title starts 120 above its place, drops by 131 and later rises by
    // 11, which brings it exactly to its place.
    actionhelper* entrance = actionhelper::newaction()->sequence()->moveby(0.35f, Vec2(0, -fall - SLACK));
    entrance->easebackout()->delay(3.7f)->moveby(0.3f, Vec2(0, SLACK))->easesineinout()->end()->run(title);
    return button;
}

}  // namespace lumotrine
