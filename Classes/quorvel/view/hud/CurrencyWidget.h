#pragma once

#include "engine/scene/Label.h"
#include "muvex/model/core/ScreenObject.h"
#include "muvex/model/core/vars/ExpandingObjectCache.h"

#include <cstdint>
#include <deque>

namespace quorvel {

// A small stone that flies to what the player pays for.
class CurrencyRune : public engine::Sprite {
public:
    void moveTo(const engine::Vec2& target, float delay);  // spins on its way, and is gone there
    bool isMoving() const { return getParent() != nullptr; }
};

// The player's runes, in the upper left corner of the screen.
class CurrencyWidget : public muvex::ScreenObject {
public:
    bool init() override;

    virtual void reset() {}
    virtual bool use(int amount, engine::Node* target);  // false when there aren't as many
    virtual void addCurrency(int amount) { updateCount(count_ + amount); }
    virtual void updateCount(int count);
    int getCount() const { return count_; }

    virtual void dropFromTopToCurrentAbsolutePosition(float delay);  // seconds
    virtual void hide();

    virtual void addRune();                    // puts one ready behind the widget
    virtual void useRune(engine::Node* node);  // sends one there; those of a quick series follow one another

private:
    engine::Vec2 getPlace(const engine::Vec2& fromCorner) const;

    engine::Label* label_ = nullptr;  // a child
    engine::RefPtr<muvex::ExpandingObjectCache<CurrencyRune*>> runeCache_;
    std::deque<engine::RefPtr<CurrencyRune>> runes_;  // that are ready
    int count_ = 0;
    std::int64_t nextRuneTime_ = 0;  // milliseconds
};

}  // namespace quorvel
