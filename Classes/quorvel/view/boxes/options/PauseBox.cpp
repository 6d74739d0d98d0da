/*
 * Builds and opens the pause panel, whose lower rows depend on the player's progress and on where
 * the panel was opened from. PauseBox::show() first settles which optional rows are due, adds up
 * the height they need, and then places them from the top down, so a new row has to appear in all
 * three steps. The buttons report their tap and act on the level through the flow objects. They
 * run after show() has returned, when its Panel is gone, which is why they keep the box pointer
 * and not the Panel.
 */
#include "quorvel/view/boxes/options/PauseBox.h"

#include "muvex/audio/audiohelper.h"
#include "muvex/utils/render/layerhelper.h"
#include "muvex/utils/render/nodehelper.h"
#include "quorvel/model/QRVGameplayModel.h"
#include "quorvel/model/Running.h"
#include "quorvel/model/color/ColorPaletteManager.h"
#include "quorvel/model/modes/GameMode.h"
#include "quorvel/model/progress/AppSession.h"
#include "quorvel/view/QRVGameplayScene.h"
#include "quorvel/view/boxes/Panel.h"
#include "quorvel/view/boxes/SolvingBox.h"
#include "quorvel/view/boxes/options/OptionRows.h"
#include "quorvel/view/flow/BoxFlow.h"
#include "quorvel/view/flow/LevelFlow.h"
#include "quorvel/view/flow/ScreenFlow.h"

