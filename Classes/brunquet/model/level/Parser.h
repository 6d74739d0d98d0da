#pragma once

#include "brunquet/model/World.h"
#include "common/scene/ArtboardFile.h"
#include "muvex/model/core/vars/IntPoint.h"

#include <optional>

namespace brunquet::parser {

using NodeIllustratorDefinition = common::ArtboardFile::Layer;
using Nodes = std::vector<NodeIllustratorDefinition>;

struct Shape {
    enum Color { RED = 1, YELLOW, OTHER };

    std::vector<muvex::IntPoint> cells;
    bool bird = false;
    Color color = OTHER;
};

// The two cells that a wire hangs between.
struct Line {
    muvex::IntPoint p1;
    muvex::IntPoint p2;
};

// A level as it was drawn, in cells and units from the lower left corner of its open area. The drawing's layers are
// "block" (one cell, which sets the scale), "bg" (open areas), "shape", "wireAnchor", "cameraPath" and "cameraSize".
struct Parser {
    static constexpr const char* LEVEL_FILE = "brunquet/levels/illustrator_out.txt";

    // Nothing when the level can't be played. That, and each shape or wire that is left out, leaves a line in the log.
    static std::optional<Parser> parse();

    // The steps of that, for one drawing: its layers are appended. False, after a line in the log, when it can't be
    // read.
    static bool addIllustratorDefintion(const std::string& file, Nodes& nodes);
    static void scaleIllustratorNodes(Nodes& nodes, float factor);
    static void offsetIllustratorNodes(Nodes& nodes, const engine::Vec2& offset);

    std::vector<muvex::IntPoint> openCells;  // where areas overlap, twice
    std::vector<Shape> shapes;
    std::vector<Line> lines;
    model::Points cameraPath;
    float cameraWidth = 0;
};

}  // namespace brunquet::parser
