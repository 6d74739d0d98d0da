/*
 * Builds a static body from the traced outline of a picture and welds small dynamic spikes to it.
 * The outline is centred on the body and turned into a chain while it is still in tracing order;
 * then it is sorted from the top, so that a spike can find its place by index. The fork keeps its
 * spikes and destroys them before its own body.
 */
#include "dranbe/model/obstacles/Fork.h"

#include "dranbe/model/Model.h"
#include "dranbe/model/obstacles/Obstacle.h"
#include "muvex/utils/MathUtils.h"
#include "muvex/utils/RenderUtils.h"

namespace dranbe::model {

using namespace engine;
using namespace muvex;

Fork* Fork::create(const std::string& imagePath, const Vec2& position, float width) {
    const std::vector<Vec2>& traced = Model::current()->getOutline(imagePath);
    if (traced.empty()) return nullptr;

    auto* fork = autoreleased(new Fork);
    fork->imagePath_ = imagePath;
    MathUtils::trimToTargetDistance(traced, fork->outline_, 4);
    RenderUtils::stwPoints(fork->outline_, width);
    const Rect bounds = RenderUtils::getRectFromPoints(fork->outline_);
    RenderUtils::offsetPoints(fork->outline_, -bounds.getCenter());
    fork->size_ = bounds.size;

    b2BodyDef definition = bodyAt(position, b2_staticBody);
    definition.linearDamping = 2.5f;
    fork->body = b2::createBody(definition, fork);
    if (Obstacle::addOutline(fork->body, fork->outline_)) b2::FILTER.setContactType(fork->body, b2::FIXED);
    // Only after the chain is made: it joins neighbouring points, and sorted ones would
    // criss-cross.
    Obstacle::sortFromTop(fork->outline_);
    return fork;
}

void Fork::destroy() {
    for (ForkSpike* spike : spikes_) spike->destroy();
    Thing::destroy();
}

ForkSpike* Fork::addSpike(const Vec2& value, b2::Type type, ForkPosition where) {
    const auto index = static_cast<std::size_t>(where);
    // Highest is index 0 and SecondHighest index 1 of the sorted outline. Centre, or an index that
    // a short outline lacks, gives a zero offset, the fork's middle.
    const Vec2 offset = where < ForkPosition::Centre && index < outline_.size() ? outline_[index] : Vec2();
    b2BodyDef definition = bodyAt(b2::fromMeters(body->GetPosition()) + offset, b2_dynamicBody);
    definition.allowSleep = false;
    definition.fixedRotation = definition.bullet = true;

    auto* spike = autoreleased(new ForkSpike);
    spike->value = value;
    spike->body = b2::createBody(definition, spike);
    physics::addShape(spike->body, physics::circle(0.05f), {.density = 2});
    b2::FILTER.setContactType(spike->body, type);
    b2WeldJointDef weld;
    weld.Initialize(body, spike->body, definition.position);
    b2::createJoint(weld);
    spikes_.pushBack(spike);
    return spike;
}

}  // namespace dranbe::model
