#pragma once

#include "engine/base/RefPtr.h"
#include "wistomere/WTMGameplaySession.h"

namespace wistomere {

// Reads the settings and the texts, and puts the game together.
class WTMGameplayBootstrap {
public:
    static WTMGameplaySession* createSession();  // it ends with the game's services

private:
    static engine::RefPtr<WTMGameplaySession> session;
};

}  // namespace wistomere
