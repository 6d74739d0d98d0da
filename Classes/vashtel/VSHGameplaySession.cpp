/*
 * Gives the rest of the game short ways to the parts of the one session, so they are of use only
 * while it exists. flow() hands out the controller as a Flow.
 */
#include "vashtel/VSHGameplaySession.h"

#include "vashtel/controller/Running.h"
#include "vashtel/controller/VSHGameplayController.h"

namespace vashtel {

VSHGameplayController* running::controller() { return VSHGameplaySession::getInstance()->getController(); }
VSHGameplayScene* running::scene() { return VSHGameplaySession::getInstance()->getScene(); }
VSHGameplayView* running::view() { return VSHGameplaySession::getInstance()->getView(); }
VSHGameplayCamera* running::camera() { return VSHGameplaySession::getInstance()->getCamera(); }

Flow* flow() { return running::controller(); }

}  // namespace vashtel
