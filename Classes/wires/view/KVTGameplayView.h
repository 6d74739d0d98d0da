#pragma once

#include "muvex/view/GameplayView.h"
#include "muvex/view/MultiParallaxViewLayer.h"
#include "wires/model/LevelType.h"

namespace wires {

// The path and all that is on it, before a sky and a town that rise slowly as the player falls.
class KVTGameplayView : public muvex::GameplayView {
public:
    // Of the scene's children: the strips of the background are among them.
    static constexpr int SKY_Z_ORDER = -3;

    bool init() override;

    void setLevelType(LevelType type);       // a new background, unless it shows that type already
    void resetRandomBg();                    // another sky, and now and then a glare of the sun
    std::string getRandomBg();               // sets the theme, too
    int getTheme() const { return theme_; }  // 1 under the two red skies, else 0

    muvex::MultiParallaxViewLayer* getBackground() const { return background_; }
    engine::Node* getGlare() const { return glare_; }

private:
    LevelType levelType_ = LevelType::None;
    int theme_ = 0;
    muvex::MultiParallaxViewLayer* background_ = nullptr;  // a child
    engine::Sprite* sky_ = nullptr;                        // one of its strips
    engine::Node* glare_ = nullptr;
};

}  // namespace wires
