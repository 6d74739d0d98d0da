#include "lumotrine/controller/GameDisplay.h"

#include "lumotrine/KVTGameplaySession.h"
#include "lumotrine/model/Running.h"

namespace lumotrine {

namespace {

KVTGameplaySession& running() { return *KVTGameplaySession::getInstance(); }

struct GameDisplay : Display {
    int levelIndex() override { return running().getController()->getLevelIndex(); }
    void showLevelComplete() override { running().getController()->showLevelComplete(); }

    void setEnergyLevel(float level) override { running().getScene()->setEnergyLevel(level); }
    void setFingerVisible(bool visible) override { running().getScene()->setFingerVisible(visible); }
    void addAffirmationLabel(int points, const engine::Vec2& position) override {
        running().getScene()->addAffirmationLabel(points, position);
    }
    void flash() override { running().getScene()->flash(); }
    common::modal::NotificationRequest* showSkinBanner(const std::string& picture) override {
        return running().getScene()->showSkinBanner(picture);
    }
};

}  // namespace

KVTGameplayModel& model() { return *running().getModel(); }
Display& display() { return model().getDisplay(); }

std::unique_ptr<Display> createDisplay() { return std::make_unique<GameDisplay>(); }

}  // namespace lumotrine
