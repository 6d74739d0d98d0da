#pragma once

#include "brunquet/model/World.h"
#include "common/scene/ArtboardFile.h"
#include "muvex/model/core/vars/IntPoint.h"

#include <array>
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
    static constexpr std::array LEVEL_FILES{LEVEL_FILE, "brunquet/levels/garlands.txt",
                                            "brunquet/levels/stairs.txt"};  // in the order of the shows

    // Nothing when the level can't be played. That, and each shape or wire that is left out, leaves a line in the log.
    static std::optional<Parser> parse(const std::string& file = LEVEL_FILE);

    // The steps of that, for one drawing: its layers are appended. False, after a line in the log, when it can't be
    // read.
    static bool addIllustratorDefintion(const std::string& file, Nodes& nodes);
    static void scaleIllustratorNodes(Nodes& nodes, float factor);
    static void offsetIllustratorNodes(Nodes& nodes, const engine::Vec2& offset);

    void mirror(bool sideways, bool upsideDown);  // the same rooms, another way to fly

    std::vector<muvex::IntPoint> openCells;  // where areas overlap, twice
    std::vector<Shape> shapes;
    std::vector<Line> lines;
    model::Points cameraPath;
    float cameraWidth = 0;
};

}  // namespace brunquet::parser
