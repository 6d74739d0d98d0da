/*
 * Turns a skeleton's JSON file and its atlas into a SkeletonData. load() parses the text and hands
 * it to a Reader, which fills bones, then slots, then animations, and replaces the names by which
 * they refer to each other with indices. The small helpers at the top accept absent or mistyped
 * values and give defaults, so a flaw in one entry costs that entry or value and not the whole
 * skeleton.
 */
#include "engine/skeleton/SkeletonData.h"

#include "engine/base/LogOnce.h"
#include "engine/files/Files.h"

#include <rapidjson/document.h>
#include <algorithm>

namespace engine {

namespace {

using Json = rapidjson::Value;

// Null both for a missing member and for a value that isn't an object, so callers can pass the
// result straight to toNumber(), toText() or the loops below, which all take null. The pointer
// lasts as long as the parsed document.
const Json* member(const Json& object, const char* name) {
    if (!object.IsObject()) return nullptr;
    const auto found = object.FindMember(name);
    return found == object.MemberEnd() ? nullptr : &found->value;
}

float toNumber(const Json* value, float otherwise) {
    return value && value->IsNumber() ? value->GetFloat() : otherwise;
}
std::string toText(const Json* value) { return value && value->IsString() ? value->GetString() : ""; }

template <typename Visit>
void forEachMember(const Json* object, const Visit& visit) {
    // An absent section counts as an empty one.
    if (!object || !object->IsObject()) return;
    for (const auto& one : object->GetObject()) visit(one.name.GetString(), one.value);
}

template <typename Visit>
void forEachElement(const Json* array, const Visit& visit) {
    if (!array || !array->IsArray()) return;
    for (const Json& one : array->GetArray()) visit(one);
}

// "rrggbbaa"
ColorRgbaF toColor(const Json* value) {
    const std::string text = toText(value);
    // Text of any other length gives opaque white, which changes nothing when it is multiplied
    // with another colour.
    if (text.size() != 8) return {1, 1, 1, 1};
    const auto hex = static_cast<unsigned>(std::strtoul(text.c_str(), nullptr, 16));
    // The first two digits end up in the top byte: "ffcc00ff" gives red 255, green 204, blue 0 and
    // alpha 255.
    return ColorRgbaF(ColorRgba(hex >> 24 & 255, hex >> 16 & 255, hex >> 8 & 255, hex & 255));
}

SkeletonData::Pose toPose(const Json& json) {
    SkeletonData::Pose pose;
    pose.position = {toNumber(member(json, "x"), 0), toNumber(member(json, "y"), 0)};
    pose.rotation = toNumber(member(json, "rotation"), 0);
    // A missing scale has to be 1, not 0, or the bone or picture would shrink to nothing.
    pose.scale = {toNumber(member(json, "scaleX"), 1), toNumber(member(json, "scaleY"), 1)};
    return pose;
}

template <typename Item>
int indexOf(const std::vector<Item>& items, const std::string& name) {
    const auto found = std::find_if(items.begin(), items.end(), [&](const Item& item) { return item.name == name; });
    // Of several items with one name, the first is found.
    return found == items.end() ? -1 : static_cast<int>(found - items.begin());
}

// Reads one file's description into the data, with a line in the log for each name that leads nowhere.
class Reader {
public:
    // Both references are kept, not copied, so the data and the file's name must outlive the
    // reader.
    Reader(SkeletonData& data, const std::string& file) : data_(data), file_(file) {}

    void read(const Json& json, const RefMap<std::string, SpriteFrame>& frames) {
        // The order matters: slots look up their bones by name, and animations look up both, so
        // each list must be complete before the next step searches it.
        forEachElement(member(json, "bones"), [&](const Json& bone) { readBone(bone); });
        forEachElement(member(json, "slots"), [&](const Json& slot) { readSlot(slot, frames); });
        forEachMember(member(json, "animations"), [&](const char* name, const Json& animation) {
            readAnimation(data_.animations[name], animation);
        });
    }

private:
    template <typename Item>
    int find(const std::vector<Item>& items, const std::string& name) const {
        const int index = indexOf(items, name);
        if (index < 0) logErrorOnce(file_, "%s: \"%s\" is not there", file_.c_str(), name.c_str());
        return index;
    }

    void readBone(const Json& json) {
        SkeletonData::Bone bone;
        bone.name = toText(member(json, "name"));
        // Only the bones read so far are searched, so a parent's index is always lower than its
        // child's. SkeletonNode::pose() relies on that to place all bones in one pass. An unknown
        // parent leaves -1, and the bone hangs from the figure itself.
        if (const Json* parent = member(json, "parent")) bone.parent = find(data_.bones, toText(parent));
        bone.pose = toPose(json);
        data_.bones.push_back(bone);
    }

