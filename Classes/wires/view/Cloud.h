#pragma once

#include "engine/scene/Sprite.h"

namespace wires {

// Drifts across a sky again and again, each time at another height and in another size.
class Cloud : public engine::Sprite {
public:
    static Cloud* addTo(engine::Node* sky);

private:
    void reshape();
    bool isCrowded() const;
};

}  // namespace wires
