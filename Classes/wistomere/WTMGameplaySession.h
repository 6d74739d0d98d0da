#pragma once

#include "muvex/model/state/GameplaySession.h"
#include "muvex/view/GameplayScene.h"

namespace wistomere {

// Everything that makes up the running game. There is one for the whole run.
class WTMGameplaySession : public muvex::GameplaySession {
public:
    using GameplaySession::GameplaySession;

    static WTMGameplaySession* getInstance() {
        return static_cast<WTMGameplaySession*>(GameplaySession::getInstance());
    }
};

}  // namespace wistomere
