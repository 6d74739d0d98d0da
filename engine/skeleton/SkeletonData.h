#pragma once

#include "engine/base/Containers.h"
#include "engine/math/Color.h"
#include "engine/math/Vec2.h"
#include "engine/render/SpriteFrame.h"

#include <map>
#include <string>
#include <vector>

namespace engine {

// What a skeleton's files describe. Lengths are units, angles degrees counter-clockwise, times seconds. The pictures
// come from an atlas "x.atlas", which is a sheet's property list, with "x.png"; the rest from a file like this:
//
//     {"bones": [{"name": "body"}, {"name": "eye", "parent": "body", "x": 8, "y": 4, "rotation": 0, "scaleY": 1}],
//      "slots": [{"name": "lid", "bone": "eye", "color": "ffcc00ff", "picture": "open",
//                 "pictures": {"open": {"frame": "eye.png", "x": 1}, "shut": {"frame": "lid.png"}}}],
//      "animations": {"blink": {
//          "bones": {"eye": {"position": [[0, 0, 0], [0.5, 3, 0]], "rotation": [[0, 15]], "scale": [[0, 1, 1]]}},
//          "slots": {"lid": {"picture": [[0.1, "shut"], [0.2, "open"]], "color": [[0, "ffffffff"]]}},
//          "events": [[0.1, "closed", "some text", 2]]}}}
//
// Each key of an animation opens with its time. Bones name a parent that stands before them.
class SkeletonData : public Ref {
public:
    // How a bone lies in its parent, or a picture on its bone.
    struct Pose {
        Vec2 position;
        float rotation = 0;
        Vec2 scale{1, 1};
    };
    struct Bone {
        std::string name;
        int parent = -1;
        Pose pose;
    };
    struct Picture {
        RefPtr<SpriteFrame> frame;
        Pose pose;
    };
    // A place on a bone for one of several pictures. Later slots are drawn above earlier ones.
    struct Slot {
        std::string name;
        int bone = 0;
        ColorRgbaF color{1, 1, 1, 1};
        std::string picture;  // shown at first; empty: none
        std::map<std::string, Picture> pictures;
    };
    struct Event {
        std::string name;
        std::string text;
        float number = 0;
    };

    template <typename Value>
    struct Key {
        float time = 0;
        Value value{};
    };
    template <typename Value>
    using Keys = std::vector<Key<Value>>;  // in order of time

    // What an animation does to a bone: positions and angles are added to its own, scales multiplied.
    struct BoneKeys {
        Keys<Vec2> position;
        Keys<float> rotation;
        Keys<Vec2> scale;
    };
    struct SlotKeys {
        Keys<std::string> picture;
        Keys<ColorRgbaF> color;  // multiplied with the slot's
    };
    struct Animation {
        float duration = 0;             // the time of its last key
        std::map<int, BoneKeys> bones;  // by index
        std::map<int, SlotKeys> slots;
        Keys<Event> events;
    };

    // Null, with an error line, when the file can't be read.
    static SkeletonData* load(const std::string& jsonFile, const std::string& atlasFile);

    const Animation* findAnimation(const std::string& name) const;  // null when there is none

    std::vector<Bone> bones;
    std::vector<Slot> slots;
    std::map<std::string, Animation> animations;
};

}  // namespace engine
