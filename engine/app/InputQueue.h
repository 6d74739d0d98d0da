#pragma once

#include "engine/base/Containers.h"
#include "engine/input/Touch.h"

#include <set>
#include <string>
#include <utility>
#include <vector>

namespace engine {

// What fingers and keys did since the last frame, on its way to the game. However often a finger moved, the game
// hears of it once a frame, as on a phone: steps on a board are counted by moves.
class InputQueue {
public:
    // Points in design units.
    void press(int finger, const Vec2& at);
    void move(int finger, const Vec2& to);
    void release(int finger);
    void key(int code, bool pressed);
    void type(const std::string& text);  // characters as they are written
    void scroll(const Vec2& cursor, const Vec2& by);

    // Where the finger is or will be after the next frame; the origin when it is up.
    Vec2 placeOf(int finger) const;

    // A finger that came down in this frame is lifted in the next at the earliest, so that every click counts. Where
    // one picture stands for several frames, each of them gets its share of a finger's way: say how many are still to
    // come, with this one.
    void deliver(int framesOfPicture = 1);
    void cancelTouches();  // nothing that waits is delivered any more

    // Whether the back key was let go since the last call, and the game had no use for it.
    bool takeUnusedBackKey() { return std::exchange(backKeyUnused_, false); }

private:
    enum class Kind { Press, Move, Release, KeyDown, KeyUp, Type, Scroll };
    struct Item {
        Kind kind;
        int id = 0;  // finger or key
        Vec2 at;
        Vec2 by;
        std::string text{};
    };

    void deliver(const Item& item);
    void deliverKey(int code, bool pressed);
    void deliverTouch(const Item& item);

    std::vector<Item> items_;
    RefMap<int, Touch> fingers_;
    std::set<int> moving_;  // fingers that moved in the last frame
    bool backKeyUnused_ = false;
};

}  // namespace engine
