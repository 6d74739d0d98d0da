#include "dreskel/view/hud/ScoreCurrencyWidget.h"

#include "dreskel/view/hud/Lettering.h"
#include "muvex/utils/VisibleRect.h"

namespace dreskel {

ScoreCurrencyWidget::ScoreCurrencyWidget()
    : coin_(engine::Sprite::create("Gameplay/coin.png")), label_(lettering::plain("0")) {
    coin_->setName("coin");
    coin_->setPosition(muvex::VisibleRect::rightTop() + engine::Vec2(-50, -30));
    label_->setPosition(muvex::VisibleRect::rightTop() + engine::Vec2(-30, -30));
}

void ScoreCurrencyWidget::refresh(engine::Node* parent) {
    for (auto* node : std::initializer_list<engine::Node*>{coin_, label_}) {
        node->removeFromParent();
        if (parent) parent->addChild(node, 50);
    }
}

void ScoreCurrencyWidget::updateLabel() { lettering::bounceTo(label_, std::to_string(count)); }

}  // namespace dreskel
