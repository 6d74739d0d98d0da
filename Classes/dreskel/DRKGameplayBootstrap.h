#pragma once

#include "dreskel/DRKGameplaySession.h"
#include "muvex/model/core/vars/AtomicRef.h"

namespace dreskel {

// Puts a session together and ends it. A new session shows the sky only: its scene builds the race.
class DRKGameplayBootstrap {
public:
    DRKGameplayBootstrap() = delete;

    static DRKGameplaySession* createSession();  // ends the one before it
    static void clearSession();                  // also takes its scene off the stage

private:
    static muvex::AtomicRef<DRKGameplaySession*> session;
};

}  // namespace dreskel
