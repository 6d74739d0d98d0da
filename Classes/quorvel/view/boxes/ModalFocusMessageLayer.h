#pragma once

#include "engine/scene/Layer.h"

#include <vector>

namespace muvex {
class SimpleButton;
}

namespace quorvel {

// Lifts some nodes of the screen above everything else until the player presses OK. Then each goes back to where it
// was; those that were nowhere fade out.
class ModalFocusMessageLayer : public engine::ColorLayer {
public:
    explicit ModalFocusMessageLayer(const std::vector<engine::Node*>& nodes = {});
    bool init() override;

    muvex::SimpleButton* getOkButton() const;

private:
    struct Focused {
        engine::RefPtr<engine::Node> node;
        engine::RefPtr<engine::Node> parent;  // null: it was nowhere
        int zOrder;
    };

    void addOkButton();
    void close();
    void putBack();

    std::vector<Focused> focused_;
};

}  // namespace quorvel
