#pragma once

#include "engine/scene/Node.h"
#include "quorvel/model/hints/SolutionDrawing.h"

namespace quorvel {

// The arrow of a hint that says: round this corner.
class RotationSolutionDrawing : public SolutionDrawing {
public:
    virtual void init(engine::Node* arrow) { arrow_ = arrow; }

    bool isEmpty() const override { return false; }
    void removeSelf() override;

private:
    engine::RefPtr<engine::Node> arrow_;
};

}  // namespace quorvel
