#pragma once

#include "common/app/Mvc.h"
#include "jumbrel/model/Model.h"
#include "simulation/controller/Controller.h"

namespace jumbrel {

using Mvc = common::Mvc<model::Model, simulation::Controller, common::WorldLayer>;

}  // namespace jumbrel
