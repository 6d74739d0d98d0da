#pragma once

#include "engine/math/Color.h"
#include "engine/math/Ease.h"
#include "engine/math/Vec2.h"
#include "engine/math/Vec3.h"
#include "muvex/model/core/vars/AtomicRef.h"

#include <functional>
#include <vector>

namespace engine {
class Action;
class Animation;
class FiniteAction;
class GradientLayer;
class IntervalAction;
class Node;
}  // namespace engine

namespace muvex {

class ActionWrap;

// Builds nearly every animation of the games by chained calls:
//
//     actionhelper::newaction()->sequence()->fadeout(0.25f)->removeself()->end()->run(node);
//
// A step outside any group replaces the step before it, so several steps need a group round them.
// One builder is shared by everybody: build and run a chain in one go. An action for custom() is made
// before the chain that takes it, or its steps would join that chain's open group. Durations are in
// seconds, angles in degrees clockwise.
class actionhelper {
public:
    static actionhelper* newaction();  // forgets the current action
    static actionhelper* helper();     // goes on with it

    // --- Groups, closed by end() ---
    actionhelper* sequence();                    // one after another
    actionhelper* spawn();                       // at the same time
    actionhelper* targeted(engine::Node* node);  // its one step runs on that node
    actionhelper* repeat(int times);             // its one step runs so many times
    actionhelper* forever();                     // its one step repeats endlessly
    actionhelper* end();

    // --- Steps ---
    actionhelper* moveto(float seconds, const engine::Vec2& position);
    actionhelper* moveby(float seconds, const engine::Vec2& offset);
    actionhelper* moveby(float seconds, const engine::Vec3& offset);
    actionhelper* scaleto(float seconds, float scale);
    actionhelper* scaleto(float seconds, float scaleX, float scaleY);
    actionhelper* scaleby(float seconds, float factor);
    actionhelper* scaleby(float seconds, float factorX, float factorY);
    actionhelper* rotateto(float seconds, float degrees);
    actionhelper* rotateby(float seconds, float degrees);
    actionhelper* rotateby(float seconds, const engine::Vec3& degrees);
    actionhelper* skewto(float seconds, float x, float y);
    actionhelper* skewby(float seconds, float x, float y);
    actionhelper* fadein(float seconds);
    actionhelper* fadeout(float seconds);
    actionhelper* fadeto(float seconds, int opacity);  // 0 to 255
    actionhelper* tintto(float seconds, engine::ColorRgb color);
    actionhelper* blink(float seconds, int times);
    actionhelper* progressto(float seconds, float percent);
    actionhelper* resizeto(float seconds, float width, float height);
    actionhelper* delay(float seconds);
    actionhelper* animate(engine::Animation* animation);
    actionhelper* updatefunc(float seconds, const std::function<void(float)>& callback);  // progress 0 to 1
    actionhelper* gradientby(float seconds, engine::GradientLayer* layer, engine::ColorRgba startFrom,
                             engine::ColorRgba endFrom, engine::ColorRgba startTo, engine::ColorRgba endTo);
    // From the colours that the layer has now, while the chain is built.
    actionhelper* gradientto(float seconds, engine::GradientLayer* layer, engine::ColorRgba startTo,
                             engine::ColorRgba endTo);

    // Steps that take no time.
    actionhelper* show();
    actionhelper* hide();
    actionhelper* flipx(bool flipped);
    actionhelper* flipy(bool flipped);
    actionhelper* zorder(int z);
    actionhelper* func(const std::function<void()>& callback);
    actionhelper* reversiblefunc(const std::function<void(bool)>& callback);  // told whether it runs backwards
    actionhelper* removeself();
    actionhelper* removefromview();
    actionhelper* freebody();

    actionhelper* custom(engine::Action* action);
    actionhelper* addAction(engine::Action* action) { return custom(action); }
    actionhelper* replaceLastWrapAction(engine::Action* action);  // of the innermost open group

    // --- Easing the last step, or the group just closed ---
    actionhelper* ease(int type);  // the number of an engine::EaseType; any other changes nothing
    actionhelper* ease(engine::EaseType type) { return ease(static_cast<int>(type)); }
    actionhelper* easesinein() { return ease(1); }
    actionhelper* easesineout() { return ease(2); }
    actionhelper* easesineinout() { return ease(3); }
    actionhelper* easecubicin() { return ease(7); }
    actionhelper* easecubicout() { return ease(8); }
    actionhelper* easecubicinout() { return ease(9); }
    actionhelper* easeexpin() { return ease(16); }
    actionhelper* easeexpout() { return ease(17); }
    actionhelper* easeexpinout() { return ease(18); }
    actionhelper* easeelasticin() { return ease(22); }
    actionhelper* easeelasticout() { return ease(23); }
    actionhelper* easebackin() { return ease(25); }
    actionhelper* easebackout() { return ease(26); }
    actionhelper* easebouncein() { return ease(28); }
    actionhelper* easebounceout() { return ease(29); }
    actionhelper* reverse();
    static engine::IntervalAction* getEaseAction(int type, engine::IntervalAction* action);

    // --- Finishing the chain ---
    actionhelper* tag(int tag);
    actionhelper* run(engine::Node* node);
    engine::Action* runandget(engine::Node* node);
    engine::Action* getaction();  // without running it
    engine::FiniteAction* getfiniteaction();

    // The first call after a build runs the action and keeps it; further ones, without a new build, run
    // copies of it on other nodes until endclone().
    actionhelper* runclone(engine::Node* node);
    engine::Action* getclone();
    actionhelper* endclone();

private:
    actionhelper* open(ActionWrap* wrap);
    actionhelper* replaceCurrent(engine::Action* action);
    engine::Action* take();

    AtomicRef<engine::Action*> current_;
    AtomicRef<engine::Action*> cloneSource_;
    std::vector<AtomicRef<ActionWrap*>> wraps_;  // the open groups, the innermost last
};

}  // namespace muvex
