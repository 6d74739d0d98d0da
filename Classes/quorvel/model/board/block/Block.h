#pragma once

#include "engine/base/Containers.h"
#include "engine/math/Color.h"
#include "quorvel/model/board/BoardTypes.h"

#include <string>

namespace engine {
class Node;
}

namespace quorvel {

class BlockSet;

// What there is to know about a block, apart from its id. Snapshots and the search copy it whole.
struct BlockData {
    int groupTag = 0;  // above 0: picked up together with all others of the same tag
    engine::Vec2 position;
    BlockColor color = BlockColor::None;
    BlockState state = BlockState::Moving;
    BlockType type = BlockType::Regular;
    bool cleared = false;        // marked by a clear, about to vanish
    bool opaque = true;          // stands in the way of a moving set
    BlockSet* parent = nullptr;  // the set it belongs to, not kept alive
};

// One cell-sized piece of the puzzle. This one is only known, not seen: the border, a spike, a copy in the search.
class Block : public engine::Ref {
public:
    static constexpr float size = 32;  // the edge of a cell, in units
    static constexpr float halfSize = 16;
    static engine::Vec2 middleOf(const engine::Vec2& cell) {
        return (cell + engine::Vec2(0.5f, 0.5f)) * size;
    }  // on the board

    explicit Block(BlockColor color, int id = -1);  // below 0: the next free id
    static Block* create(BlockColor color, int id = -1);

    int getId() const { return id_; }
    std::string toString() const { return {}; }
    // All fields at once, without redrawing.
    const BlockData& getData() const { return data_; }
    void setData(const BlockData& data) { data_ = data; }

    // Its cell on the board. Moving a visible block takes updatePosition() as well.
    const engine::Vec2& getGridPosition() const { return data_.position; }
    void setGridPosition(const engine::Vec2& cell) { data_.position = cell; }
    int getColumn() const { return static_cast<int>(data_.position.x); }
    int getRow() const { return static_cast<int>(data_.position.y); }

    int getGroupTag() const { return data_.groupTag; }
    void setGroupTag(int tag) { data_.groupTag = tag; }
    BlockState getState() const { return data_.state; }
    void setState(BlockState state) { data_.state = state; }
    void stop() { data_.state = BlockState::Stopped; }
    bool isStopped() const { return data_.state == BlockState::Stopped; }
    BlockType getType() const { return data_.type; }
    void setType(BlockType type) { data_.type = type; }
    bool isCleared() const { return data_.cleared; }
    void setCleared(bool cleared) { data_.cleared = cleared; }
    bool isOpaque() const { return data_.opaque; }
    void setOpaque(bool opaque) { data_.opaque = opaque; }

    BlockColor getColor() const { return data_.color; }
    bool isGray() const { return data_.color == BlockColor::Gray; }
    bool isCenter() const { return data_.color == BlockColor::White; }
    bool isCenterOrGray() const { return isCenter() || isGray(); }
    bool isClearable() const { return !data_.cleared && !isCenterOrGray() && isStopped(); }
    // Border, held and spike blocks stand still while the search moves its copies of the others.
    bool isFixedForSearch() const { return isGray() || data_.type != BlockType::Regular; }

    virtual void setParentBlockSet(BlockSet* set) { data_.parent = set; }
    BlockSet* getParentBlockSet() const { return data_.parent; }
    void deparent();  // leaves its set, which forgets it

    // Scratch mark of the board's searches; whoever sets it clears it.
    void setVisitedFlag(bool visited) { visited_ = visited; }
    bool getVisitedFlag() const { return visited_; }
    static void ClearFlag(const BlockList& blocks);
    static void ClearFlag(const engine::RefVector<Block>& blocks);

    // Only visible blocks react to these; an invisible one keeps the colour that it was made with.
    virtual void updatePosition() {}
    virtual void setColor(BlockColor, bool /*animate*/) {}
    void changeToRandomColor() {}  // none does
    virtual void setExpanded(bool) {}
    virtual void removeSelf() {}
    virtual void addSelf(engine::Node* /*parent*/, bool /*stayHidden*/) {}

    static BlockColor GenerateRandomColor();                // a regular one
    static engine::ColorRgb getColorRGB(BlockColor color);  // of the active palette
    static engine::ColorRgbaF getColorRGB_4F(BlockColor color);

protected:
    BlockData data_;

private:
    static int idGenerator;

    const int id_;
    bool visited_ = false;
};

}  // namespace quorvel
