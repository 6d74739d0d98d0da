#pragma once

#include "muvex/view/widgets/DotsWidgets.h"
#include "muvex/view/widgets/ScrollItemListWidget.h"
#include "vashtel/view/screens/Panel.h"

namespace vashtel {

class CharacterDefinition;

// The characters in a row to swipe through. The one in the middle can be bought, or chosen to fly.
class CharacterPanel : public Panel {
public:
    static CharacterPanel* create();
    Node* open();  // gives its "Back" button

private:
    void addControls();
    void addList();
    void closeOnTapBeside();
    void showCharacter(int index);
    void refreshControls();
    void buy();
    void select();
    CharacterDefinition& shown() const;

    // All on the page.
    muvex::ScrollItemListWidget* list_ = nullptr;
    muvex::DotsWidgets* dots_ = nullptr;
    engine::Label* nameLabel_ = nullptr;
    engine::Label* priceLabel_ = nullptr;
    Node* priceBox_ = nullptr;
    Node* buyButton_ = nullptr;
    Node* selectButton_ = nullptr;
    Node* selectedBadge_ = nullptr;
    int shownIndex_ = 0;
};

}  // namespace vashtel
