#include "dranbe/view/hud/BoostButton.h"

#include "dranbe/Mvc.h"
#include "dranbe/model/Model.h"
#include "dranbe/model/level/Level.h"
#include "dranbe/view/Flow.h"
#include "dranbe/view/effects/Sparkles.h"
#include "engine/scene/Label.h"
#include "engine/scene/Sprite.h"
#include "muvex/utils/TimerUtils.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"

namespace dranbe::view {

using namespace engine;
using namespace muvex;

using model::BoostType;

namespace {

void showBoostCount(Node* button, float width, BoostType type) {
    for (const char* name : {"boostCountCircle", "boostCountLabel"}) {
        if (Node* old = button->getChildByName(name)) old->removeFromParent();
    }
    const int count = Mvc::model()->getBoost(type)->getCount();
    if (count == 0) return;
    spritehelper::newsprite("circle.png")->name("boostCountCircle")->color(0xE0323F)->add(button);
    spritehelper::helper()->stwparentaware(width * 12 / 50)->posrparent({0.8f, 0.8f});
    labelhelper::font("GameSans-Bold")
        ->color(ColorRgb::WHITE)
        ->newlabel(20, std::to_string(count))
        ->name("boostCountLabel");
    labelhelper::helper()->add(button)->sthparentaware(width * 10 / 50)->posrparent({0.8f, 0.8f});
}

}  // namespace

const char* BoostButton::getImage(BoostType type) {
    constexpr const char* images[] = {"boost/fireButton.png", "boost/snowButton.png", "boost/bubbleButton.png"};
    return images[static_cast<int>(type)];
}

Node* BoostButton::createBoostButtonNode(float width, BoostType type, bool decorated) {
    Node* button = spritehelper::newsprite(getImage(type))->stw(width)->opacity(0)->get();
    if (decorated && type == BoostType::Bubble) {
        spritehelper::newsprite("boost/bubble.png")->add(button)->stwparentaware(1.1f * width)->center(nullptr);
    } else if (decorated && type == BoostType::Freeze) {
        spritehelper::newsprite("boost/winterHat.png")->add(button)->stwparentaware(0.65f * width);
        spritehelper::helper()->anchor({0.5f, 0})->rot(15)->posrparent({0.55f, 0.75f});
        addSnowflakeEffect(button, true);
    }

    const float scale = button->getScale();
    actionhelper::newaction()->fadein(0.25f)->run(button);
    actionhelper::newaction()->forever()->sequence()->moveby(1, Vec2(0, 5))->easesinein();
    actionhelper::helper()->moveby(0.5f, Vec2(0, -5))->easesineinout()->end()->end()->run(button);
    actionhelper::newaction()->forever()->sequence()->scaleto(0.5f, 1.05f * scale)->easesinein();
    actionhelper::helper()->scaleto(0.5f, scale)->easesineout()->end()->end()->run(button);
    addSparkleEffect(button, true);

    showBoostCount(button, width, type);
    nodehelper::set(button)->registerEventListener(
        model::Boost::EVENT_BOOST_COUNT_CHANGED, [=](muvex::Event*) { showBoostCount(button, width, type); },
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
