#pragma once

#include "common/app/Mvc.h"
#include "sklenta/controller/Controller.h"
#include "sklenta/model/Model.h"
#include "sklenta/view/MainLayer.h"

namespace sklenta {

using Mvc = common::Mvc<model::Model, controller::Controller, view::MainLayer>;

}  // namespace sklenta
