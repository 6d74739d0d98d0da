#pragma once

#include "engine/base/Containers.h"
#include "engine/frame/Action.h"
#include "engine/frame/ActionManager.h"
#include "engine/frame/Scheduler.h"
#include "engine/scene/Layer.h"
#include "wistomere/model/timeline/TimelineEntry.h"

#include <functional>
#include <vector>

namespace wistomere {

class SceneLoadContext;

// The nodes of one scene of a story.
struct TimelineScene {
    int index = 0;
    engine::RefVector<engine::Node> nodes;
};

// The clock of one story, which runs forward and back. A script fills it with scenes and entries, gives it its end and
// calls setup(); from then on nothing in the story moves unless the timeline does. Times are seconds.
class Timeline : public engine::Ref {
public:
    using Node = engine::Node;
    using Unit = TimelineTimeUnit;

    // Scenes come and go on the stage. It is covered in white until a scene clears that away.
    static Timeline* create(Node* stage);
    ~Timeline() override;

    std::function<void(bool atStart)> onEntered;  // the story has left its start or its end
    std::function<void(bool atStart)> onExit;     // it is pushed against its end
    std::string soundFolder;                      // of the narration, with its last "/"

    // --- Writing the story. Entries begin at the unit's current value; `advance` moves it to their end. ---
    SceneLoadContext* createScene(bool transitionIn, bool transitionOut);
    void addNode(Node* node, int sceneIndex);  // -1: of no scene
    TimelineEntry* addFunctionEntry(std::function<void(bool reverse)> function, const Unit& at);
    void addSoundEntry(const std::string& name, float duration, const Unit& at);
    TimelineEntry* addActionEntry(Node* node, engine::Action* action, const Unit& at);
    TimelineEntry* addActionEntry(Node* node, engine::Action* action, Unit& at, bool advance);
    void addActionEntry(const std::vector<Node*>& nodes, engine::Action* action, Unit& at, bool advance);
    void addChangeAnimationEntry(Node* figure, const std::string& previous, const std::string& next, const Unit& at,
                                 bool loop);
    void addNodeVisibilityEntry(Node* node, bool visible, const Unit& at);
    void addSpriteImageSwapEntry(Node* sprite, const std::string& before, const std::string& after, const Unit& at);
    TimelineEntry* addNodeExistenceEntry(Node* node, bool exists, const Unit& at, Node* parent);  // null: the stage
    void addGradientFadeIn(const Unit& span);                                                     // to white
    void addGradientFadeOut(const Unit& span);  // half of its length late
    void setGradientLayerVisible(bool visible) { overlay_->setVisible(visible); }
    void setEndTime(float time) { endTime_ = time; }
    void setup();

    // --- Playing it ---
    bool isReady() const { return isSetUp_ && isSorted_; }
    void advance(float dt);
    void setCurrentTime(float time);
    float getCurrentTime() const { return currentTime_; }
    float getEndTime() const { return endTime_; }
    float getProgress() const { return endTime_ > 0 ? currentTime_ / endTime_ : 0; }
    const TimelineScene* getScene(int index) const;  // null, with an assertion line, when there is none
    Node* getStage() const { return stage_; }

    // --- Going on with it: an entry added after setup() lengthens the story, once resortEntries() is called ---
    TimelineEntry* addEntry(TimelineEntry* entry);
    void resortEntries();
    TimelineEntry* getLastEntry() const;  // null unless the story stands at its end
    void removeEntry(TimelineEntry* entry);

private:
    using Entries = std::vector<engine::RefPtr<TimelineEntry>>;

    Timeline();
    void addFade(float start, float half, int fromAlpha, int toAlpha);
    void buildScene(SceneLoadContext* context);
    void takeOverClocks(Node* node);
    void moveTo(float time, float step);
    void advanceTimelineEntries(float from, float to);
    void changeTimelineEntry(TimelineEntry* entry, float from, float to);

    engine::RefPtr<Node> stage_;
    engine::RefPtr<engine::GradientLayer> overlay_;
    engine::RefPtr<engine::Scheduler> scheduler_;  // of all nodes of the story, as is the action manager
    engine::RefPtr<engine::ActionManager> actionManager_;
    std::vector<engine::RefPtr<SceneLoadContext>> contexts_;
    std::vector<TimelineScene> scenes_;
    engine::RefVector<Node> nodes_;

    Entries byStart_;
    Entries byEnd_;
    Entries late_;                                  // added since the last sorting
    std::vector<IntervalTimelineEntry*> underWay_;  // those that the story stands in
    float currentTime_ = 0;
    float endTime_ = 0;
    bool isSetUp_ = false;
    bool isSorted_ = false;
    bool inside_ = false;  // has left a bound, and wasn't pushed against the end since
};

}  // namespace wistomere
