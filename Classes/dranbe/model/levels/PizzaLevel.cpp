#include "dranbe/model/LevelTable.h"
#include "dranbe/model/level/Level.h"
#include "dranbe/model/machinery/Rigs.h"

namespace dranbe::model {

// A slice of pizza whirls in and stands on its crust.
class PizzaLevel : public Level {
    void handleLevelLoaded() override {
        Obstacle* slice = solid("pizzaSlice");
        makeWobbler(slice, {.density = 0.01f});
        slice->body->ApplyAngularImpulse(20, true);
    }
};

const LevelEntry<PizzaLevel> PIZZA("levelPizza");

}  // namespace dranbe::model
