/*
 * Reads a scene's drawing, nodes and ending into its SceneLoadContext. The drawing has to be read
 * before the nodes, since these look up its layers by name to take their place or to hide them. A
 * node entity is worked off property by property in a NodeDraft: a table names the type, the need
 * and the step of each property, and the finished node is handed to the scene at the end. Steps
 * build on earlier ones, so the order of properties and entities in the file matters.
 */
#include "wistomere/model/scenes/SceneFiles.h"

#include "common/scene/ArtboardFile.h"
#include "engine/base/LogOnce.h"
#include "muvexparser/model/parser/entity/ParsableEntityParser.h"
#include "muvexparser/model/parser/entity/ParsableEntityProperty.h"
#include "wistomere/model/Builders.h"
#include "wistomere/model/timeline/Figure.h"
#include "wistomere/model/timeline/InstantEntries.h"

namespace wistomere {

namespace {

using muvex::parser::ParsableEntity;
using muvex::parser::ParsableEntityParser;
using Property = muvex::parser::ParsableEntityProperty;
using Types = muvex::parser::ParsableEntityPropertyMapping::Types;
using Type = muvex::parser::ParsableEntityPropertyMappingType;
using enum muvex::parser::ParsableEntityPropertyMappingType;

// Null stands both for a file that can't be parsed and for one without entities, so the callers
// have a single case to handle.
ParsableEntityParser* parseWhole(const std::string& path, const Types& types) {
    auto* file = ParsableEntityParser::createStrict(types);
    if (!file->parseWhole(path)) return nullptr;
    if (!file->getEntities().empty()) return file;
    engine::logErrorOnce(path, "Scene file is empty: %s", path.c_str());
    return nullptr;
}

// The node entity that is being read.
struct NodeDraft {
    SceneLoadContext* scene;
    Timeline* timeline;
    TimelineTimeUnit at;
    std::string name{};  // stays for the next entity
    Node* node = nullptr;
    Node* parent = nullptr;  // which it will have on stage
    // joinParent() clears it: such a node is brought in by its own timeline entry and must not be
    // among those that the scene itself shows.
    bool created = true;

