#include "dranbe/view/panels/Panel.h"

#include "engine/base/Complaints.h"
#include "engine/scene/Label.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"

namespace dranbe::view {

using namespace engine;
using namespace muvex;

namespace {

void sweepOver(Node* bottom, Node* stripes) {
    nodehelper::set(stripes)->moveInside(bottom)->opacity(0);
    const float y = stripes->getPositionY();
    actionhelper::newaction()->forever()->sequence()->delay(1.9f)->moveto(0, {0, y});
    actionhelper::helper()->spawn()->moveto(0.3f, {bottom->getContentSize().width, y});
    actionhelper::helper()->sequence()->fadeto(0.1f, 150)->delay(0.1f)->fadeout(0.1f)->end()->end();
    actionhelper::helper()->delay(0.3f)->end()->end()->run(stripes);
}

void pulseButton(Node* bottom) {
    const float scale = bottom->getScale();
    actionhelper::newaction()->forever()->sequence()->delay(2);
    actionhelper::helper()->spawn()->scaleto(0.25f, 1.1f * scale)->easesineout()->tintto(0.15f, ColorRgb::WHITE)->end();
    actionhelper::helper()->spawn()->scaleto(0.25f, scale)->easebackout()->tintto(0.25f, bottom->getColor())->end();
    actionhelper::helper()->end()->end()->run(bottom);
}

}  // namespace

Panel* Panel::create(const std::string& directory, const Settings& settings, const std::vector<std::string>& pictures) {
    auto* panel = autoreleased(new Panel);
    Settings own = settings;
    own.swallowsTouches |= settings.dimAlpha > 0;  // the dim lies below every panel, also below an earlier one
    panel->build(directory, own);
    panel->setName(directory.substr(directory.find('/') + 1) + "Panel");
    for (const std::string& name : pictures) {
        if (panel->getSprite(name)) continue;
        const std::string file = directory + "/scene.txt";
        complain(file, "%s: no picture %s", file.c_str(), name.c_str());
        return nullptr;
    }
    return panel;
}

Node* Panel::addText(const std::string& text, int size, int color, float height) {
    Node* background = getSprite("bg");
    labelhelper::color(rgb(color))->newlabel(size, text)->scaleToMaxWidth(0.8f * background->getContentSize().width);
    return labelhelper::helper()->add(background)->posrparent({0.5f, height})->get();
}

Node* Panel::createCaption(const std::string& textKey) {
    constexpr float highestLine = 52;
    Node* label = labelhelper::color(ColorRgb::WHITE)->newlabel(40, localised(textKey))->get();
    const Size line = nodehelper::getscaledsize(label);
    if (line.height <= highestLine) return label;
    Node* caption = nodehelper::set(Node::create())->size({line.width, highestLine})->centerAnchor()->get();
    nodehelper::set(label)->add(caption)->center(nullptr);
    return nodehelper::set(caption)->cascadeCandO(false)->get();
}

Node* Panel::wrap(Node* bottom) {
    Node* wrapper = nodehelper::set(Node::create())->size(nodehelper::getscaledsize(bottom))->centerAnchor()->get();
    nodehelper::set(wrapper)->pos(bottom->getPosition())->add(this);
    nodehelper::set(bottom)->color(BUTTON_COLOR)->moveInside(wrapper);
    return wrapper;
}

Node* Panel::createSceneButton(const Stack& stack, std::function<void()> onClick) {
    Node* bottom = getSprite(stack.name + "Bottom");
    Node* wrapper = nodehelper::set(wrap(bottom))->name(stack.name)->get();
    const Size size = bottom->getContentSize();
    nodehelper::set(createCaption(stack.textKey))
        ->sth(size.height / 2)
        ->scaleToMaxWidth(stack.textWidth * size.width)
        ->zorder(2)
        ->add(bottom)
        ->posrparent({stack.textAt, 0.5f});
    if (Node* top = getSprite(stack.name + "Top")) nodehelper::set(top)->moveInside(bottom)->zorder(1);
    if (Node* shadow = getSprite(stack.name + "Shadow")) nodehelper::set(shadow)->moveInside(bottom)->zorder(-1);
    if (Node* stripes = stack.sweeps ? getSprite("highlightStripes") : nullptr) sweepOver(bottom, stripes);
    if (stack.sweeps || stack.pulses) pulseButton(bottom);
    addButton(wrapper, std::move(onClick), {.once = true, .touchScale = 1.1f});
    return wrapper;
}

}  // namespace dranbe::view
