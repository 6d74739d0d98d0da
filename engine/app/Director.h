#pragma once

#include "engine/app/View.h"
#include "engine/base/RefPtr.h"
#include "engine/frame/ActionManager.h"
#include "engine/frame/Scheduler.h"
#include "engine/input/InputDispatcher.h"
#include "engine/scene/Scene.h"

namespace engine {

class FrameStatistics;

// Runs the frames: says which scene plays, and whose time passes.
class Director {
public:
    static Director& get();

    void setView(View* view) { view_ = view; }
    View* getView() const { return view_; }

    // Scenes change when the updates of a frame, or the launch, are over; between frames at once.
    void runWithScene(Scene* scene);                         // the first one
    void replaceScene(Scene* scene, float fadeSeconds = 0);  // by way of black
    // The first scene counts as running as soon as it is named.
    Scene* getRunningScene() const { return scene_; }

    Size getWinSize() const;          // the design size
    Size getWinSizeInPixels() const;  // the pixels of a picture that covers it
    Size getVisibleSize() const;
    Vec2 getVisibleOrigin() const;
    void setContentScaleFactor(float scale);
    float getContentScaleFactor() const;

    // Only this pair is stepped. The game schedules a new action manager's update on the new scheduler itself.
    void setScheduler(Scheduler* scheduler);
    Scheduler* getScheduler() const;
    void setActionManager(ActionManager* manager);
    ActionManager* getActionManager() const;
    InputDispatcher& getInput() const { return InputDispatcher::get(); }

    void pause();  // time stands still, pictures go on
    void resume();
    bool isPaused() const { return paused_; }
    void stopAnimation();  // no frames at all
    void startAnimation();
    bool isAnimating() const { return animating_; }
    void setDisplayStats(bool on);  // for developers: frames a second and the drawing's size, in a corner
    void end() { ended_ = true; }
    bool hasEnded() const { return ended_; }

private:
    friend class Run;

    // The way from one scene to the next.
    struct Change {
        RefPtr<Scene> next;  // null once it has entered
        float fadeSeconds = 0;
        float elapsed = 0;
        bool isFading() const { return elapsed < fadeSeconds; }
    };

    Director();
    ~Director();
    void reset();         // as at first, with a new pair
    void step(float dt);  // the scheduler's callbacks, then a scene change
    void draw(bool toScreen);
    void advanceChange(float dt);
    void enterNextScene();

    RefPtr<View> view_;
    RefPtr<Scene> scene_;
    Change change_;
    std::unique_ptr<FrameStatistics> statistics_;  // null while they aren't shown
    bool holdsChanges_ = false;
    bool paused_ = false;
    bool animating_ = true;
    bool ended_ = false;
};

}  // namespace engine
