#pragma once

#include "engine/scene/Layer.h"

namespace quorvel {

// Shown when the last level of a chapter is done and the next chapter has opened. Progress is saved meanwhile.
class GameplayChapterCompleteLayer : public engine::Layer {
public:
    bool init() override;
    virtual bool onBackButton();
    void continueLevel();
    void fadeOutAndCall(engine::FiniteAction* action);  // then it leaves

private:
    void celebrate(engine::Node* card, bool isLast);
};

}  // namespace quorvel
