/*
 * Builds the plates, captions and buttons that the screens share. Buttons of either kind go
 * through prepareButton(), which names the node and wraps the click so that it is dropped during a
 * wipe and ticks otherwise. Captions are found again by the name of their label, and raised
 * buttons sink onto a base plate found the same way.
 */
#include "wistomere/view/Buttons.h"

#include "muvex/audio/audiohelper.h"
#include "wistomere/model/Builders.h"
#include "wistomere/view/Flow.h"

namespace wistomere {

namespace {

// A finger that was down before a wipe began must not start something else under it.
muvex::buttonhelper* prepareButton(Node* node, const std::string& name, std::function<void()> onClick) {
    node->setName(name);
    return muvex::buttonhelper::set(node)->callback([onClick = std::move(onClick)] {
        if (flow()->isWiping()) return;
        tick();
        onClick();
    });
}

}  // namespace

void tick() { muvex::audiohelper::play("audio/tick.wav", false, true); }

nodehelper* newPlate(const Size& size, int color) {
    Node* plate = nodehelper::newscale9sprite("small")->size(size)->color(color)->get();
    // Keeps the plate's colour from tinting its children, such as a caption or the light plate on
    // a rim.
    plate->setCascadeColorEnabled(false);
    return nodehelper::set(plate);
}

nodehelper* newGreyPlate(const Size& size) {
    Node* rim = newPlate(size, 0x939598)->get();
    // Two units smaller each way, which leaves a rim of one unit all round: 80 by 28 holds 78 by
    // 26.
    newPlate(size - Size(2, 2), 0xF1F2F2)->add(rim)->center(nullptr);
    return nodehelper::set(rim);
}

engine::Label* addCaption(Node* plate, const std::string& text, int fontSize, int color) {
    engine::Label* label = labelhelper::newlabel(fontSize, "")->get();
    if (color == 0xFFFFFF) label->enableShadow({0, 0, 0, 110}, {0.5f, -0.5f});  // the plates are pale
    nodehelper::set(label)->color(color)->name("label")->add(plate)->center(nullptr);
    // The text is set last, since setCaption() looks for the label among the plate's children.
    setCaption(plate, text);
    return label;
}

void setCaption(Node* plate, const std::string& text) {
    // The plate must have been given its label by addCaption().
    auto* label = static_cast<engine::Label*>(plate->getChildByName("label"));
    label->setString(text);
    // The scale is reset first, so that a short text isn't left as small as the long one before
    // it. On a plate 80 wide, the text gets at most 72.
    nodehelper::set(label)->scale(1)->scaleToMaxWidth(0.9f * plate->getContentSize().width);
}

void makeButton(Node* node, const std::string& name, std::function<void()> onClick) {
    prepareButton(node, name, std::move(onClick))->setsimplepopout();
}

void makeRaisedButton(Node* plate, const std::string& name, std::function<void()> onClick) {
    // The base is as large as the plate, lies behind it and shows 2.5 units below. It must be
    // added before the extrusion is set up, which refers to it by name.
    newPlate(plate->getContentSize(), 0xC9CACA)
        ->name("bottom")
        ->zorder(-1)
        ->add(plate)
        ->center(nullptr)
        ->addy(-RAISED_BY);
    prepareButton(plate, name, std::move(onClick))
        ->touchareascale(Vec2(1, 1.2f))
        ->setverticalextrusion("bottom", RAISED_BY);
}

void addMenuButton(Node* stage, std::function<void()> onClick) {
    Node* button = spritehelper::newsprite("hamburgerButton.png")
                       ->stw(30)
                       ->positionRelativeSafeArea({0, 1})
                       ->addpos({25, -20})
                       ->zorder(10)
                       ->add(stage)
                       ->get();
    makeButton(button, "menu", std::move(onClick));
}

Node* addBackButton(Node* screen, std::function<void()> onClick) {
    Node* button = newGreyPlate({80, 28})->pos({50, 20})->add(screen)->get();
    spritehelper::newsprite("backIcon.png")->color(0x808285)->sth(15)->add(button)->center(nullptr);
    makeButton(button, "back", std::move(onClick));
    return button;
}

}  // namespace wistomere
