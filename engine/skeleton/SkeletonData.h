#pragma once

#include "engine/base/Containers.h"
#include "engine/math/Color.h"
#include "engine/math/Vec2.h"
#include "engine/render/SpriteFrame.h"

#include <map>
#include <string>
#include <vector>

namespace engine {

// What a skeleton file describes, shared by all figures made from it. Lengths are units, angles degrees
// counter-clockwise, times seconds.
class SkeletonData : public Ref {
public:
    // How a bone lies in its parent.
    struct Pose {
        Vec2 position;
        float rotation = 0;
        Vec2 scale{1, 1};
    };
    struct Bone {
        std::string name;
        int parent = -1;  // always an earlier one
        Pose pose;
    };
    // A picture on a bone.
    struct Picture {
        RefPtr<SpriteFrame> frame;
        Pose pose;
        Size size;
    };
    // A place for one of several pictures. Later slots are drawn above earlier ones.
    struct Slot {
        std::string name;
        int bone = 0;
        ColorRgbaF color{1, 1, 1, 1};
        std::string picture;  // empty: none at first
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
        Value value;
        bool stepped = false;  // stays until the next key
    };
    template <typename Value>
    using Keys = std::vector<Key<Value>>;  // in order of time

    // What an animation does to one bone; positions and angles are added to the bone's own, scales multiplied.
    struct BoneKeys {
        int bone = 0;
        Keys<Vec2> position;
        Keys<float> rotation;
        Keys<Vec2> scale;
    };
    struct SlotKeys {
        int slot = 0;
        Keys<std::string> picture;
        Keys<ColorRgbaF> color;
    };
    struct Animation {
        float duration = 0;
        std::vector<BoneKeys> bones;
        std::vector<SlotKeys> slots;
        Keys<Event> events;
    };

    // Null, with an error line, when the files can't be read.
    static SkeletonData* load(const std::string& jsonFile, const std::string& atlasFile, float scale);

    const Animation* findAnimation(const std::string& name) const;  // null when there is none

    std::vector<Bone> bones;
    std::vector<Slot> slots;
    std::map<std::string, Animation> animations;
};

}  // namespace engine
