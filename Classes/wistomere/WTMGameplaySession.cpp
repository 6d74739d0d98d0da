/*
 * Reaches the model and controller through the session singleton on each call; the display and the
 * flow are derived from those two.
 */
#include "wistomere/WTMGameplaySession.h"

#include "wistomere/controller/Running.h"

namespace wistomere {

WTMGameplayModel& running::model() { return *WTMGameplaySession::getInstance()->getModel(); }
WTMGameplayController& running::controller() { return *WTMGameplaySession::getInstance()->getController(); }

Display& display() { return running::model().getDisplay(); }
Flow* flow() { return &running::controller(); }

}  // namespace wistomere
