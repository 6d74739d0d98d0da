#include "games/GameList.h"

#include "engine/app/Application.h"
#include "games/StageShow.h"
#include "quorvel/Main.h"

#include <algorithm>

namespace games {

namespace {

template <typename Application>
std::unique_ptr<engine::Application> make() {
    return std::make_unique<Application>();
}

}  // namespace

const std::vector<Game>& all() {
    static const std::vector<Game> games = {
        {"quorvel", false, make<quorvel::Main>},
        {"scene", false, make<StageShow>},
    };
    return games;
}

const Game* find(const std::string& name) {
    auto game = std::find_if(all().begin(), all().end(), [&](const Game& one) { return one.name == name; });
    return game == all().end() ? nullptr : &*game;
}

}  // namespace games
