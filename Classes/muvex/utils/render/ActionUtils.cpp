/*
 * Builds engine actions step by step in chained calls on one shared object, then runs them on a
 * node or hands them out. Each step passes through `custom`, which makes it the current action and
 * adds it to the innermost open group, if there is one. `end` turns that group into a single
 * action and sends it through `custom` again, so groups can be nested. `ease` and `reverse`
 * exchange the current action, and the finishing calls take it away so that the next chain starts
 * without it.
 */
#include "muvex/utils/render/ActionUtils.h"

#include "engine/actions/EaseAction.h"
#include "engine/actions/GroupActions.h"
#include "engine/actions/LookActions.h"
#include "engine/actions/MoveActions.h"
#include "engine/actions/StepActions.h"
#include "engine/scene/Animation.h"
#include "engine/scene/Layer.h"
#include "muvex/model/actions/NodeActions.h"
#include "muvex/utils/Assertion.h"

#include <utility>

namespace muvex {

// An open group and its steps so far.
class ActionWrap : public engine::Ref {
public:
    // The base class builds sequence, spawn and forever itself; targeted and repeat belong to the
    // subclasses below, which override `createAction`.
    enum Kind { sequence, spawn, targeted, repeat, forever };

    explicit ActionWrap(Kind kind) : kind_(kind) {}

    // Null when a step is missing.
    virtual engine::FiniteAction* createAction() const {
        if (kind_ == forever) return hasOneStep() ? engine::RepeatForever::create(items[0]) : nullptr;
        // The engine takes plain pointers here, while the references in `items` keep the steps
        // alive during the call.
        const std::vector<engine::FiniteAction*> steps(items.begin(), items.end());
        if (kind_ == sequence) return engine::Sequence::create(steps);
        return engine::Spawn::create(steps);
    }

    std::vector<AtomicRef<engine::FiniteAction*>> items;

protected:
    // Of several the first will do, after a line in the log.
    bool hasOneStep() const {
        Assertion::make(items.size() == 1, "this group takes one step; several need a sequence");
        return !items.empty();
    }

private:
    Kind kind_;
};

namespace {

// Runs its first step on another node, and drops the others without a word.
class TargetActionWrap : public ActionWrap {
public:
    // The node is held as a plain pointer, so it must stay alive until `end` has built the action.
    explicit TargetActionWrap(engine::Node* target) : ActionWrap(targeted), target_(target) {}

    engine::FiniteAction* createAction() const override {
        if (!Assertion::make(!items.empty(), "this group needs a step")) return nullptr;
        return engine::Targeted::create(target_, items[0]);
    }

private:
    engine::Node* target_;
};

// Runs one step a fixed number of times. To repeat several, put a sequence inside: the first `end`
// closes the sequence and makes it the single step, the second closes the repeat.
class RepeatActionWrap : public ActionWrap {
public:
    explicit RepeatActionWrap(int times) : ActionWrap(repeat), times_(times) {}

