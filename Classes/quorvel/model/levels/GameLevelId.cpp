/*
 * Names a level by pack and number, unpacks both from a single code and orders levels by their
 * progress.
 */
#include "quorvel/model/levels/GameLevelId.h"

#include "muvex/utils/Assertion.h"

namespace quorvel {

GameLevelId* GameLevelId::create(int pack, int level) {
    auto* id = engine::autoreleased(new GameLevelId);
    id->pack_ = pack;
    id->level_ = level;
    return id;
}

void GameLevelId::decode(int code) {
    muvex::Assertion::make(code >= 1000);
    // 3012 gives pack 3 - 1 = 2 and level 12, so a coded level can't exceed 999.
    pack_ = code / 1000 - 1;
    level_ = code % 1000;
}

bool GameLevelId::equals(const GameLevelId* other) const {
    return other && pack_ == other->pack_ && level_ == other->level_;
}

GameLevelId* GameLevelId::clone() const { return create(pack_, level_); }

int GameLevelId::compareProgress(const GameLevelId* a, const GameLevelId* b) {
    // The pack outweighs the level: level 50 of pack 1 comes before level 1 of pack 2.
    if (a->pack_ != b->pack_) return a->pack_ < b->pack_ ? -1 : 1;
    if (a->level_ != b->level_) return a->level_ < b->level_ ? -1 : 1;
    return 0;
}

}  // namespace quorvel
