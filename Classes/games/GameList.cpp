/*
 * Collects the games in one list and works out how each is run. Entry objects fill the list, all()
 * and find() read it, and runSettings turns one item into window settings and asset folders.
 */
#include "games/GameList.h"

#include <algorithm>
#include <filesystem>

namespace games {

namespace {

constexpr const char* LAUNCHED = "quorvel";

// The static is made at the first call, so an Entry built during program start finds it ready,
// whichever source file comes first.
std::vector<Game>& entered() {
    static std::vector<Game> games;
    return games;
}

}  // namespace

engine::Run::Settings Game::runSettings() const {
    engine::Run::Settings settings;
    if (landscape) std::swap(settings.width, settings.height);
    settings.title = title;
    // An empty title is made from the name, "hasprel" becoming "Hasprel"; the name itself must not
    // be empty.
    if (title.empty()) settings.title = static_cast<char>(std::toupper(name[0])) + name.substr(1);

    // Beside the folder of this build: build/play/bin/host, build/assets.
    const auto assets = std::filesystem::canonical("/proc/self/exe").parent_path() / "../../assets";
    // From the special to the general: the game's own folder, its further roots, the shared one,
    // then the root of all.
    settings.assets = {assets / name};
    for (const auto& root : furtherRoots) settings.assets.push_back(assets / root);
    settings.assets.insert(settings.assets.end(), {assets / "shared", assets});
    return settings;
}

Entry::Entry(Game game) {
    entered().push_back(std::move(game));
    // false sorts before true, so the launched game comes first. Adding and sorting move the
    // items, so a pointer from find() holds only until the next Entry.
    std::ranges::sort(entered(), {}, [](const Game& one) { return std::pair(one.name != LAUNCHED, one.name); });
}

const std::vector<Game>& all() { return entered(); }

const Game* find(const std::string& name) {
    auto game = std::ranges::find(all(), name, &Game::name);
    return game == all().end() ? nullptr : &*game;
}

}  // namespace games
