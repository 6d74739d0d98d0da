/*
 * Offers free functions that pass calls on to the controller, scene or model of the running
 * session, so that callers need to know none of these types' whereabouts. Each looks the session
 * up anew, so they may be called only while one exists.
 */
#include "lumotrine/model/Upward.h"

#include "lumotrine/KVTGameplaySession.h"

namespace lumotrine {

namespace {

KVTGameplaySession& running() { return *KVTGameplaySession::getInstance(); }

}  // namespace

KVTGameplayModel& model() { return *running().getModel(); }

namespace upward {

int levelIndex() { return running().getController()->getLevelIndex(); }
void showLevelComplete() { running().getController()->showLevelComplete(); }

void setEnergyLevel(float level) { running().getScene()->setEnergyLevel(level); }
void setFingerVisible(bool visible) { running().getScene()->setFingerVisible(visible); }
void addAffirmationLabel(int points, const engine::Vec2& position) {
    running().getScene()->addAffirmationLabel(points, position);
}
void flash() { running().getScene()->flash(); }
void showSkinBanner(const std::string& picture) { running().getScene()->showSkinBanner(picture); }

}  // namespace upward

}  // namespace lumotrine
