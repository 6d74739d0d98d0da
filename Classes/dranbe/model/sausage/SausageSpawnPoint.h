#pragma once

#include "dranbe/model/physics/Physics.h"

namespace dranbe::model {

class Sausage;

// A hole that shoots sausages.
class SausageSpawnPoint : public engine::Ref {
public:
    static SausageSpawnPoint* create(const b2Vec2& position, float angleRadians, float sausageRadius);

    Sausage* spawn();  // whoever asks for it keeps it and destroys it
    const b2Vec2& getPosition() const { return position_; }
    float getAngleRadians() const { return angle_; }

private:
    b2Vec2 position_{0, 0};
    float angle_ = 0;
    float sausageRadius_ = 0;  // points
};

}  // namespace dranbe::model
