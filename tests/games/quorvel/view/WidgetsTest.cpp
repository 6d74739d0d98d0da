/*
 * Sets texts and drags a banner faster than the animations can follow, then checks what is left on
 * screen. Titles and lines are read through their visible child labels, a given number of frames
 * after each change. The banner is judged by the position of the panel it sits on.
 */
#include "engine/scene/Label.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "quorvel/view/chapters/BannerWidget.h"
#include "quorvel/view/chapters/TransitionTitleLabel.h"
#include "quorvel/view/chapters/TransitionTitleSubLabel.h"
#include "tests/muvex/MeasuredStage.h"

#include <gmock/gmock.h>

namespace quorvel {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

struct Widgets : MeasuredStage {
    Widgets() : MeasuredStage({.assets = {TEST_ASSETS "/quorvel", TEST_ASSETS "/shared"}}) {
        muvex::nodehelper::defaultscale9def("small", "scale9Small.png", 1 / 3.0f);
        muvex::nodehelper::defaultscale9def("glow", "scale9Glow.png", 1 / 3.0f);
    }

    template <class Widget>
    Widget* add() {
        auto* widget = engine::autoreleased(new Widget);
        widget->init();
        scene->addChild(widget);
        return widget;
    }
    // What of a title can be seen now.
    static std::vector<std::string> shown(engine::Node* title) {
        std::vector<std::string> texts;
        for (const auto& child : title->getChildren()) {
            // The cast isn't checked, so this suits a title whose visible children are labels and
            // nothing else.
            if (child->isVisible()) texts.push_back(static_cast<engine::Label*>(child.get())->getString());
        }
        return texts;
    }
};

}  // namespace

TEST_F(Widgets, TitlesChangeOneAfterTheOther) {
    auto* title = add<TransitionTitleLabel>();
    title->setText("One");
    run.frames(5);
    title->setText("Two");
    EXPECT_THAT(shown(title), ElementsAre("One", "Two")) << "the new one drops in at once";
    title->setText("Three");
    // One text waits at a time: "Four" takes the place of "Three", which therefore is never seen.
    title->setText("Four");
    EXPECT_THAT(shown(title), ElementsAre("One", "Two"));
    run.frames(120);
    EXPECT_THAT(shown(title), ElementsAre("Four"));
    title->clearText();
    run.frames(60);
    // A cleared title still has one visible label, with an empty text; an emptied line in the next
    // test has none.
    EXPECT_THAT(shown(title), ElementsAre(""));
}

TEST_F(Widgets, LinesFadeIntoTheLatestText) {
    auto* line = add<TransitionTitleSubLabel>();
    // The first text shows at once and the next two come during its time, so "2/20" is passed
    // over.
    for (const char* text : {"1/20", "2/20", "3/20"}) line->setText(text);
    run.frames(5);
    EXPECT_THAT(shown(line), ElementsAre("1/20"));
    run.frames(60);
    EXPECT_THAT(shown(line), ElementsAre("3/20"));
    line->setText("");
    run.frames(60);
    EXPECT_THAT(shown(line), IsEmpty());
    line->setText("4/20");
    EXPECT_THAT(shown(line), ElementsAre("4/20"));
    run.frames(60);
    line->setText("5/20");
    run.frames(5);
    line->setText("4/20");  // back while it fades
    run.frames(60);
    EXPECT_THAT(shown(line), ElementsAre("4/20"));
}

TEST_F(Widgets, TheBannersPanelFollowsAFingerBetweenItsRestingPlaces) {
    auto* banner = add<BannerWidget>();
    banner->moveTo({0, 100});  // on no panel: harmless
    auto* panel = engine::Node::create();
    scene->addChild(panel);
    // A drag moves the banner's parent, so the banner needs a panel of its own in place of the
    // scene.
    banner->removeFromParent(false);
    panel->addChild(banner);

    struct Case {
        float from, by, to;
    };
    // The panel moves with the finger but stays between -90 and 0: -90 and 200 more ends at 0. One
    // that starts above 0 can't go higher than its start, yet may come down, so 40 less 20 gives
    // 20.
    for (const Case& drag : {Case{-90, 30, -60}, Case{-90, 200, 0}, Case{-90, -30, -90}, Case{-30, -100, -90},
                             Case{40, 20, 40}, Case{40, -20, 20}}) {
        panel->setPositionY(drag.from);
        run.press({160, 240});
        run.move({160, 240 + drag.by}, 3);
        run.release();
        run.frames(2);
        EXPECT_NEAR(panel->getPositionY(), drag.to, 0.01f) << "from " << drag.from << " by " << drag.by;
    }
    panel->setPositionY(40);
    banner->capPosition();
    EXPECT_EQ(panel->getPositionY(), 0);
    // Hiding starts from a place between the two ends, and within 40 frames the panel is back at
    // 0.
    panel->setPositionY(-60);
    banner->hide();
    run.frames(40);
    EXPECT_EQ(panel->getPositionY(), 0);
}

}  // namespace quorvel
