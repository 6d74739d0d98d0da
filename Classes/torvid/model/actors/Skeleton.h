#pragma once

#include "engine/skeleton/SkeletonNode.h"
#include "simulation/model/Image.h"

#include <functional>
#include <vector>

namespace torvid::model {

// The figure of a guest or of the bartender: it blinks, wears colours and carries things.
class Skeleton : public engine::Ref {
public:
    static Skeleton* create(const std::string& name);  // of its files in "skeleton"; null when they can't be read
    ~Skeleton() override { destroy(); }

    engine::SkeletonNode* getNode() const { return node_; }  // as large as the figure at rest
    void setAnimation(const std::string& name) { node_->setAnimation(name, true); }

    // A slot that the figure doesn't have changes nothing.
    void createEyeBlinking(const std::string& slotName);
    void setSlotColor(const engine::ColorRgbaF& color, const std::string& pattern);  // matches a slot's whole name
    void attachImageToBone(engine::Node* image, const std::string& slotName);
    void detachImageFromBone(engine::Node* image);  // it stays where it is

    void addDestroyCallback(std::function<void()> callback) { destroyCallbacks_.push_back(std::move(callback)); }
    void destroy();  // calls each of them once

private:
    engine::RefPtr<engine::SkeletonNode> node_;
    // Never shown. The blinking runs on it, because a timeline ends all actions of the node that it takes over.
    engine::RefPtr<engine::Node> eyelids_ = engine::Node::create();
    std::vector<std::function<void()>> destroyCallbacks_;
};

}  // namespace torvid::model
