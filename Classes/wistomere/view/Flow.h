#pragma once

#include "wistomere/model/puzzles/Puzzle.h"

#include <functional>
#include <string>

namespace wistomere {

// All that the screens ask of the controller: where their buttons lead.
class Flow {
public:
    virtual void loadPuzzle(int number, Puzzle::Mode mode) = 0;
    virtual void closePuzzle() = 0;  // and every screen: only the white page stays. Harmless when none is open
    virtual void showPuzzleSelectLayer() = 0;
    virtual void returnToList() = 0;  // by a wipe, from wherever the player is
    virtual void showSettingsLayer() = 0;
    virtual void showLanguageLayer() = 0;
    virtual void switchLanguage(const std::string& code) = 0;
    virtual void showGuidedHint(int number) = 0;

    virtual engine::Node* addSummaryLayer(Puzzle* puzzle) = 0;
    virtual engine::Node* addFeedbackLayer(Puzzle* puzzle) = 0;
    virtual void removeQuestionLayer(bool animated) = 0;
    virtual void removeSolutionLayer(bool animated) = 0;
    virtual void removeSummaryLayer() = 0;

    // While the screen is covered the node, if any, is removed and the function runs. A duration of 0 means 0.8 s.
    virtual void transitionOutAndCallFunc(engine::Node* node, std::function<void()> function, float duration) = 0;
    virtual bool isWiping() const = 0;

protected:
    ~Flow() = default;
};

Flow* flow();

}  // namespace wistomere
