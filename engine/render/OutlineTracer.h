#pragma once

#include "engine/files/Image.h"
#include "engine/math/Rect.h"

#include <optional>
#include <string>
#include <vector>

namespace engine {

// Finds the edge of what a picture shows, so that a body can have the shape of its drawing. The edge runs where the
// picture is half as opaque as at its densest. Of several figures the largest counts, and holes don't.
class OutlineTracer {
public:
    // A ring of points, counter-clockwise; the last doesn't repeat the first. They are units, as a sprite's content
    // size is, from the lower left corner of the picture or its part. The ring strays at most `epsilon` units from
    // the edge. The part is a sprite frame's rectangle: units from the top left.
    // Empty, with an error line, when the file can't be read or shows nothing.
    static std::vector<Vec2> trace(const std::string& file, float epsilon, const std::optional<Rect>& part = {});
    static std::vector<Vec2> trace(const Image& image, float epsilon, const std::optional<Rect>& part = {});
};

}  // namespace engine
