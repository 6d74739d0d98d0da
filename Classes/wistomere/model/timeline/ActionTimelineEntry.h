#pragma once

#include "engine/frame/Action.h"
#include "engine/scene/Node.h"
#include "wistomere/model/timeline/TimelineEntry.h"

namespace wistomere {

// A move, a fade or any other action of a node. Its progress is read from the story's time and never added up from
// steps, so a moment looks the same however it was reached.
class ActionTimelineEntry : public IntervalTimelineEntry {
public:
    ActionTimelineEntry(float start, engine::Node* node, engine::FiniteAction* action);

    void change(float from, float to) override;
    void follow(float time) override;
    void setInactive() override { follow(getStartTime()); }

private:
    void runAtOnce(bool forward);

    engine::RefPtr<engine::Node> node_;
    engine::RefPtr<engine::FiniteAction> template_;  // may serve other entries too
    engine::RefPtr<engine::FiniteAction> running_;   // knows how the node was at the start; null until then
};

}  // namespace wistomere
