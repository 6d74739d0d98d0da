#pragma once

#include "muvex/model/state/GameplayModel.h"
#include "muvexparser/model/parser/entity/ParsableEntity.h"

#include <string>
#include <vector>

namespace muvex {
class ScreenObject;
}

namespace muvex::parser {

// Builds the file names of a level's pictures from the level's folder.
class ImageLocator : public engine::Ref {
public:
    void initForLevel(const std::string& path, int level);  // puts the number in place of "{level}"
    std::string getImage(const std::string& name, int index) const;
    std::string getTiledImage(const std::string& name, int index, int tile) const;
    virtual void resetFields() { path_.clear(); }

private:
    std::string path_;
};

// An object that builds its physics from a chain of points.
class CollidableChain {
public:
    virtual ~CollidableChain() = default;
    virtual void initCollisionChain(const std::vector<engine::Vec2>& points) = 0;
};

// An object whose picture is put together from tiles.
class TiledWorldObject : public CollidableChain {
public:
    virtual void addTile(ScreenObject* tile) = 0;
};

// Turns entities of a level file into things on the screen.
class ParserUtil {
public:
    ParserUtil() = delete;

    static ImageLocator* createLevelImageLocator(ParsableEntity* entity, int level);
    static void initScreenObject(ParsableEntity* entity, ScreenObject* object);  // place, rotation, width
    static void initScreenObject(ImageLocator* locator, ParsableEntity* definition, ParsableEntity* entity,
                                 ScreenObject* object);  // picture and place
    static void initTiledWorldObject(ImageLocator* locator, ParsableEntity* definition, ParsableEntity* entity,
                                     TiledWorldObject* object);
    static void initChain(ParsableEntity* entity, CollidableChain* object);
};

// The model of games whose levels are built by the parser.
class MVXGameplayModel : public GameplayModel {
public:
    void bootstrap() override {}
};

}  // namespace muvex::parser
