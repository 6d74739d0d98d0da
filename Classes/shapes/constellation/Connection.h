/*
 * Ties a line node to two stars by copying their present positions into it, so update() must run
 * again whenever they move. The stars are plain pointers and have to outlive the connection.
 */
#pragma once

#include "muvex/view/LineNode.h"

namespace shapes {

// The line between two stars.
class Connection {
public:
    Connection(const engine::Node* starA, const engine::Node* starB)
        : starA_(starA), starB_(starB), lineNode_(engine::autoreleased(new muvex::LineNode)) {
        lineNode_->init();
        update();
    }

    void update() { lineNode_->set(starA_->getPosition(), starB_->getPosition()); }
    muvex::LineNode* getLineNode() const { return lineNode_; }

private:
    const engine::Node* starA_;
    const engine::Node* starB_;
    engine::RefPtr<muvex::LineNode> lineNode_;
};

}  // namespace shapes
