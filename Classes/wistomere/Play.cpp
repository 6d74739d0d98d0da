#include "wistomere/Play.h"

#include "wistomere/WTMGameplaySession.h"

namespace wistomere {

engine::Node* stage() { return WTMGameplaySession::getInstance()->getScene(); }

WTMGameplayModel& model() { return static_cast<WTMGameplayModel&>(*WTMGameplaySession::getInstance()->getModel()); }

WTMGameplayController& controller() {
    return static_cast<WTMGameplayController&>(*WTMGameplaySession::getInstance()->getController());
}

Flow* flow() { return &controller(); }

}  // namespace wistomere
