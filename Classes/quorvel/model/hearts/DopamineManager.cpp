/*
 * Holds one number that sinks with each tick of the session's loop and is moved up or down by
 * reward() and punish(). destroy() has to undo init(), because the loop's callback points at this
 * object.
 */
#include "quorvel/model/hearts/DopamineManager.h"

#include "muvex/model/core/loop/MainGameLoop.h"
#include "muvex/model/state/GameplaySession.h"
#include "muvex/utils/render/nodehelper.h"

namespace quorvel {

void DopamineManager::init() {
    value_ = settings_.start;
    muvex::GameplaySession::getInstance()->getLoop()->addUpdatable(this, [this](float dt) { update(dt); });
}

void DopamineManager::destroy() {
    // When the whole session ends, its loop goes before the model.
    const auto* session = muvex::GameplaySession::getInstance();
    if (session && session->getLoop()) session->getLoop()->removeUpdatable(this);
}

void DopamineManager::update(float dt) { set(value_ - settings_.decay * dt); }
void DopamineManager::reward(int amount) { set(value_ + static_cast<float>(amount)); }
void DopamineManager::punish(int amount) { set(value_ - static_cast<float>(amount)); }

void DopamineManager::set(float value) { value_ = std::clamp(value, settings_.range.min, settings_.range.max); }

// Needs a range whose max lies above its min. With the default settings the value starts at -200,
// which gives 100 / 600, about 0.17, and without rewards reaches 0 after some 33 s.
float DopamineManager::getRatio() const {
    return (value_ - settings_.range.min) / (settings_.range.max - settings_.range.min);
}

engine::Node* DopamineManager::createGraph(float) {
    return muvex::nodehelper::newscale9sprite()
        ->size({200, 100})
        ->color(0x000000)
        ->opacity(0.2f)
        ->anchor({0, 0})
        ->get();
}

}  // namespace quorvel
