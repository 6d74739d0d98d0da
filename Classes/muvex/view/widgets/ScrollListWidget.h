#pragma once

#include "engine/scene/Sprite.h"
#include "engine/ui/ScrollView.h"
#include "muvex/model/core/vars/AtomicRef.h"

#include <functional>
#include <string>
#include <vector>

namespace muvex {

struct ScrollListWidgetPage {
    engine::Node* node = nullptr;
    std::function<void()> onFirstSeen;
    bool halfWidth = false;
    bool seen = false;
    engine::Sprite* circle = nullptr;  // null until the list is built
};

// Pages side by side with a row of circles that shows which one is open. After a drag the list comes to rest on a whole
// page. The caller puts the page nodes into the scroll view, registers them here and calls build() once.
class ScrollListWidget : public engine::ScrollView {
public:
    static ScrollListWidget* create();
    ~ScrollListWidget() override;

    virtual void registerPage(engine::Node* page, bool halfWidth, std::function<void()> onFirstSeen);
    // The position is the middle of the row in the parent's space; a size of 0 means 15.
    virtual void setCircleTextures(engine::Node* parent, const std::string& normalImage,
                                   const std::string& selectedImage, const std::string& unusedImage,
                                   const engine::Vec2& position, float unused, float size);
    virtual void registerPageIndexListener(std::function<void(int page)> listener);
    virtual void build();

    virtual void autoScrollToPage(int page);
    virtual void restoreLastPosition();
    virtual void setTouchListenerEnabled(bool enabled);
    int getCurrentPageIndex() const { return current_; }

    void update(float dt) override;

    void transitionInPage(int page);
    int calculateClosestIndex() const;
    int calculateIndexToSnapTo() const;
    void setCurrentPageIndex(int page);

protected:
    void onWheel(const engine::Vec2& notches) override;

private:
    float pageWidth() const;
    float scrolled() const;
    float placeOf(int page) const;
    void scrollToPage(int page, float seconds);
    void buildCircles();
    void listenToTouches();

    AtomicRef<engine::InputListener*> touchListener_;
    std::vector<ScrollListWidgetPage> pages_;
    std::function<void(int)> pageIndexListener_;
    int current_ = 0;

    engine::Node* circleParent_ = nullptr;
    std::string normalImage_;
    std::string selectedImage_;
    engine::Vec2 circlePosition_;
    float circleSize_ = 0;

    bool touching_ = false;
    bool needsSnap_ = false;
    int scrollingTo_ = -1;       // the page that code asked for, until it is there
    engine::Vec2 lastPosition_;  // of the inner container
};

}  // namespace muvex
