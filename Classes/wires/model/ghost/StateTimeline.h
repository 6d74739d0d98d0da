#pragma once

#include "engine/base/Ref.h"
#include "wires/model/LevelType.h"

#include <cstdint>
#include <deque>
#include <string>
#include <variant>

namespace wires::ghost {

// The player hopped.
struct HopState {
    bool operator==(const HopState&) const = default;
};

// The player touched something, and this is how it left them. Metres, and metres a second.
struct NodeState {
    float x = 0;
    float y = 0;
    float vx = 0;
    float vy = 0;
    int pathPoint = 0;
    int direction = 1;

    void optimize();  // to two decimals
    bool operator==(const NodeState&) const = default;
};

struct State {
    int64_t step = 0;  // physics steps since the recording began
    std::variant<HopState, NodeState> what;

    bool isHop() const { return std::holds_alternative<HopState>(what); }
    bool operator==(const State&) const = default;
};

// The recording of one run, from which its ghost is played. As JSON it travels to other players.
class StateTimeline : public engine::Ref {
public:
    static StateTimeline* create() { return engine::autoreleased(new StateTimeline); }

    // Compact: two decimals, and no direction where it is 1.
    static std::string toJson(const StateTimeline* timeline, bool compact, bool pretty);
    // Null when something that belongs in it is missing; empty when the text is no JSON object at all.
    static StateTimeline* fromJson(const std::string& text);

    // Why no player can have flown this; empty when one can. Ask before playing what came from outside.
    std::string findFault() const;

    void push(State state);
    void trim();  // the first state comes to step 0
    const State* front() const { return states.empty() ? nullptr : &states.front(); }
    State shift();  // takes the first one out; there must be one

    std::deque<State> states;
    bool optimize = false;  // what is pushed
    int score = 0;
    int64_t seed = 0;
    LevelType levelType = LevelType::SunnySky;  // travels beside the text
    std::string user;
};

}  // namespace wires::ghost
