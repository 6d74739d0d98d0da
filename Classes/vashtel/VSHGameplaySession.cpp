#include "vashtel/VSHGameplaySession.h"

#include "vashtel/controller/VSHGameplayController.h"
#include "vashtel/view/Flow.h"

namespace vashtel {

Flow* play::flow() { return controller(); }
VSHGameplayScene* play::scene() { return VSHGameplaySession::getInstance()->getScene(); }
VSHGameplayView* play::view() { return VSHGameplaySession::getInstance()->getView(); }
VSHGameplayCamera* play::camera() { return VSHGameplaySession::getInstance()->getCamera(); }

}  // namespace vashtel
