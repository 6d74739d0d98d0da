#pragma once

#include "engine/base/Containers.h"
#include "engine/math/Rect.h"
#include "engine/scene/Node.h"
#include "quorvel/model/board/block/DisplayBlock.h"

#include <functional>

namespace quorvel {
class BlockSetCharacter;
}

namespace quorvel::menu {

// A small shape that flies together block by block. Then the player's character climbs onto it, and it bobs.
class Character : public engine::Ref {
public:
    // 3 to 6 cells that hang together, out of a box of 3 × 3. The middle one, (1, 1), comes first.
    static Points createRandomShape();

    struct Settings {
        Points cells;  // from (0, 0) to (2, 2), each but the first beside an earlier one
        BlockColor color = BlockColor::Green;
        float blockWidth = 25;
        std::function<void(Character*)> onAssembled = {};
        bool silent = false;
    };
    // In the middle of the layer, which keeps it on stage.
    static Character* create(engine::Node* layer, Settings settings);
    ~Character() override;

    void leave(float seconds);  // fades away

    engine::Node* getNode() const { return node_; }
    BlockSetCharacter* getRider() const { return rider_; }  // null until the shape is complete
    engine::Size getSize() const;                           // of the complete shape, in units

private:
    Character(engine::Node* layer, Settings settings);

    void addBlocks();
    void assemble();
    void popIn(DisplayBlock* block);
    void flyIn(std::size_t index);
    engine::Rect getBox(std::size_t blockCount) const;           // of so many blocks, in whole cells
    engine::Vec2 getRestingPlace(std::size_t blockCount) const;  // that puts their middle on the layer's
    void finish();
    void addRider();

    const Settings settings_;
    engine::RefPtr<engine::Node> node_;  // null once it has left
    engine::RefVector<DisplayBlock> blocks_;
    engine::RefPtr<BlockSetCharacter> rider_;
};

}  // namespace quorvel::menu
