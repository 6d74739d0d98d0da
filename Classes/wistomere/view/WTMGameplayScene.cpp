/*
 * Lays a white rectangle over the whole visible screen behind the scene's other content, offset by
 * the scene's own position.
 */
#include "wistomere/view/WTMGameplayScene.h"

#include "wistomere/model/Builders.h"

namespace wistomere {

bool WTMGameplayScene::init() {
    GameplayScene::init();
    setAnchorPoint({0, 0});
    newRectangle({visibleRect().origin - getPosition(), visibleRect().size}, 0xFFFFFF)
        ->name(BACKDROP)
        ->zorder(-1)
        ->add(this);
    return true;
}

}  // namespace wistomere
