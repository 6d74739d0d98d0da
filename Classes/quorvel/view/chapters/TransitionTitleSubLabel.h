#pragma once

#include "engine/scene/Label.h"

#include <string>

namespace quorvel {

// A small line whose text fades out before the next one fades in. What is asked for meanwhile is shown after it, the
// latest text only.
class TransitionTitleSubLabel : public engine::Node {
public:
    bool init() override;
    void setText(const std::string& text);
    void tryRefreshState();

private:
    void onFaded();

    engine::RefPtr<engine::Label> label_;
    std::string text_;
    bool fading_ = false;
};

}  // namespace quorvel
