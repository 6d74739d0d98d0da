/*
 * Hangs an animal from a point on a planet's rim by a spring joint and draws the string as one
 * sprite stretched between the two. The planet needs a body and a parent before attachToCircle()
 * is called. From then on update() lays the string anew after the base class has had its turn, so
 * the picture follows the bodies.
 */
#include "dreskel/view/screens/animals/SelectionAnimal.h"

#include "engine/physics/Physics.h"
#include "muvex/model/collision/PhysicsUnits.h"
#include "muvex/utils/MathUtils.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/spritehelper.h"

namespace dreskel {

using namespace muvex;
using engine::Vec2;

SelectionAnimal* SelectionAnimal::create(const AnimalDef& definition, CollisionEntity* planet, float angle) {
    auto* animal = autoreleased(new SelectionAnimal(planet, angle));
    nodehelper::set(animal)->init(definition.imagePath)->name(definition.name);
    animal->string_ = spritehelper::newsprite("stringpixel.png")->sy(5)->anchor({0, 0.5f})->getsprite();
    animal->ownScale_ = animal->getScale();
    return animal;
}

void SelectionAnimal::attachToCircle(CollisionWorld* world) {
    setPosition(knot() - Vec2(0, 50));
    world->createRoundBody().setFixedRotation(true).build(this);
    if (!string_->getParent()) planet_->getParent()->addChild(string_);
    planet_->getParent()->addChild(this);
    updateString();

    b2DistanceJointDef string;
    // The joint takes world points in physics units, and its rest length is the distance between
    // them at this moment. The animal must therefore already be placed and have its body.
    string.Initialize(planet_->getBody(), getBody(), toPhysics(knot()), getBody()->GetPosition());
    string.collideConnected = true;
    engine::physics::setSpring(engine::physics::createJoint(world->getWorld(), string), 10, 2);
}

void SelectionAnimal::detachFromCircle() {
    freeBody();  // and the joint with it
    string_->setPosition(knot());
    removeFromParent();
}

void SelectionAnimal::update(float dt) {
    CollisionEntity::update(dt);
    updateString();
}

// Both sizes come from ownScale_ and not from the current scale, so repeated calls don't add up,
// and stopping the running action keeps two scalings from pulling against each other.
void SelectionAnimal::pointOut(bool chosen) {
    stopAllActions();
    actionhelper::newaction()->scaleto(0.15f, chosen ? ownScale_ * 1.3f : ownScale_)->easebackout()->run(this);
}

// The planet's turn is added to the angle of the knot: with a width of 200, a rimAngle_ of 0 and a
// body turned by pi/2, the knot lies 100 from the centre at pi/2.
Vec2 SelectionAnimal::knot() const {
    const float radius = nodehelper::width(planet_) / 2;
    return planet_->getPosition() + Vec2::forAngle(rimAngle_ + planet_->getBody()->GetAngle()) * radius;
}

void SelectionAnimal::updateString() {
    const Vec2 way = getPosition() - knot();
    string_->setPosition(knot());
    // The sprite is anchored at its left end, so it grows from the knot towards the animal: a
    // distance of 50 and a picture 2 wide give a scale of 25.
    string_->setScaleX(way.length() / string_->getContentSize().width);
    string_->setRotation(-MathUtils::fromRad(way.angle()));
}

}  // namespace dreskel
