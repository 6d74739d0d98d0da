#pragma once

#include "engine/base/Containers.h"
#include "engine/scene/Layer.h"
#include "muvex/view/widgets/TimedSwitch.h"

#include <functional>

namespace quorvel {

namespace menu {
class Character;
}

class QRVBackgroundEffect;

// The main menu: the title, the play button and, between them, a shape that flies together for the player's character.
class MenuGameplayLayer : public engine::Layer {
public:
    MenuGameplayLayer();
    ~MenuGameplayLayer() override;
    using Layer::init;
    virtual bool init(const std::function<void()>& onPlay);

    void createCharacter();   // when the menu comes into view
    void releaseCharacter();  // when it goes

private:
    void addPlayButton(const std::function<void()>& onPlay);
    void showBackground(bool shown);
    void growCircle(const menu::Character* character);

    QRVBackgroundEffect* background_ = nullptr;  // a child
    engine::RefPtr<muvex::TimedSwitch<bool>> backgroundSwitch_;
    engine::RefVector<menu::Character> characters_;
};

}  // namespace quorvel
