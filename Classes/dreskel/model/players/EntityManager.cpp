/*
 * Hands a racer a colour when it joins, keeps one racer apart as the player's own, and ties racers
 * to their guides by tag. The pool starts with four colours and shrinks with each draw until
 * resetColors() refills it. Blue, the main colour, stays out of the pool for setPlayer() to give.
 */
#include "dreskel/model/players/EntityManager.h"

#include "dreskel/model/guides/FingerGuideAction.h"
#include "muvex/model/actions/GameActionManager.h"
#include "muvex/model/state/GameplaySession.h"

#include <cstdlib>

namespace dreskel {

using engine::ColorRgb;

namespace {

constexpr std::pair<std::string_view, ColorRgb> RACER_COLORS[] = {
    {"red", {238, 53, 81}},     {"blue", {17, 167, 252}},  {"orange", {255, 134, 56}},
    {"yellow", {242, 240, 21}}, {"green", {135, 209, 43}}, {"purple", {133, 30, 125}},
};

}  // namespace

void EntityManager::addPlayer(Player* player) {
    if (players_.contains(player)) return;
    players_.pushBack(player);
    player->setPlayerColor(popColor());
}

void EntityManager::setPlayer(Player* player, bool recolour) {
    player_ = player;
    if (recolour) player->setPlayerColor(mainColor_);
}

FingerGuideAction* EntityManager::createFingerAction(Player* player) {
    auto* guide = muvex::autoreleased(new FingerGuideAction);
    guide->setPlayer(player);
    // Racer 3 gets tag 114, the same sum that getFingerAction() looks up, so the two must change
    // together.
    guide->tag(fingerTagBase + player->getId());
    return guide;
}

FingerGuideAction* EntityManager::getFingerAction(Player* player) {
    auto* actions = muvex::GameplaySession::getInstance()->getActionManager();
    return dynamic_cast<FingerGuideAction*>(actions->getActionByTag(fingerTagBase + player->getId()));
}

void EntityManager::resetColors() {
    mainColor_ = getColor("blue");
    colorPool_ = {getColor("green"), getColor("yellow"), getColor("orange"), getColor("red")};
}

ColorRgb EntityManager::popColor() {
    if (colorPool_.empty()) return mainColor_;
    // With four colours left, a random 10 gives 10 % 4 = 2, the third. An empty pool has returned
    // above, as a remainder by zero is undefined.
    const auto drawn = colorPool_.begin() + std::rand() % std::ssize(colorPool_);
    // Copied first, since erase() makes the iterator invalid.
    const ColorRgb color = *drawn;
    colorPool_.erase(drawn);
    return color;
}

ColorRgb EntityManager::getColor(const std::string& name) {
    for (const auto& [known, color] : RACER_COLORS) {
        if (known == name) return color;
    }
    return ColorRgb::WHITE;
}

Player* EntityManager::getPlayerByColor(const std::string& name) const {
    for (Player* player : players_) {
        if (player->getPlayerColor() == getColor(name)) return player;
    }
    return nullptr;
}

}  // namespace dreskel
