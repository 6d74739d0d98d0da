#pragma once

#include "common/app/Mvc.h"

namespace engine {
class Node;
}

namespace dranbe {

namespace model {
class Model;
}
namespace view {
class MainLayer;
}
namespace controller {
class Controller;
}

struct Mvc : common::Mvc<model::Model, controller::Controller, view::MainLayer> {
    static void init(engine::Node* scene);  // makes the three, and opens the latest level there
};

}  // namespace dranbe
