#pragma once

#include "wistomere/view/screens/Page.h"

namespace wistomere {

// The home screen: a card for each puzzle, and the way to the settings. The right end of a card leads to its ratings,
// and its star is gold once there are some.
class PuzzleSelectLayer : public Page {
public:
    static PuzzleSelectLayer* create();

    void showSettings() {}                                  // the cog asks the controller itself
    void fadeOutAndRemoveSelf(std::function<void()> next);  // the list drops away, and takes no more touches

private:
    Node* createCard(int number) const;
    static Node* addStar(Node* picture);
    static int findPlace();  // the number of the card that the list opens at
    void rollOnToNewStar();
    void addSettingsButton();
    void onCardTouched(int index, muvex::ScrollItemListWidget::TouchEvent event, engine::Touch* touch);

    muvex::ScrollItemListWidget* list_ = nullptr;
    Node* pressed_ = nullptr;  // the list keeps it
    int newlyRated_ = 0;       // the riddle whose star is about to fill, or 0
    bool leaving_ = false;
};

}  // namespace wistomere
