#pragma once

#include "common/app/GameServices.h"
#include "engine/base/RefPtr.h"

namespace common {

// Owns the model, the controller and the main layer of a game, and is how everything else finds them. It is emptied
// when the game ends. Declaring the three classes is enough for all but `create`:
//
//     class Model; class Controller; class MainLayer;
//     using Mvc = common::Mvc<Model, Controller, MainLayer>;
template <class Model, class Controller, class Layer>
class Mvc {
public:
    // Constructs the three and no more: each game calls their `init` in its own order.
    static void create() {
        if (!layer_.object) GameServices::atEnd(clear);
        clear();
        layer_.hold(new Layer);
        model_.hold(new Model);
        controller_.hold(new Controller);
    }

    // Null before `create` and after the end.
    static Model* model() { return model_.object; }
    static Controller* controller() { return controller_.object; }
    static Layer* layer() { return layer_.object; }

    // The model goes last, and each can still be asked for while its own members go.
    static void clear() {
        controller_.drop();
        layer_.drop();
        model_.drop();
    }

private:
    template <class Part>
    struct Slot {
        Part* object = nullptr;
        engine::RefPtr<engine::Ref> share;

        void hold(Part* fresh) {
            object = fresh;
            share = engine::RefPtr<engine::Ref>::adopt(fresh);
        }
        void drop() {
            share.reset();
            object = nullptr;
        }
    };

    inline static Slot<Model> model_;
    inline static Slot<Controller> controller_;
    inline static Slot<Layer> layer_;
};

}  // namespace common
