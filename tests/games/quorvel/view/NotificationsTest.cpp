/*
 * Checks two ways of showing notifications in turn: requests shown by a manager, where one waits
 * for the other, and a panel with a queue in which each entry has its own time. Both tests let the
 * run go on for set spans and then ask what is still there, so the waits are chosen to fall
 * between the moments at which something changes.
 */
#include "common/view/notifications/NotificationManager.h"
#include "engine/render/SpriteFrame.h"
#include "muvex/utils/TimerUtils.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "quorvel/view/notifications/BannerLook.h"
#include "quorvel/view/notifications/NotificationPanel.h"
#include "tests/Picture.h"
#include "tests/muvex/MeasuredStage.h"

namespace quorvel {
namespace {

class Notifications : public MeasuredStage {
protected:
    // The sheets, the font and the scalable picture are set up before a test draws a banner, as
    // the toast is compared with a stored picture.
    Notifications() : MeasuredStage({.assets = {TEST_ASSETS "/quorvel", TEST_ASSETS "/shared"}}) {
        for (const char* sheet : {"spritesheets/illustrator0.plist", "spritesheets/illustrator1.plist"})
            engine::SpriteFrameCache::get().addSheet(sheet);
        muvex::labelhelper::defaultfont("Exo2-Light");
        muvex::nodehelper::defaultscale9def("big", "scale9Medium.png", 1 / 3.0f);
    }
};

TEST_F(Notifications, DropInOneAfterTheOther) {
    using namespace common::modal;
    const engine::RefPtr manager(NotificationManager::create({.look = BANNER_LOOK}));
    int taps = 0;
    const auto draw = [](NotificationRequest* request, engine::Node* node) {
        NotificationManager::createButton(request, node, "achievementIcon.png", {99, 183, 111}, request->getMessage());
    };
    const int id = manager->registerNotification(
        "praise", [&](auto*) { ++taps; }, draw);
    EXPECT_EQ(id + 1, manager->registerNotification("other", nullptr, draw));
    // Holds a reference to each request, so that it can still be asked for its state after the
    // manager has dropped it.
    const auto ask = [&](const char* text) { return engine::RefPtr(manager->createRequest("praise", 3, text, scene)); };
    const auto first = ask("Ten levels without a hint"), second = ask("Second"), third = ask("Third");
    EXPECT_TRUE(manager->show(first));
    // False means that the request has to wait, not that it is lost: the second one appears once
    // the first has gone.
    EXPECT_FALSE(manager->show(second));
    EXPECT_FALSE(manager->show(third));
    wait(1);
    expectPicture(run.picture(), "toast");
    EXPECT_FALSE(second->getLayer()->getParent());

    // 1 + 2.5 = 3.5 seconds have passed since the first was shown with a time of 3, so the second
    // has taken its place.
    wait(2.5f);
    EXPECT_TRUE(first->isCancelled());
    EXPECT_TRUE(second->getLayer()->getParent());
    run.tap({160, 450});
    run.frames(2);
    EXPECT_EQ(taps, 1);
    EXPECT_TRUE(second->isCancelled());
    EXPECT_FALSE(third->isCancelled());

    // The third was next in line after the tap; cancelling ends it too. The wait afterwards is
    // longer than its 3 seconds, and the count of taps must not move.
    manager->cancel();
    EXPECT_TRUE(third->isCancelled());
    manager->cancel();  // nothing left
    wait(4);
    EXPECT_EQ(taps, 1);

    run.allowError("no message of the kind \"strange\"");
    EXPECT_FALSE(manager->show(manager->createRequest("strange", 1, "", scene)));
}

TEST_F(Notifications, ThePanelShowsEachForItsOwnTime) {
    run.allowError("notificationbanner");
    auto* panel = engine::autoreleased(new NotificationPanel);
    panel->init();
    scene->addChild(panel);
    const auto make = [](int id, float seconds) {
        auto* notification = engine::autoreleased(new Notification);
        notification->id = id;
        notification->duration = seconds;
        return notification;
    };
    // Each id is also its time in seconds, so the first is due to go after about 1 second and the
    // fourth stays for 4.
    for (int id : {1, 2, 3, 4}) panel->notify(make(id, static_cast<float>(id)), false);
    panel->notify(make(5, 0), true);
    EXPECT_TRUE(panel->cancel(3));
    EXPECT_FALSE(panel->cancel(3));
    EXPECT_FALSE(panel->contains(3));

    EXPECT_TRUE(panel->contains(1));
    wait(1.7f);
    EXPECT_FALSE(panel->contains(1));
    wait(1.5f);
    // 1.7 + 1.5 = 3.2 seconds in, the second is still up. The third was cancelled above, so the
    // fourth follows.
    EXPECT_TRUE(panel->cancel(2));  // while it is shown: the next one comes at once, and stays its whole time
    wait(0.6f);
    EXPECT_FALSE(panel->contains(2));
    wait(3.8f);
    // 0.6 + 3.8 = 4.4 seconds after the second was cancelled the fourth is still there, and at 5.2
    // it has gone: its 4 seconds began only when its turn came.
    EXPECT_TRUE(panel->contains(4));
    wait(0.8f);
    EXPECT_FALSE(panel->contains(4));

    // Another one with the flag set takes the place of the fifth, which had been given the same
    // way.
    panel->notify(make(6, 0), true);
    EXPECT_FALSE(panel->contains(5));
    panel->cancelAll();
    EXPECT_FALSE(panel->contains(6));
}

}  // namespace
}  // namespace quorvel
