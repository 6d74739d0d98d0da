#pragma once

#include "engine/ui/ScrollView.h"

namespace engine {

// Pages side by side, each in the middle of a place as wide as the view. After a drag one of them comes to rest there.
class PageView : public ScrollView {
public:
    enum class EventType { Turning = 0 };
    using Callback = std::function<void(Ref* sender, EventType type)>;

    static PageView* create();
    PageView();

    void addPage(Node* page) { insertPage(page, static_cast<int>(pages_.size())); }
    void insertPage(Node* page, int index);
    const RefVector<Node>& getPages() const { return pages_; }

    void scrollToPage(int index, float seconds = 0.3f);   // the first or last one past the ends
    int getCurrentPageIndex() const { return current_; }  // while it turns, the one that is coming
    void setEventListener(Callback callback) { onEvent_ = std::move(callback); }

    void setContentSize(const Size& size) override;

protected:
    void onTouchEnded(Touch* touch, Event* event) override;
    void onWheel(const Vec2& notches) override;

private:
    void layOut();

    RefVector<Node> pages_;
    Callback onEvent_;
    int current_ = 0;
};

}  // namespace engine
