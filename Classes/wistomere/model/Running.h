#pragma once

namespace wistomere {

class WTMGameplayModel;

WTMGameplayModel& model();  // of the running game

}  // namespace wistomere
