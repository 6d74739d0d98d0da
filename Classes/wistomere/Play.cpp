/*
 * Resolves the shared accessors through the session singleton on each call, so no pointer to the
 * session is cached here.
 */
#include "wistomere/Play.h"

#include "wistomere/WTMGameplaySession.h"

namespace wistomere {

WTMGameplayModel& model() { return *WTMGameplaySession::getInstance()->getModel(); }
Display& display() { return model().getDisplay(); }
WTMGameplayController& controller() { return *WTMGameplaySession::getInstance()->getController(); }

Flow* flow() { return &controller(); }

}  // namespace wistomere
