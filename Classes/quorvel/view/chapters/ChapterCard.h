#pragma once

namespace engine {
class Node;
}

namespace quorvel {

// A chapter's picture with its title.
class ChapterCard {
public:
    ChapterCard() = delete;

    static engine::Node* create(int pack, float width, int fontSize);  // sizes as they are on the screen
    static void addShadow(engine::Node* card, float height);
};

}  // namespace quorvel
