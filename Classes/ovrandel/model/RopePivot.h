#pragma once

#include "engine/scene/Node.h"

namespace ovrandel::model {

// A yellow peg.
class RopePivot : public engine::Ref {
public:
    static RopePivot* create(engine::Node* layer, const engine::Vec2& position, float radius);  // and shows it

    void setPosition(const engine::Vec2& position) { sprite_->setPosition(position); }
    const engine::Vec2& getPosition() const { return sprite_->getPosition(); }
    void setRadius(float radius);  // to the middle of a rope that lies around it
    float getRadius() const { return radius_; }

private:
    engine::RefPtr<engine::Node> sprite_;
    float radius_ = 0;
};

}  // namespace ovrandel::model
