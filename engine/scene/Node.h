#pragma once

#include "engine/base/Containers.h"
#include "engine/frame/Action.h"
#include "engine/frame/Current.h"
#include "engine/math/Affine.h"
#include "engine/math/Color.h"

#include <cstdint>
#include <functional>
#include <memory>
#include <string>

namespace engine {

class Camera;
class ProgramState;
class Renderer;
class Scene;

// Something on the stage: it has a place in its parent, may carry children and can be moved, turned, tinted
// and animated. A node that is only constructed is harmless: it can be added, given children and listeners,
// and initialised later; init() then keeps what it has. Lengths are units with y up, angles degrees clockwise,
// opacity 0 to 255. Numbers that aren't finite are refused with an error line.
class Node : public Ref {
public:
    static constexpr int NO_TAG = -1;

    static Node* create();
    Node();
    ~Node() override;
    virtual bool init();

    // Place. The anchor is a fraction of the content size; it lies at the position, and the node turns and
    // grows about it.
    virtual void setPosition(const Vec2& position);
    void setPosition(float x, float y) { setPosition(Vec2(x, y)); }
    void setPositionX(float x) { setPosition(Vec2(x, position_.y)); }
    void setPositionY(float y) { setPosition(Vec2(position_.x, y)); }
    const Vec2& getPosition() const { return position_; }
    float getPositionX() const { return position_.x; }
    float getPositionY() const { return position_.y; }
    virtual void setAnchorPoint(const Vec2& anchor);
    const Vec2& getAnchorPoint() const { return anchor_; }
    Vec2 getAnchorPointInPoints() const { return anchor_ * Vec2(contentSize_); }
    virtual void setContentSize(const Size& size);
    const Size& getContentSize() const { return contentSize_; }
    // Layers and scenes lie with their lower-left corner at the position; their anchor is only the pivot.
    void setCornerPlaced(bool cornerPlaced);
    bool isCornerPlaced() const { return cornerPlaced_; }

    virtual void setScale(float scale) { setScale(scale, scale); }
    virtual void setScale(float x, float y);
    virtual void setScaleX(float x) { setScale(x, scale_.y); }
    virtual void setScaleY(float y) { setScale(scale_.x, y); }
    float getScale() const { return scale_.x; }  // the uniform scale; x when they differ
    float getScaleX() const { return scale_.x; }
    float getScaleY() const { return scale_.y; }
    virtual void setRotation(float degrees);
    float getRotation() const { return rotation_; }
    virtual void setSkewX(float degrees);
    virtual void setSkewY(float degrees);
    float getSkewX() const { return skew_.x; }
    float getSkewY() const { return skew_.y; }
    // Out of the flat plane: seen by tilted cameras, and by moves and turns in three axes.
    void setPositionZ(float z);
    float getPositionZ() const;
    void setRotation3D(const Vec3& degrees);  // z is the ordinary rotation
    Vec3 getRotation3D() const;
    Rect getBoundingBox() const;  // in the parent's space

    // Points between this node's space, its parent's and the world's. "AR": measured from the anchor.
    Mat4 getNodeToParentTransform() const;
    Mat4 getNodeToWorldTransform() const;
    Vec2 convertToWorldSpace(const Vec2& point) const;
    Vec2 convertToNodeSpace(const Vec2& point) const;
    Vec2 convertToWorldSpaceAR(const Vec2& point) const;
    Vec2 convertToNodeSpaceAR(const Vec2& point) const;

    virtual void setVisible(bool visible) { visible_ = visible; }
    bool isVisible() const { return visible_; }

    // Colour and opacity of its own, and what is shown after those of the ancestors whose cascade is on.
    virtual void setColor(const ColorRgb& color);
    const ColorRgb& getColor() const { return color_; }
    const ColorRgb& getDisplayedColor() const { return displayedColor_; }
    virtual void setOpacity(int opacity);  // 0 to 255, clamped
    int getOpacity() const { return opacity_; }
    int getDisplayedOpacity() const { return displayedOpacity_; }
    void setCascadeColorEnabled(bool on);
    bool isCascadeColorEnabled() const { return cascadeColor_; }
    void setCascadeOpacityEnabled(bool on);
    bool isCascadeOpacityEnabled() const { return cascadeOpacity_; }

    // Children are drawn by local z, equal ones in order of arrival; those below 0 before the node's own picture.
    virtual void addChild(Node* child) { addChild(child, child ? child->getLocalZOrder() : 0); }
    virtual void addChild(Node* child, int z);
    virtual void addChild(Node* child, int z, int tag);
    virtual void addChild(Node* child, int z, const std::string& name);
    // With clean-up the child's actions and schedules end, and those of all below it; without, they sleep until
    // it comes back. Its listeners stay with it in either case.
    virtual void removeChild(Node* child, bool cleanup = true);
    void removeChildByName(const std::string& name, bool cleanup = true);
    virtual void removeAllChildren(bool cleanup = true);
    void removeFromParent(bool cleanup = true);
    virtual void reorderChild(Node* child, int z);                    // always makes it the latest arrival at that z
    const RefVector<Node>& getChildren() const { return children_; }  // in draw order
    std::size_t getChildrenCount() const { return children_.size(); }
    Node* getChildByTag(int tag) const;
    Node* getChildByName(const std::string& name) const;
    Node* getParent() const { return parent_; }
    Scene* getScene() const;  // null when it isn't below one

