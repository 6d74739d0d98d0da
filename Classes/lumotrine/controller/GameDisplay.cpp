/*
 * Passes the model's wishes on to the running session: the level and its completion to the
 * controller, all that is seen to the scene. The object has no state and looks the session up on
 * each call, so it never holds on to an old one.
 */
#include "lumotrine/controller/GameDisplay.h"

#include "lumotrine/KVTGameplaySession.h"
#include "lumotrine/model/Running.h"

namespace lumotrine {

namespace {

KVTGameplaySession& session() { return *KVTGameplaySession::getInstance(); }

struct GameDisplay : Display {
    int levelIndex() override { return session().getController()->getLevelIndex(); }
    void showLevelComplete() override { session().getController()->showLevelComplete(); }

    void setEnergyLevel(float level) override { session().getScene()->setEnergyLevel(level); }
    void setFingerVisible(bool visible) override { session().getScene()->setFingerVisible(visible); }
    void addAffirmationLabel(int points, const engine::Vec2& position) override {
        session().getScene()->addAffirmationLabel(points, position);
    }
    void flash() override { session().getScene()->flash(); }
    void endPraise() override { session().getScene()->endPraise(); }
    void showSkinBanner(const std::string& picture) override { session().getScene()->showSkinBanner(picture); }
};

}  // namespace

KVTGameplayModel& running::model() { return *session().getModel(); }
// Goes through the model, so it may be used only after the controller's equip has handed the model
// its display.
Display& display() { return running::model().getDisplay(); }

std::unique_ptr<Display> createDisplay() { return std::make_unique<GameDisplay>(); }

}  // namespace lumotrine
