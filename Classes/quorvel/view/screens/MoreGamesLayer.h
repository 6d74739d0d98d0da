#pragma once

#include "engine/base/Containers.h"
#include "engine/ui/ListView.h"
#include "quorvel/view/screens/options/QRVGameplayLayer.h"

namespace quorvel {

// Other games of the same makers, from a list that a server keeps.
class MoreGamesLayer : public QRVGameplayLayer {
public:
    ~MoreGamesLayer() override;
    bool init() override;

    // Adds a box for a game at the top of the list and asks for its picture, which is shown over the scene.
    void loadAndAddGameDefinition(const std::string& imageUrl, const std::string& name);
    static void addLoadingAnimation(engine::Node* box);  // a bar that grows and folds until the box is gone

    // What the server has sent: a list of games. Anything else adds nothing.
    void onHttpRequestCompleted(const std::string& answer);
    void onGameImageRequestCompleted(engine::Node* picture);

private:
    void addList();
    void askForGames();

    engine::ListView* list_ = nullptr;  // a child
    engine::RefVector<Node> pictures_;  // on the scene; they go with this layer
};

}  // namespace quorvel
