/*
 * Parses a file of texts into sections and looks keys up in the one section chosen with set. While
 * section_ is null, contains is false and get returns an empty string.
 */
#include "muvex/utils/StringPackage.h"

#include "engine/base/LogOnce.h"
#include "muvexparser/model/parser/entity/ParsableEntityParser.h"

#include <algorithm>

namespace muvex {

using namespace parser;

StringPackage::StringPackage() = default;
StringPackage::~StringPackage() = default;

StringPackage* StringPackage::create(const std::string& path) {
    auto* package = autoreleased(new StringPackage);
    // Whatever a text is called, it is the rest of its line.
    package->parser_ = ParsableEntityParser::createUniform(ParsableEntityPropertyMappingType::LINE);
    // The caller gets a package even when parsing fails; only the check for texts is skipped.
    if (!package->parser_->parse(path, EntityStartType::NAME)) return package;

    const auto isBare = [](const auto& section) { return section->properties.empty(); };
    // all_of is also true for an empty list, so a file without sections is logged as well.
    if (std::ranges::all_of(package->parser_->getEntities(), isBare)) {
        engine::logErrorOnce(path, "%s holds no texts", path.c_str());
    }
    return package;
}

void StringPackage::set(const std::string& section) { section_ = parser_->getFirst(section); }

std::string StringPackage::get(const std::string& key) const {
    return contains(key) ? section_->getString(key) : std::string();
}

bool StringPackage::contains(const std::string& key) const { return section_ && section_->hasProperty(key); }

}  // namespace muvex
