#pragma once

#include "muvexparser/model/parser/entity/ParsableEntityParser.h"

#include <optional>

namespace dreskel {

// The two files that describe a level, read and found fit to race on.
class LevelFiles {
public:
    using Entity = muvex::parser::ParsableEntity;

    // Nothing, and one line in the log, when a file is missing or no race can be made of it.
    static std::optional<LevelFiles> read(int number);

    int number() const { return number_; }
    std::string fileName() const;
    std::vector<Entity*> all(const std::string& name) const;
    std::vector<Entity*> islands(const std::string& name) const;  // of that kind, with "idx" 0: the others aren't used
    Entity* definition(const std::string& name) const;            // where the pictures of that kind are; may be null

private:
    explicit LevelFiles(int number) : number_(number) {}
    std::string findFault() const;  // empty when there is none

    int number_;
    muvex::AtomicRef<muvex::parser::ParsableEntityParser*> definitions_;
    muvex::AtomicRef<muvex::parser::ParsableEntityParser*> level_;
};

}  // namespace dreskel
