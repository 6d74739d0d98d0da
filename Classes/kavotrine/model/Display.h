#pragma once

#include "engine/scene/Node.h"

namespace wires {
class BirdSkeleton;
}

namespace kavotrine {

// What the model asks of the view, beyond wires/model/Display.h: how the aviator looks, and what flies about with it.
class Display {
public:
    virtual ~Display() = default;

    class Aviator : public engine::Node {
    public:
        virtual wires::BirdSkeleton* getSkeleton() const = 0;

        // Short shapes, each from its beginning. Afterwards the fall shapes the bird again.
        virtual void flap() = 0;
        virtual void bounce() = 0;  // off a trunk
        virtual void cheer() = 0;
        virtual void crash() = 0;  // pressed flat, then head over heels, and dizzy
        virtual void shock() = 0;  // by a live wire: it trembles, wide-eyed
        virtual void comeRound() = 0;
        virtual bool isDizzy() const = 0;  // from the crash on

        // Every frame. Speeds are units a second, downwards; the direction is 1 or -1.
        virtual void follow(float speed, int direction, float dt) = 0;
    };

    virtual Aviator* createAviator() = 0;
    virtual void dress(wires::BirdSkeleton* figure) = 0;  // as the aviator, held still

    // Each leaves its parent by itself. What is thrown by so many units then sails down, rocking.
    virtual void puff(engine::Node* parent, const engine::Vec2& at, float width) = 0;   // where a wing strikes the air
    virtual void flash(engine::Node* parent, const engine::Vec2& at, float width) = 0;  // where something is hit
    virtual void leaf(engine::Node* parent, const engine::Vec2& at, const engine::Vec2& push) = 0;
    virtual void feather(engine::Node* parent, const engine::Vec2& at, const engine::Vec2& push) = 0;
};

Display& display();  // which the running model was handed

}  // namespace kavotrine
