#pragma once

#include "common/app/Mvc.h"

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

using Mvc = common::Mvc<model::Model, controller::Controller, view::MainLayer>;

}  // namespace dranbe
