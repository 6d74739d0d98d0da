#pragma once

#include "engine/math/Vec2.h"
#include "muvexparser/model/parser/entity/ParsableEntity.h"
#include "muvexparser/model/parser/entity/ParsableEntityPropertyMapping.h"

#include <optional>
#include <string>
#include <vector>

namespace common {

// A drawing as a vector program exports it: an artboard with layers and paths. What they mean is up to each game.
//
//     artboard -bounds 2 0 0 1920 -1080
//     layer -name door -bounds 2 0 0 960 -540
//     path -name walk -points 2 0 -1080 400 -900
//
// Bounds go from the upper left to the lower right corner. All that is read counts from the artboard's lower left
// corner, with y up, in the drawing's units.
struct ArtboardFile {
    struct Layer {
        std::string name;
        std::string picture;    // its "path", else its name
        engine::Vec2 position;  // the lower left corner
        engine::Size size;
        // Radians, clockwise. A layer with a "path" may be turned: then a "rectangle" takes the place of its bounds,
        // with the picture's lower right, lower left and upper left corner.
        float angle = 0;
        std::vector<engine::Vec2> points;
        engine::RefPtr<muvex::parser::ParsableEntity> entity;  // for the game's own properties
    };

    struct Path {
        std::string name;
        std::vector<engine::Vec2> points;
    };

    // Nothing without the file or its artboard. That, and each layer or path that is left out, leaves a line in the
    // log.
    static std::optional<ArtboardFile> read(const std::string& path,
                                            muvex::parser::ParsableEntityPropertyMapping::Types ownProperties = {});

    engine::Size size;
    std::vector<Layer> layers;  // in the order of the file
    std::vector<Path> paths;
};

}  // namespace common
