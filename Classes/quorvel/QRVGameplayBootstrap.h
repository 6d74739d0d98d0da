#pragma once

#include "muvex/model/core/vars/AtomicRef.h"
#include "quorvel/QRVGameplaySession.h"

namespace quorvel {

// Builds the puzzle's session and takes it apart.
class QRVGameplayBootstrap {
public:
    QRVGameplayBootstrap() = delete;

    static QRVGameplaySession* createSession();
    static void destroySession();

private:
    static muvex::AtomicRef<QRVGameplaySession*> session;
};

}  // namespace quorvel
