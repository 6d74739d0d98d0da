#pragma once

#include "engine/scene/Sprite.h"
#include "muvex/model/state/GameplayBootstrapObject.h"
#include "muvex/model/state/ReloadableStateObject.h"
#include "muvex/view/ViewLayerType.h"

#include <map>

namespace muvex {

class ScreenObject;
class ViewLayer;
class WorldViewLayer;

class View : public engine::Sprite, public ReloadableStateObject {
public:
    bool init() override;
};

// The node under which a session's game objects are shown. It knows in which of its layers every
// object is.
class GameplayView : public View, public GameplayBootstrapObject {
public:
    ~GameplayView() override;
    bool init() override;         // makes the three standard layers
    void bootstrap() override;    // initialises the view and puts it into the session's scene
    void reloadState() override;  // removes every object

    ViewLayer* getLayer(ViewLayerType type) const;  // null when there is none
    WorldViewLayer* getWorldLayer() const { return worldLayer_; }

    // Adding needs a layer of that type.
    void addScreenObject(ScreenObject* object, ViewLayerType type);
    void removeScreenObject(ScreenObject* object);     // also stops its actions
    bool tryRemoveScreenObject(ScreenObject* object);  // false when it is not in the view
    ViewLayerType getViewLayerType(ScreenObject* object) const;

    // Moves an object to another layer; place and rotation on the screen stay.
    virtual void switchViewLayer(ScreenObject* object, ViewLayerType type);

protected:
    // Makes, registers and shows the layer of a type; games override it for layers of their own kinds.
    virtual ViewLayer* createLayer(ViewLayerType type);
    // For layers that a game makes itself: the view then finds objects a place in them.
    void registerLayer(ViewLayerType type, ViewLayer* layer);

    WorldViewLayer* worldLayer_ = nullptr;  // layer 2, when it is a world layer
    ViewLayer* centredLayer_ = nullptr;     // layer 0

private:
    friend class ScreenObject;
    void forget(ScreenObject* object);

    std::map<ScreenObject*, ViewLayerType> types_;
    std::map<ViewLayerType, ViewLayer*> layers_;
};

}  // namespace muvex
