#pragma once

#include "wistomere/model/puzzles/Puzzle.h"
#include "wistomere/view/screens/Page.h"
#include "wistomere/view/screens/StarRatingComponent.h"

namespace wistomere {

// Asks how good and how hard a riddle was, and leads back to the list.
class FeedbackLayer : public Page {
public:
    static FeedbackLayer* create(Puzzle* puzzle);

private:
    StarRatingComponent* addRating(const char* key, float top);
    void addLinks();
    void finish();

    engine::RefPtr<Puzzle> puzzle_;
    StarRatingComponent* like_ = nullptr;
    StarRatingComponent* difficulty_ = nullptr;
};

}  // namespace wistomere
