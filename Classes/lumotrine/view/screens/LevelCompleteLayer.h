#pragma once

#include "lumotrine/view/screens/Celebration.h"

namespace lumotrine {

// After the last dunk of a level: confetti at once, and the way to the next level a moment later.
class LevelCompleteLayer : public Celebration {
public:
    static LevelCompleteLayer* create(std::function<void()> onContinue);

private:
    void addContent(std::function<void()> onContinue);
    void onLeave() override;  // the ticket is torn, as at a gate

    muvex::Button* ticket_ = nullptr;  // a child, once it has come
};

}  // namespace lumotrine
