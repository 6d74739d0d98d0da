#pragma once

#include "pilots/cockpit/Player.h"
#include "tests/wires/ChallengeServer.h"
#include "wires/model/GameplayModel.h"
#include "wires/model/Running.h"

#include <fstream>

inline wires::challenge::Manager& challenges() { return *wires::running::model().getChallengeManager(); }

// The test of a game whose player has the address of a server on this machine.
template <class Game>
struct WithChallengeServer : Game {
    WithChallengeServer() { connect(*this); }

    void connect(pilots::Player& player) {
        std::ofstream(player.settings.store + "/services.txt") << "services\n-ChallengeHost " << server.host() << "\n";
    }

    // Behind a game over, until the client's next time has come and it has its answer.
    static void exchange(pilots::Player& player, const std::function<bool()>& done) {
        const auto isBusy = [] { return challenges().getUpload().isBusy() || challenges().getDownload().isBusy(); };
        // The other side's request may come first, and the minute after it must not pass by the wall clock.
        for (int request = 0; request < 4 && !done(); ++request) {
            player.until([&] { return done() || isBusy(); }, 70);
            ChallengeServer::waitUntil(player.run(), [&] { return done() || !isBusy(); });
        }
        ASSERT_TRUE(done());
    }
    static bool isUploaded() { return !challenges().getUpload().getPending() && !challenges().getUpload().isBusy(); }
    static bool hasRival() { return !challenges().getDownload().getGameData().empty(); }

    std::vector<std::string> uploadsTo(const std::string& path) {
        std::vector<std::string> bodies;
        for (const auto& request : server.requests()) {
            if (request.line == "PUT " + path) bodies.push_back(request.body);
        }
        return bodies;
    }

    ChallengeServer server;
};
