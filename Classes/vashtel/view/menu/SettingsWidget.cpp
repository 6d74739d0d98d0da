/*
 * Opens and closes a column of round buttons below the settings button. The add methods only note
 * down what each button will be; the buttons are made when the column is first shown, and from
 * then on the same ones are hidden and shown again. So init and the add methods must come before
 * the first opening: an entry added later would get no button.
 */
#include "vashtel/view/menu/SettingsWidget.h"

#include "muvex/view/widgets/CheckBox.h"
#include "vashtel/model/Running.h"
#include "vashtel/model/VSHGameplayModel.h"
#include "vashtel/view/Flow.h"

namespace vashtel {

using common::MuteSwitch;

namespace {

constexpr MuteSwitch SOUND_SWITCH{MuteSwitch::Sounds, "settings_soundMuted"};
constexpr MuteSwitch MUSIC_SWITCH{MuteSwitch::Music, "settings_musicMuted"};

}  // namespace

void SettingsWidget::restoreSwitches() {
    SOUND_SWITCH.restore();
    MUSIC_SWITCH.restore();
}

SettingsWidget* SettingsWidget::create() { return engine::autoreleased(new SettingsWidget); }

void SettingsWidget::addSound() { addSwitch("sound", SOUND_SWITCH); }
void SettingsWidget::addMusic() { addSwitch("music", MUSIC_SWITCH); }
void SettingsWidget::addMore(std::function<void()> onTap) { definitions_.push_back({"more", std::move(onTap)}); }

void SettingsWidget::addHelp() {
    definitions_.push_back({"help", [] { flow()->showHelp(dress::lastTouch(), running::model()->getGameMode()); }});
}

void SettingsWidget::addSwitch(const char* name, const MuteSwitch& mute) {
    constexpr engine::ColorRgb ON{70, 169, 79}, OFF{245, 52, 87};
    // Made before its button exists, so the counted reference in both callbacks keeps it alive
    // until attach hangs it there.
    const muvex::AtomicRef<muvex::CheckBox*> box = engine::autoreleased(new muvex::CheckBox);
    box->init("checkboxbg.png", "checkboxcircle.png", ON, OFF, ON, !mute.isMuted());
    const auto onTap = [box, mute] {
        // The box shows the opposite of the mute, so it is read back after the toggle: on means
        // not muted.
        mute.toggle();
        box->setOn(!mute.isMuted());
    };
    const auto attach = [box](Node* button) {
        nodehelper::set(box)->stw(25)->add(button)->posrparent({0.5f, 0.15f})->cascadeOpacity(true);
    };
    definitions_.push_back({name, onTap, attach});
}

bool SettingsWidget::init(Node* container) {
    container_ = container;
    // 40 in from the top right corner of the visible area, in the container's own coordinates. The
    // column's buttons start and end here too.
    position_ = container->convertToNodeSpace(nodehelper::visibler({1, 1}) - Vec2(40, 40));
    settingsButton_ = dress::createRoundButton({"settingsButton", "widgets/buttons/settings.png", 35},
                                               [this] { setShowButtons(!expanded_); });
    nodehelper::set(settingsButton_)->pos(position_)->zorder(4)->add(container);
    return true;
}

void SettingsWidget::buildColumn() {
    for (const SettingsButtonDefinition& entry : definitions_) {
        const std::string name = entry.name + "Button";
        Node* button =
            dress::createRoundButton({name.c_str(), "widgets/buttons/" + entry.name + ".png", 35}, entry.callback);
        // One step below the settings button's 4, so a closing column gathers behind it.
        buttons_.pushBack(nodehelper::set(button)->pos(position_)->zorder(3)->add(container_)->get());
        if (entry.onCreated) entry.onCreated(button);
    }
}

void SettingsWidget::setSettingsButtonsVisible(bool shown) {
    constexpr int DROP_TAG = 111;
    expanded_ = shown;
    if (shown && buttons_.empty()) {
        muvex::Assertion::make(!definitions_.empty());
        buildColumn();
    }
    float row = 0;
    for (Node* button : buttons_) {
        // A quick second tap turns the column round midway, so the move still under way has to
        // stop first.
        button->stopActionByTag(DROP_TAG);
        // The row goes up after the delay is reckoned and before the drop is: the first button
        // starts at once and drops 45, the second waits 0.1 seconds and drops 90.
        auto* way = actionhelper::newaction()->sequence()->delay(0.1f * row++);
        if (shown) {
            nodehelper::set(button)->pos(position_)->opacity(0);
            way->show()->spawn()->fadein(0.25f)->moveto(0.25f, position_ - Vec2(0, 45 * row))->easebackout()->end();
        } else {
            way->spawn()->fadeout(0.25f)->moveto(0.25f, position_)->easebackout()->end()->hide();
        }
        way->end()->tag(DROP_TAG)->run(button);
    }
}

}  // namespace vashtel
