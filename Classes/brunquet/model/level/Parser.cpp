#include "brunquet/model/level/Parser.h"

#include "engine/base/LogOnce.h"
#include "muvex/utils/RenderUtils.h"

#include <map>
#include <set>

namespace brunquet::parser {

using namespace engine;
using model::CELL;
using muvex::IntPoint;
using Layer = NodeIllustratorDefinition;

namespace {

constexpr float FARTHEST = 500 * CELL;  // from the level's corner
constexpr std::size_t MOST_CELLS = 100'000;
constexpr std::size_t MOST_CELLS_IN_A_SHAPE = 100;
constexpr float LONGEST_WIRE = 40;  // cells

// The layers by their names, on the board's scale.
class Drawing {
public:
    explicit Drawing(const std::vector<Layer>& layers) {
        for (const Layer& layer : layers) layers_[layer.name].push_back(layer);
    }
    const std::vector<Layer>& all(const std::string& name) { return layers_[name]; }
    const Layer* last(const std::string& name) { return all(name).empty() ? nullptr : &all(name).back(); }

    // False when something then lies far outside any level.
    bool fitToBoard() {
        const float scale = CELL / last("block")->size.height;
        Vec2 corner = all("bg").front().position;
        for (const Layer& area : all("bg"))
            corner = {std::min(corner.x, area.position.x), std::min(corner.y, area.position.y)};

        bool near = true;
        const auto check = [&](const Vec2& point) {
            near &= std::abs(point.x) < FARTHEST && std::abs(point.y) < FARTHEST;
        };
        for (const char* name : {"bg", "shape", "wireAnchor", "cameraPath", "cameraSize"}) {
            Parser::offsetIllustratorNodes(layers_[name], -corner);
            Parser::scaleIllustratorNodes(layers_[name], scale);
            for (const Layer& layer : layers_[name]) {
                check(layer.position);
                check(Vec2(layer.size));
                for (const Vec2& point : layer.points) check(point);
            }
        }
        return near;
    }

private:
    std::map<std::string, std::vector<Layer>> layers_;
};

IntPoint cellAt(const Vec2& point) { return {int(point.x / CELL), int(point.y / CELL)}; }

void addCells(const Layer& area, std::vector<IntPoint>& cells) {
    const IntPoint corner = cellAt(area.position);
    const int columns = int(std::ceil(std::trunc(area.size.width) / CELL));
    const int rows = int(std::ceil(std::trunc(area.size.height) / CELL));
    for (int x = 0; x < columns && cells.size() <= MOST_CELLS; ++x)
        for (int y = 0; y < rows; ++y) cells.emplace_back(corner.x + x, corner.y + y);
}

std::optional<Shape> readShape(const Layer& layer) {
    if (!layer.entity->hasProperty("type") || !layer.entity->hasProperty("color")) return std::nullopt;
    if (layer.points.empty() || layer.points.size() > MOST_CELLS_IN_A_SHAPE) return std::nullopt;
    Shape shape;
    shape.bird = layer.entity->getString("type") == "bird";
    const std::string color = layer.entity->getString("color");
    shape.color = color == "red" ? Shape::RED : color == "yellow" ? Shape::YELLOW : Shape::OTHER;
    for (const Vec2& centre : layer.points) {
        const IntPoint cell = cellAt(centre - Vec2(CELL, CELL) / 2);
        if (std::ranges::find(shape.cells, cell) == shape.cells.end()) shape.cells.push_back(cell);
    }
    return shape;
}

bool hangsTogether(const std::vector<IntPoint>& cells) {
    return cells.size() == 1 || std::ranges::all_of(cells, [&](const IntPoint& a) {
               return std::ranges::any_of(
                   cells, [&](const IntPoint& b) { return std::abs(a.x - b.x) + std::abs(a.y - b.y) == 1; });
           });
}

// Two by two, as they were drawn. Each runs from left to right: only then does it hang down and carry balls.
std::vector<Line> readLines(const std::vector<Layer>& anchors, const std::string& file) {
    std::map<int, std::vector<IntPoint>> ends;
    for (const Layer& anchor : anchors) {
        if (anchor.entity->hasProperty("index"))
            ends[anchor.entity->getInt("index")].push_back(cellAt(anchor.position));
        else
            logErrorOnce(file, "%s: a wire anchor has no index", file.c_str());
    }
    std::vector<Line> lines;
    for (const auto& [index, cells] : ends) {
        bool hang = cells.size() % 2 == 0;
        for (std::size_t i = 0; i + 1 < cells.size(); i += 2) {
            const auto [left, right] = std::minmax(cells[i], cells[i + 1], [](auto& a, auto& b) { return a.x < b.x; });
            const float length = std::hypot(float(right.x - left.x), float(right.y - left.y));
            if (length > 0 && length <= LONGEST_WIRE)
                lines.push_back({left, right});
            else
                hang = false;
        }
        if (!hang) logErrorOnce(file, "%s: wire %d lacks an anchor that it could hang from", file.c_str(), index);
    }
    return lines;
}

// One row of each hollow in a ceiling. What lies in it comes down with the ceiling.
void fillHollows(std::vector<IntPoint>& openCells, std::vector<Shape>& shapes) {
    const std::set<IntPoint> open(openCells.begin(), openCells.end());
    std::set<IntPoint> filled;
    for (const IntPoint& first : open) {
        const int y = first.y;
        if (open.contains({first.x - 1, y})) continue;
        int end = first.x;
        bool roofed = true;
        for (; open.contains({end, y}); ++end) roofed &= !open.contains({end, y + 1});
        const bool hasEdge = open.contains({first.x - 1, y - 1}) || open.contains({end, y - 1});
        for (int x = first.x; roofed && hasEdge && x < end; ++x) filled.emplace(x, y);
    }
    const auto isFilled = [&](const IntPoint& cell) { return filled.contains(cell); };
    std::erase_if(openCells, isFilled);
    for (Shape& shape : shapes)
        if (std::ranges::any_of(shape.cells, isFilled))
            for (IntPoint& cell : shape.cells) --cell.y;
}

}  // namespace

bool Parser::addIllustratorDefintion(const std::string& file, Nodes& nodes) {
    using enum muvex::parser::ParsableEntityPropertyMappingType;
    const auto artboard = common::ArtboardFile::read(file, {{"type", STRING}, {"color", STRING}, {"index", INTEGER}});
    if (artboard) nodes.insert(nodes.end(), artboard->layers.begin(), artboard->layers.end());
    return artboard.has_value();
}

void Parser::scaleIllustratorNodes(Nodes& nodes, float factor) {
    for (Layer& node : nodes) {
        node.position = node.position * factor;
        node.size = node.size * factor;
        muvex::RenderUtils::scalePoints(node.points, factor);
    }
}

void Parser::offsetIllustratorNodes(Nodes& nodes, const Vec2& offset) {
    for (Layer& node : nodes) {
        node.position += offset;
        muvex::RenderUtils::offsetPoints(node.points, offset);
    }
}

std::optional<Parser> Parser::parse(const std::string& file) {
    Nodes nodes;
    if (!addIllustratorDefintion(file, nodes)) return std::nullopt;
    const auto refuse = [&](const char* why) { return logErrorOnce(file, "%s: %s", file.c_str(), why), std::nullopt; };

    Drawing drawing(nodes);
    if (!drawing.last("block") || !(drawing.last("block")->size.height > 0)) return refuse("no block sets the scale");
    if (!drawing.last("bg")) return refuse("no open area");
    if (!drawing.fitToBoard()) return refuse("too large");
    const Layer *path = drawing.last("cameraPath"), *camera = drawing.last("cameraSize");
    if (!path || path->points.size() < 2) return refuse("the camera has no path");
    if (!camera || camera->size.width < CELL) return refuse("the camera has no size");

    Parser level;
    level.cameraPath = path->points;
    level.cameraWidth = camera->size.width;
    for (const Layer& area : drawing.all("bg")) addCells(area, level.openCells);
    if (level.openCells.empty() || level.openCells.size() > MOST_CELLS) return refuse("no open area of a usable size");
    for (const Layer& layer : drawing.all("shape")) {
        const auto shape = readShape(layer);
        if (!shape || !hangsTogether(shape->cells))
            logErrorOnce(file, "%s: a shape lacks its type or colour, or its cells don't hang together", file.c_str());
        else
            level.shapes.push_back(*shape);
    }
    if (std::ranges::count(level.shapes, true, &Shape::bird) != 1) return refuse("there must be one bird");
    level.lines = readLines(drawing.all("wireAnchor"), file);
    return level;
}

void Parser::mirror(bool sideways, bool upsideDown) {
    IntPoint last;
    for (const IntPoint& cell : openCells) last = {std::max(last.x, cell.x), std::max(last.y, cell.y)};
    const auto turn = [&](IntPoint& cell) {
        if (sideways) cell.x = last.x - cell.x;
        if (upsideDown) cell.y = last.y - cell.y;
    };
    std::ranges::for_each(openCells, turn);
    for (Shape& shape : shapes) std::ranges::for_each(shape.cells, turn);
    for (Line& line : lines) {
        turn(line.p1);
        turn(line.p2);
        if (sideways) std::swap(line.p1, line.p2);
    }
    for (Vec2& point : cameraPath) {
        if (sideways) point.x = float(last.x + 1) * CELL - point.x;
        if (upsideDown) point.y = float(last.y + 1) * CELL - point.y;
    }
    // Pits are hollows now, whose edges would turn back a bird that flaps along the ceiling.
    constexpr int DEEPEST_PIT = 2;
    for (int row = 0; upsideDown && row < DEEPEST_PIT; ++row) fillHollows(openCells, shapes);
}

}  // namespace brunquet::parser
