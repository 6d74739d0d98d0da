#include "dreskel/view/hud/ScoreCurrencyWidget.h"

#include "dreskel/view/hud/Lettering.h"
#include "muvex/utils/VisibleRect.h"
#include "muvex/utils/render/ActionUtils.h"

namespace dreskel {

ScoreCurrencyWidget::ScoreCurrencyWidget()
    : coin_(engine::Sprite::create("Gameplay/coin.png")), label_(lettering::plain("0")) {
    coin_->setName(PARTS[0]);
    label_->setName(PARTS[1]);
    layOut();
}

// With one figure their middles are 30 and 50 units from the edge. Further ones move the coin to the left.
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
        node->setOpacity(255);
        if (parent) parent->addChild(node, 50);
    }
}

// The number grows to the left, and pushes the coin along.
void ScoreCurrencyWidget::updateLabel() {
    lettering::bounceTo(label_, std::to_string(count_));
    layOut();
    const engine::Vec2 place = coin_->getPosition(), way(label_->getContentSize().width, 0);
    coin_->stopAllActions();
    coin_->setPosition(place - way);
    muvex::actionhelper::newaction()->moveto(0.25f, place)->easebounceout()->run(coin_);
}

}  // namespace dreskel
