#pragma once

#include "brunquet/controller/Controller.h"
#include "brunquet/model/Model.h"
#include "brunquet/view/MainLayer.h"
#include "common/app/Mvc.h"

namespace brunquet {

using Mvc = common::Mvc<model::Model, controller::Controller, view::MainLayer>;

}  // namespace brunquet
