#include "quorvel/view/buttons/Buttons.h"

#include "common/view/ExtrudedButton.h"
#include "engine/base/Random.h"
#include "engine/scene/Label.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "muvex/utils/render/buttonhelper.h"
#include "muvex/utils/render/colorhelper.h"
#include "muvex/utils/render/labelhelper.h"
#include "muvex/utils/render/nodehelper.h"
#include "quorvel/model/color/ColorPaletteManager.h"

namespace quorvel {

using engine::ColorRgb;
using engine::Node;
using muvex::actionhelper;
using muvex::nodehelper;

namespace {

ColorRgb buttonRgb(int hex) { return muvex::colorhelper::fromhex(hex)->get3B(); }

// A light sweeps over the face again and again, and the face swells and flashes with it.
void addHighlight(Node* face, Node* highlight) {
    const float pause = engine::uniformFloat(1.5f, 3);
    const float width = face->getContentSize().width;
    const engine::Vec2 left(0, highlight->getPositionY()), right(width, left.y);
    highlight->setOpacity(0);
    actionhelper::newaction()
        ->forever()
        ->sequence()
        ->delay(pause - 0.1f)
        ->moveto(0, left)
        ->spawn()
        ->sequence()
        ->fadeto(0.1f, 150)
        ->delay(0.1f)
        ->fadeout(0.1f)
        ->end()
        ->moveto(0.3f, right)
        ->end()
        ->delay(0.3f)
        ->end()
        ->end()
        ->run(highlight);

    const float scale = face->getScale();
    const ColorRgb color = face->getColor();
    actionhelper::newaction()
        ->forever()
        ->sequence()
        ->delay(pause)
        ->spawn()
        ->scaleto(0.25f, 1.1f * scale)
        ->easesineinout()
        ->tintto(0.15f, ColorRgb::WHITE)
        ->end()
        ->spawn()
        ->scaleto(0.25f, scale)
        ->easebackout()
        ->tintto(0.25f, color)
        ->end()
        ->end()
        ->end()
        ->run(face);
}

void scaleOnPress(Node* button, float scale) {
    actionhelper::newaction()->scaleto(0.15f, scale)->easebackout()->run(button);
}

}  // namespace

ColorRgb Buttons::usualColor() { return buttonRgb(ColorPaletteManager::backgroundButtonColor); }

Node* Buttons::createExcrudedButton(const std::string& image, const std::string& extrusionImage,
                                    const std::string& icon, Callback onClick, bool disableOnClick, float iconSize,
                                    int color) {
    const ColorRgb face = buttonRgb(color < 0 ? ColorPaletteManager::backgroundButtonColor : color);
    return common::ExtrudedButton::create({image, extrusionImage, icon, iconSize},
                                          {std::move(onClick), face, disableOnClick});
}

Node* Buttons::createExcrudedButton(const engine::Size& size, const ColorRgb& color, Callback onClick,
                                    bool disableOnClick) {
    return common::ExtrudedButton::create(size, 30, {std::move(onClick), color, disableOnClick});
}

Node* Buttons::createSceneButton(common::Image* top, common::Image* face, common::Image* shadow,
                                 common::Image* highlight, const std::string& text, Node* parent, Callback onClick,
                                 bool disableOnClick) {
    Node* picture = face->sprite;
    picture->setColor(buttonRgb(ColorPaletteManager::backgroundOkButtonColor));
    Node* button = nodehelper::set(Node::create())
                       ->size(nodehelper::getscaledsize(picture))
                       ->anchor({0.5f, 0.5f})
                       ->add(parent)
                       ->pos(picture->getPosition())
                       ->get();
    nodehelper::set(picture)->moveInside(button);

    const engine::Size size = picture->getContentSize();
    muvex::labelhelper::newlabel(40, text)->add(picture)->sth(size.height / 2)->scaleToMaxWidth(0.65f * size.width);
    muvex::labelhelper::helper()->posrparent({top ? 0.55f : 0.5f, 0.525f});
    if (top) nodehelper::set(top->sprite)->moveInside(picture)->zorder(1);
    nodehelper::set(shadow->sprite)->moveInside(picture)->zorder(-1);
    if (highlight) {
        nodehelper::set(highlight->sprite)->moveInside(picture);
        addHighlight(picture, highlight->sprite);
    }

    if (!onClick) return button;  // it only looks like one
    muvex::buttonhelper::callback(std::move(onClick));
    muvex::buttonhelper::set(button)
        ->disableonclick(disableOnClick)
        ->settouchstartfunc([](Node* node) { scaleOnPress(node, 0.9f); })
        ->settouchendfunc([](Node* node) { scaleOnPress(node, 1); })
        ->registertouch();
    return button;
}

void Buttons::addSparkleEffect(Node* node, bool forever) {
    auto* sparkle = muvex::spritehelper::newsprite("sparkle.png")->add(node)->name("sparkle")->opacity(0)->get();
    const auto place = [sparkle] {
        const float x = engine::uniformFloat(0.2f, 0.8f), y = engine::uniformFloat(0.2f, 0.8f);
        nodehelper::set(sparkle)->stwparentaware(engine::uniformFloat(10, 25))->posrparent({x, y});
    };

    auto* twinkle = actionhelper::newaction();
    if (forever) twinkle->forever();
    twinkle->sequence();
    if (forever) twinkle->delay(engine::uniformFloat(0.5f, 1));
    twinkle->func(place)->spawn()->sequence()->fadein(0.2f)->fadeout(0.4f)->end()->rotateby(0.6f, 180)->end();
    if (!forever) twinkle->removeself();
    twinkle->end();
    if (forever) twinkle->end();
    twinkle->run(sparkle);
}

}  // namespace quorvel
