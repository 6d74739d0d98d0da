/*
 * Builds the page on which worlds are ticked for play. Each world gets a picture with a caption,
 * and the records decide whether a lock or a check box goes on it. A tap on an open world flips
 * its switch, whose callback writes the choice to the records. The records are read only while the
 * page is built, so a world unlocked later shows its lock until the page is made again.
 */
#include "wires/view/screens/ModeSelectionPage.h"

#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/buttonhelper.h"
#include "muvex/utils/render/spritehelper.h"
#include "muvex/utils/stringhelper.h"
#include "muvex/view/widgets/TimedSwitch.h"
#include "wires/model/GameplayModel.h"
#include "wires/model/Running.h"
#include "wires/view/screens/MenuLayer.h"
#include "wires/view/screens/Overlay.h"

namespace wires {

using engine::Node;
using muvex::nodehelper;
using muvex::spritehelper;

Node* ModeSelectionPage::create(const engine::Size& size) {
    // `caption` serves twice: as the key of the text and as the name of the picture's node.
    struct World {
        LevelType type;
        const char* picture;
        const char* caption;
        float row;  // from the middle, upwards
    };
    constexpr World WORLDS[] = {
        {LevelType::SunnySky, "sunnySkiesPreview.png", "sunny-skies", 1},
        {LevelType::RainyCity, "rainyCityPreview.png", "rainy-city", 0},
        {LevelType::NightOwls, "nightOwlsPreview.png", "night-owls", -1},
    };
    Node* page = MenuLayer::createPage(size);
    for (const World& world : WORLDS) {
        Node* preview = spritehelper::newsprite(world.picture)->name(world.caption)->add(page)->get();
        // The width has to be set before the height is read; since C++17 the chain to the left of
        // y() runs before its argument. With a height of 100 the rows lie at 115, 0 and -115.
        nodehelper::set(preview)->stw(0.8f * nodehelper::vs.width)->y(world.row * (nodehelper::height(preview) + 15));
        // The caption gets a strip low in the picture, from 8 to 34 percent of its height.
        const engine::Rect box = nodehelper::getBox(preview->getContentSize(), {0.1f, 0.08f, 0.8f, 0.26f});
        nodehelper::set(addCaption(preview, 16, muvex::stringhelper::get("ui", world.caption)))->box(box, {0.5f, 0.5f});
        if (running::model().getRecords().isLevelTypeUnlocked(world.type)) {
            addCheckBox(preview, world.type);
        } else {
            addLock(preview);
        }
    }
    return page;
}

// The lock goes beside the picture in the page, not inside it, so the picture's scale and fading
// don't carry over to it. No button is made here, so a tap on a locked world changes nothing.
void ModeSelectionPage::addLock(Node* preview) {
    nodehelper::set(preview)->opacity(0.4f)->color(150, 150, 150);
    nodehelper* lock = spritehelper::newsprite("lock.png")->name("lock")->add(preview->getParent());
    lock->stw(nodehelper::height(preview) / 2)->pos(preview->getPosition());
    lock->addy(0.14f * nodehelper::height(preview));  // clear of the caption
}

void ModeSelectionPage::addCheckBox(Node* preview, LevelType type) {
    const auto inTheCorner = [preview](const char* picture) {
        nodehelper* part = spritehelper::newsprite(picture)->stw(0.1f * nodehelper::vs.width);
        return part->add(preview->getParent())->offsetto(preview, {0, 0}, {1, -1})->get();
    };
    Node* box = inTheCorner("buttonSquare.png");
    Node* mark = inTheCorner("checkmark.png");
    const bool available = running::model().getRecords().isLevelTypeAvailable(type);
    // The first state comes from the records; later the mark follows the switch.
    nodehelper::set(mark)->anchor({0.4f, 0.6f})->visible(available);

    // The switch holds its node, so that must not be the page: the page holds the switch.
    auto* choice = muvex::TimedSwitch<bool>::create(
        mark, [type](bool on) { running::model().getRecords().setLevelTypeAvailable(type, on); }, 0, available);
    // The button's callback keeps only plain pointers. The switch hangs on the box, which goes
    // together with the page.
    box->setUserObject(choice);
    const auto toggle = [choice, mark] {
        choice->toggle();
        mark->setVisible(choice->get());
    };
    // The resting scale is taken once, here. Read at each tap, it could be caught in the middle of
    // a dip, and quick taps would make the picture smaller and smaller. A scale of 0.5 dips to
    // 0.49 and returns to 0.5.
    const auto dip = [scale = preview->getScale()](Node* node) {
        muvex::actionhelper::newaction()
            ->sequence()
            ->scaleto(0.1f, 0.98f * scale)
            ->scaleto(0.15f, scale)
            ->end()
            ->run(node);
    };
    muvex::buttonhelper::set(preview)
        ->callback(toggle)
        ->touchareascale(1)  // they lie close together
        ->donotswallowtouches()
        ->stopSwallowingOnExit()
        ->setclickanimaction(dip)
        ->registertouch();
}

}  // namespace wires
