#pragma once

#include "engine/scene/Label.h"
#include "sklenta/Mvc.h"

namespace sklenta {

// Whether these words are written on the road.
inline bool roadSays(const std::string& text) {
    return std::ranges::any_of(Mvc::layer()->getRoadNode()->getChildren(), [&](const auto& node) {
        const auto* label = dynamic_cast<const engine::Label*>(node.get());
        return label && label->isVisible() && label->getString() == text;
    });
}

}  // namespace sklenta
