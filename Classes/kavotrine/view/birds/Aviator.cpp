/*
 * Assembles the bird from separate pictures and shapes it anew on every call of follow. The
 * methods flap, bounce, cheer, crash and shock merely choose a list of cues and set its clock to
 * 0; follow moves the clock, takes the cue that is due or derives a shape from the speed, and
 * writes it to the pieces. The body, limbs and face hang in an inner pose node, which is turned
 * and scaled, so the outer node stays free to be moved and faded by the player.
 */
#include "kavotrine/view/birds/Aviator.h"

#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/spritehelper.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace kavotrine {

using engine::Vec2;
using muvex::nodehelper;
using muvex::spritehelper;

namespace {

// From this speed on the fall shape no longer grows: wings at 16 degrees, scarf at 75, the figure
// 0.9 wide and 1.1 high.
constexpr float FAST = 330;            // units a second
constexpr float EASE_SECONDS = 0.15f;  // from any shape back to the usual one
// The turn begins when the first crash cue, pressed flat, is over, and ends at 0.45 seconds, just
// as the stars have faded in.
constexpr float TUMBLE_BEGIN = 0.06f, TUMBLE_SECONDS = 0.39f;

// Of the pictures, which are all as large as the bird; y up.
constexpr float SIZE = 60;
// Measured for direction 1; placeLimb mirrors them for the other.
constexpr Vec2 LEFT_SHOULDER(13.5f, 24), RIGHT_SHOULDER(46.5f, 24), NECK(18, 16);

engine::Sprite* addPiece(engine::Node* figure, const std::string& picture, int zOrder) {
    return spritehelper::newsprite(picture)->add(figure)->center(figure)->zorder(zOrder)->getsprite();
}

// Fast at first, then slower: halfway through it gives 0.75.
float easeOut(float progress) { return 1 - (1 - progress) * (1 - progress); }

// From 0 at `from` to 1 at `to`.
float share(float value, float from, float to) { return std::clamp((value - from) / (to - from), 0.0f, 1.0f); }

}  // namespace

// A cue holds its end, width, height, wing angle and face. Ends count from the start of the list,
// not from the cue before, so they must rise. Here the bird is flat until 0.03 seconds, stretched
// until 0.1, and back in its usual shape by 0.25.
const Aviator::Cue Aviator::FLAP[] = {{0.03f, 1.14f, 0.86f, 8, "Happy"}, {0.1f, 0.87f, 1.16f, -112, "Happy"}};
const Aviator::Cue Aviator::BOUNCE[] = {{0.05f, 0.7f, 1.15f, -30, "Happy"}};
const Aviator::Cue Aviator::CHEER[] = {{0.1f, 1.14f, 0.82f, -50, "Happy"}, {0.5f, 0.92f, 1.12f, 16, "Happy"}};
// The infinite end keeps the last shape until another list is played, so follow never eases out of
// a crash.
const Aviator::Cue Aviator::CRASH[] = {{TUMBLE_BEGIN, 1.2f, 0.76f, 10, "Shocked"},
                                       {0.16f, 0.94f, 1.08f, -40, "Shocked"},
                                       {0.22f, 1, 1, -70, "Shocked"},
                                       {0.4f, 1, 1, -70, "Dizzy"},
                                       {INFINITY, 1, 1, -20, "Dizzy"}};

// Two shapes alternate every 0.05 seconds, which makes the trembling; the last is then held.
const Aviator::Cue Aviator::SHOCK[] = {{0.05f, 1.16f, 0.9f, -96, "Shocked"},   {0.1f, 0.94f, 1.14f, -60, "Shocked"},
                                       {0.15f, 1.16f, 0.9f, -96, "Shocked"},   {0.2f, 0.94f, 1.14f, -60, "Shocked"},
                                       {0.25f, 1.16f, 0.9f, -96, "Shocked"},   {0.3f, 0.94f, 1.14f, -60, "Shocked"},
                                       {INFINITY, 1.1f, 1.06f, -96, "Shocked"}};

