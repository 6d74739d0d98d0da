/*
 * Lets a finger set a rating from 0 to 100 and shows it in half stars. Gold stars lie over grey
 * ones inside a clipping node, and the stencil's width decides how much gold is seen. A touch is
 * turned into a percentage, setRating stores it and scales the stencil, and a change in half stars
 * makes the last gold star swell. The size must be set before the stars are laid out, and the
 * stars must exist before a rating is set.
 */
#include "wistomere/view/screens/StarRatingComponent.h"

#include "engine/input/InputDispatcher.h"
#include "engine/input/InputListener.h"
#include "engine/input/Touch.h"
#include "engine/scene/ClippingNode.h"
#include "wistomere/model/Builders.h"

#include <algorithm>
#include <cmath>

namespace wistomere {

StarRatingComponent* StarRatingComponent::create(const Size& size) {
    auto* stars = engine::autoreleased(new StarRatingComponent);
    stars->init();
    nodehelper::set(stars)->size(size)->centerAnchor();
    stars->addStars();
    stars->listen();
    // 80 makes (80 + 5) / 10 = 8 half stars, so four stars start out gold.
    stars->setRating(80);
    return stars;
}

void StarRatingComponent::addStars() {
    const Size size = getContentSize();
    const float gap = size.width * 0.02f;
    // Five stars and four gaps fill the row: at a width of 300 the gaps are 6 and the stars (300 -
    // 24) / 5 = 55.2.
    const float width = (size.width - 4 * gap) / 5;
    // Twice as high as a star is wide, which leaves room for the swelling above and below.
    stencil_ = newRectangle({0, size.height / 2 - width, size.width, 2 * width}, 0xFFFFFF)->get();
    Node* gold = engine::ClippingNode::create(stencil_);
    addChild(gold, 1);

    std::vector<float> offsets;
    muvex::positionhelper::getEvenDistributionAroundCenter(offsets, width, gap, 5);
    for (const float offset : offsets) {
        const auto addStar = [&](const char* picture, Node* parent) {
            return spritehelper::newsprite(picture)->stw(width)->add(parent)->center(this)->addx(offset)->get();
        };
        stars_.push_back({addStar("ai/grayRateStar.png", this), addStar("ai/rateStar.png", gold)});
        starScale_ = stars_.back()[0]->getScale();
    }
}

void StarRatingComponent::swell(int star) {
    for (Node* side : stars_[star]) {
        // A swelling may be cut off halfway, so the new one aims at fixed scales based on
        // starScale_ and not at the star's present one.
        side->stopAllActions();
        auto* beat = actionhelper::newaction()->sequence()->scaleto(0.08f, 1.3f * starScale_)->easesineout();
        beat->scaleto(0.12f, starScale_)->easesineinout()->end()->run(side);
    }
}

// It works as a slider that can't be seen, a little shorter than the row of stars.
void StarRatingComponent::listen() {
    const auto rateAt = [this](engine::Touch* touch, engine::Event*) {
        const float fromMiddle = convertToNodeSpace(touch->getLocation()).x / getContentSize().width - 0.5f;
        const int before = getHalfStars();
        // Dividing by 0.95 puts 0 and 100 a little inside the ends: 2.5% of the width gives 0,
        // 97.5% gives 100, and 10% gives 0.5 - 0.4 / 0.95 = 0.079, so 8. Beyond that it is
        // clamped.
        setRating(static_cast<int>(std::lround(100 * std::clamp(0.5f + fromMiddle / 0.95f, 0.0f, 1.0f))));
        // Half stars 7 and 8 both belong to star 3, counted from 0. With none there is no star to
        // swell.
        if (getHalfStars() != before && getHalfStars() > 0) swell((getHalfStars() - 1) / 2);
    };
    auto* listener = engine::TouchListener::create();
    listener->setSwallowTouches(true);
    listener->onTouchBegan = [this, rateAt](engine::Touch* touch, engine::Event* event) {
        Rect area({}, getContentSize());
        muvex::recthelper::addPadding(8, area);
        // Only the start of a touch is checked against the area; a finger that slides out later
        // goes on rating.
        if (!area.containsPoint(convertToNodeSpace(touch->getLocation()))) return false;
        rateAt(touch, event);
        return true;
    };
    listener->onTouchMoved = rateAt;
    engine::InputDispatcher::get().add(listener, this);
}

void StarRatingComponent::setRating(int percent) {
    percent_ = percent;
    stencil_->setScaleX(static_cast<float>(getHalfStars()) / 10);
}

}  // namespace wistomere