    virtual void setLocalZOrder(int z);
    int getLocalZOrder() const { return zOrder_; }
    void setZOrder(int z) { setLocalZOrder(z); }
    void setGlobalZOrder(float z);  // a note only: drawing goes by the local one
    float getGlobalZOrder() const;
    void setCameraMask(unsigned short mask, bool withChildren = true);
    unsigned short getCameraMask() const { return cameraMask_; }

    void setTag(int tag) { tag_ = tag; }
    int getTag() const { return tag_; }
    void setName(const std::string& name);
    const std::string& getName() const;
    void setUserObject(Ref* object);  // retained
    Ref* getUserObject() const;

    // Actions.
    Action* runAction(Action* action);  // gives the action back
    void stopAction(Action* action);
    void stopActionByTag(int tag);
    void stopAllActions();
    Action* getActionByTag(int tag) const;
    std::size_t getNumberOfRunningActions() const;

    // Functions called while the node is on stage.
    void scheduleUpdate(int priority = 0);  // calls update(dt) every frame; twice is the same as once
    void unscheduleUpdate();
    void schedule(const std::string& key, float interval, std::function<void(float)> callback, int repeat = 0x7fffffff,
                  float delay = 0);
    void schedule(const std::string& key, std::function<void(float)> callback) {
        schedule(key, 0, std::move(callback));
    }
    void scheduleOnce(const std::string& key, float delay, std::function<void(float)> callback);
    void unschedule(const std::string& key);
    bool isScheduled(const std::string& key) const;
    void unscheduleAll();

    // Stops its actions, schedules and the listeners that it has at this moment; children go on.
    virtual void pause();
    virtual void resume();
    virtual void cleanup();  // ends all actions and schedules, also of the children

    // The scheduler and action manager that this node uses: at first those current when it was constructed.
    void setScheduler(Scheduler* scheduler);
    Scheduler* getScheduler() const { return scheduler_; }
    void setActionManager(ActionManager* manager);
    ActionManager* getActionManager() const { return actionManager_; }

    void setProgramState(ProgramState* state);
    ProgramState* getProgramState() const;

    // Hooks.
    virtual void update(float) {}
    virtual void onEnter();
    virtual void onExit();
    virtual void onEnterTransitionDidFinish();  // after entering a running scene, or when the scene's entry ends
    virtual void onDisplayedColorChanged() {}
    virtual void draw(Renderer*, const Mat4&, std::uint32_t) {}
    virtual void visit(Renderer* renderer, const Mat4& parentTransform, std::uint32_t parentFlags);
    void visit();  // by hand, as into a render texture: draws whatever the camera masks say
    bool isRunning() const { return running_; }  // on stage

protected:
    // Takes the displayed colour and opacity anew from the own ones and the parent's.
    void updateDisplayedColors();
    // True, with an error line, for what is no finite number.
    bool refuses(float value, const char* what) const;

private:
    struct Extras;  // what few nodes have

    const Affine& localTransform() const;
    Affine worldTransform() const;
    void adopt(Node* child, int z);
    void place(RefPtr<Node> child);
    void sleep();
    void wake();
    bool hasScheduler();
    Extras& extras();

    Vec2 position_;
    Vec2 anchor_;
    Size contentSize_;
    Vec2 scale_{1, 1};
    Vec2 skew_;
    float rotation_ = 0;
    mutable Affine local_;
    mutable bool shapeChanged_ : 1 = false;  // a to d of local_ are out of date
    mutable bool placeChanged_ : 1 = false;  // tx and ty are
    bool visible_ : 1 = true;
    bool running_ : 1 = false;
    bool entered_ : 1 = false;  // the entry has finished
    bool cornerPlaced_ : 1 = false;
    bool spatial_ : 1 = false;  // has a depth or a tilt
    bool cascadeColor_ : 1 = false;
    bool cascadeOpacity_ : 1 = false;
    std::uint8_t opacity_ = 255;
    std::uint8_t displayedOpacity_ = 255;
    ColorRgb color_{255, 255, 255};
    ColorRgb displayedColor_{255, 255, 255};
    unsigned short cameraMask_ = 1;
    int zOrder_ = 0;
    int tag_ = NO_TAG;
    Node* parent_ = nullptr;
    RefVector<Node> children_;
    RefPtr<Scheduler> scheduler_;
    RefPtr<ActionManager> actionManager_;
    std::unique_ptr<Extras> extras_;
};

// Ends the `create` of a node or an action: null when its init has failed.
template <typename T>
T* created(T* object, bool initialised) {
    if (initialised) return autoreleased(object);
    object->release();
    return nullptr;
}

}  // namespace engine
