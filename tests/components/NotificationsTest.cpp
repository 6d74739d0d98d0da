/*
 * Shows banners one at a time from a queue and records in one list how they ended. use() makes a
 * manager and registers the kind of banner that the tests need, which notes taps; show() builds a
 * request, adds a listener for its end and queues it. When a banner ends by tap, time or the loss
 * of its screen, the next waiting one moves up, and the tests compare the list and the current
 * request with that.
 */
#include "common/view/notifications/NotificationManager.h"
#include "tests/components/ComponentStage.h"

#include <gmock/gmock.h>

namespace {

using common::modal::NotificationManager;
using common::modal::NotificationRequest;
using engine::Node;
using engine::RefPtr;
using muvex::nodehelper;
using testing::ElementsAre;
using Style = NotificationManager::Style;

struct NotificationsTest : ComponentStage {
    NotificationsTest() : ComponentStage(notched()) { use({}); }
    void TearDown() override {
        manager = nullptr;
        ComponentStage::TearDown();
    }

    void use(const Style& style) {
        // A new manager has no kinds registered yet, so "news" is added again each time.
        manager = NotificationManager::create(style);
        manager->registerNotification(
            "news", [this](NotificationRequest* request) { happened.push_back("tapped " + request->getMessage()); },
            [](NotificationRequest* request, Node* node) {
                NotificationManager::createButton(request, node, "achievementIcon.png", {}, request->getMessage());
            });
    }
    RefPtr<NotificationRequest> show(const std::string& text, float seconds, Node* parent = nullptr) {
        const RefPtr request(manager->createRequest("news", seconds, text, parent ? parent : scene));
        // Added before show(), so that no end is missed. It hears of a tap, of time running out
        // and of a cancel alike.
        request->addCancelListener([this](auto* ended) { happened.push_back("ended " + ended->getMessage()); });
        manager->show(request);
        return request;
    }

    RefPtr<NotificationManager> manager;
    std::vector<std::string> happened;
};

TEST_F(NotificationsTest, OneWithoutATimeStaysAndThoseThatWaitCanBeWithdrawn) {
    const auto first = show("a", 0), second = show("b", 1), third = show("c", 1);
    wait(5);
    second->cancel();
    EXPECT_EQ(manager->getCurrent(), first.get());

    // The first tap ends the banner at once; the second must neither count again nor hit the one
    // that moves up.
    for (int i = 0; i < 2; ++i) run.tap(middleOf(first->getLayer()));
    EXPECT_EQ(manager->getCurrent(), third.get());
    wait(1.5f);
    EXPECT_THAT(happened, ElementsAre("ended b", "tapped a", "ended a", "ended c"));
    EXPECT_FALSE(scene->getChildByName("notification"));
}

TEST_F(NotificationsTest, WhenAllAreCancelledThoseThatWaitNeverComeIn) {
    const auto first = show("a", 0), second = show("b", 1), third = show("c", 1);
    manager->cancelAll();
    // The waiting ones end first, from the back, so none of them moves up when the shown one goes.
    EXPECT_THAT(happened, ElementsAre("ended c", "ended b", "ended a"));
    EXPECT_FALSE(second->getLayer()->getParent() || third->getLayer()->getParent());
    EXPECT_FALSE(manager->getCurrent());
}

TEST_F(NotificationsTest, ComeFromOutOfSightAndRestCentredBelowTheNotch) {
    const struct {
        Style style;
        // A banner is 38 high before scaling. The third case sets no gap and gets a quarter of the
        // scaled height, 38 * 0.8 / 4 = 7.6.
        float gap;
    } cases[] = {{{}, 10}, {{.gap = 5}, 5}, {{.entrance = Style::Entrance::Drop, .scale = 0.8f}, 38 * 0.8f / 4}};
    const engine::Rect safe = muvex::view::getVisibleRect(false), visible = muvex::view::getVisibleRect(true);
    for (const auto& [style, gap] : cases) {
        for (Node* parent : {static_cast<Node*>(scene), addScreenLayer()}) {
            use(style);
            Node* banner = show("a", 0, parent)->getLayer();
            const float half = 19 * style.scale;
            // At first the banner's lower edge lies on the upper edge of the screen, just out of
            // sight.
            EXPECT_NEAR(middleOf(banner).y - half, visible.origin.y + visible.size.height, 0.1f);
            wait(1);
            EXPECT_NEAR(middleOf(banner).x, safe.getCenter().x, 0.1f);
            EXPECT_NEAR(middleOf(banner).y + half + gap, safe.origin.y + safe.size.height, 0.1f);
            manager->cancel();
        }
    }
}

TEST_F(NotificationsTest, LongTextsAndTallIconsFit) {
    use({.look = {.iconMaxHeight = 0.5f}});
    Node* banner = show(std::string(90, 'w'), 0)->getLayer();
    const auto part = [&](const char* name) { return nodehelper::set(banner)->findChild(name, true); };
    EXPECT_NEAR(nodehelper::width(part("text")), 0.82f * 0.9f * nodehelper::vs.width - 20, 0.1f);
    // The icon may take half of the banner's height of 38, which is 19.
    EXPECT_NEAR(nodehelper::height(part("icon")), 19, 0.1f);
}

TEST_F(NotificationsTest, OneThatLeftWithItsScreenHoldsNobodyUp) {
    Node* screen = addScreenLayer();
    show("a", 0, screen);
    show("b", 0, screen);
    const auto last = show("c", 0);
    wait(1);
    // Takes away the banner on show and the one waiting for the same screen. Both count as ended,
    // and the third comes in on its own parent.
    screen->removeFromParent();
    wait(1);
    EXPECT_EQ(manager->getCurrent(), last.get());
    EXPECT_THAT(happened, ElementsAre("ended a", "ended b"));
}

TEST_F(NotificationsTest, ABannerMayOutliveItsManager) {
    const Node* banner = show("a", 0)->getLayer();
    wait(1);
    // The banner's callbacks have to work without the manager, down to the report of its end.
    manager = nullptr;
    wait(1);
    run.tap(middleOf(banner));
    wait(1);
    EXPECT_THAT(happened, ElementsAre("tapped a", "ended a"));
}

}  // namespace
