#pragma once

namespace vashtel {

class VSHGameplaySession;

// Builds the game's session, and ends it with the game.
class VSHGameplayBootstrap {
public:
    static VSHGameplaySession* createSession();  // the caller puts its scene on stage

private:
    static void destroySession();

    static VSHGameplaySession* session;
};

}  // namespace vashtel
