#pragma once

#include "engine/scene/Label.h"
#include "wistomere/model/Display.h"
#include "wistomere/model/scenes/SceneLoadContext.h"
#include "wistomere/model/timeline/Timeline.h"

namespace wistomere {

// A riddle: a short story on a timeline that ends in a question, with the texts that belong to it. A kind of puzzle
// writes its story in tell(), with what this class offers for scenes and narration.
class Puzzle : public engine::Ref {
public:
    using Node = engine::Node;
    using Unit = TimelineTimeUnit;

    enum class Mode {
        Story,     // ends in the question
        Hint,      // the same, with its clues marked
        Solution,  // the story of the answer
        Details,   // texts only: nothing is built, and there is no timeline
    };

    void setPuzzleIndex(int number) { number_ = number; }
    int getPuzzleIndex() const { return number_; }
    void setMode(Mode mode) { mode_ = mode; }
    Mode getMode() const { return mode_; }
    virtual bool isModeSupported(Mode mode) const { return mode == Mode::Story; }
    bool init();  // puts the story on stage; false, after a line in the log, when its files are missing or broken

    // What the player says of it. Unknown while he only rates it.
    enum class Outcome { Unknown, WorkedOut, Told };
    void setOutcome(Outcome outcome) { outcome_ = outcome; }
    Outcome getOutcome() const { return outcome_; }

    Timeline* getTimeline() const { return timeline_; }
    const engine::Rect& getReferenceRect() const { return referenceRect_; }
    bool hasStory() const { return timeline_ && timeline_->getEndTime() > 0; }
    void advanceTimeline(float dt, bool split);  // by half a second at most, or with `split` in steps of that
    void setCurrentTime(float time);
    void setProgressBarVisible(bool visible);  // it goes with a delay
    // Whether the player has opened the question himself, and the back key leads on from there and not to the list.
    virtual bool goesOnBehindQuestion() const { return false; }
    virtual void returnFromQuestion();  // the story plays again
    void removePuzzleFromScene();
    // For a kind of puzzle that points something out; the plain one shows nothing.
    virtual void addHintBubble(Node*, const std::string& /*text*/, const engine::Vec2&, bool) {}

    virtual std::string getQuestion() const;
    virtual std::string getSolution() const;
    std::string getYoutubeLink() const;  // empty without a video
    std::vector<std::string> getSummary() const;
    std::string getRootAudioKey() const { return section("-audio"); }
    std::string getAudioFolder() const;

protected:
    virtual bool tell() = 0;  // gives the timeline its end and sets it up
    virtual void onTimelineExit(bool atStart);
    virtual void onTimelineEntered(bool /*atStart*/) {}

    // --- Scenes. Those that read files give null or false as init() does. ---
    // Reads the drawing and the nodes of the scene with this number, which must have all the names in `cast`.
    SceneLoadContext* openScene(int number, const Unit& at, const std::vector<std::string>& cast);
    bool addIllustratorDefintion(const std::string& file, SceneLoadContext* scene);
    bool addNodeDefinition(const std::string& file, SceneLoadContext* scene, const Unit& at);
    bool addSceneDefinition(const std::string& file, SceneLoadContext* scene);
    bool endStory(const Unit& at);

    void addEffect(SceneLoadContext* scene, const std::string& name, const Unit& at, Node* over);  // a puff of smoke
    void addLightnings(SceneLoadContext* scene, const Unit& at, int jitters);  // of anger or pain; 0.4 s a jitter
    void addSpeechBubble(Node* bubble, const Unit& span);                      // with three blinking dots
    static void setSkeletonAttachementColor(Node* figure, const std::string& slot, int color);

    // What a figure does from a moment on.
    struct Beat {
        float time;
        const char* animation;
        bool loop = true;
    };
    void direct(Node* figure, const char* first, const std::vector<Beat>& beats);

    // --- Narration. A span is that of the unit's last move; `typing` is the seconds in which the letters appear. ---
    // The key may be the English sentence itself.
    engine::Label* addBubbleActionEntry(const std::string& key, const Unit& span, float typing);
    // With `stretch` the span grows to fit the recording.
    void addSoundEntry(const std::string& key, Unit& span, bool stretch);
    void addBubbleAndAudioActionEntry(const std::string& key, Unit& span, float typing, bool stretch);
    void addBubbleAndAudioActionEntry(const std::string& textKey, const std::string& audioKey, const Unit& span,
                                      float typing);
    engine::Label* addCenterLabelActionEntry(const std::string& text, const Unit& span);
    static constexpr const char* QUOTE_FONT = "Exo2.0-ThinItalic";

    std::string section(const char* suffix = "") const { return "puzzle" + std::to_string(number_) + suffix; }

    engine::RefPtr<Timeline> timeline_;
    engine::Rect referenceRect_;                     // what drawings are laid over
    engine::RefPtr<Display::Progress> progressBar_;  // null in movie mode

private:
    void showProgress();

    int number_ = 0;
    Mode mode_ = Mode::Story;
    Outcome outcome_ = Outcome::Unknown;
    engine::RefPtr<Display::Bubble> speechBubble_;
};

}  // namespace wistomere
