#include "common/view/screens/Arrival.h"

#include "common/view/screens/AnyTouch.h"
#include "engine/base/Clock.h"
#include "engine/scene/Node.h"
#include "muvex/controller/input/BackKey.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/nodehelper.h"

namespace common {

namespace {

constexpr int LEAVE_TAG = 1;
constexpr float REST = 0.35f;  // seconds
constexpr float LONGEST_REST = 0.8f;

engine::Node* addShield(engine::Node* screen) {
    constexpr int IN_FRONT = 1'000'000;
    engine::Node* shield = engine::Node::create();
    muvex::nodehelper::set(shield)->name("arriving")->zorder(IN_FRONT)->add(screen);
    muvex::backkey::waits(shield);
    return shield;
}

void removeAfter(engine::Node* shield, float seconds, int tag) {
    muvex::actionhelper::newaction()->sequence()->delay(seconds)->removeself()->end()->tag(tag)->run(shield);
}

}  // namespace

void answerAfter(engine::Node* screen, float seconds) {
    engine::Node* shield = addShield(screen);
    muvex::nodehelper::set(shield)->swallowalltouches();
    removeAfter(shield, seconds, LEAVE_TAG);
}

void answerAfterRest(engine::Node* screen, float seconds) {
    engine::Node* shield = addShield(screen);
    const int64_t arrival = engine::Clock::millis() + static_cast<int64_t>(seconds * 1000);
    takeTouches(shield, [shield, arrival] {
        const float left = static_cast<float>(arrival - engine::Clock::millis()) / 1000;
        shield->stopActionByTag(LEAVE_TAG);
        removeAfter(shield, std::max(left, REST), LEAVE_TAG);
    });
    removeAfter(shield, seconds, LEAVE_TAG);
    removeAfter(shield, seconds + LONGEST_REST, LEAVE_TAG + 1);
}

}  // namespace common
