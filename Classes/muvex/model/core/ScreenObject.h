#pragma once

#include "engine/scene/Sprite.h"
#include "muvex/view/ViewLayerType.h"

#include <functional>

namespace muvex {

class GameplayView;
class ScreenObject;

// Ties a screen object to the session in one chain: object->hook().pos(p).view().updatableAgain().
class ScreenObjectDefinition {
public:
    explicit ScreenObjectDefinition(ScreenObject* object) : object_(object) {}

    // Calls the object's update(dt), or the given function, every frame for as long as the object has
    // a parent. An earlier per-frame call of the object is replaced.
    ScreenObjectDefinition updatable();
    ScreenObjectDefinition updatable(std::function<void(float)> callback);
    ScreenObjectDefinition updatableAgain();  // keeps an earlier one instead

    ScreenObjectDefinition zOrder(int z);
    ScreenObjectDefinition pos(const engine::Vec2& position);
    ScreenObjectDefinition view(ViewLayerType type = viewlayer::WORLD);

private:
    ScreenObject* object_;
};

// The base of everything that lives in a gameplay view: players, obstacles, pickups and effects.
class ScreenObject : public engine::Sprite {
public:
    static ScreenObject* create();
    ~ScreenObject() override;

    void update(float) override {}
    virtual bool hasParent() { return getParent() != nullptr; }
    virtual float getInteractionRadius() { return 0; }  // for objects that can be touched or hit
    virtual ScreenObject* getObject() { return this; }
    virtual void removeFromView();
    virtual void refresh() {}
    virtual ScreenObjectDefinition hook() { return ScreenObjectDefinition(this); }

    // Angles in degrees, clockwise. convertRotationToWorldSpace(0) is the object's rotation on the
    // screen, with that of everything it sits in.
    float convertRotationToWorldSpace(float degrees) const;
    float convertRotationToNodeSpace(float degrees) const;

    // The game keeps these two up to date; neither moves the picture.
    void setAngle(float radians) { angle_ = radians; }  // a direction, such as that of the object's gravity
    float getAngle() const { return angle_; }
    void setWorldRect(const engine::Rect& rect) { worldRect_ = rect; }  // what the object covers of the world
    const engine::Rect& getWorldRect() const { return worldRect_; }

private:
    friend class GameplayView;
    float angle_ = 0;
    engine::Rect worldRect_;
    GameplayView* registeredIn_ = nullptr;  // the view that has to forget the object when it goes
};

}  // namespace muvex