    nodehelper* build() const { return nodehelper::set(node); }
    NodeIllustratorDefinition* layer() const { return scene->getIllustratorNodeDefinition(name); }
    Figure* figure() const { return dynamic_cast<Figure*>(node); }
    engine::Sprite* sprite() const { return dynamic_cast<engine::Sprite*>(node); }
};

// What the draft must hold before a step may run. The steps use the node, its casts or the layer
// without a test for null and rely on this.
enum class Needs { Nothing, Node, Sprite, Figure, Layer };

struct NodeProperty {
    const char* name;
    Type type;
    Needs needs;
    bool (*apply)(NodeDraft&, const Property*);  // false for a value that makes no sense; null: it has no meaning
};

// Packs three numbers into one: 255 128 0 becomes 0xFF8000. Only the low eight bits of each count,
// so 300 turns into 44. Any other count of numbers gives no color, and the step that asked fails.
std::optional<int> colorOf(const Property* property) {
    const auto& rgb = Property::getInts(property);
    if (rgb.size() != 3) return std::nullopt;
    return (rgb[0] & 255) << 16 | (rgb[1] & 255) << 8 | (rgb[2] & 255);
}

bool makeBackground(NodeDraft& draft, const Property* property) {
    const auto color = colorOf(property);
    if (color) draft.node = newRectangle(visibleRect(), *color)->get();
    return color.has_value();
}

// The bubble starts hidden and fully transparent. Its opacity isn't passed on to the dots, so they
// can be shown and faded on their own.
bool makeThinkingBubble(NodeDraft& draft, const Property*) {
    draft.node = spritehelper::newsprite("speechBubble.png")->visible(false)->opacity(0)->get();
    draft.node->setCascadeOpacityEnabled(false);
    // The first pair sets the element type; the braces after it are only understood because of
    // that.
    for (const auto& [name, x] : {std::pair("left", 0.3f), {"center", 0.5f}, {"right", 0.7f}}) {
        spritehelper::newsprite("speechBubbleDot.png")
            ->name(name)
            ->visible(false)
            ->add(draft.node)
            ->posrparent({x, 0.6f});
    }
    return true;
}

// A node made by an earlier property takes over the picture's place and height; without one the
// picture's own sprite is used. So -skeleton has to stand before -fromIllustrator: after it, the
// figure would replace the sprite in the draft and never get the place.
bool takeLayer(NodeDraft& draft, const Property*) {
    NodeIllustratorDefinition* layer = draft.layer();
    if (layer->ignored) return false;
    if (draft.node) {
        // Kept in the layer, so that the scene finds it there later and doesn't make a second
        // sprite for the same picture.
        layer->sprite = draft.node;
        layer->applyIllustratorParameters(draft.node);
    }
    draft.node = layer->getOrCreateSprite();
    return true;
}

// Looks only among the nodes that already have a name in the scene, so a parent must be read
// before its children, and a layer that nobody has asked for yet isn't found. Without a match the
// stage remains the parent. A node can't become its own parent.
bool joinParent(NodeDraft& draft, const Property* property) {
    const auto& nodes = draft.scene->getNamedNodes();
    const auto parent = nodes.find(Property::getString(property));
    if (parent != nodes.end() && parent->second == draft.node) return false;
    draft.created = false;
    // -center and -sthrparent measure by this parent, so they belong after -setParent. With a
    // parent 400 high, -sthrparent 0.5 gives 200; before it, the height of the stage would count.
    if (parent != nodes.end()) draft.parent = parent->second;
    draft.timeline->addNodeExistenceEntry(draft.node, true, draft.at, draft.parent);
    return true;
}

bool tint(NodeDraft& draft, const Property* property) {
    const auto color = colorOf(property);
    if (color) draft.build()->color(*color);
    return color.has_value();
}

// Files the pair under the draft's present name, so -name has to come first. A repeated word
// replaces its earlier value.
bool keepVariable(NodeDraft& draft, const Property* property) {
    const auto& words = Property::getStrings(property);
    if (words.size() == 2) draft.scene->getOrCreateFileDefinition(draft.name).variables[words[0]] = words[1];
    return words.size() == 2;
}

// A property that can't go wrong once it has what it needs.
#define ALWAYS(step) [](NodeDraft& draft, [[maybe_unused]] const Property* value) { return step, true; }

// The one list of node properties: readNodeFile() takes the types for the parser from it, and
// readNode() the steps. A row without a step is known to the parser, but its use ends up in the
// log. The steps run in the order of the file, not of the table.
constexpr NodeProperty NODE_PROPERTIES[] = {
    {"name", STRING, Needs::Nothing, ALWAYS(draft.name = Property::getString(value))},
    {"newSprite", EMPTY, Needs::Nothing, ALWAYS(draft.node = spritehelper::newsprite()->init()->get())},
    {"newNode", EMPTY, Needs::Nothing, ALWAYS(draft.node = Node::create())},
    {"skeleton", STRING, Needs::Nothing,
     ALWAYS(draft.node = Figure::create(Property::getString(value), draft.timeline, draft.at.getCurrentValue()))},
    {"newDrawNodeBg", INTEGER_ARRAY, Needs::Nothing, makeBackground},
    {"speechBubble", EMPTY, Needs::Nothing, makeThinkingBubble},
    {"fromIllustrator", EMPTY, Needs::Layer, takeLayer},
    {"ignore", EMPTY, Needs::Layer, ALWAYS(draft.layer()->ignored = true)},
    {"path", STRING, Needs::Sprite, ALWAYS(spritehelper::set(draft.sprite())->reinit(Property::getString(value)))},
    {"setParent", STRING, Needs::Node, joinParent},
    {"animation", STRING, Needs::Figure, ALWAYS(draft.figure()->setFirstAnimation(Property::getString(value)))},
    {"animationSpeed", NUMBER, Needs::Figure, ALWAYS(draft.figure()->setTimeScale(Property::getNumber(value)))},
    {"posr", POINT, Needs::Node, ALWAYS(draft.build()->posr(Property::getPoint(value)))},
    {"addPos", POINT, Needs::Node, ALWAYS(draft.build()->addpos(Property::getPoint(value)))},
    {"anchor", POINT, Needs::Node, ALWAYS(draft.build()->anchor(Property::getPoint(value)))},
    {"center", EMPTY, Needs::Node, ALWAYS(draft.build()->center(draft.parent))},
    {"stw", NUMBER, Needs::Node, ALWAYS(draft.build()->stw(Property::getNumber(value)))},
    {"sth", NUMBER, Needs::Node, ALWAYS(draft.build()->sth(Property::getNumber(value)))},
    {"sthrparent", NUMBER, Needs::Node,
     ALWAYS(draft.build()->sth(draft.parent->getContentSize().height* Property::getNumber(value)))},
    {"zorder", INTEGER, Needs::Node, ALWAYS(draft.build()->zorder(Property::getInt(value)))},
    {"visible", BOOL, Needs::Node, ALWAYS(draft.node->setVisible(Property::getBool(value)))},
    {"hide", EMPTY, Needs::Node, ALWAYS(draft.node->setVisible(false))},
    {"flipx", EMPTY, Needs::Node, ALWAYS(draft.build()->typeawareflipx(true))},
    {"flipy", EMPTY, Needs::Sprite, ALWAYS(draft.sprite()->setFlippedY(true))},
    {"colorRgb", INTEGER_ARRAY, Needs::Node, tint},
    {"init", EMPTY, Needs::Node, ALWAYS(draft.node->init())},
    {"var", STRING_ARRAY, Needs::Nothing, keepVariable},
    {"count", INTEGER, Needs::Nothing, nullptr},
    {"rot", INTEGER, Needs::Nothing, nullptr},
    {"radius", INTEGER, Needs::Nothing, nullptr},
    {"idx", INTEGER, Needs::Nothing, nullptr},
    {"stwrparent", NUMBER, Needs::Nothing, nullptr},
    {"pos", POINT, Needs::Nothing, nullptr},
};

#undef ALWAYS

// The pointers turn into false when the draft has no such thing; a cast also gives null for a node
// of another kind.
bool hasWhatItNeeds(const NodeDraft& draft, Needs needs) {
    switch (needs) {
        case Needs::Nothing:
            return true;
        case Needs::Node:
            return draft.node;
        case Needs::Sprite:
            return draft.sprite();
        case Needs::Figure:
            return draft.figure();
        case Needs::Layer:
            return draft.layer();
    }
    return false;
}

// Reads one entity. A property that fails is logged and the rest still count; false, which ends
// the whole file, is kept for a name without a layer and for a figure without slots.
bool readNode(const std::string& path, const ParsableEntity& entity, NodeDraft& draft) {
    // All but the name starts anew, or the entity would go on with the node of the one before.
    draft.node = nullptr;
    draft.parent = draft.timeline->getStage();
    draft.created = true;
    for (const auto& value : entity.properties) {
        const auto* property = std::ranges::find(NODE_PROPERTIES, value->name, &NodeProperty::name);
        if (property == std::end(NODE_PROPERTIES)) continue;
        // The order of the tests matters: the step is called only when it exists and its needs are
        // met.
        if (property->apply && hasWhatItNeeds(draft, property->needs) && property->apply(draft, value)) continue;

        engine::logErrorOnce(path, "%s: %s can't take -%s", path.c_str(), draft.name.c_str(), property->name);
        if (property->needs == Needs::Layer && !draft.layer()) return false;  // the drawing is not that of this file
    }
    // Only now is it settled which node it is and who shows it, as later properties can change
    // both. An entity with nothing but -ignore or -var has no node to hand over.
    if (draft.node) draft.scene->setNode(draft.name, draft.node, draft.created);
    return !draft.figure() || !draft.figure()->getSlots().empty();
}

}  // namespace

bool readIllustratorFile(const std::string& path, SceneLoadContext* scene, const std::string& pictureFolder,
                         const Rect& referenceRect) {
    const auto drawing = common::ArtboardFile::read(path);
    if (!drawing) return false;

    scene->scale = referenceRect.size.height / drawing->size.height;
    scene->size = drawing->size * scene->scale;
    // Both directions use the same scale, but x is divided by the rectangle's width. A drawing of
    // 4000 x 1000 on a rectangle of 1000 x 500 has scale 0.5, and its point (3000, 200) becomes
    // (1.5, 0.2): x may pass 1 where the drawing is wider.
    const Vec2 toFractions(scene->scale / referenceRect.size.width, 1 / drawing->size.height);
    for (const auto& layer : drawing->layers) {
        // Layers are numbered as they are read, so later ones lie higher, and the count goes on
        // from one drawing to the next. Nothing is put between folder and picture name, so the
        // folder must bring its own slash.
        NodeIllustratorDefinition picture{
            .position = layer.position * toFractions,
            .heightFraction = layer.size.height * toFractions.y,
            .angle = layer.angle,
            .imagePath = pictureFolder + layer.picture + ".png",
            .referenceRect = referenceRect,
            .stackingNumber = ++NodeExistenceTimelineEntry::zOrderIndexGenerator,
            .sprite = nullptr,
        };
        scene->setIllustratorNodeDefinition(layer.name, std::move(picture));
    }
    for (const auto& line : drawing->paths) {
        std::vector<Vec2> points;
        for (const Vec2& point : line.points) points.push_back(point * toFractions);
        scene->setIllustratorPathDefinition(line.name, {std::move(points)});
    }
    return true;
}

bool readNodeFile(const std::string& path, SceneLoadContext* scene, Timeline* timeline, const TimelineTimeUnit& at) {
    Types types;
    for (const NodeProperty& property : NODE_PROPERTIES) types[property.name] = property.type;
    ParsableEntityParser* file = parseWhole(path, types);
    if (!file) return false;
    // One draft serves all entities, which lets a name carry over. Reading stops at the first
    // entity that fails, and the nodes before it stay in the scene.
    NodeDraft draft{scene, timeline, at};
    return std::ranges::all_of(file->getAll("node"),
                               [&](const ParsableEntity* entity) { return readNode(path, *entity, draft); });
}

bool readSceneFile(const std::string& path, SceneLoadContext* scene) {
    ParsableEntityParser* file = parseWhole(path, {{"transitionOut", BOOL}, {"removeIllustratorNodesAtEnd", BOOL}});
    if (!file) return false;
    for (const ParsableEntity* entity : file->getAll("scene")) {
        // Whatever isn't transitionOut is taken for the other switch, which holds only as long as
        // the types above list just these two. A switch that isn't in the file keeps its default.
        for (const auto& value : entity->properties) {
            (value->name == "transitionOut" ? scene->transitionOut : scene->removeIllustratorNodesAtEnd) =
                Property::getBool(value);
        }
    }
    return true;
}

}  // namespace wistomere
