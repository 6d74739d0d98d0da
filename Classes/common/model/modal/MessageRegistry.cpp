/*
 * Keeps the list of message boxes on screen and places each new one by a table of rules between
 * message names. display asks stack for a place in the list; if there is one, the message gets its
 * parent, its dimming, its resting place and its way in, and last the z orders are dealt out anew
 * from the list. A message leaves the list through the rollout listener that display adds, so hide
 * and hideAll merely start the rollout.
 */
#include "common/model/modal/MessageRegistry.h"

#include "common/view/MessageRectangleLayer.h"
#include "common/view/screens/Arrival.h"
#include "engine/app/Director.h"
#include "engine/base/Random.h"
#include "engine/input/InputDispatcher.h"
#include "muvex/audio/audiohelper.h"
#include "muvex/model/core/vars/Range.h"
#include "muvex/utils/Assertion.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/layerhelper.h"

#include <algorithm>

namespace common::modal {

using namespace engine;
using namespace muvex;

namespace {

constexpr int FIRST_Z_ORDER = 300;

// What lies on top of a running level, whoever opened it.
const std::vector<std::string> panels = {"pause", "language", "help", "sensitivity", "select-character"};

std::vector<std::string> panelsAnd(std::vector<std::string> more) {
    more.insert(more.begin(), panels.begin(), panels.end());
    return more;
}

// The message itself doesn't answer until it stands still. All around it one plays on.
void coverWhileItArrives(Node* message) {
    constexpr int IN_FRONT = 1'000'000;
    Node* cover = Node::create();
    nodehelper::set(cover)->name("arriving")->size(message->getContentSize())->zorder(IN_FRONT)->add(message);
    auto* touches = TouchListener::create();
    touches->setSwallowTouches(true);
    // Claims only the touches that hit the cover, which is a child of the message and as large as
    // it. The others go on to whatever else listens.
    touches->onTouchBegan = [cover](Touch* touch, engine::Event*) {
        return nodehelper::hitTest(cover, touch->getLocation());
    };
    InputDispatcher::get().add(touches, cover);
    actionhelper::newaction()->sequence()->delay(MessageRegistry::ARRIVAL_SECONDS)->removeself()->end()->run(cover);
}

}  // namespace

// The key is the new message, and the names in its rules are those already on screen, so a pair
// can need a rule on both sides: "pause" goes above a "game-over" that is there, and "game-over"
// goes below a "pause" that is there. A message without a key here fails the assertion in
// getMessageAppearancePolicy and gets the default policy.
MessageRegistry::Policies MessageRegistry::getSharedPolicies() {
    using enum ModalMessageAppearancePolicy;
    // The first entry of each message counts for all messages that the others don't name.
    return {
        {"pause",
         {{REPLACE},
          {BLOCKED,
           {"language", "help", "tutorial-welcome", "tutorial-complete-shape", "tutorial-first-time-auto-solve",
            "unlocked-character", "select-character"}},
          {SHOW_ABOVE,
           {"game-over", "tutorial-one-more", "tutorial-wall-bounce-hint", "tutorial-wall-bounce-new-ability",
            "tutorial-symmetric-shape"}}}},
        {"language",
         {{SHOW_ABOVE},
          {REPLACE, {"help", "side-drop-hint", "like-a-hint", "tap-below-for-hint", "sensitivity", "select-character"}},
          {BLOCKED, {"tutorial-welcome", "tutorial-complete-shape", "tutorial-first-time-auto-solve"}}}},
        {"help",
         {{SHOW_ABOVE},
          {REPLACE,
           {"language", "side-drop-hint", "like-a-hint", "tap-below-for-hint", "sensitivity", "select-character"}},
          {BLOCKED, {"tutorial-welcome", "tutorial-complete-shape", "tutorial-first-time-auto-solve"}}}},
        {"game-over", {{REPLACE}, {SHOW_BELOW, panelsAnd({"unlocked-character"})}}},
        {"call-for-action",
         {{BLOCKED}, {REPLACE, {"pause"}}, {SHOW_BELOW, {"language", "help", "sensitivity", "select-character"}}}},
        {"tutorial-welcome", {{REPLACE}}},
        {"tutorial-complete-shape", {{REPLACE}}},
        {"tutorial-wall-bounce-challenge", {{REPLACE}}},
        {"tutorial-wall-bounce-impossible",
         {{REPLACE}, {SHOW_BELOW, panelsAnd({"call-for-action", "unlocked-character"})}, {BLOCKED, {"game-over"}}}},
        {"tutorial-wall-bounce-new-ability",
         {{REPLACE}, {SHOW_BELOW, panelsAnd({"call-for-action", "unlocked-character"})}, {BLOCKED, {"game-over"}}}},
        {"side-drop-hint", {{BLOCKED}}},
        {"like-a-hint", {{BLOCKED}}},
        {"tap-below-for-hint", {{BLOCKED}}},
        {"tutorial-wall-bounce-hint", {{BLOCKED}, {REPLACE, {"like-a-hint"}}}},
        {"tutorial-first-time-auto-solve",
         {{BLOCKED}, {SHOW_BELOW, panels}, {REPLACE, {"call-for-action", "solving"}}}},
        {"tutorial-first-time-replay", {{BLOCKED}, {SHOW_BELOW, panels}, {REPLACE, {"call-for-action", "solving"}}}},
        {"tutorial-one-more", {{BLOCKED}, {SHOW_BELOW, panels}, {REPLACE, {"call-for-action"}}}},
        {"tutorial-symmetric-shape", {{BLOCKED}, {SHOW_BELOW, panels}, {REPLACE, {"call-for-action"}}}},
        {"unlocked-character", {{SHOW_ABOVE}, {REPLACE, {"select-character", "call-for-action"}}}},
        {"select-character", {{SHOW_ABOVE}}},
        {"sensitivity", {{SHOW_ABOVE}}},
        {"solving", {{SHOW_ABOVE}, {BLOCKED, {"game-over"}}}},
        {"simple-tutorial-info-start-message", {{SHOW_ABOVE}, {BLOCKED, {"game-over"}}}},
        {"more-options", {{SHOW_ABOVE}}},
        {"load-from-cloud", {{SHOW_ABOVE}}},
        {"confirm-state-load", {{SHOW_ABOVE}}},
        {"loading", {{SHOW_ABOVE}}},
        {"custom-modal", {{SHOW_ABOVE}}},
        {"hint", {{SHOW_ABOVE}}},
    };
}

MessageRegistry* MessageRegistry::instance = nullptr;

MessageRegistry* MessageRegistry::getInstance() {
    if (!instance) {
        instance = new MessageRegistry;  // for the rest of the run
        instance->init();
    }
    return instance;
}

bool MessageRegistry::init() {
    addPolicies(getSharedPolicies());
    return true;
}

void MessageRegistry::addPolicies(const Policies& policies) { policies_ = policies; }

// A rule that names the displayed message wins at once; one without names is only remembered while
// the search goes on. For a new "help" over "language", the first rule sets SHOW_ABOVE, then the
// second names "language" and REPLACE is returned.
MessageRegistry::Policy MessageRegistry::getMessageAppearancePolicy(const std::string& newId,
                                                                    const std::string& displayedId) {
    Policy policy = defaultPolicy_;
    const auto entries = policies_.find(newId);
    if (!Assertion::make(entries != policies_.end())) return policy;

    for (const MessageRegistryPolicy& entry : entries->second) {
        const auto& ids = entry.relatedIds;
        if (std::find(ids.begin(), ids.end(), displayedId) != ids.end()) return entry.policy;
        if (ids.empty()) policy = entry.policy;
    }
    Assertion::make(policy != Policy::UNDEFINED);
    return policy;
}

// Asks from the top down, as stack does, but changes nothing. The first SHOW_ABOVE settles it,
// since messages further down are then not affected; REPLACE and SHOW_BELOW pass the question on
// to the next one down.
bool MessageRegistry::canDiplay(const std::string& id) {
    for (std::size_t i = displayed_.size(); i-- > 0;) {
        const Policy policy = getMessageAppearancePolicy(id, displayed_[i]->getName());
        if (policy == Policy::SHOW_ABOVE) return true;
        if (policy == Policy::BLOCKED) return false;
    }
    return true;
}

void MessageRegistry::display(DisplayBuilder& builder) {
    MessageRectangleLayer* message = builder.message;
    // Comes before all else, so that a refused message gets no parent, dimming or listener here.
    if (!Assertion::make(stack(message))) {
        layerhelper::helper()->cancelnextrollout();
        return;
    }

    if (!message->getParent()) getStage()->addChild(message);
    Node* parent = message->getParent();
    if (Node* dim = message->createDimLayer()) {
        parent->addChild(dim);
        dim->setCameraMask(parent->getCameraMask());
    }
    if (builder.disableRolloutTouch && builder.shakeWhenClickedOutside) message->addShakeWhenClickedOutside();
    Assertion::make(builder.disableRolloutTouch || !builder.swallowTouches);
    if (builder.swallowTouches) nodehelper::set(message)->swallowtouchesunder(-1);
    if (builder.disableRolloutTouch) layerhelper::set(message)->disablerollouttouch();

    const Size size = nodehelper::getscaledsize(message);
    const Vec2 middle = getMiddle(builder, size);
    nodehelper::set(message)->centerWithSize(parent)->x(nodehelper::vo.x + middle.x - size.width / 2);
    audiohelper::play("audio/whoosh" + std::to_string(uniformInt(1, 3)) + ".wav", false, true)->volume(0.25f);

    layerhelper::set(message)->addrolloutlistener([this, message] { displayed_.eraseObject(message); });
    // The height of the message's top edge at rest: a middle at 300 and a height of 200 give 400.
    // Moved down by that much, the whole message lies below the edge of the screen.
    const float distance = middle.y + size.height / 2;
    layerhelper::helper()->rollout({0, -1}, distance, distance, builder.rolloutOffset);
    // The cover is only as large as the message, so it suits one that lets the touches beside it
    // through.
    builder.swallowTouches ? answerAfter(message, ARRIVAL_SECONDS) : coverWhileItArrives(message);

    // All are numbered again, because the new one may have been put between others: three messages
    // get 300, 301 and 302.
    int z = FIRST_Z_ORDER;
    for (const auto& displayed : displayed_) displayed->setZOrder(z++);
}

Node* MessageRegistry::getStage() const { return Director::get().getRunningScene(); }

// Puts the message among those on screen, in place of those that it replaces. False when it may not appear.
bool MessageRegistry::stack(MessageRectangleLayer* message) {
    const MessageRectangleLayer* above = nullptr;  // the one right under the new message
    const MessageRectangleLayer* below = nullptr;  // the one right over it
    RefVector<MessageRectangleLayer> replaced;
    // Runs from the top down until there is a message to stand on. On the way below is
    // overwritten, so it ends as the lowest of those that must stay over the new message.
    for (std::size_t i = displayed_.size(); i-- > 0 && !above;) {
        switch (getMessageAppearancePolicy(message->getName(), displayed_[i]->getName())) {
            case Policy::SHOW_ABOVE:
                above = displayed_[i];
                break;
            case Policy::REPLACE:
                replaced.pushBack(displayed_[i]);
                break;
            case Policy::BLOCKED:
                // Nothing has been hidden yet, so a refusal leaves the screen as it was. That is
                // why replaced messages are only collected in this loop.
                return false;
            case Policy::SHOW_BELOW:
                below = displayed_[i];
                break;
            case Policy::UNDEFINED:
                break;
        }
    }
    // Others are on screen, and no rule gave the new one a place among them.
    if (!displayed_.empty() && !above && !below && replaced.empty()) return false;

    for (const auto& old : replaced) layerhelper::set(old)->hiderollout();

    const auto indexOf = [this](const MessageRectangleLayer* one) {
        return static_cast<std::size_t>(std::find(displayed_.begin(), displayed_.end(), one) - displayed_.begin());
    };
    // The place is looked up after the hiding, as the rollout listener takes messages out of the
    // list. With neither neighbour, indexOf(nullptr) gives the size, and the message goes on top.
    // For "language" over "game-over" and "help", "help" is replaced and the place is 0 + 1, right
    // over "game-over".
    displayed_.insert(above ? indexOf(above) + 1 : indexOf(below), message);
    return true;
}

// Where the message comes to rest, from the lower left corner of the screen.
Vec2 MessageRegistry::getMiddle(const DisplayBuilder& builder, const Size& size) const {
    const Size screen = nodehelper::vs;
    const float margin = getMargin();

    const Range<float> rows(margin, screen.height - margin);
    float y = rows.min + (rows.max - rows.min) * builder.verticalPosition;
    // The upper limit is applied last, so a message that is too tall keeps its top edge within the
    // margin. On a screen 800 high with a margin of 10, position 0 means 10, which a message 200
    // high raises to 110.
    y = std::min(std::max(y, rows.min + size.height / 2), rows.max - size.height / 2);

    const Range<float> columns(margin, screen.width - margin);
    float x = columns.min + (columns.max - columns.min) * builder.horizontalPosition;
    const float leftmost = columns.min + size.width / 2, rightmost = columns.max - size.width / 2;
    if (x < leftmost) {
        // On a screen 400 wide with a margin of 10, a message 500 wide has leftmost 260 and
        // rightmost 140. Position 0.5 means 200, which lies between them, and their mean is 200
        // again.
        x = x > rightmost ? (leftmost + rightmost) / 2 : leftmost;  // in the middle, when it is too wide
    } else {
        x = std::min(x, rightmost);
    }
    return {x, y};
}

void MessageRegistry::hide(const std::string& id) {
    if (MessageRectangleLayer* message = getDisplayedMessage(id)) layerhelper::set(message)->hiderollout();
}

void MessageRegistry::hideAll() {
    const RefVector<MessageRectangleLayer> messages = displayed_;  // each leaves the list as it goes
    for (const auto& message : messages) layerhelper::set(message)->hiderollout();
}

// Searches from the bottom, so of two messages with the same name the lower one is found, and hide
// takes that one.
MessageRectangleLayer* MessageRegistry::getDisplayedMessage(const std::string& id) {
    const auto named = [&](const auto& message) { return message->getName() == id; };
    const auto found = std::find_if(displayed_.begin(), displayed_.end(), named);
    return found == displayed_.end() ? nullptr : found->get();
}

}  // namespace common::modal
