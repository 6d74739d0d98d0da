/*
 * Builds a panel of rows and leads each row from locked to available to selected. A subclass makes
 * rows with addRow and then gives each its state through setButtonState. A click on a price tag
 * makes its row available, and a click on an available row goes to purchase, which moves the tick
 * and reports the row's tag through onChosen. selectedRow_ remembers where the tick is.
 */
#include "quorvel/view/screens/options/OptionListLayer.h"

#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "muvex/utils/stringhelper.h"
#include "quorvel/model/color/Palette.h"

namespace quorvel {

using engine::Node;
using engine::Size;
using muvex::nodehelper;

namespace {

constexpr Size PANEL{280, 320};
constexpr Size ROW{260, 45};
constexpr float GAP = 5;
constexpr int PRICE = 55;
constexpr const char* CHECKMARK = "checkmark";

nodehelper* newBox(const Size& size) { return nodehelper::newscale9sprite("button_box.png", 0.25f)->size(size); }

}  // namespace

bool OptionListLayer::init() {
    Layer::init();
    setTouchEnabled(true);
    nodehelper::set(this)->size(PANEL)->anchor({0, 0});
    panel_ = newBox(PANEL)->color(Palette::getActive()->getColor(Palette::Type::ComplementingBackground))->get();
    nodehelper::set(panel_)->add(this)->center(this);
    return true;
}

Node* OptionListLayer::addRow(Node* previous, int tag, const std::string& text) {
    Node* row = newBox(ROW)->tag(tag)->add(panel_)->get();
    if (previous) {
        nodehelper::set(row)->x(previous)->offsetfromy(previous, -GAP, -1);
    } else {
        // The first row lands at (140, 280) in the panel of 280 by 320.
        row->setPosition(PANEL.width / 2, PANEL.height - 40);
    }
    muvex::labelhelper::newlabel(16, text)->add(row)->center(row);
    return row;
}

void OptionListLayer::setButtonState(Node* row, OptionState state) {
    if (state == OptionState::Locked) return addPriceTag(row);
    // Taking the old tick off first keeps a row that is selected twice from getting two.
    nodehelper::set(row)->removechild(CHECKMARK);
    if (state == OptionState::Available) return makeChoosable(row);

    selectedRow_ = row;
    muvex::spritehelper::newsprite("checkmark.png")->name(CHECKMARK)->stw(30)->add(row)->posrparent({0.9f, 0.5f});
    muvex::spritehelper::helper()->color(Palette::getActive()->getBlockColor(BlockColor::Green));
}

void OptionListLayer::makeChoosable(Node* row) {
    muvex::buttonhelper::callback([this, row] { purchase(row); });
    muvex::buttonhelper::set(row)->disableonclick(true)->donotswallowtouches()->setsimplepopout();
}

void OptionListLayer::purchase(Node* row) {
    // The row ticked before must step back first, because selecting the new one overwrites
    // selectedRow_. It becomes clickable again on the way.
    if (selectedRow_) setButtonState(selectedRow_, OptionState::Available);
    setButtonState(row, OptionState::Selected);
    // Only this path reports a choice; giving a row the Selected state directly, as when the list
    // is built, does not.
    onChosen(row->getTag());
}

// Nobody counts the coins.
void OptionListLayer::addPriceTag(Node* row) {
    Node* tag = newBox({60, 37})->color(Palette::getActive()->getBlockColor(BlockColor::Red))->get();
    // The tag hangs on the panel, not on the row, so what a subclass does to a locked row and its
    // children does not reach it. Its centre is moved 0.4 * 260 = 104 to the right and 0.2 * 45 =
    // 9 up from the row's position.
    nodehelper::set(tag)
        ->zorder(1)
        ->add(panel_)
        ->pos(row->getPosition())
        ->addpos({0.4f * ROW.width, 0.2f * ROW.height});
    muvex::labelhelper::newlabel(14, std::to_string(PRICE) + " " + muvex::stringhelper::get("misc", "coins"))
        ->scaleToMaxWidth(52)
        ->add(tag)
        ->center(tag);
    // Lets the fade on the tag take its label along.
    nodehelper::set(tag)->cascadeOpacity(true);

    muvex::buttonhelper::callback([this, row, tag] {
        muvex::actionhelper::newaction()->sequence()->fadeout(0.25f)->removeself()->end()->run(tag);
        setButtonState(row, OptionState::Available);
    });
    muvex::buttonhelper::set(tag)->disableonclick(true)->setsimplepopout();
}

}  // namespace quorvel
