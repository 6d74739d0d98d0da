#include "dreskel/view/screens/animals/GameplayCharacterSelectLayer.h"

#include "dreskel/view/screens/Overlays.h"
#include "engine/input/InputDispatcher.h"
#include "engine/physics/Physics.h"
#include "muvex/utils/Config.h"
#include "muvex/utils/MathUtils.h"
#include "muvex/utils/render/SpriteUtils.h"

#include <numbers>

namespace dreskel {

using namespace muvex;

namespace {

constexpr float HALF_TURN = std::numbers::pi_v<float>;
constexpr float PLANET_RADIUS = 300;
constexpr float ANGLE_STEP = 0.4f;  // radians from one animal to the next
constexpr int SPAN = 2;             // animals on either side of the middle one

}  // namespace

GameplayCharacterSelectLayer* GameplayCharacterSelectLayer::create() {
    auto* panel = new GameplayCharacterSelectLayer;
    return engine::created(panel, panel->init());
}

bool GameplayCharacterSelectLayer::init() {
    Layer::init();
    setName("mobile");
    engine::Node* ground = overlays::addPanelGround(this, {400, 260});
    spritehelper::newsprite("layers/selectionMeadow.png")->add(this)->center(nullptr);
    auto* window = clipperhelper::newclip()->stencil(ground)->alphathreshold(0.9f)->add(this)->get();

    loop_ = MainGameLoop::createRunning();
    world_ = CollisionWorld::create(loop_, {0, -10});
    hangPlanet(nodehelper::set(engine::Node::create())->size(getContentSize())->add(window)->get());
    for (int index = 0; index <= SPAN; ++index) addAnimal(index);
    // On the world's account: the loop keeps its owners alive, and it is this layer that keeps the loop.
    loop_->addUpdatable(world_, [this](float dt) { update(dt); });

    listenToTouches();
    layerhelper::set(this)->addrolloutlistener([this] {
        if (returnCallback_) returnCallback_();
    });
    Config::getInstance()->setValue("b2DebugDraw", engine::Value(true));
    return true;
}

void GameplayCharacterSelectLayer::hangPlanet(engine::Node* content) {
    planet_ = CollisionEntity::create();
    nodehelper::set(planet_)->init("layers/selectionPlanet.png")->stw(2 * PLANET_RADIUS)->add(content)->zorder(1);
    nodehelper::set(planet_)->posrparent({0.5f, 1})->addy(PLANET_RADIUS - 60)->loop(loop_)->updatable();
    world_->createRoundBody().radius(PLANET_RADIUS).angularDamping(5).setHolder(1).build(planet_);
    b2Body* body = planet_->getBody();
    body->SetGravityScale(0);

    b2DistanceJointDef pin;
    pin.Initialize(world_->getGroundBody(), body, body->GetPosition(), body->GetPosition());
    engine::physics::setSpring(engine::physics::createJoint(world_->getWorld(), pin), 15, 0);
}

void GameplayCharacterSelectLayer::listenToTouches() {
    auto* listener = engine::TouchListener::create();
    listener->setSwallowTouches(true);
    listener->onTouchBegan = [this](engine::Touch* touch, engine::Event*) { return grab(touch); };
    listener->onTouchMoved = [this](engine::Touch* touch, engine::Event*) { turn(touch->getDelta().x / getScale()); };
    listener->onTouchEnded = [this](engine::Touch* touch, engine::Event*) {
        letGo();
        tap(touch->getLocation());
    };
    listener->onTouchCancelled = [this](engine::Touch*, engine::Event*) { letGo(); };
    engine::InputDispatcher::get().add(listener, this);
}

bool GameplayCharacterSelectLayer::grab(engine::Touch* touch) {
    if (nodehelper::hitTest(this, touch->getLocation())) {
        held_ = true;
        comesBack_ = false;
        planet_->getBody()->SetAngularDamping(5);
    } else if (getNumberOfRunningActions() == 0) {  // not while it is still rolling
        layerhelper::set(this)->hiderollout();
    }
    return true;
}

void GameplayCharacterSelectLayer::turn(float units) {
    if (chosen_ == NONE) choose(findNearest());
    b2Body* body = planet_->getBody();
    if (body->GetAngularVelocity() < 256) body->ApplyAngularImpulse(units * 128, true);
}

void GameplayCharacterSelectLayer::letGo() {
    held_ = false;
    planet_->getBody()->SetAngularDamping(1);
}

// Who wants the animal that hangs there already needn't turn the planet.
void GameplayCharacterSelectLayer::tap(const engine::Vec2& location) {
    const int middle = findNearest();
    if (chosen_ == NONE && nodehelper::hitTest(animals_.at(middle), location)) choose(middle);
}

void GameplayCharacterSelectLayer::update(float dt) {
    while (std::abs(aheadOf(middle_)) > ANGLE_STEP) {
        const int way = aheadOf(middle_) > 0 ? 1 : -1;
        removeAnimal(middle_ - way * SPAN);
        middle_ += way;
        addAnimal(middle_ + way * SPAN);
    }
    if (chosen_ != NONE) choose(findNearest());
    if (!held_) settle();
    world_->update(dt);
}

// Past either end of the table it is still the last one that hung there.
int GameplayCharacterSelectLayer::findNearest() const {
    const int index = middle_ + static_cast<int>(std::lround(aheadOf(middle_) / ANGLE_STEP));
    return std::clamp(index, 0, static_cast<int>(AnimalDef::definitions.size()) - 1);
}

void GameplayCharacterSelectLayer::choose(int index) {
    if (index == chosen_) return;
    if (SelectionAnimal* before = animals_.at(chosen_)) before->pointOut(false);
    chosen_ = index;
    if (SelectionAnimal* now = animals_.at(chosen_)) now->pointOut(true);
}

// A planet that has nearly come to rest turns on until the nearest one hangs in the middle. From beyond either end of
// the table, where nothing hangs, it comes back at once.
void GameplayCharacterSelectLayer::settle() {
    constexpr float SLOW = 0.8f;  // radians a second
    b2Body* body = planet_->getBody();
    const float speed = body->GetAngularVelocity(), ahead = aheadOf(findNearest());
    comesBack_ = std::abs(ahead) > (comesBack_ ? 0.02f : ANGLE_STEP);
    if (comesBack_) {
        body->SetAngularVelocity(std::lerp(speed, 5 * ahead, 0.3f));
    } else if (std::abs(speed) < SLOW) {
        body->SetAngularVelocity(std::clamp(5 * ahead, -0.9f * SLOW, 0.9f * SLOW));
    }
}

// Radians that the planet still has to turn until that animal hangs lowest. It may have gone round more than once.
float GameplayCharacterSelectLayer::aheadOf(int index) const {
    return static_cast<float>(-index) * ANGLE_STEP - planet_->getBody()->GetAngle();
}

float GameplayCharacterSelectLayer::getAngleDeltaRad(float a, float b) {
    return MathUtils::fmod_signed(a - b + HALF_TURN, 2 * HALF_TURN) - HALF_TURN;
}

void GameplayCharacterSelectLayer::createAnimal(int index) {
    const float angle = static_cast<float>(index) * ANGLE_STEP - HALF_TURN / 2;
    animals_.insert(index, SelectionAnimal::create(AnimalDef::definitions[index], planet_, angle));
}

void GameplayCharacterSelectLayer::addAnimal(int index) {
    if (index < 0 || index >= std::ssize(AnimalDef::definitions)) return;
    if (!animals_.contains(index)) createAnimal(index);
    animals_.at(index)->attachToCircle(world_);
    nodehelper::set(animals_.at(index))->loop(loop_)->updatable();
}

void GameplayCharacterSelectLayer::removeAnimal(int index) {
    if (SelectionAnimal* animal = animals_.at(index)) animal->detachFromCircle();
}

}  // namespace dreskel
