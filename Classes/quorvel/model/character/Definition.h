#pragma once

#include "engine/base/Ref.h"

#include <string>

namespace quorvel::character {

// The parts that a character is made of. Some of them are picked anew for each level.
class Definition : public engine::Ref {
public:
    static Definition* create(const std::string& name);  // from "characters/NAME.txt"

    const std::string& getName() const { return name_; }
    void resetActiveEntries();  // picks anew

private:
    std::string name_;
};

}  // namespace quorvel::character
