#pragma once

#include "engine/input/Press.h"
#include "engine/ui/ScrollView.h"
#include "muvex/model/core/vars/AtomicRef.h"

#include <functional>
#include <vector>

namespace muvex {

// A list of equal items along one axis, of which only those near the middle exist as nodes. The item in the middle is
// the current one: it is shown larger, and the list comes to rest on it.
//
// Set size and direction on the scroll view, then the items, then build() once.
class ScrollItemListWidget : public engine::ScrollView {
public:
    enum class TouchEvent { MOVED, ENDED, BEGAN };
    enum class TouchPolicy {
        CURRENT_ITEM,   // taps on the current item
        VISIBLE_ITEMS,  // press, move and release on any item
    };
    using ItemFunction = std::function<engine::Node*(int index)>;
    using TouchListener = std::function<void(int index, TouchEvent, engine::Touch*)>;  // MOVED comes with index -1

    struct Layout {
        engine::Size size;
        engine::Size itemSize;
        int itemCount = 0;
    };

    static ScrollItemListWidget* create();
    // The two usual kinds. They bounce at their ends, keep their items and show them beyond their edges.
    static ScrollItemListWidget* createCarousel(const Layout& layout, float focusScale);  // sideways, without a bar
    // Upright; it rests anywhere, and every row takes touches. The room at its ends is in units.
    static ScrollItemListWidget* createRows(const Layout& layout, float roomBelow, float roomAbove);
    ~ScrollItemListWidget() override;

    // --- Before build() ---
    virtual void setItemCount(int count);
    virtual void setItemSize(const engine::Size& size) { itemSize_ = size; }
    virtual void setItemCreateFunc(ItemFunction create);
    virtual void setItemVisibilityChangedFunc(std::function<void(int index, bool visible)> onChange);
    virtual void setItemTouchListener(TouchListener listener);
    virtual void setIndexListener(std::function<void(int index)> listener);      // told the new current item
    virtual void setCurrentItemIndex(int index) { current_ = index; }            // where the list starts
    virtual void setItemCacheEnabled(bool enabled) { cacheEnabled_ = enabled; }  // keep items that scroll away
    virtual void setCurrentItemFocusScale(float scale) { focusScale_ = scale; }
    virtual void setItemSnappingEnabled(bool enabled) { snapping_ = enabled; }
    virtual void setTouchPolicy(TouchPolicy policy) { touchPolicy_ = policy; }
    // The room before the first and after the last item: shares of the view's length, or units.
    virtual void setFirstAndLastItemOffset(float first, float last, bool relative);
    virtual void build();

    // --- Afterwards ---
    // In a vertical list this counts from the top, although items stack from the bottom; callers reckon with it.
    virtual void autoScrollToPage(int index, float seconds);
    virtual void setTouchListenerEnabled(bool enabled);
    virtual int getItemCount() const { return itemCount_; }
    virtual int getCurrentItemIndex() const { return current_; }
    bool isCurrentItemInPlace() const;  // and not on its way through
    virtual const std::function<void(int index)>& getIndexListener() const { return indexListener_; }
    engine::Node* getItemAtIndex(int index);  // null when it doesn't exist now
    engine::Node* getItemAt(int index) { return getItemAtIndex(index); }
    int getIndexForItem(engine::Node* item);  // -1 for other nodes
    std::vector<engine::Node*> getAllVisibleItems();

    void update(float dt) override;

    void setVisibilityItem(int index);  // moves the window of existing items there
    void setCurrentIndex(int index);
    void setItemVisible(int index, bool visible);

protected:
    void onWheel(const engine::Vec2& notches) override;

private:
    enum : int { itemTag = 100 };  // item i is the child with this tag + i

    static ScrollItemListWidget* create(const Layout& layout, Direction direction, float focusScale);

    float itemLength() const { return horizontal_ ? itemSize_.width : itemSize_.height; }
    int rowsTowardsEdge() const;
    float viewLength() const;
    float containerLength() const;
    float scrolled() const;  // how far the current place lies behind the start
    void scrollToPercent(float percent, float seconds);
    void focus(engine::Node* item, float scale, float seconds, bool in);
    void goTo(int index);
    void snap(float dt);
    void rest(int index);  // glides there
    void listenToTouches();
    bool itemTouchBegan(engine::Touch* touch);
    void itemTouchMoved(engine::Touch* touch);
    void itemTouchEnded(engine::Touch* touch);
    void itemTouchCancelled(engine::Touch* touch);
    void reportItemAt(const engine::Vec2& location, TouchEvent event, engine::Touch* touch);

    TouchPolicy touchPolicy_ = TouchPolicy::CURRENT_ITEM;
    AtomicRef<engine::InputListener*> touchListener_;
    std::function<void(int)> indexListener_;
    TouchListener itemTouchListener_;
    engine::Press press_;
    ItemFunction createItem_;
    std::function<void(int, bool)> onVisibilityChanged_;

    int itemCount_ = 0;
    engine::Size itemSize_;
    bool horizontal_ = false;
    bool cacheEnabled_ = false;
    bool snapping_ = true;
    bool built_ = false;
    bool relativeOffsets_ = true;
    float firstOffset_ = 0.5f;
    float lastOffset_ = 0.5f;
    float firstOffsetUnits_ = 0;
    float lastOffsetUnits_ = 0;

    std::vector<AtomicRef<engine::Node*>> cache_;
    std::vector<bool> visible_;
    std::vector<float> baseScales_;  // of the items without focus, 0 until known
    int halfWindow_ = 0;             // items that exist on each side of the current one
    int current_ = 0;
    int currentAtTouchBegin_ = 0;
    float currentBaseScale_ = 0;
    float focusScale_ = 1.35f;

    bool touching_ = false;
    bool needsSnap_ = false;
    engine::Vec2 previousPosition_;  // of the inner container, one frame earlier
    engine::Vec2 position_;
};

}  // namespace muvex
