/*
 * Looks up one named string in the "services" entry of "services.txt", reading the file afresh on
 * each call.
 */
#include "quorvel/services/ServiceSettings.h"

#include "muvexparser/model/parser/entity/ParsableEntityParser.h"

namespace quorvel {

std::string ServiceSettings::get(const std::string& name) {
    using namespace muvex::parser;
    auto* parser = ParsableEntityParser::create();
    parser->setPropertyMapping(
        engine::autoreleased(new SingleTypeParsableEntityPropertyMapping(ParsableEntityPropertyMappingType::STRING)));
    parser->parse("services.txt");
    const auto* services = parser->getFirst("services");
    // A missing entry and a missing property end alike; the null check has to come first.
    return services && services->hasProperty(name) ? services->getString(name) : "";
}

}  // namespace quorvel
