#pragma once

#include "wistomere/model/puzzles/CliffParty.h"
#include "wistomere/model/puzzles/Puzzle.h"

namespace wistomere {

// Three rescuers and three tourists have to cross a gorge in a basket. After the story the player ferries them himself.
// Each move goes on at the end of the timeline, which plays it and can take it back.
class CliffHangerPuzzle : public Puzzle {
public:
    // How somebody stands on the cliffs.
    struct CliffHangerCharacterState {
        Node* node = nullptr;
        engine::Vec2 start;
        engine::Vec2 farSide;
        float scale = 1;
        int zOrder = 0;
    };

    const Crossing& getCrossing() const { return crossing_; }
    const CliffHangerCharacterState* findStateForCharacterNode(const Node* node) const;  // null for any other node
    void undo();  // without a move to take back, the story plays again
    bool goesOnBehindQuestion() const override { return true; }
    void returnFromQuestion() override;

    // Hooks for drawing the eye to what can be tapped. Nothing is dimmed.
    virtual void dimAllExceptCharacters(SceneLoadContext*) {}
    virtual void dimAllExceptBasket(SceneLoadContext*) {}

private:
    bool tell() override;
    void onTimelineExit(bool) override {}
    bool meetCharacters();
    void panAcrossGorge();
    float farSideX() const;  // of the screen node

    void startSolving();
    void stopSolving();
    void makeTouchable(Node* node, const engine::Rect& share, std::function<void()> onTap);
    void dropGhost();
    void showHint();

    void live(float dt);
    void stopCelebrating();

    bool tryAdvaneTimelineUntilEnd();  // whether a move may be made now
    bool allows(int mover);
    void onCharacterTapped(const Node* node);
    void onBasketTapped();
    void place(int person);
    void undoTrip();

    void sayWhatToTap();
    void showSolveSpeechBubble(const std::string& key, float seconds);  // 0: it stays
    void hideSolveSpeechBubble();

    SceneLoadContext* scene_ = nullptr;  // the timeline holds it, and these nodes
    Node* screen_ = nullptr;
    Node* basket_ = nullptr;
    std::vector<CliffHangerCharacterState> characters_;  // from left to right, as the people of the crossing
    Crossing crossing_;
    CliffParty party_{crossing_};
    float introEnd_ = 0;                              // seconds
    std::vector<std::vector<TimelineEntry*>> trips_;  // the moves of basket and view of each
    bool solving_ = false;
    bool undoing_ = false;
    bool basketHasMoved_ = false;
    bool cliffHintDismissed_ = false;

    bool tellsHint_ = false;  // the bubble, at the moment

    engine::RefPtr<Display::Bubble> solveBubble_;  // null until solving starts, as is the panel
    engine::RefPtr<Display::SolvingPanel> panel_;
    engine::RefPtr<Node> paper_;  // that rains on them
    engine::RefPtr<Node> ghost_;  // under the finger
    engine::RefPtr<Node> page_;   // white, behind the question
};

}  // namespace wistomere
