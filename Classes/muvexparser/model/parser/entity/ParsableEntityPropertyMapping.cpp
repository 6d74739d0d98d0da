/*
 * Looks up the kind of value behind a property's name, and holds the table for the names of level
 * files. The lookup goes by the exact name, without the "-", and changes nothing in the table.
 */
#include "muvexparser/model/parser/entity/ParsableEntityPropertyMapping.h"

namespace muvex::parser {

ParsableEntityPropertyMappingType ParsableEntityPropertyMapping::getType(const std::string& name) const {
    auto found = types.find(name);
    // An unlisted name is an ordinary result, not an error: a strict parser reports it.
    return found == types.end() ? Type::UNKNOWN : found->second;
}

DefaultParsableEntityPropertyMapping::DefaultParsableEntityPropertyMapping() {
    types = {
        {"count", Type::INTEGER},
        {"rot", Type::INTEGER},
        {"type", Type::INTEGER},
        {"radius", Type::INTEGER},
        {"idx", Type::INTEGER},
        {"tile", Type::INTEGER},
        {"hillPoints", Type::INTEGER},
        {"pos", Type::POINT},
        {"size", Type::POINT},
        {"ints", Type::INTEGER_ARRAY},
        {"tiles", Type::INTEGER_ARRAY},
        {"hillTroughs", Type::INTEGER_ARRAY},
        {"connection", Type::INTEGER_ARRAY},
        {"points", Type::POINT_ARRAY},
        {"chain", Type::POINT_ARRAY},
        {"hillTroughsDef", Type::EMPTY},
        {"posDef", Type::EMPTY},
        {"collision", Type::STRING},
        {"level_def", Type::STRING},
        {"level_data", Type::STRING},
        {"image_output", Type::STRING},
        {"master", Type::STRING},
        {"slave", Type::STRING},
        {"connectionPair", Type::STRING},
        {"keys", Type::STRING_ARRAY},
        {"var", Type::STRING_ARRAY},
    };
    // Kept apart from the kinds above: "points" is a list of points like "chain", but isn't
    // marked, so its numbers aren't scaled.
    scaleToViewNames = {"pos", "chain", "size"};
}

DefaultParsableEntityPropertyMapping* DefaultParsableEntityPropertyMapping::getInstance() {
    // All callers share this object, so an addMapping on it changes the table for each of them.
    static auto* instance = new DefaultParsableEntityPropertyMapping;  // lives as long as the program
    return instance;
}

}  // namespace muvex::parser