// Uses the same pictures and z-orders as create, so a change to the limbs belongs in both for the
// figures to match.
void Aviator::dress(wires::BirdSkeleton* figure) {
    addPiece(figure, "birdWingLeft.png", -1);
    addPiece(figure, "birdWingRight.png", -1);
    addPiece(figure, "birdScarf.png", 1);
    addPiece(figure, "birdFaceLevel.png", 2);
}

Aviator* Aviator::create() {
    auto* aviator = engine::autoreleased(new Aviator);
    aviator->init();
    aviator->setContentSize({SIZE, SIZE});
    aviator->setAnchorPoint({0.5f, 0.5f});
    // Lies outside the pose, so it neither tumbles nor stretches with the bird, and stays unseen
    // until follow finds it fast enough.
    aviator->rush_ = addPiece(aviator, "rush.png", 0);
    nodehelper::set(aviator->rush_)->addy(48)->opacity(0);

    engine::Node* pose = engine::Node::create();
    // The anchor in the middle makes the pose turn and squash about the bird's centre.
    nodehelper::set(pose)->size(SIZE)->centerAnchor()->add(aviator)->center(aviator);
    aviator->pose_ = pose;
    aviator->leftWing_ = addPiece(pose, "birdWingLeft.png", -1);
    aviator->rightWing_ = addPiece(pose, "birdWingRight.png", -1);
    aviator->skeleton_ = wires::BirdSkeleton::create("test/simpleBird.png");
    nodehelper::set(aviator->skeleton_)->add(pose)->center(pose);
    aviator->scarf_ = addPiece(pose, "birdScarf.png", 1);
    aviator->face_ = addPiece(pose, "birdFaceLevel.png", 2);
    nodehelper::set(aviator)->cascadeOpacity(true);
    return aviator;
}

void Aviator::play(std::span<const Cue> cues) {
    // The span does not own its cues, so they must outlive the playing, as the static arrays here
    // do.
    cues_ = cues;
    time_ = 0;
}

void Aviator::flap() { play(FLAP); }
void Aviator::bounce() { play(BOUNCE); }
void Aviator::cheer() { play(CHEER); }
void Aviator::shock() { play(SHOCK); }

void Aviator::crash() {
    play(CRASH);
    // Begins level, so that the tumble alone turns the bird.
    tilt_ = 0;
    addStars();
}

void Aviator::comeRound() {
    if (stars_) std::exchange(stars_, nullptr)->removeFromParent();
    // With no cues at all, the next follow shows the usual shape at once, without easing.
    play({});
}

void Aviator::addStars() {
    // A further crash before comeRound keeps the ring that is already there.
    if (stars_) return;
    stars_ =
        nodehelper::set(engine::Node::create())->add(this)->center(this)->addy(31)->zorder(1)->name("dizzy")->get();
    stars_->setCascadeOpacityEnabled(true);
    constexpr int COUNT = 3;
    for (int i = 0; i < COUNT; ++i) spritehelper::newsprite("dizzyStar.png")->add(stars_);
    const auto circle = [stars = stars_](float turn) {
        for (int i = 0; i < COUNT; ++i) {
            // A third of a turn apart on a flat ellipse: at turn 0 the first star is at (30, 0)
            // and the second near (-15, 7.8).
            const float angle = 2 * std::numbers::pi_v<float> * (turn + static_cast<float>(i) / COUNT);
            stars->getChildren()[i]->setPosition(Vec2(30 * std::cos(angle), 9 * std::sin(angle)));
        }
    };
    nodehelper::set(stars_)->opacity(0);
    // Waits out most of the tumble, and the stars are fully visible at 0.45 seconds.
    muvex::actionhelper::newaction()->sequence()->delay(0.35f)->fadein(0.1f)->end()->run(stars_);
    muvex::actionhelper::newaction()->forever()->updatefunc(1.2f, circle)->end()->run(stars_);
}

