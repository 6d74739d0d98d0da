#pragma once

#include "quorvel/view/boxes/options/PauseContext.h"

namespace engine {
class Node;
}

namespace muvex {
class Cancellable;
}

namespace quorvel {

class MessageRectangleLayer;

// The boxes that a screen or another box may ask for.
class BoxFlow {
public:
    virtual void showPauseLayer(PauseContext context) = 0;
    virtual void showMoreOptionsLayer(PauseContext context) = 0;
    virtual void showLanguageLayer() = 0;
    virtual void showSensitivityLayer() = 0;
    virtual void showHelpLayer() = 0;
    virtual void showCreditsLayer() = 0;

    virtual void showLevelCallForActionLayer(MessageRectangleLayer* box) = 0;  // null: a new box
    virtual void showSolvingMessage(muvex::Cancellable* search) = 0;
    virtual void showHintOptionsLayer() = 0;
    virtual void showRewardLayer(engine::Node* reward) = 0;  // may be null

protected:
    ~BoxFlow() = default;
};

namespace flow {
BoxFlow* boxes();
}

}  // namespace quorvel
