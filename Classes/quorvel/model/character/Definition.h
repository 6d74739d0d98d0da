#pragma once

#include "engine/base/Containers.h"
#include "engine/math/Vec2.h"
#include "muvex/model/core/vars/AtomicRef.h"

#include <string>
#include <vector>

namespace engine {
class Dictionary;
}
namespace muvex::random {
class Generator;
}

namespace quorvel::character {

// What a part is. It says which block of the set the part sits on.
enum class PositionType : int { Tail = 0, Eye, Hair, Beak, EyeFiller, None };

enum class AnimationType : int {
    Normal = 0,
    Sleep,
    EatWrongBlock,
    Squawk,
    PickUpBlock,
    NoSolution,
};

struct AnimationDefinition {
    std::string name;  // in the skeleton's file
    AnimationType type = AnimationType::Normal;
    bool runOnlyOnce = false;
};

// One part: a picture, or a skeleton with animations.
class DefinitionEntry : public engine::Ref {
public:
    // The first one of that type; null when there is none.
    const AnimationDefinition* findAnimation(AnimationType type) const;

    std::string path;  // "character/PATH.png", or "skeleton/PATH.json" and ".atlas"
    engine::Vec2 pos;  // from the middle of its block, units
    float scale = 0;
    float rot = 0;  // degrees
    bool isSkeleton = false;
    bool isDynamic = false;          // sits on the block that its position type asks for, else on the character's own
    bool isAttachedToBlock = false;  // else it follows its block over the scene
    int zOrder = 0;
    bool applyBlockColor = false;
    int rgbDelta = 0;                   // lighter or darker than the block
    bool dynamicRgbBlockColor = false;  // the colour of the block that it sits on at the moment
    PositionType positionType = PositionType::None;
    std::vector<AnimationDefinition> animations;
};

// Parts of which only one is shown at a time, or none at all.
class DefinitionVisibilityRule : public engine::Ref {
public:
    using Entries = engine::RefVector<DefinitionEntry>;

    virtual void run(muvex::random::Generator* generator, Entries& active, const Entries& entries);

    std::vector<std::string> values;  // paths of the parts
    bool isNone = false;
};

// The parts that a character is made of. Some of them are picked anew for each level.
class Definition : public engine::Ref {
public:
    static Definition* create(const std::string& name);
    ~Definition() override;

    void load(const std::string& name);  // from "characters/NAME.txt"
    bool save(const std::string& name);  // pictures only: animations, rules and places aren't written
    const std::string& getName() const { return name_; }

    const engine::RefVector<DefinitionEntry>& getActiveEntries() const { return active_; }
    virtual DefinitionEntry* getEntry(const std::string& path);  // the first of that path, or null
    virtual void resetActiveEntries();                           // picks anew

    virtual void setRandomGenerator(muvex::random::Generator* generator);
    static void setNextRandomGenerator(muvex::random::Generator* generator);  // whoever picks next takes it over

    // One value of a character file. All are read through their text; what is absent is 0 or empty.
    static std::string getStringForKey(const engine::Dictionary* dictionary, const std::string& key);
    static int getIntForKey(const engine::Dictionary* dictionary, const std::string& key);
    static float getFloatForKey(const engine::Dictionary* dictionary, const std::string& key);
    static engine::Vec2 getPointForKey(const engine::Dictionary* dictionary, const std::string& key,
                                       const engine::Vec2& absent = {});
    static engine::Dictionary* createDictForPoint(const engine::Vec2& point);

private:
    static muvex::AtomicRef<muvex::random::Generator*> nextGenerator;

    engine::RefVector<DefinitionEntry> active_;
    engine::RefVector<DefinitionEntry> entries_;
    engine::RefVector<DefinitionVisibilityRule> rules_;
    muvex::AtomicRef<muvex::random::Generator*> generator_;
    std::string name_;
};

}  // namespace quorvel::character
