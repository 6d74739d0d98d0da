/*
 * Maps model things to the nodes that draw them. Sausages have views of their own type in
 * sausages_, while obstacles, forks and spawn points share shown_ and pass through the same
 * private find, show and hide. The pin and the surface have a single slot each, hand_ and handle_,
 * which is why their remove methods take no argument. Calls made through model::Display reach the
 * overrides; the fork and spawn point methods need a WorldView.
 */
#pragma once

#include "dranbe/model/Display.h"
#include "dranbe/model/obstacles/Fork.h"
#include "dranbe/model/obstacles/Obstacle.h"
#include "dranbe/model/sausage/Sausage.h"
#include "dranbe/model/sausage/SausagePin.h"
#include "dranbe/model/sausage/SausageSpawnPoint.h"
#include "dranbe/model/sausage/SausageSurface.h"
#include "dranbe/view/world/SausageView.h"
#include "engine/base/Containers.h"

#include <map>
#include <string>

namespace dranbe::view {

// The half of the stage that draws the level: a node for each of its things, which follows the thing's body.
class WorldView : public model::Display {
public:
    // Holds the model along with its node, so the address that serves as key in shown_ can't pass
    // to another object while the entry lives.
    struct Shown {
        RefPtr<engine::Ref> model;
        RefPtr<Node> node;
    };

    Node* getMainLayer() override;
    Node* getWorldNode() override;
    Node* getBackground() override;

    void addSausagePinToView(model::SausagePin* pin, bool forceLongHand) override;
    void removeSausagePinFromView() override;
    Node* getSausagePinNode() override { return hand_; }
    void addSausageSurfaceToView(model::SausageSurface* surface) override;
    void removeSausageSurfaceFromView() override;
    Node* getSausageSurfaceNode() override { return handle_; }

    void addSausageToView(model::Sausage* sausage) override;
    void removeSausageFromView(model::Sausage* sausage, bool animated) override;
    SausageView* getControllerSausage(const model::Sausage* sausage) const { return sausages_.at(sausage); }
    Node* getSausageContainerNode(model::Sausage* sausage) override;
    void setSausageNodeZOrder(model::Sausage* sausage, int z) override;

    // The default for node is taken from the static type at the call: a call through a
    // model::Display pointer uses what Display declares, not this one.
    void addObstacleToView(model::Obstacle* obstacle, Node* node = nullptr) override;
    void removeObstacleFromView(model::Obstacle* obstacle) override { hide(obstacle); }
    Node* getObstacleNode(model::Obstacle* obstacle) override { return getNode(obstacle); }
    void addForkToView(model::Fork* fork);
    void removeForkFromView(model::Fork* fork) { hide(fork); }
    void addSausageSpawnPointToView(model::SausageSpawnPoint* point);
    void removeSausageSpawnPointFromView(model::SausageSpawnPoint* point);

    // Null for what isn't shown.
    const Shown* getControllerObstacle(const model::Obstacle* obstacle) const { return find(obstacle); }
    // The pointer converts to engine::Ref on its way into find, the same type that show and hide
    // take, so one thing has one key whatever its own type.
    const Shown* getControllerFork(const model::Fork* fork) const { return find(fork); }
    const Shown* getControllerSausageSpawnPoint(const model::SausageSpawnPoint* point) const { return find(point); }

    void createSausageSurfacePuffEffect() override;
    void showPinchEffect(model::Sausage* sausage) override;
    void setSausageOnFire(model::Sausage* sausage) override;
    void freezeSausage(model::Sausage* sausage) override;
    Node* createSpeechBubbleWithImage(const std::string& path) override;
    Node* createSpeechBubbleWithText(const std::string& text) override;

    void setCameraCenter(const Vec2& target) override;
    // A reference to the member: copy it if the old centre is still needed after setCameraCenter.
    const Vec2& getCameraCenter() const { return cameraCenter_; }
    void addB2DebugDrawToView();

private:
    const Shown* find(const engine::Ref* thing) const;
    Node* getNode(const engine::Ref* thing) const;
    void show(engine::Ref* thing, Node* node, int zOrder);
    void hide(const engine::Ref* thing);

    RefPtr<Node> hand_;
    RefPtr<Node> handle_;
    std::map<const engine::Ref*, Shown> shown_;
    // Apart from shown_, because callers of getControllerSausage need the SausageView itself and
    // not a plain Node.
    engine::RefMap<const model::Sausage*, SausageView> sausages_;
    Vec2 cameraCenter_;
};

}  // namespace dranbe::view
