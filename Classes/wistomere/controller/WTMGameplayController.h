#pragma once

#include "muvex/controller/GameplayController.h"
#include "wistomere/model/puzzles/Puzzle.h"

namespace wistomere {

// Decides which screen lies over the story, and wipes from one to the next.
class WTMGameplayController : public muvex::GameplayController {
public:
    using Node = engine::Node;

    void bootstrap() override {}

    void loadPuzzle(int number, Puzzle::Mode mode);
    void closePuzzle();  // and every screen: only the white page stays. Harmless when none is open
    void showPuzzleSelectLayer();
    void showSettingsLayer();
    void showLanguageLayer();
    void switchLanguage(const std::string& code);
    void showGuidedHint(int number);

    Node* addQuestionLayer(Puzzle* puzzle);
    Node* addSolutionLayer(Puzzle* puzzle);
    Node* addSummaryLayer(Puzzle* puzzle);
    Node* addFeedbackLayer(Puzzle* puzzle);
    void removeQuestionLayer(bool animated) { remove(question_, animated); }
    void removeSolutionLayer(bool animated) { remove(solution_, animated); }
    void removeFeedbackLayer(bool animated) { remove(feedback_, animated); }
    void removeSummaryLayer() { remove(summary_, false); }

    // While the screen is covered the node, if any, is removed and the function runs. A duration of 0 means 0.8 s.
    void transitionOutAndCallFunc(Node* node, std::function<void()> function, float duration);
    bool isWiping() const;

private:
    static Node* show(engine::RefPtr<Node>& holder, Node* layer);
    static void remove(engine::RefPtr<Node>& holder, bool animated);

    engine::RefPtr<Node> question_;
    engine::RefPtr<Node> solution_;
    engine::RefPtr<Node> summary_;
    engine::RefPtr<Node> feedback_;
};

}  // namespace wistomere
