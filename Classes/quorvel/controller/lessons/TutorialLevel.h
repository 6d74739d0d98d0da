#pragma once

#include "quorvel/controller/lessons/QrvGameLevel.h"

namespace muvex {
class Action;
}

namespace quorvel {

class CharacterMessageBubble;
class Panel;

// A level that teaches a rule of the game. Its script is a chain of steps that ends with the level.
class TutorialLevel : public QrvGameLevel {
public:
    TutorialLevel();
    ~TutorialLevel() override;
    void start() override;  // only makes the hand

    // --- A bird that comes in from the side and talks. No lesson has it at present. ---
    virtual void createChef();
    virtual muvex::Action* createChefTransitionInAction();
    virtual muvex::Action* createChefTransitionOutAction();
    virtual muvex::Action* createChefBubbleCreateAction(const std::string& text);
    // A tap first completes the text, the next one ends the wait.
    virtual muvex::Action* createCharacterMessageBubbleFastforwardOnTapAction(float seconds);
    void showCompleteShapeHintArrow();  // points at the shape to build

protected:
    // --- Steps. Calls do nothing any more once the level has stopped. ---
    static muvex::Action* wait(float seconds);
    muvex::Action* call(std::function<void()> function);
    // Calls the function every tenth of a second until somebody finishes the step.
    muvex::Action* repeat(int tag, std::function<void()> function);
    // Waits until no box holds play any more and the piece has landed. The hand has to be there.
    muvex::Action* untilAtRest(int tag);
    static void finish(int tag);
    static void play(std::vector<muvex::Action*> steps);

    // Upright, and without going round corners. It has no stage yet, and is not in view.
    static void layOutBoard(bool autoSpawn);
    static void layOutStage();

    // So many cells beside the piece, as it is moved to the right; it may come back from the other side.
    static engine::Vec2 getCellBeside(int steps);

    // An explanation before the level begins, with a drawing. Play doesn't wait for it.
    void explain(const std::string& titleKey, float height, const std::function<void(engine::Node*)>& draw,
                 bool staysOpen = false);

private:
    engine::RefPtr<engine::Sprite> chef_;
    engine::RefPtr<CharacterMessageBubble> bubble_;
    engine::RefVector<engine::Node> hintNodes_;
};

}  // namespace quorvel
