#pragma once

#include "engine/services/Social.h"
#include "muvex/model/core/vars/AtomicRef.h"

#include <functional>
#include <string>
#include <vector>

namespace quorvel {

// Signs the player in to the social network for whoever asks.
class PluginFbListener : public engine::Ref, public engine::SocialListener {
public:
    static muvex::AtomicRef<PluginFbListener*> instance;
    static void createInstance();  // unless there is one

    virtual void login(std::function<void(bool signedIn)> callback, engine::Ref* owner);
    void onLogin(bool ok, const std::string& message) override;

private:
    struct PluginFbLoginListener {
        muvex::AtomicRef<engine::Ref*> owner;
        std::function<void(bool)> callback;
    };

    std::vector<PluginFbLoginListener> pending_;
};

}  // namespace quorvel