    engine::FiniteAction* createAction() const override {
        return hasOneStep() ? engine::Repeat::create(items[0], times_) : nullptr;
    }

private:
    int times_;
};

}  // namespace

actionhelper* actionhelper::helper() {
    // Never destroyed: the action kept for cloning may hold on to things that are gone at exit.
    static auto* instance = new actionhelper;
    return instance;
}

actionhelper* actionhelper::newaction() {
    // Only the current action is dropped; groups that are still open and the action kept for
    // cloning stay.
    helper()->current_ = nullptr;
    return helper();
}

// --- Groups ---

actionhelper* actionhelper::open(ActionWrap* wrap) {
    // The last entry is the innermost group, and steps go there until `end` removes it.
    wraps_.emplace_back(autoreleased(wrap));
    return this;
}

actionhelper* actionhelper::sequence() { return open(new ActionWrap(ActionWrap::sequence)); }
actionhelper* actionhelper::spawn() { return open(new ActionWrap(ActionWrap::spawn)); }
actionhelper* actionhelper::targeted(engine::Node* node) { return open(new TargetActionWrap(node)); }
actionhelper* actionhelper::repeat(int times) { return open(new RepeatActionWrap(times)); }
actionhelper* actionhelper::forever() { return open(new ActionWrap(ActionWrap::forever)); }

actionhelper* actionhelper::end() {
    if (!Assertion::make(!wraps_.empty(), "no group is open")) return this;
    // The local reference keeps the group alive once it is off the stack. It has to be off before
    // `custom` runs, or the finished action would be added to its own group instead of the one
    // around it.
    const AtomicRef<ActionWrap*> wrap = wraps_.back();
    wraps_.pop_back();
    auto* action = wrap->createAction();
    // For sequence, move, spawn, fade, scale, `end`, `end`, the first `end` makes the spawn the
    // second step of the sequence, and the second makes the whole sequence current. A group that
    // yields null is left out, and the current action stays as it was.
    return action ? custom(action) : this;
}

// --- Steps ---

actionhelper* actionhelper::custom(engine::Action* action) {
    if (!Assertion::make(action != nullptr)) return this;
    // Without an open group, each step takes the place of the one before: a move followed by a
    // fade runs only the fade.
    current_ = action;
    if (wraps_.empty()) return this;
    auto* finite = dynamic_cast<engine::FiniteAction*>(action);
    if (Assertion::make(finite != nullptr, "a group takes only actions that end"))
        wraps_.back()->items.emplace_back(finite);
    return this;
}

// `custom` has already put the unchanged step into the open group, so a changed version must take
// its place there. With no open group, or an empty one, there is nothing to exchange.
actionhelper* actionhelper::replaceLastWrapAction(engine::Action* action) {
    if (wraps_.empty() || wraps_.back()->items.empty()) return this;
    auto* finite = dynamic_cast<engine::FiniteAction*>(action);
    if (Assertion::make(finite != nullptr)) wraps_.back()->items.back() = finite;
    return this;
}

actionhelper* actionhelper::moveto(float seconds, const engine::Vec2& position) {
    return custom(engine::MoveTo::create(seconds, position));
}
actionhelper* actionhelper::moveby(float seconds, const engine::Vec2& offset) {
    return custom(engine::MoveBy::create(seconds, offset));
}
actionhelper* actionhelper::moveby(float seconds, const engine::Vec3& offset) {
    return custom(engine::MoveBy::create(seconds, offset));
}
actionhelper* actionhelper::scaleto(float seconds, float scale) {
    return custom(engine::ScaleTo::create(seconds, scale));
}
actionhelper* actionhelper::scaleto(float seconds, float scaleX, float scaleY) {
    return custom(engine::ScaleTo::create(seconds, scaleX, scaleY));
}
actionhelper* actionhelper::scaleby(float seconds, float factor) {
    return custom(engine::ScaleBy::create(seconds, factor));
}
actionhelper* actionhelper::scaleby(float seconds, float factorX, float factorY) {
    return custom(engine::ScaleBy::create(seconds, factorX, factorY));
}
actionhelper* actionhelper::rotateto(float seconds, float degrees) {
    return custom(engine::RotateTo::create(seconds, degrees));
}
actionhelper* actionhelper::rotateby(float seconds, float degrees) {
    return custom(engine::RotateBy::create(seconds, degrees));
}
actionhelper* actionhelper::rotateby(float seconds, const engine::Vec3& degrees) {
    return custom(engine::RotateBy::create(seconds, degrees));
}
actionhelper* actionhelper::skewto(float seconds, float x, float y) {
    return custom(engine::SkewTo::create(seconds, x, y));
}
actionhelper* actionhelper::skewby(float seconds, float x, float y) {
    return custom(engine::SkewBy::create(seconds, x, y));
}
actionhelper* actionhelper::fadein(float seconds) { return custom(engine::FadeIn::create(seconds)); }
actionhelper* actionhelper::fadeout(float seconds) { return custom(engine::FadeOut::create(seconds)); }
actionhelper* actionhelper::fadeto(float seconds, int opacity) {
    return custom(engine::FadeTo::create(seconds, opacity));
}
actionhelper* actionhelper::tintto(float seconds, engine::ColorRgb color) {
    return custom(engine::TintTo::create(seconds, color));
}
actionhelper* actionhelper::blink(float seconds, int times) { return custom(engine::Blink::create(seconds, times)); }
actionhelper* actionhelper::progressto(float seconds, float percent) {
    return custom(engine::ProgressTo::create(seconds, percent));
}
actionhelper* actionhelper::resizeto(float seconds, float width, float height) {
    return custom(ResizeTo::create(seconds, width, height));
}
actionhelper* actionhelper::delay(float seconds) { return custom(engine::Delay::create(seconds)); }
actionhelper* actionhelper::animate(engine::Animation* animation) { return custom(engine::Animate::create(animation)); }
// The callback gets a number that goes from 0 to 1 over the given time, so it can mix any two
// states by it.
actionhelper* actionhelper::updatefunc(float seconds, const std::function<void(float)>& callback) {
    return custom(engine::FloatAction::create(seconds, 0, 1, callback));
}

// All four colours are absolute values, not offsets. The layer's start colour goes from
// `startFrom` to `startTo` while its end colour goes from `endFrom` to `endTo`.
actionhelper* actionhelper::gradientby(float seconds, engine::GradientLayer* layer, engine::ColorRgba startFrom,
                                       engine::ColorRgba endFrom, engine::ColorRgba startTo, engine::ColorRgba endTo) {
    auto between = [](engine::ColorRgba from, engine::ColorRgba to, float progress) {
        // Works in ints, so the difference may be negative: from 200 to 100 at progress 0.25 gives
        // 200 − 25 = 175. Fractions are cut off, so 0 to 255 at 0.5 gives 127.
        auto mix = [progress](int a, int b) {
            return static_cast<int>(static_cast<float>(a) + static_cast<float>(b - a) * progress);
        };
        return engine::ColorRgba(mix(from.r, to.r), mix(from.g, to.g), mix(from.b, to.b), mix(from.a, to.a));
    };
    // The action runs after this method has returned, so the colours are captured as copies and
    // the layer by a counted reference, which keeps it alive as long as the action has this
    // function.
    return updatefunc(seconds, [=, layer = AtomicRef<engine::GradientLayer*>(layer)](float progress) {
        const engine::ColorRgba start = between(startFrom, startTo, progress);
        const engine::ColorRgba end = between(endFrom, endTo, progress);
        layer->setStartColor(start.rgb());
        // `rgb()` leaves out the alpha part, so the opacity needs a call of its own at both ends.
        layer->setStartOpacity(start.a);
        layer->setEndColor(end.rgb());
        layer->setEndOpacity(end.a);
    });
}

// The starting colours are read now, while the chain is built, and not when the step begins. If an
// earlier step in the same sequence changes the gradient, this one still starts from the colours
// seen here. The layer must not be null.
actionhelper* actionhelper::gradientto(float seconds, engine::GradientLayer* layer, engine::ColorRgba startTo,
                                       engine::ColorRgba endTo) {
    return gradientby(seconds, layer, engine::ColorRgba(layer->getStartColor(), layer->getStartOpacity()),
                      engine::ColorRgba(layer->getEndColor(), layer->getEndOpacity()), startTo, endTo);
}

actionhelper* actionhelper::show() { return custom(engine::Show::create()); }
actionhelper* actionhelper::hide() { return custom(engine::Hide::create()); }
actionhelper* actionhelper::flipx(bool flipped) { return custom(engine::FlipX::create(flipped)); }
actionhelper* actionhelper::flipy(bool flipped) { return custom(engine::FlipY::create(flipped)); }
actionhelper* actionhelper::zorder(int z) { return custom(SetZOrder::create(z)); }
actionhelper* actionhelper::func(const std::function<void()>& callback) {
    return custom(engine::Call::create(callback));
}
actionhelper* actionhelper::reversiblefunc(const std::function<void(bool)>& callback) {
    return custom(ReversibleCallFunc::create(callback, false));
}
actionhelper* actionhelper::removeself() { return custom(engine::RemoveSelf::create()); }
actionhelper* actionhelper::removefromview() { return custom(RemoveFromView::create()); }
actionhelper* actionhelper::freebody() { return custom(FreeBody::create()); }

// --- Changing the last step ---

actionhelper* actionhelper::replaceCurrent(engine::Action* action) {
    // Both places have to change together. With only this one changed, an open group would still
    // run the old step; with only the group changed, a following `ease` or `reverse` would start
    // from the old one.
    current_ = action;
    return replaceLastWrapAction(action);
}

// Types outside 1 to 30 mean no ease and return the same pointer, by which `ease` sees that
// nothing has to be exchanged.
engine::IntervalAction* actionhelper::getEaseAction(int type, engine::IntervalAction* action) {
    if (type < 1 || type > 30) return action;
    return engine::EaseAction::create(static_cast<engine::EaseType>(type), action);
}

actionhelper* actionhelper::ease(int type) {
    auto* action = dynamic_cast<engine::IntervalAction*>(current_.get());
    if (!Assertion::make(action != nullptr, "only a step that takes time has an ease")) return this;
    auto* eased = getEaseAction(type, action);
    return eased == action ? this : replaceCurrent(eased);
}

// Right after `end` this turns the whole group round, because `end` makes the finished group the
// current action. Inside an open group it affects only the last step.
actionhelper* actionhelper::reverse() {
    if (!Assertion::make(current_ != nullptr)) return this;
    auto* reversed = current_->reverse();
    return Assertion::make(reversed != nullptr, "this step has no way back") ? replaceCurrent(reversed) : this;
}

// --- Finishing ---

// Hands the current action out; it lives to the end of the frame by itself.
engine::Action* actionhelper::take() {
    // The local reference bridges the gap between leaving `current_` and `keepForFrame`; without
    // it the action could be freed in between.
    const AtomicRef<engine::Action*> action = std::exchange(current_, nullptr);
    if (action) engine::keepForFrame(action);
    return action;
}

// Has to come before the finishing calls, which empty `current_`. The tag goes on the object that
// is current now, and a later `ease` may put another object in its place.
actionhelper* actionhelper::tag(int tag) {
    if (Assertion::make(current_ != nullptr)) current_->setTag(tag);
    return this;
}

actionhelper* actionhelper::run(engine::Node* node) {
    runandget(node);
    return this;
}

engine::Action* actionhelper::runandget(engine::Node* node) {
    // A group that was left open would take in the steps of the next chain.
    if (!Assertion::make(wraps_.empty(), "a group was not closed with end()")) wraps_.clear();
    auto* action = take();
    // Without a node nothing runs, but the action is still returned. The result is null only when
    // the chain has made no action.
    if (Assertion::make(action && node)) node->runAction(action);
    return action;
}

engine::Action* actionhelper::getaction() { return take(); }

// Null also when the action is not a finite one; it has been taken from the chain all the same.
engine::FiniteAction* actionhelper::getfiniteaction() { return dynamic_cast<engine::FiniteAction*>(take()); }

actionhelper* actionhelper::runclone(engine::Node* node) {
    if (auto* action = getclone()) node->runAction(action);
    return this;
}

// The first call after a chain gives out the built action itself and keeps it as the source; calls
// without a new chain then give copies. Running it on three nodes in turn gives the first node the
// original and the other two a copy each.
engine::Action* actionhelper::getclone() {
    if (auto* action = take()) {
        cloneSource_ = action;
        return action;
    }
    if (!Assertion::make(cloneSource_ != nullptr, "there is nothing to copy")) return nullptr;
    auto* copy = cloneSource_->clone();
    // Set by hand, so that the copy has the source's tag whatever `clone` does with it.
    copy->setTag(cloneSource_->getTag());
    return copy;
}

// Since the helper is never destroyed, the source and all it holds, such as objects captured by
// callbacks, would otherwise stay alive until another chain replaces it.
actionhelper* actionhelper::endclone() {
    cloneSource_ = nullptr;
    return this;
}

}  // namespace muvex
