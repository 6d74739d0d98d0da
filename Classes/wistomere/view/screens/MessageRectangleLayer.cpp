#include "wistomere/view/screens/MessageRectangleLayer.h"

#include "common/view/OnStage.h"
#include "engine/base/Random.h"
#include "wistomere/Builders.h"

#include <algorithm>

namespace wistomere {

namespace {

constexpr float BAND = 45;  // above and below the content

engine::ColorRgba dimGrey(float alpha) { return {50, 50, 50, std::min(255, static_cast<int>(alpha))}; }

}  // namespace

void MessageRectangleLayer::setMessage(const std::string& title, const std::string& text) {
    title_ = title;
    text_ = text;
}

void MessageRectangleLayer::setDim(float dim) { dim_ = std::clamp(dim, 0.0f, 1.0f); }

bool MessageRectangleLayer::init() {
    Layer::init();
    if (size_ == Size()) size_ = {visibleWidth() * 0.8f, 160};
    Assertion::make(size_.height >= 100);
    Node* body = nullptr;
    if (!text_.empty()) {
        body = labelhelper::newlabel(14, text_)->maxLineWidth(size_.width * 0.9f)->zorder(1)->color(0x455967)->get();
        size_.height = std::max(size_.height, nodehelper::height(body) + 20 + 2 * BAND);
    }
    nodehelper::set(this)->anchor({0, 0})->size(size_);

    const Size half(size_.width, size_.height / 2);
    Node* upper = nodehelper::newscale9sprite()->size(half)->add(this)->posrparent({0.5f, 0.75f})->get();
    nodehelper::newscale9sprite()->size(half)->color(200, 200, 200)->add(this)->posrparent({0.5f, 0.25f});
    placeEntries();
    if (entries_.empty()) {
        nodehelper::set(upper)->addy(-BAND / 2);
        setContentSize(size_ - Size(0, BAND / 2));
    }
    if (title_.empty()) nodehelper::set(upper)->addy(-BAND / 2);

    const Size content(size_.width, size_.height - 2 * BAND);
    newRectangle({Vec2(content) / -2, content}, 0xE1E1E1)->pos(getCenterContainerPoint())->add(this);
    if (body) nodehelper::set(body)->pos(getCenterContainerPoint())->add(this);
    if (!title_.empty()) {
        labelhelper::newlabel(18, title_)
            ->add(this)
            ->color(0x6D6E71)
            ->scaleToMaxWidth(size_.width * 0.85f)
            ->posrparent({0.5f, 1})
            ->addy(-BAND / 2);
    }
    return true;
}

Node* MessageRectangleLayer::createButton(const ButtonTypeAndFunction& entry) {
    stringhelper::set("message-buttons");
    if (entry.node) addChild(entry.node);
    return entry.node;
}

void MessageRectangleLayer::placeEntries() {
    if (!Assertion::make(entries_.size() <= 2)) return;
    for (std::size_t i = 0; i < entries_.size(); ++i) {
        Node* node = createButton(entries_[i]);
        if (!node) continue;
        const float inset = nodehelper::width(node) / 2 + 10;
        const float x = entries_.size() == 1 ? size_.width / 2 : i == 0 ? inset : size_.width - inset;
        node->setPosition({x, BAND / 2});
    }
}

Vec2 MessageRectangleLayer::getCenterContainerPoint() const {
    return Vec2(getContentSize()) / 2 - Vec2(0, entries_.empty() ? BAND / 4 : 0);
}

void MessageRectangleLayer::addDimLayer(Node* stage) {
    if (dim_ == 0) return;
    dimLayer_ = engine::GradientLayer::create(dimGrey(0), dimGrey(0), {0, 1});
    nodehelper::set(dimLayer_)
        ->pos(visibleRect().origin)
        ->size(visibleRect().size)
        ->zorder(getLocalZOrder())
        ->swallowalltouches()
        ->add(stage);
    actionhelper::newaction()
        ->gradientto(1, dimLayer_, dimGrey(std::floor(dim_ * 255) + dim_ * 255 * 0.3f), dimGrey(dim_ * 255))
        ->easeexpout()
        ->run(dimLayer_);
}

void MessageRectangleLayer::addShakeWhenClickedOutside() {
    const auto shake = [this](engine::Touch*) {
        actionhelper* steps = actionhelper::newaction()->sequence();
        for (int i = 0; i < 3; ++i) {
            const Vec2 way(static_cast<float>(engine::uniformInt(-5, 5)), 0);
            steps->moveby(0.05f, way)->moveby(0.05f, -way);
        }
        steps->end()->run(this);
        return false;
    };
    muvex::layerhelper::set(this)->addbegintaplistener(shake, -1, true);
}

bool MessageRectangleLayer::fadeOutAndRemoveSelf() {
    if (std::exchange(removed_, true)) return false;
    if (dimLayer_ && dimLayer_->isRunning()) {
        common::stopInput(dimLayer_);
        dimLayer_->stopAllActions();
        actionhelper::newaction()
            ->sequence()
            ->gradientto(1, dimLayer_, dimGrey(0), dimGrey(0))
            ->easeexpout()
            ->removeself()
            ->end()
            ->run(dimLayer_);
    }
    muvex::layerhelper::set(this)->hiderollout();
    return true;
}

void MessageRectangleLayer::setLocalZOrder(int z) {
    if (dimLayer_) dimLayer_->setLocalZOrder(z);
    Layer::setLocalZOrder(z);
}

void MessageRectangleLayer::onExit() {
    fadeOutAndRemoveSelf();
    Layer::onExit();
}

}  // namespace wistomere
