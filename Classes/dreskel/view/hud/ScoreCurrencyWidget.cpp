#include "dreskel/view/hud/ScoreCurrencyWidget.h"

#include "dreskel/view/hud/Lettering.h"
#include "muvex/utils/VisibleRect.h"

namespace dreskel {

ScoreCurrencyWidget::ScoreCurrencyWidget()
    : coin_(engine::Sprite::create("Gameplay/coin.png")), label_(lettering::plain("0")) {
    coin_->setName("coin");
    layOut();
}

// With one figure their middles are 30 and 50 units from the edge. Each further figure moves the coin to the left.
void ScoreCurrencyWidget::layOut() {
    const float further = label_->getContentSize().width - lettering::plain("0")->getContentSize().width;
    coin_->setPosition(muvex::VisibleRect::rightTop() + engine::Vec2(-50 - further, -30));
    label_->setPosition(muvex::VisibleRect::rightTop() + engine::Vec2(-30 - further / 2, -30));
}

void ScoreCurrencyWidget::setCount(int count) {
    count_ = count;
    label_->setString(std::to_string(count));
    layOut();
}

void ScoreCurrencyWidget::refresh(engine::Node* parent) {
    for (auto* node : std::initializer_list<engine::Node*>{coin_, label_}) {
        node->removeFromParent();
        if (parent) parent->addChild(node, 50);
    }
}

void ScoreCurrencyWidget::updateLabel() { lettering::bounceTo(label_, std::to_string(count_)); }

}  // namespace dreskel