    void readSlot(const Json& json, const RefMap<std::string, SpriteFrame>& frames) {
        SkeletonData::Slot slot;
        slot.name = toText(member(json, "name"));
        slot.bone = find(data_.bones, toText(member(json, "bone")));
        // A slot without a bone is left out entirely, because its index would be used to look up a
        // place. Slots after it move up by one, and animation keys that name it are then reported
        // and skipped.
        if (slot.bone < 0) return;
        slot.color = toColor(member(json, "color"));
        slot.picture = toText(member(json, "picture"));
        forEachMember(member(json, "pictures"), [&](const char* name, const Json& picture) {
            const std::string frame = toText(member(picture, "frame"));
            // A picture whose frame isn't in the atlas is left out, but its slot stays and shows
            // nothing under that name.
            if (SpriteFrame* found = frames.at(frame))
                slot.pictures[name] = {found, toPose(picture)};
            else
                logMissingPictureOnce(file_ + "/" + frame, "%s: no picture \"%s\" in the atlas", file_.c_str(),
                                      frame.c_str());
        });
        data_.slots.push_back(slot);
    }

    // Keys are arrays: the time, then what `toValue` reads by position.
    template <typename Value, typename ToValue>
    void readKeys(const Json* json, SkeletonData::Keys<Value>& keys, float& duration, const ToValue& toValue) {
        forEachElement(json, [&](const Json& key) {
            if (!key.IsArray() || key.Empty()) return;
            // Positions past the end of a key read as null and so fall to the default: [0.5, 3] is
            // the offset (3, 0) among positions, but the factor (3, 1) among scales.
            const auto at = [&key](unsigned i) { return i < key.Size() ? &key[i] : nullptr; };
            // A negative time is moved to 0.
            keys.push_back({std::max(0.0f, toNumber(at(0), 0)), toValue(at)});
            duration = std::max(duration, keys.back().time);
        });
        // Playback finds keys by binary search, which needs them in order of time. The sort is
        // stable, so of two keys with one time the later in the file comes second and is the one
        // in force from that time on.
        std::stable_sort(keys.begin(), keys.end(), [](const auto& a, const auto& b) { return a.time < b.time; });
    }

    void readAnimation(SkeletonData::Animation& animation, const Json& json) {
        // Index 0 holds the time, so values start at 1. What is missing becomes the value without
        // effect: 0 for what is added, 1 for what is multiplied.
        const auto number = [](const auto& at) { return toNumber(at(1), 0); };
        const auto offset = [](const auto& at) { return Vec2(toNumber(at(1), 0), toNumber(at(2), 0)); };
        const auto factor = [](const auto& at) { return Vec2(toNumber(at(1), 1), toNumber(at(2), 1)); };
        const auto text = [](const auto& at) { return toText(at(1)); };
        const auto color = [](const auto& at) { return toColor(at(1)); };
        const auto event = [](const auto& at) {
            return SkeletonData::Event{toText(at(1)), toText(at(2)), toNumber(at(3), 0)};
        };

        // All the lists below stretch this one duration, so it ends as the time of the latest key
        // among bones, slots and events.
        float& duration = animation.duration;
        forEachMember(member(json, "bones"), [&](const char* name, const Json& keys) {
            const int bone = find(data_.bones, name);
            if (bone < 0) return;
            readKeys(member(keys, "position"), animation.bones[bone].position, duration, offset);
            readKeys(member(keys, "rotation"), animation.bones[bone].rotation, duration, number);
            readKeys(member(keys, "scale"), animation.bones[bone].scale, duration, factor);
        });
        forEachMember(member(json, "slots"), [&](const char* name, const Json& keys) {
            const int slot = find(data_.slots, name);
            if (slot < 0) return;
            readKeys(member(keys, "picture"), animation.slots[slot].picture, duration, text);
            readKeys(member(keys, "color"), animation.slots[slot].color, duration, color);
        });
        readKeys(member(json, "events"), animation.events, duration, event);
    }

    SkeletonData& data_;
    const std::string& file_;
};

}  // namespace

SkeletonData* SkeletonData::load(const std::string& jsonFile, const std::string& atlasFile) {
    rapidjson::Document json;
    const std::string text = Files::get().readText(jsonFile);
    json.Parse<rapidjson::kParseIterativeFlag>(text.c_str());  // however deep its brackets go
    // Empty text is a parse error as well, so a file that yields none also ends here.
    if (json.HasParseError() || !json.IsObject()) {
        logErrorOnce(jsonFile, "%s: no skeleton, from character %zu on", jsonFile.c_str(), json.GetErrorOffset());
        return nullptr;
    }
    auto* data = autoreleased(new SkeletonData);
    // The sheet is needed only while reading; each picture holds on to its own frame.
    Reader(*data, jsonFile).read(json, readSheet(atlasFile));
    return data;
}

// The pointer leads into the map, so it is good only as long as the data lives and keeps that
// entry.
const SkeletonData::Animation* SkeletonData::findAnimation(const std::string& name) const {
    const auto found = animations.find(name);
    return found == animations.end() ? nullptr : &found->second;
}

}  // namespace engine
