/*
 * Builds the strip for one invitation, rolls it onto the running scene and takes it away again.
 * The strip exists from creation on but joins the scene only in rollout(), so an invitation can
 * fill it at leisure. A tap on the box, a tap on the cross and the owner can all end the showing.
 * They meet in cancel(), whose flag also blocks a late rollout() or action.
 */
#include "vashtel/view/prompts/ShareNotificationRequest.h"

#include "common/view/OnStage.h"
#include "vashtel/view/Running.h"
#include "vashtel/view/VSHGameplayScene.h"

namespace vashtel {

ShareNotificationRequest* ShareNotificationRequest::create(ShareNotification* notification) {
    auto* request = engine::autoreleased(new ShareNotificationRequest);
    request->notification_ = notification;
    request->buildStrip();
    return request;
}

void ShareNotificationRequest::buildStrip() {
    const Size size(nodehelper::vs.width, 40);
    layer_ = layerhelper::newlayer()->name("prompt")->size(size)->anchor({0, 0})->getlayer();
    Node* box = nodehelper::newscale9sprite()
                    ->name("promptButton")
                    ->size(size)
                    ->color(dress::palette().panelColor)
                    ->add(layer_)
                    ->center(nullptr)
                    ->get();
    spritehelper::newsprite("widgets/buttons/play.png")->stw(25)->add(layer_)->offsetto(box, {-10, 0}, {1, 0});
    buttonhelper::set(box)
        ->callback([this] { performAction(); })
        ->touchareascale(1)
        ->disableonclick(true)
        ->setsimplepopout();

    // A bare node carries disc and cross so that they make one button. It lies above the box, or
    // the box would cover it.
    Node* cross =
        nodehelper::set(Node::create())->name("neverShowAgain")->size({20, 20})->anchor({0.5f, 0.5f})->zorder(2)->get();
    nodehelper::set(cross)->add(layer_)->posrparent({0.1f, 1});
    spritehelper::newsprite("ui/disc.png")->color(194, 95, 95)->stw(20)->add(cross)->center(nullptr);
    spritehelper::newsprite("ui/cross.png")->stw(6)->add(cross)->center(nullptr);
    auto* tap = buttonhelper::set(cross)->callback([this] {
        cancel();
        notification_->disable();
    });
    // The touch area is three times the 20 of the disc, so a finger can hit it.
    tap->touchareascale(3)->disableonclick(true)->setsimplepopout();
}

void ShareNotificationRequest::rollout() {
    // An invitation that waits for a picture may get here after the strip was cancelled.
    if (cancelled_) return;
    running::scene()->hideMessage();  // which stands in the same place
    // A strip 40 high travels 50.
    const float distance = layer_->getContentSize().height + 10;
    nodehelper::set(layer_)->zorder(level::STRIP)->add(running::scene())->centerWithSize(running::scene());
    layerhelper::set(layer_)->disablerollouttouch()->rollout({0, -1}, distance, distance, {});
}

void ShareNotificationRequest::performAction() {
    if (cancelled_) return;
    // The action runs first; cancel() would already have set the flag and begun to hide the strip.
    notification_->performAction();
    cancel();
}

void ShareNotificationRequest::cancel() {
    // Only the first call goes on. Input stops at once, while the strip is still rolling away.
    if (std::exchange(cancelled_, true)) return;
    common::stopInput(layer_);
    layerhelper::set(layer_)->hiderollout();
}

}  // namespace vashtel
