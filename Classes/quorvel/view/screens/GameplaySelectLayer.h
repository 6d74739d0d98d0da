#pragma once

#include "engine/scene/Layer.h"
#include "muvex/view/widgets/ScrollItemListWidget.h"
#include "quorvel/model/progress/PackProgress.h"

#include <functional>
#include <optional>

namespace quorvel {

class BannerWidget;
class GameLevelPack;

// The levels of a chapter, one below the other, under a banner with the chapter's name. A tap on an open level shows
// what it asks for, and from there it starts.
class GameplaySelectLayer : public engine::Layer {
public:
    GameplaySelectLayer();
    ~GameplaySelectLayer() override;
    bool init() override;

    virtual bool onBackButton();                                    // to the menu; false once the layer is leaving
    virtual void fadeOutAndRemoveSelf(std::function<void()> then);  // once; `then` runs under the wipe

private:
    using TouchEvent = muvex::ScrollItemListWidget::TouchEvent;

    // --- The rows. The list counts from the bottom up, levels from the top down. ---
    int getLevelAt(int item) const { return progress_->getLevelCount() - 1 - item; }
    void addList();
    engine::Node* createRow(int item);
    void addStars(engine::Node* face, int stars);
    void fadeRowIn(int item, bool visible);
    void onRowTouched(int item, TouchEvent event);
    void pressRow(int item);
    void releaseRow();
    void offerLevel(int level);
    void startLevel();

    // --- The banner ---
    void addBanner();
    void addBannerTexts();
    void addBannerButton(const char* icon, int color, float side, std::function<void()> then);

    int pack_ = 0;
    std::optional<PackProgress> progress_;
    std::vector<bool> open_;                       // by level
    muvex::ScrollItemListWidget* list_ = nullptr;  // a child, as is the banner
    BannerWidget* banner_ = nullptr;
    int pressedItem_ = -1;
};

}  // namespace quorvel
