#pragma once

#include "engine/files/KeyValueStore.h"
#include "kavotrine/KVTGameplaySession.h"
#include "pilots/kavotrine/WirePilot.h"
#include "tests/Game.h"

namespace kavotrine {

using State = KVTGameplayController::State;

// Of whichever player's game is running.
inline KVTGameplayModel& game() { return *KVTGameplaySession::getInstance()->getModel(); }
inline KVTGameplayController& flow() { return *KVTGameplaySession::getInstance()->getController(); }
inline wires::Wire& nextWire() { return *game().getLevelSession()->getTopMostWire(); }

inline std::string bannerText() {
    const auto* banner = KVTGameplaySession::getInstance()->getScene()->getBanners().getManager().getCurrent();
    return banner ? banner->getMessage() : "";
}

struct WireGame : GameTest {
    WireGame() : GameTest("kavotrine") {}

    // Up to the menu.
    void startWith(std::initializer_list<std::pair<const char*, int>> stored) {
        ASSERT_TRUE(start());
        for (const auto& [key, value] : stored) engine::KeyValueStore::get().setInt(key, value);
        ASSERT_TRUE(untilShown("menu"));
    }

    // With exactly that score: on its way into a sleeper the pilot may still take a point.
    bool endARunAt(int score) {
        game().setEggsEnabled(false);
        if (!pilot.enterRun() || !pilot.flyTo(score)) return false;
        flow().showGameOver();
        seconds(1.2f);
        return true;
    }

    std::string textOf(const std::string& name) const {
        const auto* label = dynamic_cast<engine::Label*>(find(name));
        return label ? label->getString() : "(not shown)";
    }

    WirePilot pilot{*this};
};

}  // namespace kavotrine
