#pragma once

#include "wistomere/view/screens/Page.h"

namespace wistomere {

// The home screen: a card for each puzzle, and the way to the settings. The right end of a card leads to its ratings.
class PuzzleSelectLayer : public Page {
public:
    static PuzzleSelectLayer* create();

    void showSettings() {}                                  // the cog asks the controller itself
    void fadeOutAndRemoveSelf(std::function<void()> next);  // the list drops away, and takes no more touches

private:
    Node* createCard(int number) const;
    void addSettingsButton();
    void onCardTouched(int index, muvex::ScrollItemListWidget::TouchEvent event, engine::Touch* touch);

    muvex::ScrollItemListWidget* list_ = nullptr;
    Node* pressed_ = nullptr;  // the list keeps it
    bool leaving_ = false;
};

}  // namespace wistomere
