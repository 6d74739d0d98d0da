#pragma once

#include "engine/scene/Node.h"

namespace wistomere {

// The people of a story at the foot of the pages that follow it, on their own ground. The middle is left to the words.
class Scenery : public engine::Node {
public:
    enum class Mood {
        Thinking,
        Answering,  // they do what the answer says
        Waving,
        Resting,  // where they would wave
    };

    // It covers the whole display, behind all else on the page.
    static Scenery* addTo(engine::Node* page, int puzzle, Mood mood);
    void appearAfter(float seconds);

    // Two of them look over the upper edge of a panel, near its right end, or one where the words above it, which end
    // at `wordsEnd`, leave room for no more. They duck when they are touched.
    static void addOnlookers(engine::Node* page, int puzzle, const engine::Rect& panel, float wordsEnd);
};

}  // namespace wistomere
