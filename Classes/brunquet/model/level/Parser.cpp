/*
 * Turns the layers of the level file into open cells, shapes, wires and a camera path, measured
 * from the lower left corner of the open area. parse() sorts the layers by name into a Drawing,
 * makes sure that there is something to scale by, shifts and scales them once, and only then turns
 * points into cells. If the scale, the open area, the camera or the bird is missing, it returns
 * nothing; an unreadable shape or a wire of no usable length is logged and left out.
 */
#include "brunquet/model/level/Parser.h"

#include "engine/base/LogOnce.h"
#include "muvex/utils/RenderUtils.h"

#include <map>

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
    // A name that no layer bears gets an empty list, so callers can loop without a check.
    const std::vector<Layer>& all(const std::string& name) { return layers_[name]; }
    const Layer* last(const std::string& name) { return all(name).empty() ? nullptr : &all(name).back(); }

    // False when something then lies far outside any level.
    bool fitToBoard() {
        // Needs a block of positive height and at least one open area, which parse() checks first.
        // A block 16 high gives a scale of 2.
        const float scale = CELL / last("block")->size.height;
        Vec2 corner = all("bg").front().position;
        for (const Layer& area : all("bg"))
            corner = {std::min(corner.x, area.position.x), std::min(corner.y, area.position.y)};

        bool near = true;
        const auto check = [&](const Vec2& point) {
            // Written so that a NaN fails too. The bound also keeps the later conversions to int
            // in range.
            near &= std::abs(point.x) < FARTHEST && std::abs(point.y) < FARTHEST;
        };
        // The shift comes before the scaling, as the corner is still in the drawing's units.
        // Layers of other names keep their old place and size, so a new kind that is to lie on the
        // board must be listed here.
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

// Cuts towards zero: (40, 70) gives (1, 2), and a point less than a cell left of the corner still
// counts as column 0.
IntPoint cellAt(const Vec2& point) { return {int(point.x / CELL), int(point.y / CELL)}; }

void addCells(const Layer& area, std::vector<IntPoint>& cells) {
    const IntPoint corner = cellAt(area.position);
    // The fraction goes first, so that a width of 64.3 gives two columns and not three; 70 gives
    // three.
    const int columns = int(std::ceil(std::trunc(area.size.width) / CELL));
    const int rows = int(std::ceil(std::trunc(area.size.height) / CELL));
    // Stops only after the column that passes the limit, so that parse() sees too many cells and
    // refuses.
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
        // Half a cell back from the centre lies the lower left corner: (48, 80) gives cell (1, 2).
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

// Two by two in the order of their indices. A wire from right to left hangs upwards at first, and carries no balls.
std::vector<Line> readLines(std::vector<Layer> anchors, const std::string& file) {
    const auto complain = [&](const char* about) { logErrorOnce(file, "%s: %s", file.c_str(), about); };
    const auto lacksIndex = [](const Layer& anchor) { return !anchor.entity->hasProperty("index"); };
    if (std::erase_if(anchors, lacksIndex) > 0) complain("a wire anchor has no index");
    const auto indexOf = [](const Layer& anchor) { return anchor.entity->getInt("index"); };
    // Stable, so that of two anchors with the same index the earlier layer stays the wire's start.
    std::ranges::stable_sort(anchors, {}, indexOf);
    if (anchors.size() % 2 == 1) complain("a wire anchor has no partner");

    std::vector<Line> lines;
    // Indices 1, 1, 2, 3, 3 give the pairs 1-1 and 2-3, the second with a complaint but still as a
    // wire, and leave the last anchor out.
    for (std::size_t i = 0; i + 1 < anchors.size(); i += 2) {
        if (indexOf(anchors[i]) != indexOf(anchors[i + 1])) complain("the anchors of a wire differ in their index");
        const Line line{cellAt(anchors[i].position), cellAt(anchors[i + 1].position)};
        // Measured between whole cells, so two anchors in the same cell make no wire.
        const float length = std::hypot(float(line.p2.x - line.p1.x), float(line.p2.y - line.p1.y));
        if (length > 0 && length <= LONGEST_WIRE)
            lines.push_back(line);
        else
            complain("a wire has no length, or is too long");
    }
    return lines;
}

}  // namespace

bool Parser::addIllustratorDefintion(const std::string& file, Nodes& nodes) {
    using enum muvex::parser::ParsableEntityPropertyMappingType;
    const auto artboard = common::ArtboardFile::read(file, {{"type", STRING}, {"color", STRING}, {"index", INTEGER}});
    // Adds to what the list holds already; if the file can't be read, the list stays as it was.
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

std::optional<Parser> Parser::parse() {
    const std::string file = LEVEL_FILE;
    Nodes nodes;
    if (!addIllustratorDefintion(file, nodes)) return std::nullopt;
    const auto refuse = [&](const char* why) { return logErrorOnce(file, "%s: %s", file.c_str(), why), std::nullopt; };

    Drawing drawing(nodes);
    if (!drawing.last("block") || !(drawing.last("block")->size.height > 0)) return refuse("no block sets the scale");
    if (!drawing.last("bg")) return refuse("no open area");
    if (!drawing.fitToBoard()) return refuse("too large");
    // Both point into the drawing's own lists, which nothing below changes: readLines sorts a
    // copy.
    const Layer *path = drawing.last("cameraPath"), *camera = drawing.last("cameraSize");
    if (!path || path->points.size() < 2) return refuse("the camera has no path");
    if (!camera || camera->size.width < CELL) return refuse("the camera has no size");

    Parser level;
    level.cameraPath = path->points;
    level.cameraWidth = camera->size.width;
    for (const Layer& area : drawing.all("bg")) addCells(area, level.openCells);
    // Squares that two areas share count twice here; the grid later keeps one of each.
    if (level.openCells.empty() || level.openCells.size() > MOST_CELLS) return refuse("no open area of a usable size");
    for (const Layer& layer : drawing.all("shape")) {
        const auto shape = readShape(layer);
        if (!shape)
            logErrorOnce(file, "%s: a shape lacks its type, its colour or its cells", file.c_str());
        else if (!hangsTogether(shape->cells))
            logErrorOnce(file, "%s: the cells of a shape don't hang together", file.c_str());
        if (shape) level.shapes.push_back(*shape);
    }
    // The model keeps a single bird and uses it without asking whether it is there. A bird that
    // couldn't be read is missing from this count.
    if (std::ranges::count(level.shapes, true, &Shape::bird) != 1) return refuse("there must be one bird");
    level.lines = readLines(drawing.all("wireAnchor"), file);
    return level;
}

}  // namespace brunquet::parser
