/*
 * Makes the game's panels from scene files and dresses their buttons. create() comes first and may
 * give null; then a caller adds texts and buttons, which look up their pictures by name in the
 * scene, and shows the panel. closeThoseOfPlay() later closes the panels on stage that were not
 * marked by stayAfterPlay().
 */
#include "dranbe/view/panels/Panel.h"

#include "common/view/buttons/Allure.h"
#include "common/view/buttons/PlainButtons.h"
#include "engine/app/Director.h"
#include "engine/scene/Label.h"
#include "engine/scene/Scene.h"
#include "muvex/controller/input/BackKey.h"
#include "muvex/utils/render/SpriteUtils.h"

namespace dranbe::view {

using namespace engine;
using namespace muvex;

Panel* Panel::create(const std::string& directory, const Settings& settings, const std::vector<std::string>& pictures) {
    auto* panel = autoreleased(new Panel);
    Settings own = settings;
    own.swallowsTouches |= settings.dimAlpha > 0;  // the dim lies below every panel, also below an earlier one
    panel->build(directory, own);
    // "scenes/boost-award" gives the name "boost-awardPanel".
    panel->setName(directory.substr(directory.find('/') + 1) + "Panel");
    return panel->getLayout()->requireAll(pictures) ? panel : nullptr;
}

void Panel::closeThoseOfPlay() {
    // The list is a copy that holds its nodes, since closing a panel may change the scene's
    // children during the loop.
    const RefVector<Node> onStage = Director::get().getRunningScene()->getChildren();
    for (Node* node : onStage) {
        const auto* own = dynamic_cast<const Panel*>(node);
        if (own && own->staysAfterPlay_) continue;
        // The cast is to ScenePanel, so panels that are not of this class are closed too; they
        // have no mark to stay.
        if (auto* panel = dynamic_cast<ScenePanel*>(node)) panel->close();
    }
}

Node* Panel::addText(const std::string& text, int size, int color, float height) {
    Node* background = getSprite("bg");
    labelhelper::color(rgb(color))->newlabel(size, text)->scaleToMaxWidth(0.8f * background->getContentSize().width);
    return labelhelper::helper()->add(background)->posrparent({0.5f, height})->get();
}

Node* Panel::createCaption(const std::string& textKey) {
    constexpr float HIGHEST_LINE = 52;
    Node* label = labelhelper::color(ColorRgb::WHITE)->newlabel(40, localised(textKey))->get();
    const Size line = nodehelper::getscaledsize(label);
    if (line.height <= HIGHEST_LINE) return label;
    // The node around the label claims 52 whatever the label needs: a label 70 high stands out by
    // 9 above and below, and a later fit by height reckons with 52.
    Node* caption = nodehelper::set(Node::create())->size({line.width, HIGHEST_LINE})->centerAnchor()->get();
    nodehelper::set(label)->add(caption)->center(nullptr);
    return nodehelper::set(caption)->cascadeCandO(false)->get();
}

Node* Panel::wrap(Node* bottom) {
    bottom->setColor(rgb(BUTTON_COLOR));
    return common::wrapPicture(bottom, this);
}

Node* Panel::createSceneButton(const Stack& stack, std::function<void()> onClick) {
    constexpr float FLASH_PAUSE = 2;
    Node* bottom = getSprite(stack.name + "Bottom");
    Node* wrapper = nodehelper::set(wrap(bottom))->name(stack.name)->get();
    const Size size = bottom->getContentSize();
    // Height is set first, then width is capped: on a button 400 wide the default textWidth of
    // 0.65 allows 260.
    nodehelper::set(createCaption(stack.textKey))
        ->sth(size.height / 2)
        ->scaleToMaxWidth(stack.textWidth * size.width)
        ->zorder(2)
        ->add(bottom)
        ->posrparent({stack.textAt, 0.5f});
    if (Node* top = getSprite(stack.name + "Top")) nodehelper::set(top)->moveInside(bottom)->zorder(1);
    if (Node* shadow = getSprite(stack.name + "Shadow")) nodehelper::set(shadow)->moveInside(bottom)->zorder(-1);
    if (Node* stripes = stack.sweeps ? getSprite("highlightStripes") : nullptr) {
        common::sweepNowAndThen(nodehelper::set(stripes)->moveInside(bottom)->get(), FLASH_PAUSE);
    }
    if (stack.sweeps || stack.pulses) common::flashNowAndThen(bottom, FLASH_PAUSE, EaseType::SineOut);
    if (stack.takesBackKey) {
        whenReady([this, onClick] {
            backkey::closes(this, [this, onClick] {
                // The once below guards the button and not the back key, so a panel that is
                // already closing is checked for here.
                if (!isClosing()) onClick();
            });
        });
    }
    // The back key's callback has copied onClick above, so moving it away has to stay after that.
    addButton(wrapper, std::move(onClick), {.once = true, .touchScale = 1.1f});
    return wrapper;
}

}  // namespace dranbe::view
