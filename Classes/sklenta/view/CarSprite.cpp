/*
 * Draws a car at the place of its physics body, with a shadow and skid marks that lie in the
 * road's node, not below the car. In sync3d the body places the car, the car places the shadow,
 * and a running streak gets its next mark. A count of requests tells whether a streak runs; it is
 * then the last in the list. What lies on the road has to be taken away in onExit, since it does
 * not go with the car.
 */
#include "sklenta/view/CarSprite.h"

#include "common/physics/Solids.h"
#include "common/view/screens/AnyTouch.h"
#include "engine/actions/EaseAction.h"
#include "engine/actions/LookActions.h"
#include "engine/actions/MoveActions.h"
#include "engine/actions/StepActions.h"
#include "muvex/utils/MathUtils.h"
#include "muvex/utils/render/spritehelper.h"
#include "sklenta/model/World.h"
#include "sklenta/view/Masks.h"

namespace sklenta::view {

using namespace engine;
using muvex::MathUtils;

namespace {

constexpr int TILT_TAG = 11;
constexpr float UPRIGHT = 90;  // degrees about x: the models are built with y up and their nose along x
constexpr int MARKS_Z = 2;     // above the road and its texts

// Slowing down on the way there, and speeding up from there.
Action* thereAndOn(IntervalAction* first, IntervalAction* second) {
    return Sequence::create(
        {EaseAction::create(EaseType::SineOut, first), EaseAction::create(EaseType::SineIn, second)});
}

}  // namespace

CarSprite* CarSprite::create(const std::string& meshFile, Node* road) {
    auto* car = autoreleased(new CarSprite);
    car->initWithFile(meshFile);
    car->setScale(0.6f);
    car->setForceDepthWrite(true);
    car->setCameraMask(SOLID_WORLD);
    car->setOpacity(0);
    car->runAction(FadeIn::create(0.15f));
    car->shadow_ =
        muvex::spritehelper::newsprite("carShadow.png")->zorder(MARKS_Z + 1)->add(road)->cameraMask(FLAT_WORLD)->get();

    common::hearTouches(car, [car] { car->hop(); });
    return car;
}

// Both pairs of steps add up to zero, so the car lands at the height and pitch it had.
void CarSprite::hop() {
    constexpr float HALF = 0.2f;  // seconds
    constexpr Vec3 UP(0, 0, 60), DOWN(0, 0, -60), REAR(0, 45, 0), LAND(0, -45, 0);
    runAction(thereAndOn(MoveBy::create(HALF, UP), MoveBy::create(HALF, DOWN)));
    runAction(thereAndOn(RotateBy::create(HALF, REAR), RotateBy::create(HALF, LAND)));
}

void CarSprite::sync3d(const b2Body* body) {
    common::sync3d(model::SCALE, body, this);
    shadow_->setPosition(getPosition());
    shadow_->setRotation(getRotation());
    shadow_->setOpacity(getOpacity());
    if (streakDemand_ == 0) return;

    // The rotation runs clockwise and the angle of a vector the other way, hence the minus. At a
    // rotation of 90 the car heads down, and the squares fly up, at 180 - 90.
    const Vec2 heading = Vec2::forAngle(-MathUtils::toRad(getRotation()));
    streaks_.back()->mark(getPosition() - heading * model::SCALE.fromMeters(0.25f), 180 - getRotation());
}

void CarSprite::tremble() {
    constexpr int PERIOD = 5;  // frames
    // Three frames to the right, two to the left: the remainders 0, 1, 2 doubled stay below 5,
    // while 3 and 4 give 6 and 8. The rest of half a unit does not pile up, as sync3d sets the
    // position anew.
    setPositionX(getPositionX() + (trembles_++ % PERIOD * 2 < PERIOD ? 0.5f : -0.5f));
}

void CarSprite::setTilted(int direction, float angle, float seconds, bool force) {
    if (getActionByTag(TILT_TAG) && !force) return;
    stopActionByTag(TILT_TAG);
    // A direction of 1 and an angle of 10 lead to 80, a direction of 0 back to 90.
    const float now = getRotation3D().x, target = UPRIGHT - float(direction) * angle;
    if (now == target) return;
    const auto lean = [this](float x) { setRotation3D({x, getRotation3D().y, getRotation()}); };
    runAction(EaseAction::create(EaseType::SineIn, FloatAction::create(seconds, now, target, lean)))->setTag(TILT_TAG);
}

void CarSprite::fadeOut() { runAction(FadeOut::create(0.3f)); }

void CarSprite::startStreak(const ColorRgb& color) {
    // Only the first request lays a streak; the colour of a later one is not used.
    if (streakDemand_++ > 0) return;
    takeUpOldStreaks();
    Streak* streak = Streak::create(color);
    streak->setPosition(getPosition());
    streak->setCameraMask(FLAT_WORLD);
    shadow_->getParent()->addChild(streak, MARKS_Z);
    // Only now, since the streak puts its squares into its own parent.
    streak->setMarking(true);
    streaks_.pushBack(streak);
}

void CarSprite::stopStreak() {
    // A stop without a start is ignored, so the count stays at 0 or above.
    if (streakDemand_ > 0 && --streakDemand_ == 0) streaks_.back()->setMarking(false);
}

// The road there is gone, and a later one may lie in the same place.
void CarSprite::takeUpOldStreaks() {
    constexpr float FAR = 1500;  // units, beyond any screen
    // Goes through a copy, because the list itself shrinks on the way.
    for (const auto& streak : RefVector(streaks_)) {
        if (streak->isMarking() || streak->getEnd().distance(getPosition()) < FAR) continue;
        streak->removeFromParent();
        streaks_.eraseObject(streak);
    }
}

// Needs an earlier startStreak, or the list is empty.
void CarSprite::setStreakColor(const ColorRgb& color) { streaks_.back()->setMarkColor(color); }

void CarSprite::onExit() {
    shadow_->removeFromParent();
    for (const auto& streak : std::exchange(streaks_, {})) {
        streak->setMarking(false);
        streak->removeFromParent();
    }
    // A stop that comes later then finds no demand and leaves the empty list alone.
    streakDemand_ = 0;
    Sprite3D::onExit();
}

}  // namespace sklenta::view
