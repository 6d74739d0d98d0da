#include "kavotrine/view/KVTGameplayScene.h"

#include "muvex/utils/VisibleRect.h"
#include "muvex/utils/render/nodehelper.h"
#include "wires/view/KVTGameplayView.h"

namespace kavotrine {

using muvex::nodehelper;

bool KVTGameplayScene::init() {
    muvex::GameplayScene::init({246, 248, 245, 255});
    // The ground lies first among the children, but not yet behind the sky that is to come.
    getChildren().front()->setLocalZOrder(wires::KVTGameplayView::SKY_Z_ORDER - 1);

    pauseButton_ = engine::autoreleased(new muvex::SimpleButton);
    nodehelper::set(pauseButton_)->init("pauseButton.png")->name("pauseButton")->stw(0.15f * nodehelper::vs.width);
    pauseButton_->setPosition(muvex::VisibleRect::rightTop() + engine::Vec2(-40, -80));
    pauseButton_->setRadiusScale(1.5f);
    pauseButton_->setCallback([this] { onPauseButton(); });
    addButton(pauseButton_);
    return true;
}

void KVTGameplayScene::setGameplayUiVisible(bool visible) {
    GameplayScene::setGameplayUiVisible(visible);
    pauseButton_->setVisible(visible);
}

}  // namespace kavotrine
