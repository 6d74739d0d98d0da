#include "wistomere/Play.h"

#include "wistomere/WTMGameplaySession.h"

namespace wistomere {

engine::Node* stage() { return WTMGameplaySession::getInstance()->getScene(); }
WTMGameplayModel& model() { return *WTMGameplaySession::getInstance()->getModel(); }
WTMGameplayController& controller() { return *WTMGameplaySession::getInstance()->getController(); }

Flow* flow() { return &controller(); }

}  // namespace wistomere
