#pragma once

#include "vashtel/VSHGameplaySession.h"

namespace vashtel {

// Builds the game's session, and ends it with the game.
class VSHGameplayBootstrap {
public:
    static VSHGameplaySession* createSession();  // the caller puts its scene on stage

private:
    static void destroySession();

    static engine::RefPtr<VSHGameplaySession> session;
};

}  // namespace vashtel
