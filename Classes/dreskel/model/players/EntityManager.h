#pragma once

#include "dreskel/model/players/Player.h"
#include "engine/base/Containers.h"
#include "muvex/utils/collections/ArrayList.h"

namespace dreskel {

class FingerGuideAction;

// The field of racers: who takes part, in which colour, and which of them the player steers.
class EntityManager : public engine::Ref {
public:
    static constexpr int fingerTagBase = 111;  // plus a racer's id: the tag of its guide

    EntityManager() { resetColors(); }

    void addPlayer(Player* player);  // and gives it a colour; once only
    void removePlayer(Player* player) { players_.eraseObject(player); }
    const engine::RefVector<Player>& getPlayers() const { return players_; }

    void setPlayer(Player* player, bool recolour);
    Player* getPlayer() const { return player_; }  // null before the race

    FingerGuideAction* createFingerAction(Player* player);  // not running yet
    FingerGuideAction* getFingerAction(Player* player);     // null when none runs

    void resetColors();
    engine::ColorRgb popColor();                                // the player's own when all others are taken
    static engine::ColorRgb getColor(const std::string& name);  // white for an unknown name
    Player* getPlayerByColor(const std::string& name) const;    // the first, or null

private:
    engine::RefVector<Player> players_;
    muvex::AtomicRef<Player*> player_;
    muvex::ArrayList<engine::ColorRgb> colorPool_;
    engine::ColorRgb mainColor_;
};

}  // namespace dreskel
