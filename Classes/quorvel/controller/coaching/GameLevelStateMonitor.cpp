/*
 * Ties the callbacks of a monitor to the life of its level. level_ is the switch: once end() has
 * cleared it, listeners skip their reaction and the existence test given to the loop fails.
 * Reactions passed to on() may therefore use level_ without a check of their own.
 */
#include "quorvel/controller/coaching/GameLevelStateMonitor.h"

#include "muvex/model/core/loop/MainGameLoop.h"
#include "muvex/model/events/EventDispatcher.h"
#include "quorvel/QRVGameplaySession.h"
#include "quorvel/controller/lessons/QrvGameLevel.h"
#include "quorvel/model/Running.h"
#include "quorvel/model/board/MainGameBoard.h"

namespace quorvel {

// The listeners capture a bare this, so they must not outlive the monitor.
GameLevelStateMonitor::~GameLevelStateMonitor() { muvex::EventDispatcher::deleteListeners(this); }

void GameLevelStateMonitor::on(int event, std::function<void(muvex::Event*)> react) {
    muvex::EventDispatcher::registerListener(event, this, [this, react = std::move(react)](muvex::Event* event) {
        if (level_) react(event);
    });
}

void GameLevelStateMonitor::every(float seconds, std::function<void(float)> callback) {
    auto* context = muvex::LoopableAdditionContext<float>::create();
    context->owner = this;
    context->callback = std::move(callback);
    context->existenceTest = [this] { return level_ != nullptr; };
    context->interval = seconds;
    QRVGameplaySession::getInstance()->getLoop()->addUpdatable(context);
}

MessageRectangleLayer* GameLevelStateMonitor::createBoxDuringPlay(const std::string& id) {
    if (!level_ || !running::board() || !running::board()->isUpdateEnabled()) return nullptr;
    return level_->createMessageRectangleLayer(id);
}

}  // namespace quorvel
