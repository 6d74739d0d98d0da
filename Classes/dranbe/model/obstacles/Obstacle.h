#pragma once

#include "dranbe/model/physics/Physics.h"
#include "dranbe/model/physics/Thing.h"
#include "engine/render/Texture.h"

#include <string>
#include <vector>

namespace dranbe::model {

// A picture of a level, and the body that makes it solid. It stands still until the level's class sets it in motion.
class Obstacle : public Thing {
public:
    enum class Shape { None, Outline, Box, Round };

    struct Settings {
        std::string name{};
        std::string imagePath{};  // empty: it only marks a place, or holds an effect
        Vec2 position{};
        float width = 0;
        b2::Type type = b2::BLUNT;
        Shape shape = Shape::None;
        int zOrder = 0;
        bool fromSpriteFrame = false;  // the path names a frame of a loaded sheet
    };

    static Obstacle* create(const Settings& settings);
    void destroyPhysics() { destroy(); }

    const std::string& getName() const { return name_; }
    void setName(const std::string& name) { name_ = name; }
    const std::string& getImagePath() const { return imagePath_; }
    void setImagePath(const std::string& path) { imagePath_ = path; }
    const Size& getSize() const { return size_; }
    const std::vector<Vec2>& getOutline() const { return outline_; }  // from its middle, the highest first

    Vec2 position;  // where it was placed
    int zOrder = 0;
    bool attachSpike = false;
    int attachedSpikeIndex = 0;  // 0: it carries every spike

    static void sortFromTop(std::vector<Vec2>& points);
    static b2Fixture* addOutline(b2Body* body, const std::vector<Vec2>& points);  // null: too few of them

private:
    void createPhysics(const Settings& settings, const Rect& picture);
    std::vector<Vec2> traceOutline(bool fromSpriteFrame, const Rect& picture) const;

    std::string name_;
    std::string imagePath_;
    Size size_;
    RefPtr<engine::Texture> texture_;
    std::vector<Vec2> outline_;
};

}  // namespace dranbe::model
