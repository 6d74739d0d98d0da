#pragma once

#include "engine/scene/Layer.h"
#include "muvex/view/widgets/ScrollItemListWidget.h"

#include <functional>
#include <vector>

namespace wires {

// The menu over the dimmed game: pages side by side that slide in from the right, with dots when there are several.
class MenuLayer : public engine::Layer {
public:
    using PageBuilder = std::function<engine::Node*(const engine::Size& size)>;

    // An empty page. Its origin comes to lie in the middle of the screen.
    static engine::Node* createPage(const engine::Size& size);
    // A drag that begins on such a button still turns the page.
    static void makePageButton(engine::Node* node, std::function<void()> onTap);
    // Wipes a screen away, and calls back while everything is covered.
    static void leaveForPlay(engine::Node* screen, std::function<void()> onPlay);

    // Pages that every game has.
    engine::Node* createPlayPage(const engine::Size& size);  // the play button; the game adds its title
    engine::Node* createModeSelectionPage(const engine::Size& size);
    engine::Node* createSettingsPage(const engine::Size& size);
    static engine::Layer* createChallengeLayer(std::function<void()> onPlay);

    muvex::ScrollItemListWidget* getPager() const { return pager_; }

protected:
    using Layer::init;
    bool init(std::function<void()> onPlay, std::vector<PageBuilder> pages);

private:
    std::function<void()> onPlay_;
    muvex::ScrollItemListWidget* pager_ = nullptr;  // a child
};

}  // namespace wires
