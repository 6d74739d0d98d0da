#pragma once

#include "engine/scene/Label.h"

#include <array>
#include <string>

namespace quorvel {

// A title that changes with a small show: the old text drops away while the new one drops in. What is asked for during
// a change is shown after it, the latest text only.
class TransitionTitleLabel : public engine::Node {
public:
    bool init() override;
    virtual void setText(const std::string& text);
    virtual void clearText() { setText(""); }
    virtual void setLabelAnchorPoint(const engine::Vec2& anchor);
    virtual void tryRefreshState();

private:
    // The two take turns.
    struct Side {
        engine::RefPtr<engine::Label> label;
        bool wanted = false;
        bool moving = false;
    };

    void dropIn(Side& side);
    void dropAway(Side& side);

    std::string text_;
    std::string shownText_;
    std::array<Side, 2> sides_;
};

}  // namespace quorvel
