#pragma once

#include "engine/scene/Node.h"
#include "engine/skeleton/SkeletonData.h"

#include <algorithm>
#include <deque>
#include <functional>
#include <map>
#include <string>
#include <utility>
#include <vector>

namespace engine {

// A figure of pictures on bones, moved by named animations. One animation plays at a time; others may wait behind it.
// Animations, slots and bones that the figure doesn't have are skipped. It moves by itself while it is on stage, and
// by update(dt), which may also run backwards; update(0) delivers the events of an animation's very beginning.
class SkeletonNode : public Node {
public:
    // Files that can't be read give a figure without pictures.
    static SkeletonNode* create(const std::string& jsonFile, const std::string& atlasFile, float scale = 1);
    bool initWithFiles(const std::string& jsonFile, const std::string& atlasFile, float scale = 1);

    // --- Animations ---
    struct Playing {
        std::string name;
        bool loop = false;
        float time = 0;  // seconds since it began, also in later rounds
        float end = 0;   // its length
    };
    void setAnimation(const std::string& name, bool loop);  // at once, in place of all others
    // When the one before it is over, or has ended its round, and `delay` seconds have passed.
    void queueAnimation(const std::string& name, bool loop, float delay = 0);
    const Playing* getPlaying() const;                                           // null when nothing plays
    void setMix(const std::string& from, const std::string& to, float seconds);  // how long one turns into the other
    float getAnimationDuration(const std::string& name) const;                   // 0 for an unknown one
    void setTimeScale(float scale) { timeScale_ = scale; }
    float getTimeScale() const { return timeScale_; }

    using Event = SkeletonData::Event;
    std::function<void(const Event&)> onEvent;  // that an animation has come to

    // --- Looks ---
    void setFlippedX(bool flipped);
    bool isFlippedX() const { return flippedX_; }
    Rect getPoseBounds() const;  // of what is shown now, in the figure's space

    struct Slot {
        std::string name;
        int bone = 0;
        ColorRgbaF color;     // the game's to change; animations tint it
        std::string picture;  // shown now
    };
    std::vector<Slot>& getSlots() { return slots_; }  // in draw order
    Slot* findSlot(const std::string& name);          // null when there is none

    struct Bone {
        std::string name;
        Vec2 scale{1, 1};    // the game's own, multiplied with that of the animation
        Vec2 position;       // in the figure's space
        float rotation = 0;  // there, degrees counter-clockwise
    };
    Bone* findBone(const std::string& name);
    Bone& getBone(const Slot& slot) { return bones_[slot.bone]; }

    void onEnter() override;
    void update(float dt) override;
    void draw(Renderer* renderer, const Mat4& transform, std::uint32_t flags) override;

private:
    struct Track {
        Playing playing;
        const SkeletonData::Animation* animation = nullptr;
        float begins = 0;    // in the time of the one before it
        bool begun = false;  // events of its very beginning have been delivered

        float timeInRound() const;
    };

    void change(Track next);
    // Leaving at the end of a round, it doesn't begin another one.
    static void advance(Track& track, float to, std::vector<Event>& passed, bool leaving);
    void pose();
    SkeletonData::Pose poseOf(int bone) const;
    float formerShare() const { return mixSeconds_ > 0 ? std::max(0.0f, 1 - mixed_ / mixSeconds_) : 0; }

    // Calls back with what every slot shows and with its place in the figure's space.
    template <typename Visit>
    void forEachPicture(const Visit& visit) const;

    RefPtr<SkeletonData> data_;
    std::vector<Bone> bones_;
    std::vector<Affine> places_;  // of the bones, in the figure's space
    std::vector<Slot> slots_;
    std::vector<ColorRgbaF> tints_;  // of the slots
    std::deque<Track> tracks_;       // the first one plays
    Track former_;                   // turns into it
    float mixSeconds_ = 0;
    float mixed_ = 0;  // seconds of the mix that have passed
    std::map<std::pair<std::string, std::string>, float> mixes_;
    float scale_ = 1;
    float timeScale_ = 1;
    bool flippedX_ = false;
};

}  // namespace engine
