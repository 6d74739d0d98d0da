#pragma once

#include "vashtel/view/menu/OfferedModes.h"
#include "vashtel/view/screens/CircleDimLayer.h"

namespace vashtel {

// The ways to play, one below the other over the dimmed menu. A locked one lies on a bar that fills with the player's
// coins, and that buys it. A tap beside them closes the list.
class GameModeSelection : public CircleDimLayer {
public:
    static GameModeSelection* create(std::function<void(GameMode)> onChosen);
    bool init() override;

private:
    void addArrowBand();
    Node* addButton(const OfferedMode& mode, float y, float delay);  // gives its row
    void addPurchaseBar(const OfferedMode& mode, Node* button, float delay);
    void unlock(GameMode mode, Node* button);
    void addHelperButtons(GameMode mode, Node* button);

    std::function<void(GameMode)> onChosen_;
    Node* page_ = nullptr;  // a child
};

}  // namespace vashtel
