/*
 * Turns a file of entities into settings for racers. read() sets the allowed names through the
 * mapping and parses; from() then starts each "playerPhysics" entity with the defaults and
 * overwrites what it gives within range. A number takes effect only if it has both a name in the
 * mapping and a row in the table.
 */
#include "dreskel/model/players/PlayerPhysics.h"

#include "engine/base/LogOnce.h"
#include "muvexparser/model/parser/entity/ParsableEntityParser.h"

namespace dreskel {

using namespace muvex::parser;

namespace {

// Joins a property's name to the field it fills; both bounds are themselves allowed.
struct PhysicsNumber {
    const char* name;
    float PlayerPhysics::*member;
    float least;
    float most;
};

// No file can give "density" or the misspelt "resitution": the mapping has neither. Races are tuned without them.
constexpr PhysicsNumber PHYSICS_NUMBERS[] = {
    {"size", &PlayerPhysics::size, 1, 200},
    {"damping", &PlayerPhysics::damping, 0, 100},
    {"friction", &PlayerPhysics::friction, 0, 100},
    {"density", &PlayerPhysics::density, 0.01f, 100},
    {"resitution", &PlayerPhysics::restitution, 0, 1},
};

}  // namespace

PlayerPhysicsParsableEntityPropertyMapping::PlayerPhysicsParsableEntityPropertyMapping() {
    // Of these, from() takes up size, damping and friction; the others have no row in the table
    // and change nothing.
    for (const char* name : {"size", "mass", "damping", "friction", "restitution", "heightDamping"}) {
        addMapping(name, Type::NUMBER);
    }
    addMapping("color", Type::STRING);
}

std::vector<PlayerPhysics> PlayerPhysics::read(const std::string& file) {
    auto* parser = ParsableEntityParser::create();
    parser->strict = true;
    parser->setPropertyMapping(muvex::autoreleased(new PlayerPhysicsParsableEntityPropertyMapping));
    parser->parse(file, EntityStartType::NAME);
    // A file cut short gives no racers at all, rather than those before the cut.
    if (parser->wasCutShort()) return {};

    std::vector<PlayerPhysics> all;
    for (const auto& entity : parser->getEntities()) {
        if (entity->name == "playerPhysics") all.push_back(from(*entity, file));
    }
    return all;
}

PlayerPhysics PlayerPhysics::from(const ParsableEntity& entity, const std::string& source) {
    PlayerPhysics physics;
    for (const auto& number : PHYSICS_NUMBERS) {
        if (!entity.hasProperty(number.name)) continue;
        const float value = entity.getNumber(number.name);
        // A size of 0 or 250 is logged and 12 stays; NaN fails both comparisons and ends up there
        // too.
        if (value >= number.least && value <= number.most) {
            physics.*number.member = value;
        } else {
            engine::logErrorOnce(source, "%s: a racer's %s can't be %g", source.c_str(), number.name, value);
        }
    }
    if (entity.hasProperty("color")) physics.color = entity.getString("color");
    return physics;
}

}  // namespace dreskel
