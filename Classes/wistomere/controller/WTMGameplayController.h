/*
 * Declares the controller that the model reaches through its display and the screens reach through
 * Flow. It owns references to the puzzle layers it has put up, so that each can be removed later
 * by kind, without the caller keeping a pointer.
 */
#pragma once

#include "muvex/controller/GameplayController.h"
#include "wistomere/view/Flow.h"

namespace wistomere {

// Decides which screen lies over the story, and wipes from one to the next.
class WTMGameplayController : public muvex::GameplayController, public Flow {
public:
    using Node = engine::Node;

    // Nothing is left to do here, as the model's bootstrap opens the first screen.
    void bootstrap() override {}

    void loadPuzzle(int number, Puzzle::Mode mode) override;
    void closePuzzle() override;
    void showPuzzleSelectLayer() override;
    void returnToList() override;
    void showSettingsLayer() override;
    void showLanguageLayer() override;
    void switchLanguage(const std::string& code) override;
    void showGuidedHint(int number) override;

    Node* addQuestionLayer(Puzzle* puzzle);
    Node* addSolutionLayer(Puzzle* puzzle);
    Node* addSummaryLayer(Puzzle* puzzle) override;
    Node* addFeedbackLayer(Puzzle* puzzle) override;
    void removeQuestionLayer(bool animated) override { remove(question_, animated); }
    void removeSolutionLayer(bool animated) override { remove(solution_, animated); }
    void removeFeedbackLayer(bool animated) { remove(feedback_, animated); }
    // This layer goes at once, without the fade the others offer.
    void removeSummaryLayer() override { remove(summary_, false); }

    void transitionOutAndCallFunc(Node* node, std::function<void()> function, float duration) override;
    bool isWiping() const override;

private:
    static Node* show(engine::RefPtr<Node>& holder, Node* layer);
    static void remove(engine::RefPtr<Node>& holder, bool animated);

    // Each is null while its layer isn't up. closePuzzle resets all four, so a new layer needs its
    // holder added there too.
    engine::RefPtr<Node> question_;
    engine::RefPtr<Node> solution_;
    engine::RefPtr<Node> summary_;
    engine::RefPtr<Node> feedback_;
};

}  // namespace wistomere
