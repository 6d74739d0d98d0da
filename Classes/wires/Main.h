#pragma once

#include "common/app/GameMain.h"
#include "wires/Session.h"

namespace wires {

// The application of a game on wires:
//
//     void Main::init() { start<KVTGameplayBootstrap>({.tutorialKey = …}); }
class Main : public common::GameMain {
protected:
    // Shows the loading scene, and then the session's scene with the menu on it.
    template <class ItsBootstrap>
    void start(const Settings& settings, bool ads = false) {
        load(settings, ads, [settings] { return ItsBootstrap::createSession(settings); });
    }

private:
    virtual void offerCalls() = 0;  // to scripts, once the session is there
    void load(const Settings& settings, bool ads, std::function<Session*()> createSession);
};

}  // namespace wires
