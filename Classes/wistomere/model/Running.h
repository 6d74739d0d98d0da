#pragma once

namespace wistomere {

class WTMGameplayModel;

// Of the running game, beside display() and stage().
namespace running {

WTMGameplayModel& model();

}  // namespace running

}  // namespace wistomere
