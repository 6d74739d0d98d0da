#pragma once

#include "muvex/model/collision/CollisionWorld.h"
#include "muvex/model/core/loop/MainGameLoop.h"
#include "muvex/model/entities/CollisionEntity.h"
#include "shapes/constellation/Connection.h"

#include <vector>

namespace shapes {

// A backdrop: two figures of linked stars drift across a blue sky, each nearly rigid, nudged now and then.
class ConstellationNode : public engine::Node {
public:
    static ConstellationNode* create();

    // A star at each point, after the figure was scaled to this width and moved to this centre.
    void addConstellation(std::vector<engine::Vec2> points, const engine::Vec2& center, float width);
    void addConnection(int i, int j);  // stars count on from figure to figure

    const engine::RefVector<muvex::CollisionEntity>& getStars() const { return stars_; }
    const std::vector<Connection>& getConnections() const { return connections_; }

    void update(float dt) override;

private:
    bool init() override;
    void pushAStar();

    engine::RefPtr<muvex::CollisionWorld> collisionWorld_;
    engine::RefPtr<muvex::MainGameLoop> gameLoop_;
    engine::Node* sky_ = nullptr;  // a child
    engine::RefVector<muvex::CollisionEntity> stars_;
    std::vector<Connection> connections_;
};

}  // namespace shapes
