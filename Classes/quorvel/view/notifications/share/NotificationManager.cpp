/*
 * Puts invitations to outside pages at the foot of the gameplay scene, one at a time. The manager
 * registers a Notification for each row of INVITATIONS; tryShow() retires the last request, picks
 * a notification and makes a NotificationRequest for it. notify() draws on the request's layer and
 * rolls it out. A tap ends in onTap(), which disables or performs, then cancels; once cancelled_
 * is set, rollout(), performAction() and cancel() do nothing more.
 */
#include "quorvel/view/notifications/share/NotificationManager.h"

#include "common/services/ServiceSettings.h"
#include "engine/input/Touch.h"
#include "muvex/utils/persistencehelper.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "muvex/utils/stringhelper.h"
#include "quorvel/model/progress/AppSession.h"
#include "quorvel/view/QRVGameplayScene.h"
#include "quorvel/view/Running.h"
#include "quorvel/view/flow/OutsideWorld.h"
#include "quorvel/view/notifications/BannerLook.h"

namespace quorvel::share {

using namespace engine;
using namespace muvex;

namespace {

constexpr float CROSS_WIDTH = 0.13f;

struct Appeal {
    const char* name;  // also the key of its text
    void (OutsideWorld::*action)();
    const char* page;  // the setting with its address
    int color;
    const char* icon;
};
constexpr Appeal INVITATIONS[] = {
    {"twitter", &OutsideWorld::goToTwitter, "TwitterPage", 0x439CD6, "notifTwitter.png"},
    {"fb", &OutsideWorld::goToFb, "FacebookPage", 0x27AAE1, "notifFbLike.png"},
    {"rate", &OutsideWorld::goToAppPage, "StorePage", 0xE7C476, "notifHeart.png"},
};

void onTap(NotificationRequest* request, Node* button) {
    // What the tap sets off may drop the manager's reference; this one lasts to the end of the
    // function.
    const RefPtr<NotificationRequest> self(request);
    const float x = button->convertToNodeSpace(buttonhelper::getEndTouch()->getLocation()).x;
    // True right of 80 percent of the width, so beyond 240 on a button of 300: a wider zone than
    // the cross has.
    if (x / button->getContentSize().width - 0.5f > 0.3f) {
        request->disable();
    } else {
        request->performAction();
    }
    // Closes the banner after disable(); after performAction() it finds the request cancelled and
    // returns.
    request->cancel();
}

void draw(const Appeal& invitation, NotificationRequest* request, Node* layer) {
    common::NotificationBanner banner(BANNER_LOOK, layer,
                                      [request, layer] { onTap(request, layer->getChildByName("banner")); });
    Node* button = banner.getButton();
    button->setName("banner");
    const auto color = [](int hex) { return colorhelper::from(hex)->get3B(); };
    banner.addLeftEnd({0.18f, invitation.icon, 0.45f, color(invitation.color)});
    banner.addRightEnd({CROSS_WIDTH, "notifCross.png", 0.4f, color(0x7B8693)});
    // The text sits midway between the ends: from 0.18 to 1 - 0.13 = 0.87 the middle is 0.525.
    banner.addText(stringhelper::get("notification", invitation.name), 0.525f,
                   0.64f * button->getContentSize().width - 5);

    // One round takes 2.1 seconds. skewto() returns to 0, so the tilts do not add up.
    auto* wobble = actionhelper::newaction()->forever()->sequence()->skewby(0.1f, 3, 3)->skewto(1, 0, 0);
    wobble->easeelasticout()->delay(1)->end()->end()->run(button);
}

}  // namespace

Notification::Notification()
    : Invitation({AppSession::ShareNotificationCountdown, AppSession::ShareNotificationFrequency}) {}

void Notification::init(int id, std::function<void()> action, Draw draw, int frequency,
                        std::function<bool()> isAllowed) {
    id_ = id;
    action_ = std::move(action);
    draw_ = std::move(draw);
    isAllowed_ = std::move(isAllowed);
    frequency_ = frequency;
    restore();
}

void Notification::notify(NotificationRequest* request) {
    drawOn(request, request->getLayer());
    request->rollout();
}

NotificationRequest* NotificationRequest::create(Notification* notification, Node* parent) {
    auto* request = autoreleased(new NotificationRequest);
    request->notification_ = notification;
    request->parent_ = parent;
    request->layer_ = engine::Layer::create();
    request->layer_->setAnchorPoint({0, 0});
    return request;
}

// It belongs to the playing scene, whatever asked for it.
void NotificationRequest::rollout() {
    if (cancelled_) return;
    auto* scene = running::scene();
    nodehelper::set(layer_)->zorder(400)->add(scene)->centerWithSize(scene);
    // A layer 60 high over an ad of 50 travels 60 + 10 + 50 = 120 units.
    const float height = layer_->getContentSize().height + 10 + scene->getBottomBannerAdHeight();
    layerhelper::set(layer_)->disablerollouttouch();
    layerhelper::helper()->rollout({0, -1}, height, height, Vec2() - scene->getPosition());
}

void NotificationRequest::performAction() {
    if (cancelled_) return;
    // Comes before cancel(), whose flag keeps a second tap from acting again.
    notification_->performAction();
    cancel();
}

void NotificationRequest::cancel() {
    if (cancelled_) return;
    cancelled_ = true;
    buttonhelper::disableChildButtons(layer_);
    layerhelper::set(layer_)->hiderollout();
}

NotificationManager* NotificationManager::getInstance() {
    static const RefPtr<NotificationManager> instance = [] {
        auto* manager = autoreleased(new NotificationManager);
        manager->init();
        return RefPtr<NotificationManager>(manager);
    }();
    return instance;
}

void NotificationManager::init() {
    // The functions hold references to the table's rows, which last as long as the program. An
    // invitation whose page is not in the settings is not allowed.
    for (const Appeal& invitation : INVITATIONS) {
        registerNotification(
            invitation.name, [&invitation] { (flow::outside()->*invitation.action)(); },
            [&invitation](NotificationRequest* request, Node* node) { draw(invitation, request, node); }, 1,
            [&invitation] { return common::ServiceSettings::has(invitation.page); });
    }
}

int NotificationManager::registerNotification(const std::string&, std::function<void()> action, Notification::Draw draw,
                                              int frequency, std::function<bool()> isAllowed) {
    // The id is also the index, which tryShow() relies on, so entries must not be removed or
    // reordered.
    const int id = static_cast<int>(notifications_.size());
    auto* notification = autoreleased(new Notification);
    notification->init(id, std::move(action), std::move(draw), frequency, std::move(isAllowed));
    notifications_.pushBack(notification);
    return id;
}

bool NotificationManager::tryShow(Node* parent, int index) {
    // Counts on every call, even one that shows nothing.
    incrementNotficationCountdown();
    if (const auto last = std::exchange(current_, nullptr)) {
        last->getNotification()->reset();
        last->cancel();
    }
    // With three registered, 3 gives false. A negative index picks among the ready ones, while 0
    // to 2 takes that one, ready or not. True does not mean that a banner came.
    if (index >= static_cast<int>(notifications_.size())) return false;
    Notification* notification = index < 0
                                     ? Notification::chooseRarest(notifications_, std::mem_fn(&Notification::isReady))
                                     : notifications_[static_cast<std::size_t>(index)];
    if (!notification) return true;
    current_ = NotificationRequest::create(notification, parent);
    current_->make();
    return true;
}

void NotificationManager::incrementNotficationCountdown() {
    for (const auto& notification : notifications_) notification->incrementNotficationCountdown();
}

void NotificationManager::increaseGameCount() {
    incrementNotficationCountdown();
    persistencehelper::flush();
}

void NotificationManager::cancel() {
    // current_ stays, so that the next tryShow() still resets its notification.
    if (current_) current_->cancel();
}

}  // namespace quorvel::share