namespace quorvel {

using engine::ColorRgb;
using engine::Node;
using muvex::audiohelper;
using running::model;

namespace {

constexpr ColorRgb WIDE_BUTTON_COLOR{0x51, 0x7B, 0xB8};

constexpr float WIDE_ROW_HEIGHT = 45;

// `change` may be null: restarting and going back pass nullptr because the level has already been
// reloaded when the wipe begins.
void wipe(Node* old, std::function<void()> change, float duration) {
    ScreenFlow::transitionOutAndCallFunc(old, std::move(change), duration);
}

void hide(MessageRectangleLayer* box) { muvex::layerhelper::set(box)->hiderollout(); }

// At the edge of the first steps there is nothing to go back to yet.
bool mayLeaveLevel() {
    // Pack and level count from 0, so the first steps are the levels titled 1-1 to 1-3. Even there
    // leaving is allowed once the player's furthest level lies beyond the current one: 1-2 may be
    // left when 1-3 has been reached, but not while 1-2 is itself the furthest.
    const GameLevelId* id = model()->getGameLevelId();
    const bool amongFirst = id->getPack() == 0 && id->getLevel() <= 2;
    return !amongFirst || GameLevelId::compareProgress(id, AppSession::instance->getMaxLevel()) < 0;
}

enum class WideButton { None, BackToPrevious, Skip };

// At most one wide button is shown, and going back to the previous level wins over skipping. Going
// back is offered only at the start of a level whose predecessor in the play sequence isn't
// completed.
WideButton chooseWideButton(PauseContext context) {
    const GameLevelState* state = model()->getGameLevelState();
    if (context == PauseContext::CallForAction && !flow::levels()->isNotPlaying() && state) {
        const auto* previous = model()->getGameLevelStateByPlaySequence(state->getPlaySequence() - 1);
        if (previous && !previous->isCompleted()) return WideButton::BackToPrevious;
    }
    // Skipping must be enabled in any case. After a lost level that is enough, while every other
    // context also needs signs of a struggle: more than STRUGGLE_MILLIS since the level was first
    // loaded, or at least three game overs in sequence. Without a state there is no struggle to
    // measure.
    if (!flow::levels()->isSkipLevelEnabled(false)) return WideButton::None;
    const bool struggles = state && (state->getTimeSinceFirstLoaded() > LevelFlow::STRUGGLE_MILLIS ||
                                     state->getNumberOfGameOversInSequence() > 2);
    return context == PauseContext::GameOver || struggles ? WideButton::Skip : WideButton::None;
}

// Places both buttons in the same columns as the options above them, `y` being the middle of their
// row. Each is 0.45 of the panel's width.
void addLeaveButtons(Panel& panel, Node* content, float y) {
    const engine::Size size(0.45f * OptionRows::panelWidth(), 30);
    const ColorRgb color = engine::rgb(ColorPaletteManager::backgroundButtonColor);
    const std::vector<float> columns = OptionRows::getColumns();
    MessageRectangleLayer* box = panel.box;
    // The level is unloaded before the wipe starts, and the select layer is shown by the function
    // handed to the wipe.
    const auto leave = [box] {
        OptionRows::reportTap("Menu");
        hide(box);
        flow::levels()->unloadGameLevel(GameLevelUnloadSource::Leave);
        wipe(
            box, [] { flow::screens()->showSelectLayer(); }, 0);
    };
    const auto restart = [box] {
        OptionRows::reportTap("Restart");
        hide(box);
        flow::levels()->reloadGameLevel(false, GameLevelUnloadSource::Restart);
        wipe(box, nullptr, 1);
    };
    TextButton{size, color, OptionRows::text("menu"), leave}.addTo(content, {columns[0], y});
    TextButton{size, color, OptionRows::text("restart"), restart}.addTo(content, {columns[1], y});
}

void addWideButton(Panel& panel, Node* content, WideButton kind, float y) {
    constexpr float TEXT = 0.8f;  // of its width
    const engine::Size size(0.9f * OptionRows::panelWidth(), 30);
    MessageRectangleLayer* box = panel.box;
    const auto goBack = [box] {
        OptionRows::reportTap("RestartPrevious");
        hide(box);
        flow::levels()->reloadPreviousLevel();
        wipe(box, nullptr, 1);
    };
    // Here the wipe gets no old node, and the box is hidden last instead of first. The `true` in
    // the reload sets this apart from a restart, which passes false.
    const auto skip = [box] {
        OptionRows::reportTap("SkipLevel");
        flow::levels()->reloadGameLevel(true, GameLevelUnloadSource::Skipped);
        wipe(nullptr, nullptr, 1);
        hide(box);
    };
    if (kind == WideButton::BackToPrevious) {
        TextButton{size, WIDE_BUTTON_COLOR, OptionRows::text("restart-previous"), goBack, TEXT}.addTo(content, {0, y});
    } else {
        TextButton{size, WIDE_BUTTON_COLOR, OptionRows::text("skip-level"), skip, TEXT}.addTo(content, {0, y});
    }
}

void useHint() {
    OptionRows::reportTap("Hint");
    SolvingBox::showForHint();
}

// Pack and level are shown counting from 1: pack 0, level 2 reads "1-3" after the word for level.
std::string getLevelTitle() {
    const GameLevelId* id = model()->getGameLevelId();
    return OptionRows::text("level") + " " + std::to_string(id->getPack() + 1) + "-" +
           std::to_string(id->getLevel() + 1);
}

}  // namespace

void PauseBox::show(PauseContext context) {
    Panel panel("pause");
    if (!panel.mayOpen()) return;

    // These are copies, so the isOn set here affects only this box. The icons dim while the sound
    // is muted, as isOn is then false.
    Option musicSwitch = OptionRows::music(), soundSwitch = OptionRows::sounds();
    musicSwitch.isOn = [] { return !audiohelper::ismusicmuted(); };
    soundSwitch.isOn = [] { return !audiohelper::issfxmuted(); };
    const std::vector<Option> options = {
        musicSwitch,
        soundSwitch,
        {"sensitivity", "sensitivityIcon.png", "sensitivity_btn", "Sensitivity",
         [] { flow::boxes()->showSensitivityLayer(); }},
        OptionRows::language(),
        OptionRows::help(),
        {"more", "dotsIcon.png", "more_btn", "More", [context] { flow::boxes()->showMoreOptionsLayer(context); }},
    };
    const bool mayLeave = mayLeaveLevel();
    const WideButton wideButton = chooseWideButton(context);
    // Each condition here has to match the one that adds the row below, or the panel ends up too
    // tall or too short for its content.
    float height = OptionRows::heightOf(options);
    if (mayLeave) height += OptionRows::ROW_HEIGHT;
    if (wideButton != WideButton::None) height += WIDE_ROW_HEIGHT;

    Node* content = panel.addContent({OptionRows::panelWidth(), height});
    const float top = height / 2 - 30;
    OptionRows::addOptions(content, options, top);
    // Six options in two columns fill three rows, so the third row's middle is two row heights
    // below `top`. Adding or removing options until the number of rows changes means changing the
    // 2 as well.
    float y = top - 2 * OptionRows::ROW_HEIGHT;
    // The assignment inside the call moves `y` on only if this row exists, which closes the gap
    // when it doesn't. The wide button's middle is at top - 165 with the row (80 + 40 + 45) and at
    // top - 125 without it.
    if (mayLeave) addLeaveButtons(panel, content, y -= OptionRows::ROW_HEIGHT);
    if (wideButton != WideButton::None) addWideButton(panel, content, wideButton, y - WIDE_ROW_HEIGHT);

    if (QRVGameplayScene::isHintOffered()) {
        // The progress button has an empty function, so a tap on it does nothing here; the hint
        // itself is started by the button added after it.
        panel.box->addButton(ButtonType::HintProgress, [] {});
        panel.box->addButton(ButtonType::UseHint, useHint);
    }
    panel.open(flow::levels()->isNotPlaying() ? OptionRows::text("options") : getLevelTitle());
}

}  // namespace quorvel
