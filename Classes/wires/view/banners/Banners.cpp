/*
 * Registers the kinds of banner with a notification manager, shows them on the scene's parent and
 * keeps a list of them so that a pause can hide them. Asking for a name first clears all others;
 * performing that banner's action leads to thank, which closes it and shows a greeting. The text
 * reaches the caller through the cancel listener, so every way of closing has to go through a
 * cancel.
 */
#include "wires/view/banners/Banners.h"

#include "common/view/screens/Arrival.h"
#include "engine/app/Director.h"
#include "muvex/utils/render/nodehelper.h"
#include "muvex/utils/stringhelper.h"
#include "wires/model/GameplayModel.h"
#include "wires/model/Running.h"
#include "wires/view/banners/NameEntry.h"

namespace wires {

using common::modal::NotificationManager;
using engine::Node;

namespace {

constexpr float DOUBLE_CLICK_SECONDS = 0.5f;

NameEntry* nameEntryOf(Banners::Request* request) {
    // Null when the layer holds no such field.
    return muvex::nodehelper::set(request->getLayer())->findchildbyclass<NameEntry>();
}

bool isOnScreen(Banners::Request* request) { return request->getLayer()->getParent(); }

std::string rememberedName() {
    const challenge::Manager* challenges = running::model().getChallengeManager();
    return challenges ? challenges->getDefaultUserName() : "";
}

}  // namespace

Banners::Banners(Node* scene) : scene_(scene), manager_(NotificationManager::create({})) {
    manager_->registerNotification("challenge", nullptr, [this](Request* request, Node* node) {
        // The colour is read when the banner is drawn, not when it is requested, so all challenge
        // banners share the latest one.
        NotificationManager::createButton(request, node, "achievementIcon.png", challengeColor_, request->getMessage());
    });
    tutorialKind_ = manager_->registerNotification("tutorial", nullptr, [](Request* request, Node* node) {
        NotificationManager::createButton(request, node, "bubbleIcon.png", engine::rgb(0x2BB673),
                                          request->getMessage());
    });
    const auto drawNameEntry = [](Request* request, Node* node) {
        NotificationManager::createButton(request, node, "penIcon.png", engine::rgb(0xFDD001), request->getMessage());
        const std::string name = rememberedName();
        // A known name is offered in angle brackets, as in "<Ann>"; it is a placeholder and
        // doesn't count as written text.
        NameEntry::addTo(request, name.empty() ? muvex::stringhelper::get("ui", "sign-default") : "<" + name + ">");
    };
    manager_->registerNotification(
        "sign-challenge", [this](Request* request) { thank(request); }, drawNameEntry);
}

Banners::Request* Banners::show(const std::string& kind, float seconds, const std::string& message) {
    Request* request = manager_->createRequest(kind, seconds, message, scene_->getParent());
    // A cancelled banner stays listed while it is still rolling out, so that onPaused can hide it
    // too.
    std::erase_if(requests_, [](const auto& earlier) { return earlier->isCancelled() && !isOnScreen(earlier); });
    if (request) requests_.emplace_back(request);
    manager_->show(request);
    return request;
}

void Banners::showChallenge(const std::string& message, int color) {
    challengeColor_ = engine::rgb(color);
    show("challenge", 3, message);
}

Banners::Request* Banners::askForName(std::function<void(const std::string&)> onClosed) {
    clear();
    Request* request = show("sign-challenge", 0, "");
    // Keeps the second tap of a double click from answering the banner that has just come up.
    common::answerAfter(request->getLayer(), DOUBLE_CLICK_SECONDS);
    request->addCancelListener([onClosed = std::move(onClosed)](Request* closed) {
        const NameEntry* entry = nameEntryOf(closed);
        // Read at the moment of closing, untidied; without a field the listener gets an empty
        // string.
        onClosed(entry ? entry->getText() : "");
    });
    return request;
}

void Banners::thank(Request* request) {
    NameEntry* entry = nameEntryOf(request);
    // Read before the keyboard is let go, because its onDetach cancels the request.
    const std::string written = challenge::Manager::tidyName(entry->getText());
    // A field left empty falls back on the remembered name, which may be empty as well.
    const std::string name = written.empty() ? rememberedName() : written;
    entry->detachFromKeyboard();
    common::answerAfter(request->getParent(), DOUBLE_CLICK_SECONDS);  // the result lies under the finger again
    // "Ann" adds " Ann!" to the thanks, and no name adds just "!".
    showChallenge(muvex::stringhelper::get("ui", "thank-you") + (name.empty() ? "" : " " + name) + "!", 0x2EBC11);
}

// A banner that stood still would lie on the title of the pause, and of the menu after it.
void Banners::onPaused() {
    // Leaving banners are hidden as well; the lesson, if it is the current one, is shown again
    // below.
    for (const auto& request : requests_) request->getLayer()->setVisible(false);

    Request* shown = manager_->getCurrent();
    if (!shown || shown->getNotification()->getId() != tutorialKind_) return;
    shown->getLayer()->setVisible(true);
    // Moved to the director's own scheduler and action manager before the cancel, so that its way
    // out runs on them and not on those the layer had.
    shown->getLayer()->setScheduler(engine::Director::get().getScheduler());
    shown->getLayer()->setActionManager(engine::Director::get().getActionManager());
    shown->cancel();
}

void Banners::onUnpaused() {
    for (const auto& request : requests_) request->getLayer()->setVisible(true);
}

}  // namespace wires
