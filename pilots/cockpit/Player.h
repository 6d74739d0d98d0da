#pragma once

#include "engine/app/Run.h"
#include "games/GameList.h"

#include <functional>
#include <memory>
#include <string>
#include <vector>

namespace engine {
class Node;
}

namespace pilots {

// Somebody with a phone, off screen: starts a game by its name, touches it, quits, and starts it again with what was
// stored. The store is empty at first and goes with the player. One game runs at a time.
class Player {
public:
    explicit Player(const std::string& game);
    ~Player();

    engine::Run::Settings settings;  // for the next start: size, seed, language, assets, allowed errors

    bool start();  // quits first, if the game runs; false when it refuses
    void quit();
    bool isPlaying() const { return run_ != nullptr; }
    engine::Run& run() { return *run_; }

    void seconds(float time);
    bool until(const std::function<bool()>& condition, float maxSeconds = 10);  // false when the time ran out first

    // The frontmost node of that name that is shown; null when there is none. "box/ok" is an "ok" below a "box".
    engine::Node* find(const std::string& name) const;
    bool untilShown(const std::string& name, float maxSeconds = 10);
    bool untilGone(const std::string& name, float maxSeconds = 10);
    bool untilUncovered() { return untilGone("transition"); }  // no wipe lies over the screen
    std::string textOf(const std::string& name) const;         // of a label; "(not shown)" when there is none
    static engine::Vec2 centreOf(const engine::Node* node);    // on the screen

    void tap(const engine::Vec2& at) { run_->tap(at); }
    bool tap(const std::string& name);  // waits until it is shown and stands still; false when it never does
    void drag(const engine::Vec2& from, const engine::Vec2& to, int frames = 10);
    void lead(const std::vector<engine::Vec2>& way, int framesEach = 30);  // the finger that is down
    void back();                                                           // the phone's key
    engine::Vec2 middle() const;                                           // of the screen

    // Unexpected error lines of all starts so far.
    std::vector<std::string> errors() const;

private:
    const games::Game* game_;
    std::unique_ptr<engine::Run> run_;
    std::string ownStore_;
    std::vector<std::string> earlierErrors_;
};

}  // namespace pilots
