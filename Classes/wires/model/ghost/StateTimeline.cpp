/*
 * Holds a run as a queue of stamped states, turns it into JSON and back, and judges whether a run
 * could have been flown. Writing and reading share their keys and defaults, so a change in
 * writeNode needs its match in readState. Parsing looks at shape and kinds, while ranges and order
 * are left to findFault, which the caller has to ask separately. Playing takes states off the
 * front and so empties the queue.
 */
#include "wires/model/ghost/StateTimeline.h"

#include "engine/base/Clock.h"
#include "engine/base/Text.h"
#include "muvex/utils/json.h"

#include <rapidjson/document.h>
#include <rapidjson/prettywriter.h>
#include <rapidjson/stringbuffer.h>

#include <cmath>
#include <limits>
#include <optional>
#include <utility>

namespace wires::ghost {

namespace {

using Json = rapidjson::Value;

// The division is in double to keep the text short: 1.25 becomes 125 / 100.0, whereas the float
// 1.23, merely widened, would print as 1.2300000190734863.
double toTwoDecimals(float value) { return engine::toInt(value * 100.0f) / 100.0; }

template <class Writer>
void writeNode(Writer& out, const NodeState& node, bool compact) {
    for (const auto& [key, value] : {std::pair{"x", node.x}, {"y", node.y}, {"vx", node.vx}, {"vy", node.vy}}) {
        out.Key(key);
        out.Double(compact ? toTwoDecimals(value) : value);
    }
    out.Key("p");
    out.Int(node.pathPoint);
    // readState starts from a direction of 1, so leaving it out loses nothing.
    if (compact && node.direction == 1) return;
    out.Key("d");
    out.Int(node.direction);
}

template <class Writer>
std::string writeTimeline(const StateTimeline& timeline, bool compact) {
    rapidjson::StringBuffer text;
    Writer out(text);
    out.StartObject();
    out.Key("time");
    // The moment of writing, not of the run; fromJson only asks that the key is there.
    out.Int64(engine::Clock::date());
    out.Key("score");
    out.Int(timeline.score);
    out.Key("seed");
    // fromJson takes the seed only as a signed 32-bit number, so it is written as one.
    out.Int(static_cast<int32_t>(timeline.seed));
    if (!timeline.user.empty()) {
        out.Key("user");
        out.String(timeline.user.data(), static_cast<rapidjson::SizeType>(timeline.user.size()));
    }
    out.Key("data");
    out.StartArray();
    for (const State& state : timeline.states) {
        out.StartObject();
        out.Key("s");
        out.Int64(state.step);
        if (const auto* node = std::get_if<NodeState>(&state.what)) writeNode(out, *node, compact);
        out.EndObject();
    }
    out.EndArray();
    out.EndObject();
    return text.GetString();
}

// The member, if it is there and of that kind.
const Json* memberOf(const Json& object, const char* key, bool (Json::*isOfKind)() const) {
    const Json* found = muvex::json::member(object, key);
    return found && (found->*isOfKind)() ? found : nullptr;
}

// An entry without "x" is a hop. With "x", the other three numbers and "p" must be there too, or
// nothing is returned and fromJson gives up the whole timeline. Without a whole number in "s" the
// step is 0.
std::optional<State> readState(const Json& entry) {
    if (!entry.IsObject()) return std::nullopt;
    const Json* stamp = memberOf(entry, "s", &Json::IsInt64);
    const int64_t step = stamp ? static_cast<int32_t>(stamp->GetInt64()) : 0;
    if (!entry.HasMember("x")) return State{step, HopState{}};

    NodeState node;
    for (const auto& [key, value] : {std::pair{"x", &node.x}, {"y", &node.y}, {"vx", &node.vx}, {"vy", &node.vy}}) {
        const Json* number = memberOf(entry, key, &Json::IsNumber);
        if (!number) return std::nullopt;
        // Converting a double beyond the range of float is undefined, so 1e300 is first brought
        // down to the largest float, which isWithinReach then turns away.
        constexpr double LARGEST = std::numeric_limits<float>::max();
        *value = static_cast<float>(std::clamp(number->GetDouble(), -LARGEST, LARGEST));
    }
    const Json* point = memberOf(entry, "p", &Json::IsNumber);
    if (!point) return std::nullopt;
    node.pathPoint = engine::toInt(point->GetDouble());
    if (const Json* direction = memberOf(entry, "d", &Json::IsInt)) node.direction = direction->GetInt();
    return State{step, node};
}

// Generous: a fall without end reaches 350 m/s, and the walls stand 4.4 m from the middle.
bool isWithinReach(const NodeState& node, int64_t step) {
    constexpr double TOP_SPEED = 400, STEPS_A_SECOND = 120, METRES_A_POINT = 300.0 / 32;
    // The reach grows with time: at step 120 it is 100 + 400 * 120 / 120 = 500 m, which allows
    // path point 53 (about 497 m) but not 54 (about 506 m).
    const double reach = 100 + TOP_SPEED * static_cast<double>(step) / STEPS_A_SECOND;
    return std::abs(node.x) <= 100 && std::abs(node.y) <= reach && std::abs(node.vx) <= TOP_SPEED &&
           std::abs(node.vy) <= TOP_SPEED && node.pathPoint >= 0 && node.pathPoint * METRES_A_POINT <= reach &&
           (node.direction == 1 || node.direction == -1);
}

}  // namespace

void NodeState::optimize() {
    for (float* value : {&x, &y, &vx, &vy}) *value = static_cast<float>(toTwoDecimals(*value));
}

// The two rapidjson writers have no virtual methods in common, hence a template instead of a
// reference to a base. The timeline must not be null.
std::string StateTimeline::toJson(const StateTimeline* timeline, bool compact, bool pretty) {
    return pretty ? writeTimeline<rapidjson::PrettyWriter<rapidjson::StringBuffer>>(*timeline, compact)
                  : writeTimeline<rapidjson::Writer<rapidjson::StringBuffer>>(*timeline, compact);
}

StateTimeline* StateTimeline::fromJson(const std::string& text) {
    StateTimeline* timeline = create();
    rapidjson::Document root;
    // Not by recursion: a stranger decides how deep the brackets go. With its length, or the check of a letter that is
    // cut short reads on beyond the end.
    root.Parse<rapidjson::kParseIterativeFlag | rapidjson::kParseValidateEncodingFlag>(text.data(), text.size());
    if (root.HasParseError() || !root.IsObject()) return timeline;

    const Json* score = memberOf(root, "score", &Json::IsInt);
    const Json* seed = memberOf(root, "seed", &Json::IsInt);
    const Json* data = memberOf(root, "data", &Json::IsArray);
    if (!root.HasMember("time") || !score || !seed || !data) return nullptr;
    timeline->score = score->GetInt();
    timeline->seed = seed->GetInt();
    if (const Json* user = memberOf(root, "user", &Json::IsString)) timeline->user = user->GetString();
    for (const Json& entry : data->GetArray()) {
        const auto state = readState(entry);
        if (!state) return nullptr;
        timeline->push(*state);
    }
    return timeline;
}

std::string StateTimeline::findFault() const {
    if (states.empty()) return "it holds no run";
    if (seed == 0) return "it names no path";
    int64_t lastStep = 0;
    for (const State& state : states) {
        // Equal steps pass, as states may share one. Since lastStep begins at 0, a negative step
        // fails here and never gets to isWithinReach.
        if (state.step < std::exchange(lastStep, state.step)) return "its time runs backwards";
        const auto* node = std::get_if<NodeState>(&state.what);
        if (node && !isWithinReach(*node, state.step)) return "step " + std::to_string(state.step) + " is out of reach";
    }
    return "";
}

void StateTimeline::push(State state) {
    auto* node = std::get_if<NodeState>(&state.what);
    // fromJson leaves the flag off, so numbers that are read in are not rounded a second time.
    if (optimize && node) node->optimize();
    states.push_back(state);
}

void StateTimeline::trim() {
    // Steps 40, 55 and 90 become 0, 15 and 50; the distances between them stay.
    const int64_t first = states.empty() ? 0 : states.front().step;
    for (State& state : states) state.step -= first;
}

State StateTimeline::shift() {
    // A copy, because pop_front destroys the element.
    const State first = states.front();
    states.pop_front();
    return first;
}

}  // namespace wires::ghost
