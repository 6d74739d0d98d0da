#pragma once

#include "common/scene/DrawingFrame.h"
#include "engine/base/Ref.h"

#include <string>

namespace common {

// A picture as a scene or level file describes it.
class ParserImage : public engine::Ref {
public:
    // All but its place and its z-order, from an entity that has a name and corners. `isCutShort`: the file ends in it.
    ParserImage(const DrawingFrame::Entity* entity, const std::string& directory, bool isCutShort);

    std::string getFilePath() const { return directory + "/" + name + ".png"; }

    std::string directory;
    std::string name;
    int zOrder = 0;
    engine::Rect designRect;  // in the file's view
    engine::Rect rect;        // where it ends up
    bool placeholder;
};

}  // namespace common
