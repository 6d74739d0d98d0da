/*
 * Builds the pieces that screens share: pages, buttons, boxes, photos, movements and event
 * listeners. The create functions return a node that the caller still has to add and place. popIn
 * and hop read the node's scale as the size to come back to, so it must be set before they are
 * called.
 */
#include "vashtel/view/Dress.h"

#include "engine/base/Random.h"
#include "engine/input/Touch.h"
#include "engine/scene/ProgressTimer.h"
#include "muvex/model/events/EventDispatcher.h"
#include "vashtel/model/Basics.h"
#include "vashtel/model/VSHGameplayModel.h"
#include "vashtel/model/sounds/soundhelper.h"
#include "vashtel/model/themes/themeshelper.h"

#include <algorithm>

namespace vashtel {

namespace dress {

namespace {

constexpr engine::ColorRgb NIGHT{43, 35, 80};
constexpr float LEAST_TOUCH_HEIGHT = 40;  // of a box that is tapped
constexpr int WOBBLE_TAG = 20;
constexpr int HOP_TAG = 21;

// As a child it ends with the node that it listens for.
class Ear : public Node {
public:
    ~Ear() override { muvex::EventDispatcher::deleteListeners(this); }
};

void makeButton(Node* node, bool once, std::function<void()> onTap) {
    auto* button = buttonhelper::set(node)->callback(std::move(onTap));
    button->setsfxpath(soundhelper::buttonTapPathId)->disableonclick(once)->setsimplepopout();
}

}  // namespace

const Palette& palette() { return *themeshelper::getCurrentPalette(); }

engine::ColorRgb inkOn(const engine::ColorRgb& ground) {
    // A weighted brightness from 0 to 255, in which green counts most. 200, 100, 50 gives 124 and
    // so white ink; 255, 220, 0 gives 205 and so the dark one.
    const float brightness = 0.299f * ground.r + 0.587f * ground.g + 0.114f * ground.b;
    return brightness > 150 ? NIGHT : engine::ColorRgb::WHITE;
}

engine::Label* addRim(engine::Label* label) {
    label->enableOutline(engine::ColorRgba(NIGHT), label->getFontSize() / 16);
    return label;
}

void addRim(Node* sprite, const char* picture) {
    const Size size = sprite->getContentSize();
    // Divided by the scale, so that the rim is equally wide on large and small sprites: at scale
    // 0.5 it is 6 here and 3 in the parent. The sprite needs its final scale first, and one that
    // isn't 0.
    const float rim = 3 / sprite->getScale();  // on both sides together
    Node* shade = spritehelper::newsprite(picture)->color(NIGHT.r, NIGHT.g, NIGHT.b)->opacity(0.5f)->get();
    nodehelper::set(shade)->zorder(-1)->add(sprite)->center(nullptr);
    shade->setScaleX(1 + rim / size.width);
    shade->setScaleY(1 + rim / size.height);
}

float fit() { return std::min(1.0f, nodehelper::vs.width / PAGE_WIDTH); }

Node* createPage() {
    // Enlarged by what the scale takes away, so the page still fills the area: 256 by 480 gives
    // 320 by 600 at a scale of 0.8.
    const Size size = nodehelper::vs / fit();
    return nodehelper::set(Node::create())->size(size)->scale(fit())->get();
}

Node* createRoundButton(const RoundButton& look, std::function<void()> onTap) {
    auto* dial = spritehelper::newsprite("widgets/buttons/bg.png")->color(palette().buttonColor);
    Node* button = dial->stw(look.width)->name(look.name)->cascadeOpacity(false)->get();
    spritehelper::newsprite(look.icon)->name("icon")->add(button)->center(nullptr);
    buttonhelper::helper()->touchareascale(look.reach);
    makeButton(button, look.once, std::move(onTap));
    return button;
}

Node* createBox(const BoxButton& look) {
    auto* ground = nodehelper::newscale9sprite()->size(look.size)->color(palette().buttonColor);
    Node* box = ground->name(look.name)->cascadeOpacity(false)->get();
    auto* words = labelhelper::color(inkOn(box->getColor()))->newlabel(look.fontSize, look.text)->add(box);
    words->name("label")->center(nullptr)->scaleToMaxWidth(look.size.width - 22);
    return box;
}

Node* createBoxButton(const BoxButton& look, std::function<void()> onTap) {
    Node* box = createBox(look);
    const float height = look.size.height, up = std::max(height, LEAST_TOUCH_HEIGHT) / 2;
    // Both reaches start from the middle of the box. A height of 25 with a reachDown of 35 gives
    // 20 up and 35 down: a field 55 / 25 = 2.2 times as high, anchored at 0.5 - 0.3 = 0.2. A
    // reachDown smaller than up changes nothing.
    const float down = std::max(up, look.reachDown);
    buttonhelper::helper()->touchareascale({1, (up + down) / height});
    buttonhelper::helper()->touchareaanchor({0.5f, 0.5f + (up - down) / 2 / height});
    makeButton(box, look.once, std::move(onTap));
    return box;
}

Vec2 lastTouch() { return buttonhelper::getEndTouch()->getLocation(); }

void popIn(Node* node, float delay) {
    const float scale = node->getScale();
    // The turn by 180 degrees ends at 0, whatever rotation the node had before.
    nodehelper::set(node)->rot(-180)->scale(0);
    auto* pop = actionhelper::newaction()->sequence()->delay(delay)->spawn();
    pop->scaleto(0.5f, scale)->easeelasticout()->rotateby(0.5f, 180)->easebackout()->end()->end()->run(node);
}

void hop(Node* node, float factor, float delay) {
    // A hop begun during another would take the swollen scale for the resting one, and the node
    // would stay too big.
    if (node->getActionByTag(HOP_TAG)) return;
    const float scale = node->getScale();
    auto* swell = actionhelper::newaction()->sequence()->delay(delay)->scaleto(0.1f, factor * scale)->easesineout();
    swell->scaleto(0.25f, scale)->easebackout()->end()->tag(HOP_TAG)->run(node);
}

void popOut(Node* node, float delay, bool remove) {
    auto* pop = actionhelper::newaction()->sequence()->delay(delay)->spawn();
    pop->scaleto(0.5f, 0)->easeelasticin()->rotateby(0.5f, -180)->easebackin()->end();
    // Otherwise the node stays, at scale 0 and turned. It needs its scale back before popIn, which
    // would read the 0 as its goal.
    if (remove) pop->removeself();
    pop->end()->run(node);
}

void wobble(Node* node) {
    const float rest = engine::uniformFloat(1, 3);
    // Named in full, as the function here hides the other. Rest and skew are drawn once, so the
    // node repeats them until the next call.
    const Vec2 skew = vashtel::wobble();
    node->stopActionByTag(WOBBLE_TAG);
    auto* shake = actionhelper::newaction()->forever()->sequence()->delay(rest)->skewto(0.1f, skew.x, skew.y);
    shake->skewto(1, 0, 0)->easeelasticout()->end()->end()->tag(WOBBLE_TAG)->run(node);
}

Node* createCountdown(const char* picture, float width, float seconds, std::function<void()> onFull) {
    auto* timer = engine::ProgressTimer::create(spritehelper::newsprite(picture)->getsprite());
    nodehelper::set(timer)->stw(width)->zorder(1)->name("countdown");
    // onFull ends the sequence: with 5 seconds it comes after 6, and not at all if stopCountdown
    // cuts in before.
    actionhelper::newaction()
        ->sequence()
        ->delay(1)
        ->progressto(seconds, 100)
        ->easesineout()
        ->func(onFull)
        ->end()
        ->run(timer);
    return timer;
}

void stopCountdown(Node* countdown) {
    countdown->stopAllActions();
    actionhelper::newaction()->progressto(0.5f, 0)->easesineout()->run(countdown);
}

void addPhoto(Node* photo, Node* screen, int z) {
    const Size size = photo->getContentSize();
    const float scale = std::min(0.7f, 0.72f * nodehelper::vs.width / size.width);
    nodehelper::set(photo)
        ->name("photo")
        ->zorder(z)
        ->scale(scale)
        ->rot(-10)
        ->add(screen)
        ->posr({0.5f, 0.5f})
        ->addy(-20);
    auto* mount = primitivehelper::newprimitive()->fillcolor(colorhelper::fromrgb(91, 91, 91));
    // Mount and frame are children, so they tilt and shrink with the photo. The mount stands out
    // by 4 on each side, the frame behind it by 10.
    mount->drawfillsquare({{-4, -4}, size + Size(8, 8)})->zorder(-1)->add(photo);
    nodehelper::newscale9sprite()->size(size + Size(20, 20))->zorder(-2)->add(photo)->center(nullptr);
}

void listen(Node* node, int event, std::function<void(muvex::Event*)> onEvent) {
    auto* ear = engine::autoreleased(new Ear);
    node->addChild(ear);
    muvex::EventDispatcher::registerListener(event, ear, [ear, onEvent = std::move(onEvent)](muvex::Event* heard) {
        // This test is for a node that is alive but off stage; one that is gone has taken its ear
        // and the listener along.
        if (ear->isRunning()) onEvent(heard);
    });
}

void endWithRun(Node* node) {
    listen(node, VSHGameplayModel::EVENT_GAME_RESTART_BEGIN, [node](muvex::Event*) { node->removeFromParent(); });
}

}  // namespace dress

}  // namespace vashtel
