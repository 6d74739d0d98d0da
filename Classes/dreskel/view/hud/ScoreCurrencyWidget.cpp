#include "dreskel/view/hud/ScoreCurrencyWidget.h"

#include "dreskel/view/hud/Lettering.h"
#include "muvex/utils/VisibleRect.h"

namespace dreskel {

ScoreCurrencyWidget::ScoreCurrencyWidget()
    : coin_(engine::Sprite::create("Gameplay/coin.png")), label_(lettering::plain("0")) {
    coin_->setName("coin");
    layOut();
}

// With one figure their middles are 30 and 50 units from the edge. Further ones move the coin to the left, and a number
// that bounces grows that way, too.
void ScoreCurrencyWidget::layOut() {
    const engine::Vec2 corner = muvex::VisibleRect::rightTop() - engine::Vec2(0, 30);
    const float figure = lettering::plain("0")->getContentSize().width;
    label_->setAnchorPoint({1, 0.5f});
    label_->setPosition(corner - engine::Vec2(30 - figure / 2, 0));
    coin_->setPosition(corner - engine::Vec2(50 - figure + label_->getContentSize().width, 0));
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
