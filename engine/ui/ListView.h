#pragma once

#include "engine/ui/ScrollView.h"

namespace engine {

// Nodes of any size one after the other, from the top or from the left, centred across.
class ListView : public ScrollView {
public:
    enum class EventType { ItemPressed = 0, ItemReleased = 1 };
    using Callback = std::function<void(Ref* sender, EventType type)>;

    static ListView* create();

    void pushBackItem(Node* item) { insertItem(item, static_cast<int>(items_.size())); }
    void insertItem(Node* item, int index);  // in front of the one that is there now
    Node* getItem(int index) const;          // null past the ends
    int getIndex(const Node* item) const;    // -1 when it isn't an item
    void setItemsMargin(float units);        // between two items
    void layOut();                           // after an item has changed its size

    // Told of taps on items; getSelectedIndex() says which one. A drag selects nothing.
    void setEventListener(Callback callback) { onEvent_ = std::move(callback); }
    int getSelectedIndex() const { return selected_; }

protected:
    bool onTouchBegan(Touch* touch, Event* event) override;
    void onTouchEnded(Touch* touch, Event* event) override;

private:
    int itemAt(const Vec2& location) const;

    RefVector<Node> items_;
    float margin_ = 0;
    Callback onEvent_;
    int selected_ = -1;
};

}  // namespace engine
