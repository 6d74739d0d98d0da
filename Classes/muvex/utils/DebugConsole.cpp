/*
 * Collects typed keys into a command line shown over the game and sends the finished command out
 * as an event. Each key press shows the terminal and restarts the countdown that hides it, while
 * the command text lives on in the console and not in the label. Executed commands go into a short
 * history that is saved to a file after each one and loaded by init. The nodes exist only while
 * the terminal is shown, so code that touches the label has to allow for null.
 */
#include "muvex/utils/DebugConsole.h"

#include "engine/files/Files.h"
#include "engine/input/InputDispatcher.h"
#include "engine/scene/Label.h"
#include "muvex/model/events/EventDispatcher.h"
#include "muvex/utils/DebugCommandIterator.h"
#include "muvex/utils/FileUtils.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/labelhelper.h"
#include "muvex/utils/stringhelper.h"

#include <algorithm>

namespace muvex {

using engine::KeyCode;
using engine::Vec2;

namespace {

constexpr const char* HISTORY_FILE = "debugConsoleCommandCache.txt";
constexpr size_t HISTORY_SIZE = 10;
constexpr float VISIBLE_SECONDS = 2;  // after the last key
constexpr int HIDE_ACTION = 12345;
constexpr int LETTER_V = 145;

// Keys follow one another in the order of these characters.
struct KeyRow {
    int firstKey;
    const char* characters;
};
// Each row starts a run of consecutive codes, and a new row begins where the codes skip. In the
// fourth row "A" is the fourth character, so its code is 90 + 3 = 93; in the last row "v" is 21
// places after "a", which gives 124 + 21 = 145, the value of LETTER_V.
constexpr KeyRow KEYS[] = {{59, " "},
                           {71, "+,-."},
                           {76, "0123456789:;<"},
                           {90, ">?@ABCDEFGHIJKLMNOPQRSTUVWXYZ("},
                           {121, ")_"},
                           {124, "abcdefghijklmnopqrstuvwxyz"}};

}  // namespace

int DebugConsole::EVENT_ON_COMMAND = EventDispatcher::registerEventName();
AtomicRef<DebugConsole*> DebugConsole::instance;

DebugConsole* DebugConsole::getInstance() { return instance; }

void DebugConsole::destroyInstance() { instance.reset(); }

DebugConsole::DebugConsole() = default;

DebugConsole::~DebugConsole() {
    // The listener's callbacks hold a plain pointer to this console, so it has to leave the
    // dispatcher before the console is gone.
    if (keyboard_) engine::InputDispatcher::get().remove(keyboard_);
    if (parent_) parent_->stopActionByTag(HIDE_ACTION);  // it would call this console
    tryHideTerminal();
}

bool DebugConsole::init(engine::Node* parent) {
    initKeyMappings();
    // Set before the listener is added, since the first key press already attaches the terminal to
    // this node.
    parent_ = parent;
    auto* keyboard = engine::KeyListener::create();
    keyboard->onKeyPressed = [this](int key, engine::Event*) { onKeyPressed(key); };
    keyboard->onKeyReleased = [this](int key, engine::Event*) { onKeyReleased(key); };
    keyboard_ = keyboard;
    engine::InputDispatcher::get().add(keyboard, 1);
    loadHistory();
    return true;
}

// Fills both directions from the same table. No character occurs twice in it, so the two maps stay
// exact inverses.
void DebugConsole::initKeyMappings() {
    for (const auto& row : KEYS) {
        int key = row.firstKey;
        for (const char* character = row.characters; *character; ++character, ++key) {
            characters_[key] = *character;
            keyCodes_[*character] = key;
        }
    }
}

int DebugConsole::getKeyCode(char character) const {
    const auto it = keyCodes_.find(character);
    return it == keyCodes_.end() ? 0 : it->second;
}

char DebugConsole::getKey(int keyCode) const {
    const auto it = characters_.find(keyCode);
    return it == characters_.end() ? '\0' : it->second;
}

void DebugConsole::onKeyPressed(int keyCode) {
    // Comes first for every key, so even a key without a character shows the terminal and starts
    // the countdown anew.
    tryCreateTerminal();
    if (modifierDown_) {
        // While the modifier is down only V does anything; letters, Enter and Escape are swallowed
        // and never reach the switch below.
        if (keyCode != LETTER_V) return;
        const std::string pasted = FileUtils::fromClipboard();
        command_ += pasted;
        refreshTerminalLabel();
        showMessage("Pasting command from clipboard: '" + pasted + "'");
        return;
    }
    switch (static_cast<KeyCode>(keyCode)) {
        case KeyCode::Escape:
            return tryHideTerminal();
        case KeyCode::Ctrl:
        case KeyCode::Hyper:
            modifierDown_ = true;
            return;
        case KeyCode::Up:
            return setCommandFromStack(-1);
        case KeyCode::Down:
            return setCommandFromStack(1);
        case KeyCode::KeypadEnter:
        case KeyCode::Enter:
            return executeCommand();
        case KeyCode::Backspace:
            if (!command_.empty()) command_.pop_back();
            break;
        default:
            // Keys without a character leave the command as it is, so there is nothing to refresh.
            if (!hasKey(keyCode)) return;
            command_ += getKey(keyCode);
    }
    refreshTerminalLabel();
}

// Whichever key comes up ends the modifier, so after letting go of V another paste needs Ctrl
// pressed again.
void DebugConsole::onKeyReleased(int) { modifierDown_ = false; }

void DebugConsole::setCommandFromStack(int step) {
    if (history_.empty()) return;
    // With three commands the cursor rests at 3 after Enter. Up moves it to 2, the newest, then to
    // 1 and 0, where max holds it; Down from 2 gives 3 % 3 = 0 and so wraps round to the oldest.
    const int cursor = std::max(cursor_ + step, 0) % static_cast<int>(history_.size());
    // Stores the new position and compares it with the old one. If it didn't move, the text stays,
    // including what was typed since.
    if (cursor == std::exchange(cursor_, cursor)) return;
    command_ = history_[static_cast<size_t>(cursor)];
    refreshTerminalLabel();
}

void DebugConsole::executeCommand(const std::string& command) {
    // showMessage needs the label, so the terminal has to exist before it is called.
    tryCreateTerminal();
    command_ = command;
    showMessage("Executing command:" + command);
    executeCommand();
}

void DebugConsole::executeCommand() {
    // Removing an equal entry first moves a repeated command to the end instead of listing it
    // twice.
    std::erase(history_, command_);
    history_.push_back(command_);
    if (history_.size() > HISTORY_SIZE) history_.pop_front();
    // One past the newest entry, so that the next Up finds the command just executed.
    cursor_ = static_cast<int>(history_.size());
    // The words are copied out of command_ here, so this has to come before the clear below.
    EventDispatcher::dispatchEvent(EVENT_ON_COMMAND, autoreleased(new DebugCommandIterator(command_)));
    command_.clear();
    refreshTerminalLabel();
    saveCommandStackToFile();
    tryHideTerminal();
}

void DebugConsole::saveCommandStackToFile() const {
    std::string text;
    // A semicolon ends each command, and loadHistory splits at the same character, so the two have
    // to change together.
    for (const auto& command : history_) text += command + ";";
    FileUtils::saveFile(HISTORY_FILE, text);
}

void DebugConsole::loadHistory() {
    if (!engine::Files::get().exists(HISTORY_FILE)) return;
    for (auto& command : stringhelper::split(engine::Files::get().readText(HISTORY_FILE), ';')) {
        history_.push_back(std::move(command));
    }
    cursor_ = static_cast<int>(history_.size());
}

void DebugConsole::tryCreateTerminal() {
    if (!terminal_) {
        const engine::Rect& screen = nodehelper::vr;
        terminal_ = engine::Node::create();
        parent_->addChild(terminal_, 9999);
        labelhelper::alignLeft();
        // Starts with the current command, so text typed before the terminal was hidden is there
        // again when it returns.
        label_ = labelhelper::newlabel(14, command_)->get();
        label_->setAnchorPoint(Vec2());
        // Ten less than the screen, which with the offset of 5 below leaves a margin of 5 on
        // either side.
        label_->setDimensions(screen.size.width - 10, 25);
        label_->setPosition(screen.origin + Vec2(5, 0));
        label_->enableOutline(engine::ColorRgba(0, 0, 0, 255), 1);
        terminal_->addChild(label_);
    }
    setTerminalVisbilityExpiry(VISIBLE_SECONDS);
}

// Both references are cleared together, as a null terminal makes the next key build a new one and
// a null label tells the other methods that nothing is shown. It may be called while already
// hidden.
void DebugConsole::tryHideTerminal() {
    if (terminal_) terminal_->removeFromParent();
    terminal_.reset();
    label_.reset();
}

void DebugConsole::setTerminalVisbilityExpiry(float seconds) {
    // The earlier countdown has to go first, or it would hide the terminal in the middle of
    // typing. The action runs on the parent, which stays when the terminal is removed, so it is
    // also the parent that the destructor stops it on.
    parent_->stopActionByTag(HIDE_ACTION);
    actionhelper::newaction()
        ->sequence()
        ->delay(seconds)
        ->func([this] { tryHideTerminal(); })
        ->end()
        ->tag(HIDE_ACTION)
        ->run(parent_);
}

void DebugConsole::refreshTerminalLabel() {
    if (label_) label_->setString(command_);
}

// Rises out of the command line, stays a moment and sinks back.
void DebugConsole::showMessage(const std::string& text) {
    if (!label_) return;
    labelhelper::alignLeft();
    auto* message = labelhelper::newlabel(12, text)->get();
    message->setAnchorPoint(Vec2());
    message->setDimensions(label_->getContentSize().width, label_->getContentSize().height);
    message->setColor({205, 205, 205});
    message->setPosition(label_->getPosition());
    terminal_->addChild(message, -1);
    // The steps take 0.5 + 1 + 0.25 = 1.75 seconds, which fits into VISIBLE_SECONDS; the message
    // is a child of the terminal and disappears with it.
    actionhelper::newaction()
        ->sequence()
        ->moveby(0.5f, Vec2(0, 30))
        ->delay(1)
        ->moveby(0.25f, Vec2(0, -30))
        ->removeself()
        ->end()
        ->run(message);
}

}  // namespace muvex
