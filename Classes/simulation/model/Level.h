#pragma once

#include "simulation/model/Image.h"
#include "simulation/model/World.h"

namespace simulation {

class Display;

// A playing field from a level file: its pictures, and a wall wherever one is marked "-boxPhysics".
class Level : public engine::Ref, public World {
public:
    static constexpr common::ContactFilter::Type WALL = 4;

    static Level* create(Display& display, const std::string& directory);  // and shows it

    Image* addImage(const common::LevelFile::Image& drawn, int baseZOrder);  // not shown yet
    void removeImage(Image* image);                                          // out of the physics; it stays in view

    // Where the file would have a ball, under the name "ball"; null when it doesn't say.
    const common::LevelFile::Image* getBallPlaceholder() const { return ballPlaceholder_; }

private:
    explicit Level(Display& display) : World({.types = 5, .unknownType = WALL}), display_(display) {}
    void init(const std::string& directory);
    void build(const common::LevelFile::Image& drawn);

    Display& display_;
    engine::RefPtr<common::LevelFile::Image> ballPlaceholder_;
};

}  // namespace simulation
