#include "dranbe/view/hud/BoostButton.h"

#include "common/view/buttons/Allure.h"
#include "dranbe/Mvc.h"
#include "dranbe/model/Model.h"
#include "dranbe/model/level/Level.h"
#include "dranbe/view/Flow.h"
#include "dranbe/view/effects/Sparkles.h"
#include "muvex/utils/TimerUtils.h"
#include "muvex/utils/render/SpriteUtils.h"

namespace dranbe::view {

using namespace engine;
using namespace muvex;

using model::BoostType;

const char* BoostButton::getImage(BoostType type) {
    constexpr const char* IMAGES[] = {"boost/fireButton.png", "boost/snowButton.png", "boost/bubbleButton.png"};
    return IMAGES[static_cast<int>(type)];
}

Node* BoostButton::createBoostButtonNode(float width, BoostType type, bool decorated) {
    Node* button = spritehelper::newsprite(getImage(type))->stw(width)->get();
    if (decorated && type == BoostType::Bubble) {
        spritehelper::newsprite("boost/bubble.png")->add(button)->stwparentaware(1.1f * width)->center(nullptr);
    } else if (decorated && type == BoostType::Freeze) {
        spritehelper::newsprite("boost/winterHat.png")->add(button)->stwparentaware(0.65f * width);
        spritehelper::helper()->anchor({0.5f, 0})->rot(15)->posrparent({0.55f, 0.75f});
        addSnowflakeEffect(button, true);
    }

    common::beckon(button);
    addSparkleEffect(button, true);

    const auto showCount = [=](muvex::Event*) {
        common::showStock(button, width, Mvc::model()->getBoost(type)->getCount());
    };
    showCount(nullptr);
    nodehelper::set(button)->registerEventListener(model::Boost::EVENT_BOOST_COUNT_CHANGED, showCount,
                                                   [button] { return button->isRunning(); });
    return button;
}

void BoostButton::press(BoostType type) {
    model::Boost* boost = Mvc::model()->getBoost(type);
    if (boost->getCount() > 0) {
        if (model::Level* level = Mvc::model()->getLevel()) level->activateBoost(type);
        return;
    }
    // Testers get ten by holding it for 15 to 30 seconds.
    const std::int64_t began = buttonhelper::getBeginTouchTimestampMillis();
    const std::int64_t held = began == 0 ? 0 : timehelper::getActiveMillis() - began;
    if (held <= 15'000) return flow()->createBoostOptionsScene(type);
    if (held > 30'000) return;
    flow()->addVideoAdMonitor();
    boost->addCount(10);
}

}  // namespace dranbe::view
