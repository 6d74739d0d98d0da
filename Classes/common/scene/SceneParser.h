#pragma once

#include "common/scene/ParserImage.h"
#include "engine/base/Containers.h"

#include <string>
#include <vector>

namespace common {

// A list of points, mapped like the pictures.
class Points : public engine::Ref {
public:
    std::vector<engine::Vec2> points;
};

// Reads "scene.txt" of a folder and maps what it describes from its design view into a target size. Pictures keep
// their distance to the edge that they are snapped to; targets wider than the design show it at full height.
class SceneParser : public engine::Ref {
public:
    using Entity = muvex::parser::ParsableEntity;

    static SceneParser* create(const std::string& directory, const engine::Size& targetSize, float scale);

    ParserImage* getImage(const std::string& name);  // null when there is none

    // `anchor` is the point of the view, in fractions, that goes to the same point of the target.
    static engine::Rect getOriginalRect(const Entity* entity);
    engine::Rect getRect(const Entity* entity, const engine::Rect& view, const engine::Vec2& anchor,
                         bool keepAspect) const;
    engine::Vec2 getPoint(const engine::Vec2& point, const engine::Rect& view, const engine::Vec2& anchor) const;
    float getScale(const engine::Rect& view) const;

    engine::RefVector<ParserImage> images;  // in file order
    engine::RefVector<Points> points;
    float scale = 1;  // of the target against the design
    engine::Size targetSize;

private:
    void read(const std::string& directory, float viewScale);
    void placeBeside(const std::string& name, const std::string& reference, const std::string& path);
    ParserImage* getLastImage(const std::string& name) const;
};

}  // namespace common
