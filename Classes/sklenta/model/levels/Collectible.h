#pragma once

#include "common/physics/OwnedBody.h"
#include "muvex/model/core/grid/ActiveGrid.h"

namespace sklenta::model {

class Level;

// A coin on the road.
class Collectible : public engine::Ref, public muvex::grid::active::Object {
public:
    static constexpr float RADIUS = 15;

    static Collectible* create(Level* level, const engine::Vec2& centre);

    void setActive(bool active) override;
    void destroyBody() { body_.destroy(); }

    b2Body* getBody() const { return body_; }  // null once it has been taken
    Level* getLevel() const { return level_; }

private:
    void createBody(const b2Vec2& position, float radius);

    Level* level_ = nullptr;
    common::OwnedBody body_;
};

}  // namespace sklenta::model
