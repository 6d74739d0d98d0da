#pragma once

#include "engine/base/Ref.h"

namespace quorvel {

// The address of a level: its pack and its place in the pack, both from 0. Players see both counted from 1.
class GameLevelId : public engine::Ref {
public:
    static GameLevelId* create(int pack = 0, int level = 0);

    int getPack() const { return pack_; }
    int getLevel() const { return level_; }
    void setPack(int pack) { pack_ = pack; }
    void setLevel(int level) { level_ = level; }

    // One number for stored values: 1000 for the first level of the first pack, 5029 for the last one of the fifth.
    int encode() const { return (pack_ + 1) * 1000 + level_; }
    void decode(int code);

    bool equals(const GameLevelId* other) const;
    GameLevelId* clone() const;
    static int compareProgress(const GameLevelId* a, const GameLevelId* b);  // −1 when a comes first, 0, 1

private:
    int pack_ = 0;
    int level_ = 0;
};

}  // namespace quorvel
