#pragma once

#include "dranbe/model/physics/Physics.h"
#include "dranbe/model/physics/Thing.h"
#include "dranbe/model/sausage/Sausage.h"

namespace dranbe::model {

// The hand. It brings each sausage in from the left, lets it go, and fetches the one that has won.
class SausagePin : public Thing {
public:
    struct Settings {
        Vec2 position;  // where it shows a sausage
        Vec2 hiddenPosition;
        Size sausageSize;
        int zOrder = 0;
        bool allowDoubleLinked = false;
    };

    void init(const Settings& settings);

    void show();  // with a new sausage
    void hide();
    bool isHidden() const;
    bool releaseSausage();  // refused in the first second after `show`

    void changeSausagePosition(Sausage* sausage);  // flies to it, wherever it is carried
    void attachToSausage(Sausage* sausage);

    Sausage* getSausage() const { return sausage_; }
    Sausage* getReleasedSausage() const { return released_; }  // the last that it was asked to let go
    Vec2 getPosition() const { return b2::fromMeters(body->GetPosition()); }
    const Size& getSausageSize() const { return settings_.sausageSize; }
    std::uint64_t getShowStep() const { return showStep_; }
    void setAllowDoubleLinked(bool allow) { settings_.allowDoubleLinked = allow; }
    bool bringsDoubles() const;

private:
    void createPrismaticJoint();
    void spawnSausage();

    Settings settings_;
    b2MouseJoint* mouseJoint_ = nullptr;
    b2Joint* railJoint_ = nullptr;
    b2Joint* sausageJoint_ = nullptr;
    RefPtr<Sausage> sausage_;
    RefPtr<Sausage> released_;
    int spawnCount_ = 0;
    std::uint64_t showStep_ = 0;
};

}  // namespace dranbe::model