// The pictures have been mirrored in their boxes, so the joints change sides with them.
void Aviator::placeLimb(engine::Node* limb, const Vec2& joint, float degrees) const {
    const Vec2 place(direction_ == 1 ? joint.x : SIZE - joint.x, joint.y);
    // Anchor and position are the same point, so the limb turns about its joint without shifting.
    // The left shoulder gives x 13.5 and anchor 0.225 for direction 1, and x 46.5 and anchor 0.775
    // for -1.
    limb->setAnchorPoint(place / SIZE);
    limb->setPosition(place);
    limb->setRotation(degrees * static_cast<float>(direction_));
}

void Aviator::show(const char* face) {
    // Compares the pointers, not the letters, so that a face that stays the same is not loaded
    // again each frame.
    if (std::exchange(shownFace_, face) != face)
        spritehelper::set(face_)->reinit(std::string("birdFace") + face + ".png");
}

void Aviator::follow(float speed, int direction, float dt) {
    time_ += dt;
    direction_ = direction;

    // The usual shape: 12 degrees up while it rises, level at the top, and further down the faster it falls.
    const float rush = share(speed, FAST - 60, FAST);
    // The leading 0 is the cue's end and is not read here. At 300 units a second the rush is 0.5,
    // which gives a width of 0.95, a height of 1.05 and wings at about 15 degrees.
    Cue shape{0, 1 - 0.1f * rush, 1 + 0.1f * rush,
              speed < 0 ? -4 - 48 * share(-speed, 0, 100) : 4 + 12 * share(speed, 0, FAST),
              speed < -40  ? "Up"
              : speed > 60 ? "Down"
                           : "Level"};
    // The limits are reached at 96 units a second upwards and 312 downwards.
    float tilt = speed < 0 ? std::max(-12.0f, speed / 8) : std::min(26.0f, speed / 12);
    float blow = speed < 0 ? -18 * share(-speed, 0, 100) : 75 * share(speed, 0, FAST);

    // Finds the first cue that has not ended; once the clock reaches an end exactly, the next one
    // is due.
    const auto cue = std::ranges::find_if(cues_, [this](const Cue& each) { return time_ < each.end; });
    if (cue != cues_.end()) {
        shape = *cue;
        // Cues are drawn level, so tilt and scarf move back towards 0 meanwhile.
        tilt = blow = 0;
    } else if (!cues_.empty()) {
        const Cue& last = cues_.back();
        // After a flap, at 0.175 seconds, half of the easing time gives 0.75, so a bird otherwise
        // 1 wide is 0.9675 wide. The face is not blended and changes at once.
        const float back = easeOut(share(time_, last.end, last.end + EASE_SECONDS));
        shape.width = std::lerp(last.width, shape.width, back);
        shape.height = std::lerp(last.height, shape.height, back);
        shape.wings = std::lerp(last.wings, shape.wings, back);
    }
    // At 60 frames a second, 0.3 of the gap closes per frame. The cap keeps frames longer than
    // 1/18 second from overshooting.
    const float closer = std::min(1.0f, dt * 18);
    tilt_ += (tilt - tilt_) * closer;
    blow_ += (blow - blow_) * closer;

    // Shares its clock with the crash cues, so both start together.
    const float turned = isDizzy() ? share(time_, TUMBLE_BEGIN, TUMBLE_BEGIN + TUMBLE_SECONDS) : 0;
    // A complete turn ends where it began, so nothing jumps when the tumble is over. The direction
    // mirrors both the tilt and the turn.
    pose_->setRotation((tilt_ - 360 * easeOut(turned)) * static_cast<float>(direction));
    pose_->setScale(shape.width, shape.height);
    placeLimb(leftWing_, LEFT_SHOULDER, shape.wings);
    // The opposite sign makes the wings beat as mirror images.
    placeLimb(rightWing_, RIGHT_SHOULDER, -shape.wings);
    placeLimb(scarf_, NECK, blow_);
    show(shape.face);
    // Appears above 300 units a second and is fully opaque from 330.
    rush_->setOpacity(static_cast<int>(255 * share(rush, 0.5f, 1)));
}

}  // namespace kavotrine
