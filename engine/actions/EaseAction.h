#pragma once

#include "engine/base/RefPtr.h"
#include "engine/frame/Action.h"
#include "engine/math/Ease.h"

namespace engine {

// Runs another action with a speed that changes along a curve.
class EaseAction : public IntervalAction {
public:
    static EaseAction* create(EaseType type, IntervalAction* action);
    static EaseAction* createIn(float rate, IntervalAction* action);  // progress^rate
    static EaseAction* createOut(float rate, IntervalAction* action);
    static EaseAction* createInOut(float rate, IntervalAction* action);
    EaseAction* clone() const override;
    EaseAction* reverse() const override;  // retraces the path, with the curve mirrored
    void startWithTarget(Node* target) override;
    void stop() override;
    void update(float progress) override;
    IntervalAction* getInnerAction() const { return action_; }

private:
    enum class Rate { None, In, Out, InOut };
    RefPtr<IntervalAction> action_;
    EaseType type_ = EaseType::Linear;
    Rate rateKind_ = Rate::None;
    float rate_ = 1;
};

}  // namespace engine
