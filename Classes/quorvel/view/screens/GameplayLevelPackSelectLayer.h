#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/ListView.h"
#include "engine/ui/PageView.h"
#include "muvex/view/Layer.h"

namespace quorvel {

// The chapters as a row of boxes to leaf through. A tap on one opens its levels.
class GameplayLevelPackSelectLayer : public muvex::GameplayLayer {
public:
    bool init() override;

    // Nothing comes of leafing.
    void pageViewEvent(engine::Ref*, engine::PageView::EventType) {}
    void selectedItemEvent(engine::Ref*, engine::ListView::EventType) {}

private:
    void addArrow(bool right);
    engine::Node* createPage(int pack);
    void onButtonClicked(const engine::Button* box, engine::Button::TouchEventType type);
    void leaveFor(int pack);

    engine::PageView* pages_ = nullptr;  // a child
};

}  // namespace quorvel
