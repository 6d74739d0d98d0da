/*
 * Builds an animation from a list of frames; addFrame() skips null ones, so they add nothing to
 * the duration.
 */
#include "engine/scene/Animation.h"

namespace engine {

Animation* Animation::create(const std::vector<SpriteFrame*>& frames, float delay, int loops) {
    auto* animation = new Animation;
    for (SpriteFrame* frame : frames) animation->addFrame(frame);
    animation->setDelayPerUnit(delay);
    animation->setLoops(loops);
    return autoreleased(animation);
}

}  // namespace engine
