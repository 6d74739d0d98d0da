/*
 * Actions that change the look of a node, either over a duration or at once. Those with a duration
 * take their target in startWithTarget and are then driven by update with a progress. The "to"
 * actions know only where they end, so their reverse is null unless a subclass fixes both
 * directions. The instant ones keep the state found by their last update, and reverse reads it, so
 * its result depends on whether they have run.
 */
#pragma once

#include "engine/base/RefPtr.h"
#include "engine/frame/Action.h"
#include "engine/math/Color.h"

namespace engine {

class Animation;
class SpriteFrame;

// Changes how a node looks. Fades start at the opacity of the moment.

class FadeTo : public IntervalAction {
public:
    static FadeTo* create(float seconds, int opacity);
    FadeTo* clone() const override;
    // No start is known until the action runs, so there is nothing to go back to. A Sequence
    // holding such a step can't be reversed either.
    FadeTo* reverse() const override { return nullptr; }
    void startWithTarget(Node* target) override;
    void update(float progress) override;

protected:
    // Opacity when the run began, within the same 0 to 255 scale as end_.
    float start_ = 0;
    // Subclasses set this directly in create and leave the rest to FadeTo.
    float end_ = 0;
};

class FadeIn : public FadeTo {
public:
    static FadeIn* create(float seconds);
    FadeIn* clone() const override;
    // Typed as FadeTo, because what comes back is a FadeOut and not a FadeIn.
    FadeTo* reverse() const override;
};

class FadeOut : public FadeTo {
public:
    static FadeOut* create(float seconds);
    FadeOut* clone() const override;
    FadeTo* reverse() const override;
};

class TintTo : public IntervalAction {
public:
    static TintTo* create(float seconds, const ColorRgb& color);
    TintTo* clone() const override;
    TintTo* reverse() const override { return nullptr; }
    void startWithTarget(Node* target) override;
    void update(float progress) override;

private:
    // Read from the node at each start, so one action can run again from another colour.
    ColorRgb start_;
    ColorRgb end_;
};

// Ends visible.
class Blink : public IntervalAction {
public:
    static Blink* create(float seconds, int times);
    Blink* clone() const override;
    Blink* reverse() const override;
    void update(float progress) override;
    void stop() override;

private:
    // Never negative; with 0 the node stays visible.
    int times_ = 0;
};

// Moves a ProgressTimer to a percentage.
class ProgressTo : public IntervalAction {
public:
    static ProgressTo* create(float seconds, float percent);
    ProgressTo* clone() const override;
    ProgressTo* reverse() const override { return nullptr; }
    void startWithTarget(Node* target) override;
    void update(float progress) override;

private:
    float start_ = 0;
    // Kept as given, with no limits applied here.
    float end_ = 0;
};

// Shows an animation's pictures on a sprite.
class Animate : public IntervalAction {
public:
    static Animate* create(Animation* animation);
    Animate* clone() const override;
    Animate* reverse() const override;
    void startWithTarget(Node* target) override;
    void update(float progress) override;

private:
    // Holds a reference, so the animation outlives its other owners while this action needs it.
    RefPtr<Animation> animation_;
    // Index of the picture last set in this run, counted after any reversal of order; -1 for none
    // yet.
    int shown_ = -1;
    // Runs through the pictures from last to first, in every loop.
    bool backwards_ = false;
};

// These four turn something on or off at once. Reversed they give back what they found, or before they have run the
// opposite of what they do.

class Show : public InstantAction {
public:
    static Show* create();
    Show* clone() const override;
    InstantAction* reverse() const override;
    void update(float progress) override;

private:
    // Visibility found by update. The initial false makes reverse give a Hide.
    bool before_ = false;
};

class Hide : public InstantAction {
public:
    static Hide* create();
    Hide* clone() const override;
    InstantAction* reverse() const override;
    void update(float progress) override;

private:
    // Starts as true, so that reverse gives a Show before any run.
    bool before_ = true;
};

class FlipX : public InstantAction {
public:
    static FlipX* create(bool flipped);
    FlipX* clone() const override;
    FlipX* reverse() const override;
    void update(float progress) override;

private:
    bool flipped_ = false;
    // Replaced by create with the opposite of flipped_, then by update with the sprite's own
    // state.
    bool before_ = true;
};

class FlipY : public InstantAction {
public:
    static FlipY* create(bool flipped);
    FlipY* clone() const override;
    FlipY* reverse() const override;
    void update(float progress) override;

private:
    bool flipped_ = false;
    bool before_ = true;
};

}  // namespace engine
