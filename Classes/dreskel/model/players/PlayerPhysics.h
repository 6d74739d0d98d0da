#pragma once

#include "muvexparser/model/parser/entity/ParsableEntity.h"
#include "muvexparser/model/parser/entity/ParsableEntityPropertyMapping.h"

#include <optional>

namespace dreskel {

// How a racer slides, and its colour.
struct PlayerPhysics {
    // One for each "playerPhysics" entity of the file, in order; none when there is no such file.
    static std::vector<PlayerPhysics> read(const std::string& file);
    // What the entity leaves out keeps its default; so does nonsense, with a line in the log that names `source`.
    static PlayerPhysics from(const muvex::parser::ParsableEntity& entity, const std::string& source);

    float size = 12;  // the body's radius in units. The push is the same for all, so large racers gain speed slowly.
    float damping = 0.1f;
    float friction = 0.2f;
    float density = 1;
    float restitution = 0;
    std::optional<std::string> color;
};

// The names that a file of racers may use.
class PlayerPhysicsParsableEntityPropertyMapping : public muvex::parser::ParsableEntityPropertyMapping {
public:
    PlayerPhysicsParsableEntityPropertyMapping();
};

}  // namespace dreskel
