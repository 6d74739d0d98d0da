#include "lumotrine/view/screens/Celebration.h"

#include "common/view/effects/Confetti.h"
#include "engine/base/Random.h"
#include "lumotrine/model/ball/Skins.h"
#include "muvex/utils/VisibleRect.h"
#include "muvex/utils/render/labelhelper.h"
#include "muvex/utils/render/view.h"

namespace lumotrine {

void Celebration::addConfetti(int zOrder) {
    const auto anyColor = [] { return engine::pickOne(SPRINKLE_COLORS); };
    muvex::Particle* confetti = common::confettiFountain(this, {.nextColor = anyColor, .zOrder = zOrder});
    confetti->setPosition(muvex::view::getPositionRelativeVisible({0.5f, 0}));
}

void Celebration::addNews(const std::string& headline, const std::string& buttonPicture,
                          std::function<void()> onContinue) {
    const float screenWidth = muvex::nodehelper::vs.width;
    const auto leave = [this, onContinue = std::move(onContinue)] { dismiss(onContinue, true); };
    addPictureButton(buttonPicture, 0.65f * screenWidth, leave)
        ->setPosition(muvex::VisibleRect::center() - engine::Vec2(0, 20));
    muvex::labelhelper::newlabel(32, headline)
        ->maxLineWidth(0.9f * screenWidth)
        ->enableShadow()
        ->add(this)
        ->posr({0.5f, 0.85f});
}

}  // namespace lumotrine
