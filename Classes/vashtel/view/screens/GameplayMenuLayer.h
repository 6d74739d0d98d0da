#pragma once

#include "muvex/view/widgets/ScrollListWidget.h"
#include "vashtel/view/screens/VSHGameplayLayer.h"

namespace vashtel {

// The menu: three pages side by side, with title, play, shop and settings on the first, then stats, then credits.
class GameplayMenuLayer : public VSHGameplayLayer {
public:
    static GameplayMenuLayer* create();
    bool init() override;
    void transitionIn();
    void showModes();      // the first time it starts a mission instead
    void transitionOut();  // and play
    virtual void onSelectedItemEvent(engine::Ref*, engine::ScrollView::EventType) {}

private:
    void addBackground();
    void addPages();
    void addTitle();
    void addMenuStrip();
    void addPlayButton();
    void transitionInStats();
    void transitionInCredits();
    Node* addPage(Node* page, int index);
    void turnedToPage(int index);

    // All below the layer.
    muvex::ScrollListWidget* pageList_ = nullptr;
    Node* background_ = nullptr;
    Node* playButton_ = nullptr;
    Node* storeButton_ = nullptr;
    Node* creditsPage_ = nullptr;  // null until it is first seen
};

}  // namespace vashtel
