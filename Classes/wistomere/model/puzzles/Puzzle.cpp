/*
 * Builds a riddle's story and leads from its end to the question or the solution. init() sets up
 * the timeline and the speech bubble, then calls tell(), in which a kind of puzzle opens scenes,
 * places narration, sounds and effects at moments of a cursor, and finishes with endStory(). The
 * helpers record entries for the timeline, and advanceTimeline() plays them later. Texts,
 * recordings and files are found by the puzzle's number, so the number and the mode have to be set
 * before init().
 */
#include "wistomere/model/puzzles/Puzzle.h"

#include "common/view/effects/EffectManager.h"
#include "engine/base/LogOnce.h"
#include "engine/base/Random.h"
#include "engine/services/Social.h"
#include "wistomere/model/AppSession.h"
#include "wistomere/model/Builders.h"
#include "wistomere/model/Running.h"
#include "wistomere/model/WTMGameplayModel.h"
#include "wistomere/model/puzzles/Narration.h"
#include "wistomere/model/scenes/SceneFiles.h"
#include "wistomere/model/timeline/Figure.h"

#include <algorithm>
#include <cmath>
#include <cstdlib>

namespace wistomere {

namespace {

constexpr float GLIDE = 0.25f;  // seconds in which bubbles and captions come and go
constexpr float LONGEST_STEP = 0.5f;
constexpr float WIDEST_DRAWING = 16 / 9.0f;
constexpr int NARRATION_INK = 0x323232;
constexpr int CLUE_INK = 0xFF0000;

// A wide screen shows the drawing larger, without its top; but never so large that the speech bubble, which a notch
// pushes down, hangs over the faces in the drawing's lower two thirds.
Rect roomForDrawings() {
    const Rect screen = visibleRect();
    // The height that is left under the bubble. The faces fill two thirds of the drawing, hence
    // the factor 1.5: with a screen 900 high and 660 left, the zoom may reach 1.1, and two thirds
    // of 990 are 660 again.
    const float belowBubble = safeRect().getMaxY() - 40 - screen.getMinY();
    const float zoom =
        std::min(screen.size.width / screen.size.height / WIDEST_DRAWING, 1.5f * belowBubble / screen.size.height);
    return {screen.origin, screen.size * std::max(1.0f, zoom)};
}

}  // namespace

bool Puzzle::init() {
    // timeline_ stays null in this mode, so whoever may meet such a puzzle asks hasStory() before
    // using it.
    if (mode_ == Mode::Details) return true;

    referenceRect_ = roomForDrawings();
    timeline_ = Timeline::create(stage());
    timeline_->soundFolder = getAudioFolder();
    // The callbacks hold a bare pointer. A RefPtr would make a cycle, as the puzzle itself holds
    // the timeline.
    timeline_->onExit = [this](bool atStart) { onTimelineExit(atStart); };
    timeline_->onEntered = [this](bool atStart) { onTimelineEntered(atStart); };
    if (!running::model().isMovieModeEnabled()) {
        progressBar_ = display().addProgressBar();
        display().addMenuButton();
    }
    // Has to exist before tell(), since addBubbleActionEntry() puts its labels into it.
    speechBubble_ = display().addSpeechBubble();
    timeline_->addNode(speechBubble_, -1);
    engine::Social::get().logEvent("Load Puzzle", {{"value", std::to_string(number_)}});
    return tell();
}

// --- Playing ---

void Puzzle::advanceTimeline(float dt, bool split) {
    if (!timeline_->isReady()) return;
    // Advancing can run the callbacks set in init(), which may lead to the puzzle being let go.
    // This reference keeps it until the progress is shown.
    const RefPtr<Puzzle> alive = this;
    // The sign of dt is kept, so it works backwards too. With split, 1.2 seconds become steps of
    // 0.5, 0.5 and 0.2; without it they are cut to 0.5 and the rest is dropped.
    for (; split && std::abs(dt) > LONGEST_STEP; dt -= std::copysign(LONGEST_STEP, dt)) {
        timeline_->advance(std::copysign(LONGEST_STEP, dt));
    }
    timeline_->advance(std::clamp(dt, -LONGEST_STEP, LONGEST_STEP));
    showProgress();
}

void Puzzle::setCurrentTime(float time) {
    timeline_->setCurrentTime(time);
    showProgress();
}

void Puzzle::showProgress() {
    if (progressBar_) progressBar_->setProgress(timeline_->getProgress());
}

void Puzzle::setProgressBarVisible(bool visible) {
    if (progressBar_) progressBar_->setShown(visible);
}

void Puzzle::onTimelineExit(bool atStart) {
    // Rewinding to the beginning leaves the story as well, but opens nothing.
    if (atStart) return;
    if (mode_ == Mode::Solution) {
        display().addSolutionLayer(this);
    } else {
        display().addQuestionLayer(this);
    }
}

void Puzzle::returnFromQuestion() {
    running::model().setTouchPaused(false);
    running::model().setPuzzleTimelinePaused(false);
    running::model().rewindTimelineTo(0.5f, 1);
}

void Puzzle::removePuzzleFromScene() { display().closePuzzle(); }

// --- Texts ---

std::string Puzzle::getQuestion() const { return stringhelper::get(section(), "question"); }

std::string Puzzle::getSolution() const { return withLineBreaks(stringhelper::get(section(), "solution")); }

std::string Puzzle::getYoutubeLink() const {
    return stringhelper::contains(section(), "youtube", true) ? stringhelper::get(section(), "youtube") : "";
}

std::vector<std::string> Puzzle::getSummary() const {
    std::vector<std::string> lines;
    // The lines are numbered from 1 without gaps, as the first missing number ends the list: of 1,
    // 2 and 4 just two lines are shown.
    for (int i = 1; stringhelper::contains(section("-summary"), std::to_string(i), true); ++i) {
        lines.push_back(stringhelper::get(section("-summary"), std::to_string(i)));
    }
    return lines;
}

std::string Puzzle::getAudioFolder() const { return "audio/" + section("/") + AppSession::getStoredLanguage() + "/"; }

// --- Scenes ---

SceneLoadContext* Puzzle::openScene(int number, const Unit& at, const std::vector<std::string>& cast) {
    SceneLoadContext* scene = timeline_->createScene(true, true);
    scene->startTime = at.getCurrentValue();
    // Scene 1 of puzzle 3 reads the two files that end in "3-1.txt".
    const std::string ending = std::to_string(number_) + "-" + std::to_string(number) + ".txt";
    const std::string drawing = "definitions/puzzle-illustrator-" + ending, nodes = "definitions/puzzle-" + ending;
    if (!addIllustratorDefintion(drawing, scene) || !addNodeDefinition(nodes, scene, at)) return nullptr;

    // A place in the drawing that the node file hasn't got to would become a sprite without a picture.
    for (const std::string& name : cast) {
        // A name passes as a node, as a path of the drawing, or as a layer that is marked as
        // ignored. With any other, null goes back through tell() and makes init() fail, so a story
        // can ask for the names in its cast afterwards.
        if (scene->getNamedNodes().contains(name) || scene->getIllustratorPathDefinition(name)) continue;
        if (const auto* layer = scene->getIllustratorNodeDefinition(name); layer && layer->ignored) continue;
        engine::logErrorOnce(nodes, "%s and %s lack \"%s\"", drawing.c_str(), nodes.c_str(), name.c_str());
        return nullptr;
    }
    return scene;
}

bool Puzzle::addIllustratorDefintion(const std::string& file, SceneLoadContext* scene) {
    return readIllustratorFile(file, scene, "puzzles/" + section("/"), referenceRect_);
}

bool Puzzle::addNodeDefinition(const std::string& file, SceneLoadContext* scene, const Unit& at) {
    return readNodeFile(file, scene, timeline_, at);
}

bool Puzzle::addSceneDefinition(const std::string& file, SceneLoadContext* scene) { return readSceneFile(file, scene); }

bool Puzzle::endStory(const Unit& at) {
    // The end is set before setup(), and hasStory() needs it above 0. The result is true so that
    // tell() can return it directly.
    timeline_->setEndTime(at.getCurrentValue());
    timeline_->setup();
    return true;
}

void Puzzle::addEffect(SceneLoadContext* scene, const std::string& name, const Unit& at, Node* over) {
    const common::Effect* effect =
        running::model().getEffects()->createEffect(common::EffectManager::Name::BubbleBurst, false);
    if (!effect) return;
    const Size size = nodehelper::getscaledsize(over);
    Node* burst = nodehelper::set(effect->getNode())
                      ->pos(over->getPosition() + Vec2(size) / 2)
                      ->sth(1.6f * size.height)
                      ->zorder(20)
                      ->get();
    scene->setNode(name, burst, false);
    // A copy, so the caller's time stays. The animation moves it on, and the burst is taken away
    // just when its last picture has been shown.
    Unit cursor = at;
    timeline_->addNodeExistenceEntry(burst, true, cursor, nullptr);
    timeline_->addActionEntry(burst, actionhelper::newaction()->animate(effect->getAnimation())->getaction(), cursor,
                              true);
    timeline_->addNodeExistenceEntry(burst, false, cursor, nullptr);
}

void Puzzle::addLightnings(SceneLoadContext* scene, const Unit& at, int jitters) {
    // All five start at the same moment, each with a cursor and random directions of its own. Each
    // jitter goes out and back, so a lightning ends where it was drawn; with 3 jitters they vanish
    // after 1.2 seconds.
    for (int i = 1; i <= 5; ++i) {
        Node* lightning = scene->getNode("angerLightening" + std::to_string(i));
        Unit cursor = at;
        timeline_->addNodeVisibilityEntry(lightning, true, cursor);
        for (int jitter = 0; jitter < jitters; ++jitter) {
            const float x = engine::uniformFloat(-5, 5), y = engine::uniformFloat(-5, 5);
            engine::Action* away = actionhelper::newaction()->moveby(0.2f, Vec2(x, y))->easecubicout()->getaction();
            timeline_->addActionEntry(lightning, away, cursor, true);
            timeline_->addActionEntry(lightning, away->reverse(), cursor, true);
        }
        timeline_->addNodeVisibilityEntry(lightning, false, cursor);
    }
}

void Puzzle::addSpeechBubble(Node* bubble, const Unit& span) {
    const float start = span.getPreviousValue(), end = span.getCurrentValue();
    timeline_->addNodeVisibilityEntry(bubble, true, Unit(start));
    timeline_->addActionEntry(bubble, actionhelper::newaction()->fadein(GLIDE)->getaction(), Unit(start));
    float lag = 0;
    for (const char* name : {"left", "center", "right"}) {
        Node* dot = bubble->getChildByName(name);
        // A dot is on for 1 second and off for 0.5. The test looks at the last hiding, so the
        // blinking covers the whole span and its last entries may lie past the end, when the
        // bubble itself is hidden.
        for (float shown = start + lag, hidden = shown; dot && hidden < end + lag; shown += 1.5f) {
            hidden = shown + 1;
            timeline_->addNodeVisibilityEntry(dot, true, Unit(shown));
            timeline_->addNodeVisibilityEntry(dot, false, Unit(hidden));
        }
        // The dots follow one another by a tenth of a second. A missing dot still takes up its
        // turn.
        lag += 0.1f;
    }
    timeline_->addActionEntry(bubble, actionhelper::newaction()->fadeout(GLIDE)->getaction(), Unit(end - GLIDE));
    timeline_->addNodeVisibilityEntry(bubble, false, Unit(end));
}

void Puzzle::setSkeletonAttachementColor(Node* node, const std::string& slotName, int color) {
    // Nodes that aren't figures, and figures without this slot, are left as they are.
    auto* figure = dynamic_cast<Figure*>(node);
    if (auto* slot = figure ? figure->findSlot(slotName) : nullptr)
        slot->color = muvex::colorhelper::from(color)->get4F();
}

void Puzzle::direct(Node* figure, const char* first, const std::vector<Beat>& beats) {
    // Each entry needs the old animation too, so the beats must be in order of time and `first`
    // must be what the figure does before them. From "standing", the beats "walk" and "talk" give
    // standing to walk, then walk to talk.
    for (const char* previous = first; const Beat& beat : beats) {
        timeline_->addChangeAnimationEntry(figure, std::exchange(previous, beat.animation), beat.animation,
                                           Unit(beat.time), beat.loop);
    }
}

// --- Narration ---

engine::Label* Puzzle::addBubbleActionEntry(const std::string& key, const Unit& span, float typing) {
    const Narration line = Narration::lookUp(section("-text"), key);
    // All narration shares one bubble, with a label for each line that is visible during its own
    // span. Spans must not overlap, because each one moves the bubble in and out by a relative
    // distance.
    engine::Label* label = speechBubble_->addText(line.text);
    nodehelper::set(label)->visible(false)->color(0xFFFFFF)->name("narration");
    // The letters start after the bubble has glided in. With a span of 4 and typing of 1, they
    // appear from 0.25 to 1.25, and the bubble leaves from 3.75 to 4.
    Assertion::make(span.getDelta() >= typing + GLIDE);

    Unit cursor(span.getPreviousValue());
    timeline_->addNodeVisibilityEntry(label, true, cursor);
    timeline_->addActionEntry(
        speechBubble_, actionhelper::newaction()->moveby(GLIDE, Vec2(-visibleWidth(), 0))->easeexpout()->getaction(),
        cursor, true);
    const int count = label->getStringLength();
    // An empty text has no letters, and the 1 keeps the division valid.
    const float perLetter = typing / static_cast<float>(std::max(count, 1));
    engine::Action* appear = actionhelper::newaction()->fadein(perLetter)->getaction();
    // The cursor moves on in the loop's head, so blanks take their time as well although they are
    // skipped. The index counts characters, like the clue's range.
    for (int i = 0; i < count; ++i, cursor += perLetter) {
        Node* letter = label->getLetter(i);
        if (!letter) continue;  // a blank
        nodehelper::set(letter)->color(mode_ == Mode::Hint && line.isClue(i) ? CLUE_INK : NARRATION_INK)->opacity(0);
        timeline_->addActionEntry(letter, appear, cursor);
    }
    // Undoes the move from the start of the span, so that the bubble is back in its place for the
    // next line.
    timeline_->addActionEntry(
        speechBubble_, actionhelper::newaction()->moveby(GLIDE, Vec2(visibleWidth(), 0))->easeexpin()->getaction(),
        Unit(span.getCurrentValue() - GLIDE));
    timeline_->addNodeVisibilityEntry(label, false, span);
    return label;
}

void Puzzle::addSoundEntry(const std::string& key, Unit& span, bool stretch) {
    // Without dubbing or a recording the span stays unstretched, and the text keeps the timing
    // that the story gave it.
    if (!running::model().isAudioDubEnabled() || !stringhelper::contains(getRootAudioKey(), key, false)) return;
    const float seconds = std::strtof(stringhelper::get(getRootAudioKey(), key).c_str(), nullptr);
    // Text without a number gives 0 and is refused. Put as a negation, the test refuses NaN too.
    if (!(seconds > 0 && seconds < 600))
        return engine::logError("%s: %s is no duration", getRootAudioKey().c_str(), key.c_str());
    if (stretch && span.getDelta() < seconds) {
        // The last move is taken back and made again with the new length, so the start stays: a
        // span from 10 to 13 with a recording of 4 seconds becomes 10 to 14.2. The caller's cursor
        // moves along, and later entries shift with it.
        span.undo();
        span += seconds + 0.2f;
    }
    timeline_->addSoundEntry(key, seconds, Unit(span.getPreviousValue()));
}

void Puzzle::addBubbleAndAudioActionEntry(const std::string& key, Unit& span, float typing, bool stretch) {
    // The sound goes first, because it may lengthen the span that the text is then laid out in.
    addSoundEntry(key, span, stretch);
    addBubbleActionEntry(key, span, typing);
}

void Puzzle::addBubbleAndAudioActionEntry(const std::string& textKey, const std::string& audioKey, const Unit& span,
                                          float typing) {
    addBubbleActionEntry(textKey, span, typing);
    // The span belongs to the caller and is constant here. A copy serves the sound, which doesn't
    // stretch it.
    Unit same = span;
    addSoundEntry(audioKey, same, false);
}

engine::Label* Puzzle::addCenterLabelActionEntry(const std::string& text, const Unit& span) {
    // The text is shown as given, without the lookup that narration goes through, so callers
    // translate it first.
    engine::Label* label = labelhelper::newlabel(14, text)->get();
    nodehelper::set(label)->color(NARRATION_INK)->opacity(0)->zorder(20)->positionRelativeSafeArea({0.5f, 0.5f});
    timeline_->addNode(label, -1);
    const Unit start(span.getPreviousValue());
    // The label is on stage just for its span, and starts with an opacity of 0 so that it can fade
    // in. For a span of 2 seconds, the fade out begins at 1.75.
    timeline_->addNodeExistenceEntry(label, true, start, nullptr);
    timeline_->addActionEntry(label, actionhelper::newaction()->fadein(GLIDE)->getaction(), start);
    timeline_->addActionEntry(label, actionhelper::newaction()->fadeout(GLIDE)->getaction(),
                              Unit(span.getCurrentValue() - GLIDE));
    timeline_->addNodeExistenceEntry(label, false, span, nullptr);
    return label;
}

}  // namespace wistomere
