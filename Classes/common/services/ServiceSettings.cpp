/*
 * Looks up settings by name in a text file, which get() reads anew on each call.
 */
#include "common/services/ServiceSettings.h"

#include "engine/files/Files.h"
#include "engine/services/Browser.h"
#include "muvexparser/model/parser/entity/ParsableEntityParser.h"

namespace common {

std::string ServiceSettings::get(const std::string& name) {
    using namespace muvex::parser;
    constexpr const char* SETTINGS = "services.txt";
    if (!engine::Files::get().exists(SETTINGS)) return "";

    // Reads all properties as strings, so a new setting needs no declaration here.
    auto* parser = ParsableEntityParser::createUniform(ParsableEntityPropertyMappingType::STRING);
    parser->parse(SETTINGS);
    const auto* services = parser->getFirst("services");
    return services ? services->getString(name, "") : "";
}

std::string ServiceSettings::url(const std::string& host, const std::string& path) {
    // The path brings its own slash, so those at the end of the address are cut. An address of
    // nothing but slashes counts as none.
    std::string address = get(host);
    while (address.ends_with('/')) address.pop_back();
    return address.empty() ? "" : address + path;
}

bool ServiceSettings::open(const std::string& page) { return engine::Browser::open(get(page)); }

}  // namespace common
