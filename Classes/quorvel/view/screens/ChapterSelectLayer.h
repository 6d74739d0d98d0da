#pragma once

#include "engine/scene/Layer.h"
#include "muvex/view/widgets/ScrollItemListWidget.h"
#include "muvex/view/widgets/TimedSwitch.h"

#include <functional>

namespace muvex {
class DotsWidgets;
}

namespace quorvel {

class ChapterProgressBar;
class CreditsLayer;
class MenuGameplayLayer;
class TransitionTitleLabel;
class TransitionTitleSubLabel;
class UiPanel;

// The home screen: the menu, a card for each chapter and the credits, side by side. A header over the chapters tells
// how far the player is.
class ChapterSelectLayer : public engine::Layer {
public:
    ChapterSelectLayer();
    ~ChapterSelectLayer() override;
    bool init() override;
    void onExit() override;

    void scrollToMenu();
    void scrollToLatestChapter();
    void transitionOut(std::function<void()> then);  // then it is gone

private:
    void addPager();
    engine::Node* createPage(int page);
    engine::Node* createMenuPage();
    engine::Node* createCreditsPage();
    engine::Node* createCard(int pack);
    void showMenu(bool shown);
    void onPageChanged(int page);
    void showProgress(int pack);
    void openChapter(int pack);

    void addHeader();
    void moveHeader(bool shown);
    void addDots();
    void addSettingsButton();

    bool inactive_ = true;  // while it is built and while it leaves
    engine::RefPtr<muvex::TimedSwitch<bool>> headerSwitch_;
    engine::RefPtr<MenuGameplayLayer> menu_;
    engine::RefPtr<CreditsLayer> credits_;  // null until the player comes near it

    // Below this one in the scene.
    muvex::ScrollItemListWidget* pager_ = nullptr;
    muvex::DotsWidgets* dots_ = nullptr;
    UiPanel* panel_ = nullptr;
    engine::Node* settingsButton_ = nullptr;
    engine::Node* header_ = nullptr;
    TransitionTitleLabel* title_ = nullptr;
    TransitionTitleSubLabel* subtitle_ = nullptr;
    ChapterProgressBar* progressBar_ = nullptr;
};

}  // namespace quorvel
