#pragma once

#include "muvex/model/core/vars/AtomicRef.h"

#include <deque>
#include <map>
#include <string>

namespace engine {
class InputListener;
class Label;
class Node;
}  // namespace engine

namespace muvex {

// A command line over the game for developers: type, and Enter tells the command to whoever listens for
// EVENT_ON_COMMAND. The arrow keys bring the last ten commands back, also after a restart.
class DebugConsole : public engine::Ref {
public:
    static int EVENT_ON_COMMAND;  // the sender is a DebugCommandIterator

    static void createInstance(engine::Node*) {}  // the game goes out without a console
    static DebugConsole* getInstance();           // null without one
    static void destroyInstance();

    DebugConsole();
    ~DebugConsole() override;
    bool init(engine::Node* parent);

    void executeCommand(const std::string& command);
    void executeCommand();

    void onKeyPressed(int keyCode);
    void onKeyReleased(int keyCode);

    void tryCreateTerminal();
    void tryHideTerminal();
    void setTerminalVisbilityExpiry(float seconds);
    void showMessage(const std::string& text);
    void refreshTerminalLabel();

    void setCommandFromStack(int step);  // −1: the one before, 1: the one after
    void saveCommandStackToFile() const;

    void initKeyMappings();
    int getKeyCode(char character) const;  // 0 without a key
    bool hasKey(int keyCode) const { return characters_.contains(keyCode); }
    char getKey(int keyCode) const;

    const std::string& command() const { return command_; }
    const std::deque<std::string>& history() const { return history_; }

private:
    static AtomicRef<DebugConsole*> instance;

    void loadHistory();

    AtomicRef<engine::Node*> parent_;
    AtomicRef<engine::InputListener*> keyboard_;
    AtomicRef<engine::Node*> terminal_;  // null while hidden
    AtomicRef<engine::Label*> label_;
    std::string command_;
    std::map<int, char> characters_;
    std::map<char, int> keyCodes_;
    std::deque<std::string> history_;  // the oldest first
    int cursor_ = 0;                   // into the history
    bool modifierDown_ = false;
};

}  // namespace muvex
