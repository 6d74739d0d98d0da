#pragma once

#include "common/scene/ParserImage.h"
#include "engine/base/Containers.h"

#include <string>
#include <vector>

namespace common {

// The pictures and lines of a level, as "level.txt" of its folder lays them out:
//
//     view -bounds 2 0 0 640 960
//     image -name hoop -rect 2 100 200 300 260 -zOrder 3 -snap top -boxPhysics
//     wayPoints -name walk -points 2 0 0 320 480
//
// The view is fitted to the visible width and centred; "-snap" keeps a picture at the "top" or "bottom" instead. Places
// count from the lower left corner of the visible area.
class LevelFile : public engine::Ref {
public:
    // Which entities are read, one kind after the other and each in the order of the file.
    struct Settings {
        std::vector<std::string> imageKinds = {"image"};
        std::vector<std::string> lineKinds = {"wayPoints", "line"};
    };

    struct Image : ParserImage {
        using ParserImage::ParserImage;

        bool boxPhysics = false;
        bool imageless = false;
    };

    struct Waypoints : engine::Ref {
        std::string name;
        std::vector<engine::Vec2> points;  // on the screen
    };

    // What can't be read leaves a line in the log and is left out; without the file or its view that is everything.
    static LevelFile* create(const std::string& directory);
    static LevelFile* create(const std::string& directory, const Settings& settings);

    // The first of that name, or null.
    Image* getImage(const std::string& name) const;
    Waypoints* getWaypoints(const std::string& name) const;

    engine::RefVector<Image> images;
    engine::RefVector<Waypoints> waypoints;

private:
    void read(const std::string& directory, const Settings& settings);
    void addImage(const DrawingFrame::Entity* entity, const DrawingFrame& frame, const std::string& directory,
                  bool isCutShort);
    void addWaypoints(const DrawingFrame::Entity* entity, const DrawingFrame& frame);
};

}  // namespace common
