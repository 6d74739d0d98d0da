/*
 * Keeps the stars in two lists, those still waiting and those taken. takeNear() moves a star from
 * the first to the second, starts its vanishing effect and announces it with an event; bringBack()
 * undoes the move and the effect.
 */
#include "dreskel/model/level/Stars.h"

#include "muvex/model/events/EventDispatcher.h"
#include "muvex/utils/ContentLoader.h"
#include "muvex/utils/render/ActionUtils.h"

namespace dreskel {

using muvex::actionhelper;
using muvex::ScreenObject;

namespace {

constexpr float REACH = 46;  // units between the middles of racer and star

}  // namespace

int Stars::EVENT_TAKEN = muvex::EventDispatcher::registerEventName();

void Stars::add(const engine::Vec2& position) {
    auto* star = ScreenObject::create();
    muvex::ContentLoader::init(star, "Gameplay/star.png");
    star->setName("star");
    star->hook().pos(position).view();
    waiting_.pushBack(star);
}

void Stars::takeNear(const engine::Vec2& racer) {
    // Runs backwards, so that erasing a star doesn't shift those still to be looked at.
    for (std::size_t i = waiting_.size(); i-- > 0;) {
        ScreenObject* star = waiting_[i];
        if (star->getPosition().distance(racer) > REACH) continue;
        taken_.pushBack(star);
        waiting_.erase(i);
        actionhelper::newaction()->sequence()->spawn()->scaleto(0.2f, 2)->fadeout(0.2f)->end()->hide()->end()->run(
            star);
        muvex::EventDispatcher::dispatchEvent(EVENT_TAKEN, star);
    }
}

void Stars::bringBack() {
    for (ScreenObject* star : taken_) {
        // Has to come first: an effect still running would otherwise go on to fade and hide the
        // star again.
        star->stopAllActions();
        star->setScale(1);
        star->setOpacity(255);
        star->setVisible(true);
        waiting_.pushBack(star);
    }
    taken_.clear();
}

}  // namespace dreskel
