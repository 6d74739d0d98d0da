#pragma once

#include "engine/math/Rect.h"
#include "engine/math/Size.h"
#include "muvex/view/widgets/Widget.h"

namespace muvex {

// A hint or a label that glides beside a moving node and keeps wholly inside a rectangle. Both stand in one parent, and
// the target must outlive the box.
class ContainedFollowingBox : public Widget {
public:
    enum class Side { below, above, right, left };

    bool init() override;
    // `distance` goes from the target to the middle of the box: its width to the sides, its height up and down.
    virtual bool init(engine::Node* target, const engine::Size& boxSize, const engine::Size& distance,
                      const engine::Rect& bounds);
    void update(float dt) override;

private:
    engine::Vec2 goal() const;

    engine::Node* target_ = nullptr;
    engine::Rect bounds_;
    engine::Size boxSize_;
    engine::Size distance_;
};

}  // namespace muvex
