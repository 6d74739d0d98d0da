#pragma once

#include "engine/actions/GroupActions.h"
#include "engine/math/Ease.h"

namespace engine {

// Runs another action with a speed that changes along a curve.
class EaseAction : public GroupAction {
public:
    static EaseAction* create(EaseType type, IntervalAction* action);
    static EaseAction* createIn(float rate, IntervalAction* action);  // progress^rate
    static EaseAction* createOut(float rate, IntervalAction* action);
    EaseAction* clone() const override;
    EaseAction* reverse() const override;  // retraces the path, with the curve mirrored
    void startWithTarget(Node* target) override;
    void stop() override;
    void update(float progress) override;
    void seek(double seconds) override;
    void rewind() override;
    IntervalAction* getInnerAction() const { return static_cast<IntervalAction*>(inner_.action.get()); }

private:
    enum class Rate { None, In, Out };
    static EaseAction* create(IntervalAction* action, EaseType type, Rate kind, float rate);

    Member inner_;
    EaseType type_ = EaseType::Linear;
    Rate rateKind_ = Rate::None;
    float rate_ = 1;
};

}  // namespace engine
