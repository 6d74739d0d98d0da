/*
 * Loads the settings panel, places it under the visible area and lifts the scene so that it comes
 * into view. The labels get their translated texts, and the slider is tied to the stored
 * sensitivity. During a drag the value waits in pendingSensitivity_; the end of the drag stores it
 * and resets the board's input.
 */
#include "quorvel/view/screens/options/SettingsLayer.h"

#include "engine/scene/Label.h"
#include "engine/ui/CheckBox.h"
#include "engine/ui/LayoutFile.h"
#include "engine/ui/Slider.h"
#include "muvex/utils/VisibleRect.h"
#include "muvex/utils/persistencehelper.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/labelhelper.h"
#include "muvex/utils/render/nodehelper.h"
#include "muvex/utils/stringhelper.h"
#include "quorvel/model/progress/AppSession.h"
#include "quorvel/view/QRVGameplayScene.h"
#include "quorvel/view/Running.h"
#include "quorvel/view/flow/ScreenFlow.h"

namespace quorvel {

using muvex::persistencehelper;

namespace {

constexpr float RISE = 150;  // units

void resetBoardInput() { flow::screens()->resetBoardInput(); }

template <class Part>
Part* find(const engine::Node* panel, const char* name) {
    // A missing panel, a missing child and a child of another type all give null, so the callers
    // skip that part and set up the rest.
    return panel ? dynamic_cast<Part*>(panel->getChildByName(name)) : nullptr;
}

}  // namespace

bool SettingsLayer::init() {
    GameplayLayer::init();
    engine::Node* root = engine::layoutfile::load("SettingsLayer.layout");
    // The layer then stays empty: the scene does not move and touches are not swallowed here.
    if (!root) return true;  // the log says why

    QRVGameplayScene* scene = running::scene();
    // Takes the scene's own shift out of the visible bottom. With the bottom at 0, the scene at 20
    // and a panel 150 high, the panel is placed at -20 - 150 = -170.
    const float bottom = muvex::VisibleRect::bottom().y - scene->getPositionY();
    root->setPositionY(bottom - root->getContentSize().height);
    addChild(root);
    muvex::nodehelper::set(this)->swallowalltouches();
    muvex::actionhelper::newaction()->moveby(1, engine::Vec2(0, RISE))->easeelasticout()->run(scene);

    const engine::Node* panel = root->getChildByName("panel");
    const auto translate = [panel](const char* name, const std::string& text) {
        if (auto* label = find<engine::Label>(panel, name))
            muvex::labelhelper::set(label)->settext(text)->scaleToMaxWidth(180);
    };
    translate("sensitivity_text", muvex::stringhelper::get("paused", "sensitivity"));
    translate("swipeDown_text", muvex::stringhelper::get("level", "swipe-down"));
    if (auto* sensitivity = find<engine::Slider>(panel, "sensitivity_slider")) connect(sensitivity);
    if (auto* swipeDown = find<engine::CheckBox>(panel, "swipeDown_cb")) {
        swipeDown->setOnChanged([](bool) { resetBoardInput(); });
    }
    return true;
}

void SettingsLayer::connect(engine::Slider* sensitivity) {
    // The stored value goes in before the callbacks are set, so it does not count as a change by
    // the player.
    sensitivity->setPercent(persistencehelper::key(AppSession::MoveSensitivity)->getint());
    sensitivity->setOnDragBegan([this] { pendingSensitivity_ = -1; });
    sensitivity->setOnChanged([this](int percent) { pendingSensitivity_ = percent; });
    sensitivity->setOnDragEnded([this] {
        // The drag began with -1, so a drag that changed nothing neither writes nor resets.
        if (pendingSensitivity_ < 0) return;
        // Stored before the reset, so the new value is in place when the input is set up again.
        persistencehelper::key(AppSession::MoveSensitivity)->setint(pendingSensitivity_);
        resetBoardInput();
    });
}

}  // namespace quorvel
