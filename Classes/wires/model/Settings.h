#pragma once

#include "engine/math/Color.h"
#include "engine/math/Vec2.h"
#include "wires/model/LevelType.h"

#include <array>
#include <optional>
#include <string>
#include <vector>

namespace wires {

// The numbers and names in which the games on wires differ. The defaults are those of the bird that hops; what differs
// in behaviour is a virtual function of the class that it belongs to.
struct Settings {
    std::string font = "GameSans-Light";
    std::vector<std::string> languages{"fr", "en"};

    // A ghost moves by these, too.
    struct Player {
        float gravity = 20;         // metres a second squared, along the path
        float hopStrength = 25000;  // times the hop force ratio: units a second, against the path
        float boostPerHop = 0;      // what a quick hop adds to the SpeedBoost
        int bubbleZOrder = 50;      // the player stands at 300
    } player;

    std::string ghostPicture = "test/simpleBird.png";

    struct Path {
        float blockSpacing = 80;  // units
        std::array<std::string, LEVEL_TYPE_COUNT> blocks{"pathBlock.png", "pathBlockRainyCity.png",
                                                         "pathBlockAsian.png"};
        bool hasEggs = true;
        bool eggIsShot = false;  // a dropped egg gets a speed, not just a push
    } path;

    struct Chain {
        engine::ColorRgb color{125, 107, 104};
        float angularDamping = 0;
        std::optional<float> jointLimit;  // degrees to either side between two links; none: they turn freely
        float fadeSeconds = 0.75f;
        float sparkleChance = 0.25f;       // when it parts
        bool lastBirdCountsTwice = false;  // in the search for the gap
    } chain;

    // Those who sit on the wires.
    struct Sitters {
        float density = 0.005f;
        float lift = 1.3f;  // from the link to their middle, in radii
    } sitters;

    struct Sky {
        std::string night = "bg/sky5.png";  // empty: the owls get a sky of the day
        engine::Vec2 rainSource{0, 1};      // fractions of the screen
    } sky;

    struct Screens {
        std::string menuButton = "menuButton.png";
        bool playButtonGives = true;       // when it is pressed, like a pillow
        float pauseTitleDrop = 55;         // units below the top; the score stands at about 96
        std::string rarelyKey = "rarely";  // the text at the left end of the challenge slider
    } screens;

    std::string challengePath;  // on the server "ChallengeHost"; empty: the game has no challenges

    int worldsPerRecord = 2;  // that one run can open

    // Keys in the store.
    std::string tutorialKey;
    std::string eggHintKey;
};

}  // namespace wires
