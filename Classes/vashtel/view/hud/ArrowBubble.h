#pragma once

#include "engine/scene/Label.h"
#include "muvex/model/core/vars/AtomicRef.h"
#include "muvex/view/widgets/Widget.h"

namespace vashtel {

// A bubble at the edge of the screen whose arrow points from the ship to something out of sight. It belongs to the
// world, but shows in front of the level bar.
class ArrowBubble : public muvex::Widget {
public:
    struct Settings {
        engine::Node* space = nullptr;   // in which origin, target and bubble lie; outlives the bubble
        engine::Node* origin = nullptr;  // outlives the bubble
        float approachDistance = 30;     // it stays this far short of the target
        float fadeDistance = 60;         // and fades out when the origin is nearer to the target than this
        engine::Rect visibleRect;        // the part of the screen that it keeps to
    };

    static ArrowBubble* create(const Settings& settings);  // initialised; the caller shows and updates it
    bool init() override;
    void update(float dt) override;
    void onEnter() override;
    void onExit() override;

    virtual void setTarget(engine::Node* target);  // null fades it out
    virtual engine::Node* getTarget() const { return target_; }
    virtual void setTargetPos(const engine::Vec2& position);  // glides a tenth of the way there
    void setFadedOut(bool fadedOut);
    virtual void setSign(engine::Node* sign);
    virtual void setCount(int count);
    virtual void updateCountLabel();

private:
    engine::Vec2 keepOnScreen(const engine::Vec2& point, const engine::Vec2& direction) const;

    Settings settings_;
    muvex::AtomicRef<engine::Node*> target_;
    muvex::AtomicRef<engine::Node*> front_;  // on the scene; it draws the bubble once more
    // Below the bubble.
    engine::Node* arrow_ = nullptr;
    engine::Node* sign_ = nullptr;
    engine::Node* countDisc_ = nullptr;
    engine::Label* countLabel_ = nullptr;
    bool fadedOut_ = false;
    int count_ = 0;
    float size_ = 1;  // its scale in full flight
};

}  // namespace vashtel
