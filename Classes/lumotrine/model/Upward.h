#pragma once

#include "engine/math/Vec2.h"

#include <string>

namespace lumotrine {

class KVTGameplayModel;

KVTGameplayModel& model();  // of the running session

// What the model asks of the view and the controller, beyond wires/model/Upward.h.
namespace upward {

int levelIndex();
void showLevelComplete();

void setEnergyLevel(float level);
void setFingerVisible(bool visible);
void addAffirmationLabel(int points, const engine::Vec2& position);
void flash();
void showSkinBanner(const std::string& picture);

}  // namespace upward

}  // namespace lumotrine
