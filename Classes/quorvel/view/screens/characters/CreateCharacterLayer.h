#pragma once

#include "engine/base/Containers.h"
#include "engine/scene/Layer.h"

namespace quorvel {

// A workshop for characters: parts on a large block, to be moved about with a finger.
class CreateCharacterLayer : public engine::Layer {
public:
    bool init() override;

    void addEditableNode(engine::Node* node) { editableNodes_.pushBack(node); }  // it stays where it is
    void setSelectedNode(engine::Node* node);                                    // shown half clear

private:
    void selectAt(const engine::Vec2& place);

    engine::RefVector<engine::Node> editableNodes_;
    engine::RefPtr<engine::Node> selectedNode_;
};

}  // namespace quorvel
