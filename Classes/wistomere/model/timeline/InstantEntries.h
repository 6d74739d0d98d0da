#pragma once

#include "wistomere/model/timeline/Figure.h"
#include "wistomere/model/timeline/TimelineEntry.h"

#include <functional>

namespace wistomere {

// Calls a function with false on the way forward, and with true when it is to reverse what it did.
class FunctionTimelineEntry : public InstantTimelineEntry {
public:
    FunctionTimelineEntry(float time, std::function<void(bool reverse)> function)
        : InstantTimelineEntry(time), function_(std::move(function)) {}

private:
    void setActive(bool active, float, float) override { function_(!active); }

    std::function<void(bool)> function_;
};

// A figure begins to do something else.
class ChangeAnimationTimelineEntry : public InstantTimelineEntry {
public:
    ChangeAnimationTimelineEntry(float time, Figure* figure, Figure::Cue next)
        : InstantTimelineEntry(time), figure_(figure), next_(std::move(next)) {}

private:
    void setActive(bool active, float, float) override;

    engine::RefPtr<Figure> figure_;
    Figure::Cue next_;
};

// A node comes on stage, or leaves it. At one moment the latest made leave first, then the earliest made come first.
class NodeExistenceTimelineEntry : public InstantTimelineEntry {
public:
    static int zOrderIndexGenerator;  // also numbers the layers of drawings

    NodeExistenceTimelineEntry(float time, engine::Node* node, bool exists, engine::Node* parent)
        : InstantTimelineEntry(time),
          node_(node),
          parent_(parent),
          exists_(exists),
          sequence_(++zOrderIndexGenerator) {}

    int getRank() const override { return MIDDLE_RANK + (exists_ ? sequence_ : -sequence_); }

private:
    static constexpr int MIDDLE_RANK = 1 << 30;  // the numbers rise with every story that is opened

    void setActive(bool active, float from, float to) override;

    engine::RefPtr<engine::Node> node_;
    engine::RefPtr<engine::Node> parent_;
    bool exists_;
    int sequence_;
};

}  // namespace wistomere
