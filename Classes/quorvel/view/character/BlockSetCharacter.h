#pragma once

#include "engine/base/Ref.h"
#include "quorvel/model/board/BoardTypes.h"

namespace quorvel {

namespace character {
class Definition;
}

// The little fellow that rides on the falling blocks.
class BlockSetCharacter : public engine::Ref {
public:
    BlockSetCharacter();
    ~BlockSetCharacter() override;
    virtual void init(bool followBoard, character::Definition* definition);
    void setAllowDynamicEntries(bool allow);
    virtual void setBlock(Block* block);
};

}  // namespace quorvel
