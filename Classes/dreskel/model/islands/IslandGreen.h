#pragma once

#include "muvexparser/model/parser/ParserUtil.h"

namespace dreskel {

// The green islands of a level file. They take no part in a race: neither their tiles nor their chain are kept.
class IslandGreen : public engine::Ref, public muvex::parser::TiledWorldObject {
public:
    void addTile(muvex::ScreenObject*) override {}
    void initCollisionChain(const std::vector<engine::Vec2>&) override {}
};

}  // namespace dreskel
