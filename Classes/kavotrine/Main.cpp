/*
 * Fills the settings that the games on wires share with this game's path and keys, then starts its
 * session from them.
 */
#include "kavotrine/Main.h"

#include "kavotrine/KVTGameplaySession.h"
#include "kavotrine/controller/DeveloperCalls.h"

namespace kavotrine {

void Main::init() {
    wires::Settings settings;
    settings.challengePath = "/v1/kavotrines";
    settings.tutorialKey = "kavotrineprecord877721312asdfasdf";
    settings.eggHintKey = "kavotrineprecord87egghint";
    start<KVTGameplayBootstrap>(settings);
}

void Main::offerCalls() { offerDeveloperCalls(); }

}  // namespace kavotrine
