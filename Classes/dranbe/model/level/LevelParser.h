#pragma once

#include "common/scene/DrawingFrame.h"
#include "dranbe/model/Basics.h"

#include <optional>
#include <string>
#include <vector>

namespace muvex::parser {
class ParsableEntity;
class ParsableEntityParser;
}  // namespace muvex::parser

namespace dranbe::model::parser {

// All places are points of the screen, from its lower left corner.
struct Obstacle {
    std::string directory{};
    std::string name{};
    int zOrder = 0;
    Rect drawnRect{};  // as it stands in the file
    Rect rect{};
    bool notSpiky = false;
    bool imageless = false;
    bool physicsless = false;
    bool boxPhysics = false;
    bool roundPhysics = false;
    bool placeholder = false;  // has neither picture nor body
    bool attachSpike = false;
    int attachedSpikeIndex = 0;

    std::string getFilePath() const { return directory + "/" + name + ".png"; }
};

struct Spike {
    int index = 0;
    Vec2 start;  // the tip
    Vec2 end;
};

struct Points {
    std::string name;
    std::vector<Vec2> points;
};

// What levels/NAME/level.txt says, laid over this screen.
class LevelParser {
public:
    // Nothing, with an error line, when the file is missing or broken. A greater scale shrinks the drawing.
    static std::optional<LevelParser> create(const std::string& levelName, float scale = 1);

    const Obstacle* getObstacle(const std::string& name) const;  // the first; null when there is none

    std::vector<Obstacle> obstacles;  // the "image"s last
    std::vector<Spike> spikes;
    std::vector<Points> pointSets;
    Rect surfaceRect;
    Rect sausageRect;
    Rect cameraRect;
    int surfaceZOrder = 0;
    int sausageZOrder = 0;
    Vec2 hintStart;  // both the same: the file has no hint
    Vec2 hintEnd;
    float scale = 1;  // points for a unit of the drawing

private:
    using File = muvex::parser::ParsableEntityParser;

    // These give what is wrong with the file, or an empty text.
    std::string readStage(const File* file, const common::DrawingFrame& frame);
    std::string readObstacles(const File* file, const common::DrawingFrame& frame, const std::string& directory);
    std::string readLines(const File* file, const common::DrawingFrame& frame);
};

}  // namespace dranbe::model::parser
