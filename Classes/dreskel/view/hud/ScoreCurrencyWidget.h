#pragma once

#include "engine/scene/Label.h"
#include "engine/scene/Sprite.h"
#include "muvex/model/core/vars/AtomicRef.h"

namespace dreskel {

// The coin and its number in the top right corner. It moves along from scene to scene.
class ScoreCurrencyWidget : public engine::Ref {
public:
    static constexpr const char* PARTS[] = {"coin", "coinCount"};  // their names

    ScoreCurrencyWidget();

    void refresh(engine::Node* parent);  // moves there; null takes it off the screen
    void setCount(int count);
    void updateLabel();  // it bounces

private:
    void layOut();

    int count_ = 0;
    muvex::AtomicRef<engine::Sprite*> coin_;
    muvex::AtomicRef<engine::Label*> label_;
};

}  // namespace dreskel
