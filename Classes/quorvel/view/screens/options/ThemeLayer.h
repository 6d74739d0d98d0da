#pragma once

#include "quorvel/view/screens/options/OptionListLayer.h"

namespace quorvel {

class Palette;

// The themes to choose from, each as a row of its colours.
class ThemeLayer : public OptionListLayer {
public:
    bool init() override;
    engine::Node* addButton(engine::Node* previousRow, const Palette* palette, OptionState state,
                            const std::string& text);

protected:
    void onChosen(int palette) override;
};

}  // namespace quorvel
