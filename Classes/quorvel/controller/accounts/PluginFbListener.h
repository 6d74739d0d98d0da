#pragma once

#include "muvex/model/core/vars/AtomicRef.h"

#include <functional>
#include <string>
#include <vector>

namespace quorvel {

// Signs the player in to the social network for whoever asks.
class PluginFbListener : public engine::Ref {
public:
    static muvex::AtomicRef<PluginFbListener*> instance;
    static void createInstance();  // unless there is one

    virtual void login(std::function<void(bool signedIn)> callback, engine::Ref* owner);
    virtual void onLogin(bool ok, const std::string& message);

private:
    struct LoginListener {
        muvex::AtomicRef<engine::Ref*> owner;
        std::function<void(bool)> callback;
    };

    std::vector<LoginListener> pending_;
};

}  // namespace quorvel
