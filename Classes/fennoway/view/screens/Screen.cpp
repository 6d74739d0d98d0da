/*
 * Holds the steps that the screens share between load and show. Lookups come in two kinds:
 * requireSprite for a picture that may turn out null, and wayOut, which returns a node in either
 * case. The free functions serve layers and backdrops and need no Screen.
 */
#include "fennoway/view/screens/Screen.h"

#include "engine/app/Director.h"
#include "engine/scene/Sprite.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "pelkin/BackgroundEffect.h"

namespace fennoway {

using engine::Node;
using muvex::nodehelper;

engine::Layer* addScreenLayer(int zOrder) {
    engine::Layer* layer = engine::Layer::create();
    nodehelper::set(layer)->size(nodehelper::vs)->pos(nodehelper::vo);
    engine::Director::get().getRunningScene()->addChild(layer, zOrder);
    return layer;
}

void addTurningButtons(Node* screen, int zOrder) {
    auto* backdrop = engine::autoreleased(new pelkin::BackgroundEffect);
    backdrop->init("intro/bgEffectTile.png");
    screen->addChild(backdrop, zOrder);
}

void Screen::load(const std::string& name, const Settings& settings) {
    build("scenes/" + name, settings);
    setName(name);
}

void Screen::showOnceDimmed() {
    show();
    // Comes after show(), so that actions already running on the screen can't compete with the
    // fade that whenReady starts from opacity 0.
    nodehelper::set(this)->stopallactions()->opacity(0);
    whenReady([this] { muvex::actionhelper::newaction()->fadein(0.25f)->run(this); });
}

Node* Screen::requireSprite(const std::string& name) const { return require(name) ? getSprite(name) : nullptr; }

Node* Screen::wayOut(const std::string& name) {
    if (Node* button = getSprite(name)) return button;
    return nodehelper::set(Node::create())->size(getContentSize())->name(name)->add(this)->get();
}

Node* Screen::addHeading(Node* parent, Node* banner, const std::string& text, int zOrder) {
    // Long texts are scaled down to 60 percent of the banner's width: 180 on a banner 300 wide.
    nodehelper* heading = muvex::labelhelper::newlabel(20, text)->scaleToMaxWidth(0.6f * nodehelper::width(banner));
    return heading->pos(banner->getPosition())->addy(4)->zorder(zOrder)->name("heading")->add(parent)->get();
}

}  // namespace fennoway
