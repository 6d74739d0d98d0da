#pragma once

#include "engine/net/HttpClient.h"
#include "vashtel/view/Dress.h"

namespace vashtel {

// Pictures of our other games, from the server named "GamesHost". It rolls in over the credits with its first row, and
// stays unseen without a server, without an answer, or when its page has been left meanwhile.
class MoreGamesLayer : public engine::Layer {
public:
    static MoreGamesLayer* create(std::function<bool()> isPageOpen);
    virtual bool onBackButton() { return isTouchEnabled(); }
    virtual void tryFetchGames();  // once it has a parent; does nothing while another layer waits for the list

private:
    void onHttpRequestCompleted(engine::HttpResponse* response);
    static void onGameImageRequestCompleted(Node* picture, Node* row);
    void rollIn();
    void loadAndAddGameDefinition(const std::string& imageUrl, const std::string& name);

    std::function<bool()> isPageOpen_;
    int gameCount_ = 0;  // also those that can't be shown: they leave a gap
    int rowCount_ = 0;
};

}  // namespace vashtel
