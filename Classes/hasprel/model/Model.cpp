/*
 * Sets up the discs and passes the finger on to them. Touches end in point(), which stores the
 * place in touchPoint_; on each update the loop hands that place and the whole group to every
 * disc. So the discs learn of a finger at their next update, not through a call.
 */
#include "hasprel/model/Model.h"

#include "muvex/utils/render/primitivehelper.h"
#include "simulation/model/Display.h"

namespace hasprel::model {

namespace {

constexpr int VEHICLE_COUNT = 20;
constexpr float TIME_FACTOR = 2;

}  // namespace

void Model::createWorld() {
    marker_ = muvex::primitivehelper::newprimitive()
                  ->fillcolor({0, 1, 0, 1})
                  ->drawfillcircle(10, 32)
                  ->name("marker")
                  ->zorder(1)
                  ->add(display().getWorldNode())
                  ->get();
    fingers_.emplace(display().getWorldNode(), simulation::Fingers::Handlers{
                                                   .down = [this](const engine::Vec2& at) { point(at); },
                                                   .moved =
                                                       [this](const engine::Vec2& at) {
                                                           // A move counts only after a touch down has set a
                                                           // place, and no longer once the finger is up.
                                                           if (touchPoint_) point(at);
                                                       },
                                                   .up = [this] { point(std::nullopt); },
                                               });

    loop_ = muvex::MainGameLoop::createRunning();
    for (int i = 0; i < VEHICLE_COUNT; ++i) {
        Vehicle* vehicle = Vehicle::create(display().getWorldNode());
        // vehicles_ is read through this at update time, so the first disc also sees those added
        // after it. The factor doubles time: a step of 0.02 seconds becomes 0.04.
        loop_->addUpdatable(vehicle,
                            [this, vehicle](float dt) { vehicle->update(dt * TIME_FACTOR, touchPoint_, vehicles_); });
        vehicles_.push_back(&vehicle->getSteering());
    }
}

void Model::createLevel() {
    // Made at the first call and kept, so calling again doesn't lay a second pitch.
    if (!level_) level_ = simulation::Level::create(display(), "design/levels/soccer");
}

void Model::point(const std::optional<engine::Vec2>& at) {
    touchPoint_ = at;
    // Without a place the marker is hidden and stays where it was.
    marker_->setVisible(at.has_value());
    if (at) marker_->setPosition(*at);
}

}  // namespace hasprel::model
