#include "quorvel/controller/accounts/PluginFbListener.h"

#include "engine/frame/MainThreadQueue.h"
#include "engine/services/Social.h"

namespace quorvel {

muvex::AtomicRef<PluginFbListener*> PluginFbListener::instance;

void PluginFbListener::createInstance() {
    if (!instance) instance = engine::autoreleased(new PluginFbListener);
}

void PluginFbListener::login(std::function<void(bool)> callback, engine::Ref* owner) {
    if (engine::Social::get().isLoggedIn()) {
        callback(true);
        return;
    }
    pending_.push_back({owner, std::move(callback)});
    if (pending_.size() > 1) return;  // they wait for the same answer
    if (engine::Social::get().login()) return;
    engine::MainThreadQueue::add(
        [this, alive = muvex::AtomicRef<PluginFbListener*>(this)] { onLogin(false, "not available"); });
}

void PluginFbListener::onLogin(bool ok, const std::string&) {
    for (const auto& listener : std::exchange(pending_, {})) listener.callback(ok);
}

}  // namespace quorvel
