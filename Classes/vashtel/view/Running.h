/*
 * Gives view code the scene, view and camera, with forward declarations in place of includes.
 */
#pragma once

#include "vashtel/model/Running.h"

namespace vashtel {

class VSHGameplayCamera;
class VSHGameplayScene;
class VSHGameplayView;

namespace running {

VSHGameplayScene* scene();
VSHGameplayView* view();
VSHGameplayCamera* camera();

}  // namespace running

}  // namespace vashtel
