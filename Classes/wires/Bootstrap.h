#pragma once

#include "wires/Session.h"

namespace wires {

// Builds a game's session. That lasts until the game ends: clearing and restarting leave it as it is.
template <class ItsSession>
class BootstrapOf {
public:
    static ItsSession* createSession(Settings settings) {
        auto* session = new ItsSession(std::move(settings));
        session->start();
        return session;
    }
    static ItsSession* clearSession() { return ItsSession::getInstance(); }
    static ItsSession* restartSession() { return ItsSession::getInstance(); }
};

}  // namespace wires
