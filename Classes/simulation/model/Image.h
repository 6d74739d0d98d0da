#pragma once

#include "common/scene/LevelFile.h"

#include <string>

class b2Body;
class b2Shape;

namespace simulation {

class World;

// A picture in the world, which may have a body. The stage shows it.
class Image : public engine::Ref {
public:
    // Where the level file has it, `baseZOrder` above its own z-order.
    static Image* create(const common::LevelFile::Image& drawn, int baseZOrder);
    // It is as high as its picture's proportions say.
    void init(const std::string& name, const std::string& imagePath, const engine::Vec2& pos, float width);
    virtual void destroy() {}  // a plain picture has nothing to undo

    const std::string& getName() const { return name_; }
    const std::string& getImagePath() const { return imagePath_; }
    const engine::Size& getSize() const { return size_; }

    void createBoxPhysics(World* in);     // stands still, as large as the picture
    void createCirclePhysics(World* in);  // falls, as wide as the picture

    const int id = sequences++;
    engine::Vec2 pos;  // of its middle
    int zOrder = 0;
    b2Body* body = nullptr;  // the level's
    World* level = nullptr;  // in which it has its body

private:
    void createBody(World* in, const b2Shape& shape, bool falls);

    inline static int sequences = 0;

    std::string name_;
    std::string imagePath_;
    engine::Size size_;
};

}  // namespace simulation
