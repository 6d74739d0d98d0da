/*
 * Shows a short hint through the shared message registry and takes it away after a delay, with ID
 * tying the showing and the hiding together.
 */
#include "sklenta/view/screens/StartMessage.h"

#include "common/model/modal/MessageRegistry.h"
#include "common/view/MessageRectangleLayer.h"
#include "common/view/OnStage.h"
#include "sklenta/view/Masks.h"

namespace sklenta::view {

void StartMessage::show(engine::Node* ui) {
    using common::modal::MessageRegistry;
    constexpr float SECONDS = 2.2f;

    auto* registry = MessageRegistry::getInstance();
    registry->setDefaultPolicy(MessageRegistry::Policy::REPLACE);
    // Asked before the box is built, so a refusal leaves the interface node untouched.
    if (!registry->canDiplay(ID)) return;

    auto* box = engine::autoreleased(new common::MessageRectangleLayer);
    box->setMessage("Off we go", "The car knows the way. In sharp bends, hold a finger down to brake.");
    box->setDim(0.5f);
    box->init();
    // The box bears the same ID that canDiplay() and hide() pass to the registry, so change them
    // together.
    box->setName(ID);
    ui->addChild(box);

    common::modal::DisplayBuilder builder;
    builder.message = box;
    builder.disableRolloutTouch = builder.shakeWhenClickedOutside = false;
    registry->display(builder);
    ui->setCameraMask(INTERFACE);
    common::callLater(box, SECONDS, hide);
}

void StartMessage::hide() { common::modal::MessageRegistry::getInstance()->hide(ID); }

}  // namespace sklenta::view
