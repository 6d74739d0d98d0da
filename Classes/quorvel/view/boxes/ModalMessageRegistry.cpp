/*
 * Decides whether a message may appear, by asking for a policy against those already displayed,
 * and hides messages about a level once it is won or unloaded. It builds on the common registry
 * and shares its single instance. The running scene serves as the stage and tells how much room
 * the banner takes.
 */
#include "quorvel/view/boxes/ModalMessageRegistry.h"

#include "muvex/model/events/ListenAs.h"
#include "muvex/utils/render/layerhelper.h"
#include "quorvel/model/QrvEvent.h"
#include "quorvel/view/QRVGameplayScene.h"
#include "quorvel/view/Running.h"
#include "quorvel/view/flow/LevelFlow.h"

#include <set>

namespace quorvel::modal {

namespace {

// These speak about the level that is being played. Without one they stay away, and they leave with it.
const std::set<std::string> LEVEL_MESSAGES = {"game-over",
                                              "tutorial-welcome",
                                              "tutorial-complete-shape",
                                              "tutorial-wall-bounce-challenge",
                                              "tutorial-wall-bounce-impossible",
                                              "tutorial-wall-bounce-new-ability",
                                              "side-drop-hint",
                                              "like-a-hint",
                                              "tap-below-for-hint",
                                              "tutorial-wall-bounce-hint",
                                              "tutorial-first-time-auto-solve",
                                              "tutorial-first-time-replay",
                                              "tutorial-one-more",
                                              "tutorial-symmetric-shape",
                                              "solving",
                                              "simple-tutorial-info-start-message"};

}  // namespace

// Creates the registry on first use. The instance is shared with the common class, so the cast
// holds only if it was made here and not there.
MessageRegistry* MessageRegistry::getInstance() {
    if (!instance) (instance = new MessageRegistry)->init();
    return static_cast<MessageRegistry*>(instance);
}

// The listeners from init() capture this object, so they must not outlive it.
MessageRegistry::~MessageRegistry() { muvex::EventDispatcher::deleteListeners(this); }

bool MessageRegistry::init() {
    Policies policies = getSharedPolicies();
    // Added on top of the shared policies: these two may be shown above others.
    for (const char* id : {"hint-options", "reward"}) policies[id].emplace_back(Policy::SHOW_ABOVE);
    addPolicies(policies);
    const muvex::ListenAs on{this};
    for (const int end : {QrvEvent::ON_LEVEL_COMPLETE, QrvEvent::ON_LEVEL_UNLOADED}) {
        on(end, [this] { hideLevelMessages(); });
    }
    return true;
}

bool MessageRegistry::canDiplay(const std::string& id, bool force) {
    // Asked first and regardless of `force`, so a message about a level can't be forced without
    // one.
    if (LEVEL_MESSAGES.contains(id) && flow::levels()->isNotPlaying()) return false;

    const auto& displayed = getAllDisplayedMessages();
    // Goes from the last message to the first. The index is unsigned, so it is tested before it is
    // lowered: three messages give 2, 1, 0, and an empty list gives no round.
    for (std::size_t i = displayed.size(); i-- > 0;) {
        const auto policy = getMessageAppearancePolicy(id, displayed[i]->getName());
        // Refuse settles it, even with `force`. Undefined passes the question on to the message
        // before; any other policy ends the search. If the last says Undefined and the one before
        // it Refuse, the answer is no; if the last says StackAbove, the one before isn't asked.
        if (policy == MessageAppearancePolicy::Refuse) return false;
        if (policy != MessageAppearancePolicy::Undefined) break;
    }
    // All that `force` lifts is the ban on showing the same message twice.
    return force || !getDisplayedMessage(id);
}

MessageRectangleLayer* MessageRegistry::getDisplayedMessage(const std::string& id) {
    return static_cast<MessageRectangleLayer*>(common::modal::MessageRegistry::getDisplayedMessage(id));
}

MessageAppearancePolicy MessageRegistry::getMessageAppearancePolicy(const std::string& newId,
                                                                    const std::string& displayedId) {
    return static_cast<MessageAppearancePolicy>(
        common::modal::MessageRegistry::getMessageAppearancePolicy(newId, displayedId));
}

engine::Node* MessageRegistry::getStage() const { return running::scene(); }

// A banner 50 high gives a margin of 60.
float MessageRegistry::getMargin() const { return running::scene()->getBottomBannerAdHeight() + 10; }

void MessageRegistry::hideLevelMessages() {
    const auto messages = getAllDisplayedMessages();  // a copy: each leaves the list as it goes
    for (const auto& message : messages) {
        const std::string& id = message->getName();
        // The start message isn't in the set, since it may appear before play begins, but it has
        // to leave with the level too.
        if (LEVEL_MESSAGES.contains(id) || id == "call-for-action") muvex::layerhelper::set(message)->hiderollout();
    }
}

}  // namespace quorvel::modal
