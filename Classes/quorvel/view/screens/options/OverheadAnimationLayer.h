#pragma once

#include "muvex/view/widgets/LoadingAnimation.h"
#include "quorvel/view/screens/options/OptionListLayer.h"

namespace quorvel {

// The little figures to choose from that move over the board. Its owner adds the rows.
class OverheadAnimationLayer : public OptionListLayer {
public:
    engine::Node* addButton(engine::Node* previousRow, const muvex::LoadingAnimationPathsDefinition* definition,
                            const std::string& text, bool selected);
    void setButtonState(engine::Node* row, OptionState state) override;  // locked figures stand still

protected:
    void onChosen(int animation) override;
};

}  // namespace quorvel
