/*
 * Signs the player in through engine::Social and shares one answer: login() queues callbacks while
 * a request is under way, and onLogin() gives each of them the outcome.
 */
#include "quorvel/controller/accounts/PluginFbListener.h"

namespace quorvel {

muvex::AtomicRef<PluginFbListener*> PluginFbListener::instance;

void PluginFbListener::createInstance() {
    if (instance) return;
    instance = engine::autoreleased(new PluginFbListener);
    engine::Social::get().setListener(instance);
}

void PluginFbListener::login(std::function<void(bool)> callback, engine::Ref* owner) {
    if (engine::Social::get().isLoggedIn()) {
        callback(true);
        return;
    }
    pending_.push_back({owner, std::move(callback)});
    if (pending_.size() == 1) engine::Social::get().login();  // later ones wait for the same answer
}

void PluginFbListener::onLogin(bool ok, const std::string&) {
    // The list is emptied first, so a callback that calls login() again starts a new request and
    // leaves this loop's list alone.
    for (const auto& listener : std::exchange(pending_, {})) listener.callback(ok);
}

}  // namespace quorvel
