#pragma once

namespace muvex {

class GameplaySession;

// Pattern for a game's bootstrap class, which builds, starts and ends the game's session with
// static operations of the same names. Games make their parts in the order scene, loop, controller,
// level, model, view, camera, collision world, state manager, action manager; then construct the
// session and hand it to start().
class GameplayBootstrap {
public:
    GameplayBootstrap() = delete;

    static GameplaySession* createSession() { return session; }
    static GameplaySession* clearSession() { return session; }
    static GameplaySession* restartSession() { return session; }

    // Bootstraps the session's parts in the order that they rely on; the loop comes last, so nothing
    // is updated before every part is ready.
    static void start(GameplaySession* session);

protected:
    static GameplaySession* session;
};

}  // namespace muvex
