/*
 * Lays out the credits around a button: the statement goes below it and a disc into the room
 * above, both measured from the button's place and height. On top of that createAvatar() lets a
 * face rise inside the disc, after which a speech bubble greets. The parts are found again by
 * their names, not through fields, so a missing one shows up as null. init() has to come first,
 * since the face takes its size and place from the disc.
 */
#include "quorvel/view/boxes/options/CreditsLayer.h"

#include "common/services/ServiceSettings.h"
#include "muvex/model/events/EventScheduler.h"
#include "muvex/utils/StringUtils.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "muvex/utils/stringhelper.h"
#include "quorvel/view/boxes/Panel.h"
#include "quorvel/view/character/SpeechLabel.h"
#include "quorvel/view/flow/OutsideWorld.h"

namespace quorvel {

using engine::Node;
using engine::Size;
using engine::Vec2;
using muvex::actionhelper;
using muvex::nodehelper;
using muvex::spritehelper;
using muvex::stringhelper;
using muvex::StringUtils;

namespace {

constexpr const char* TITLE = "Vindle!";
constexpr const char* DISC = "circle";
constexpr const char* AVATAR = "avatar";
constexpr const char* FACE = "content";
constexpr const char* GREETING = "greeting";
constexpr int RISE_TAG = 100;
constexpr float GAP = 15;  // between the button and the text

// Translators write "% s" now and then.
std::string getStatement() {
    std::string text = stringhelper::get("menu", "credits-statement");
    while (StringUtils::replace(text, "% s", "%s")) {
    }
    // Each call fills the first "%s" that is left, so the title must come before the author in
    // every translation: "%s by %s" turns into "Vindle! by %s" first.
    StringUtils::replace(text, "%s", TITLE);
    StringUtils::replace(text, "%s", common::ServiceSettings::get("Author"));
    return text;
}

}  // namespace

bool CreditsLayer::init(const Size& size) {
    Layer::init();
    // The parent's origin is the middle of its room, so a layer of 380 x 250 moves by (-190, -125)
    // to be centred on it.
    nodehelper::set(this)->size(size)->addpos(Vec2(size) * -0.5f);
    Node* button = addButton();
    addStatement(button);
    if (!getChildByName(DISC)) addDisc(button);
    return true;
}

// Once the avatar is gone, createAvatar() has to be called again to bring the face back.
void CreditsLayer::onExit() {
    Layer::onExit();
    // Not now: the nodes below are leaving, too.
    muvex::EventScheduler::scheduleFunction([this] { removeChildByName(AVATAR); }, 0, this);
}

Node* CreditsLayer::addButton() {
    const Vec2 place = Vec2(getContentSize()) * Vec2(0.5f, 0.3f);
    // The text and the face are laid out around its place, also when there is no page to lead to.
    if (!common::ServiceSettings::has("FacebookPage"))
        return nodehelper::set(Node::create())->pos(place)->add(this)->get();
    const auto seeMore = [] { flow::outside()->goToFb(); };
    return TextButton{{170, 30}, {0x51, 0x7B, 0xB8}, stringhelper::get("menu", "see-more"), seeMore}.addTo(this, place);
}

void CreditsLayer::addStatement(Node* button) {
    // What is left under the button: with its middle at 75 and a height of 30, 75 - 15 - 15 = 45.
    // A longer statement is scaled down to fit.
    const float room = button->getPositionY() - nodehelper::height(button) / 2 - GAP;
    muvex::labelhelper::color(engine::ColorRgb::BLACK);
    muvex::labelhelper::newlabel(12, getStatement())
        ->maxLineWidth(0.9f * getContentSize().width)
        ->scaleToMaxHeight(room - 2)
        ->add(this)
        ->x(button)
        ->offsetfromy(button, -GAP, -1);
}

// As large as the room above the button allows.
void CreditsLayer::addDisc(Node* button) {
    const Size size = getContentSize();
    const float top = button->getPositionY() + nodehelper::height(button) / 2;
    const float room = size.height - top;
    // Either the height or the width sets the limit. In a layer of 380 x 250 with the button's top
    // at 90 the room is 160, and 144 is less than 266: the disc is 144 wide and centred in the
    // room at 170. In a narrow layer it is 0.7 of the width, and stays at least 5 above the
    // button.
    const bool low = 0.9f * room < 0.7f * size.width;
    const float width = low ? 0.9f * room : 0.7f * size.width;
    const float middle = low ? top + room / 2 : std::max(0.6f * size.height, top + width / 2 + 5);
    spritehelper::newsprite("circle.png")->name(DISC)->color(0x59717F)->opacity(0.25f)->add(this);
    spritehelper::helper()->stw(width)->pos({size.width / 2, middle});
}

// --- The face ---

void CreditsLayer::createAvatar() {
    // Clears what an earlier call has left, so that the face can be shown again.
    removeChildByName(AVATAR);
    removeChildByName(GREETING);
    Node* disc = getChildByName(DISC);
    const float width = nodehelper::width(disc);
    const Vec2 middle = disc->getPosition();

    // Slightly smaller than the disc, so that the face is cut off just inside its edge.
    Node* stencil = spritehelper::newsprite("circle.png")->pos(middle)->stw(width - 2)->get();
    Node* avatar = muvex::clipperhelper::newclip()->stencil(stencil)->alphathreshold(0.95f)->name(AVATAR)->get();
    nodehelper::set(avatar)->size(getContentSize())->add(this);

    Node* face = spritehelper::newsprite("programmerAvatar.png")->name(FACE)->stw(0.35f * width)->get();
    const float rise = nodehelper::height(face) + 5;
    // The anchor is the middle of the lower edge. The face starts with its top 5 below the disc,
    // where the stencil hides it, and two moves of half the rise bring its lower edge to the
    // bottom of the disc.
    nodehelper::set(face)->anchor({0.5f, 0})->add(avatar)->pos(middle - Vec2(0, width / 2 + rise));
    actionhelper::newaction()
        ->sequence()
        ->moveby(0.25f, Vec2(0, rise / 2))
        ->easesineout()
        ->delay(0.25f)
        ->moveby(0.25f, Vec2(0, rise / 2))
        ->easebackout()
        ->func([this, face] { greet(face); })
        ->end()
        ->tag(RISE_TAG)
        ->run(face);
}

void CreditsLayer::greet(Node* face) {
    SpeechLabel* bubble = SpeechLabel::create(SpeechLabel::getRandomGreeting());
    // Added to the layer and not to the avatar, whose stencil would cut the bubble off.
    nodehelper::set(bubble)->name(GREETING)->add(this)->x(face)->offsetfromy(face, 20, 1);
    bubble->popUp(1);
}

void CreditsLayer::hideAvatar() {
    Node* avatar = getChildByName(AVATAR);
    Node* face = avatar ? avatar->getChildByName(FACE) : nullptr;
    if (!face) return;
    // Otherwise the rise would work against the sinking, and its last step would still greet.
    face->stopActionByTag(RISE_TAG);
    actionhelper::newaction()->moveby(0.5f, Vec2(0, -nodehelper::height(face)))->easesinein()->run(face);
}

}  // namespace quorvel
