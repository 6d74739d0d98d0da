/*
 * Fetches a list of games and shows a row for each one that comes with a picture address.
 * tryFetchGames sends the request; its answer sets gameCount_ and then adds the rows, the first of
 * which gives the layer its size and rolls it in. A row appears with a loading animation and sends
 * its own request for the picture that replaces it. The layer needs a parent by the time the
 * answer arrives, as rollIn places it there.
 */
#include "vashtel/view/menu/MoreGamesLayer.h"

#include "common/services/ServiceSettings.h"
#include "common/view/screens/Arrival.h"
#include "engine/base/Log.h"
#include "muvex/controller/input/BackKey.h"
#include "muvex/utils/json.h"
#include "muvex/utils/network/networkhelper.h"
#include "muvex/view/widgets/LoadingAnimation.h"

#include <algorithm>

namespace vashtel {

using muvex::networkhelper;

namespace {

constexpr float GAME_ROW_HEIGHT = 100;
constexpr float GAME_ROW_STEP = GAME_ROW_HEIGHT + 10;
constexpr int MOST_GAMES = 30;  // each is a download

void addLoadingAnimation(Node* row) {
    auto* bar = engine::autoreleased(new muvex::ShrinkingLineLoadingAnimation);
    bar->initAnimation("loadingbar.png");
    muvex::nodehelper::set(bar)->name("loading")->add(row)->center(nullptr);
}

}  // namespace

MoreGamesLayer* MoreGamesLayer::create(std::function<bool()> isPageOpen) {
    auto* layer = engine::autoreleased(new MoreGamesLayer);
    layer->init();
    layer->isPageOpen_ = std::move(isPageOpen);
    layer->setName("moreGames");
    return layer;
}

void MoreGamesLayer::tryFetchGames() {
    const std::string address = common::ServiceSettings::url("GamesHost", "/api/games/get");
    if (address.empty() || networkhelper::ispendingbytag("games")) return;
    auto* request = networkhelper::newrequest()->url(address)->tag("games")->node(this);
    request
        ->callbackRaw([this](engine::HttpClient*, engine::HttpResponse* response) { onHttpRequestCompleted(response); })
        ->send();
}

void MoreGamesLayer::onHttpRequestCompleted(engine::HttpResponse* response) {
    if (!response) return;
    engine::log("response code: %ld", response->getResponseCode());
    if (!response->isSucceed()) {
        engine::log("response failed");
        return engine::log("error buffer: %s", response->getErrorBuffer().c_str());
    }
    // Asked when the answer arrives, as the player may have turned the page while it was on its
    // way.
    if (!isPageOpen_()) return;
    const std::string& body = response->getResponseData();
    rapidjson::Document list;
    // The iterative parser doesn't recurse, so deep nesting in the answer can't exhaust the call
    // stack. Anything but a list is dropped, and the layer stays unseen.
    if (list.Parse<rapidjson::kParseIterativeFlag>(body.data(), body.size()).HasParseError() || !list.IsArray()) return;

    // Set before any row is added, since rollIn and the places of the rows reckon with it.
    gameCount_ = static_cast<int>(std::min<rapidjson::SizeType>(list.Size(), MOST_GAMES));
    for (int i = 0; i < gameCount_; ++i) {
        const std::string name = muvex::json::text(muvex::json::member(list[i], "name"));
        const std::string picture = muvex::json::text(muvex::json::member(list[i], "promoImageUri"));
        // The name becomes the tag of the picture's request, so the address stands in for a
        // missing one.
        if (!picture.empty()) loadAndAddGameDefinition(picture, name.empty() ? picture : name);
    }
}

void MoreGamesLayer::rollIn() {
    const float height = GAME_ROW_STEP * static_cast<float>(gameCount_);
    nodehelper::set(this)
        ->size({0.9f * nodehelper::vs.width, height})
        ->anchor({0.5f, 0})
        ->zorder(400)
        ->centerWithSize(getParent());
    // Its page begins at the lower edge of the safe area already.
    layerhelper::set(this)->rollout({0, -1}, GAME_ROW_STEP * (gameCount_ == 1 ? 1 : 1.5f), height,
                                    {0, -nodehelper::vo.y});
    common::answerAfter(this, 0.5f);
    const auto hide = [this] { layerhelper::set(this)->hiderollout(); };
    muvex::backkey::closes(this, hide);
    // A finger that was down already may still turn the page.
    schedule("leave", [this, hide](float) {
        if (!isPageOpen_()) hide();
    });
}

void MoreGamesLayer::loadAndAddGameDefinition(const std::string& imageUrl, const std::string& name) {
    // This has to come before the size is read below: rollIn sets the width that the rows take
    // over.
    if (rowCount_ == 0) rollIn();
    const Size size(getContentSize().width, GAME_ROW_HEIGHT);
    // Counted from the top by the rows that are shown. For 3 games they lie at 275, 165 and 55; if
    // one has no picture, the other two take 275 and 165, and the gap is at the bottom.
    const float y = GAME_ROW_STEP * (static_cast<float>(gameCount_ - rowCount_++) - 0.5f);
    Node* row = nodehelper::newscale9sprite()
                    ->size(size)
                    ->color(dress::palette().buttonColor)
                    ->name("game")
                    ->pos({size.width / 2, y})
                    ->add(this)
                    ->get();
    addLoadingAnimation(row);

    const auto show = [row](Node* picture) { onGameImageRequestCompleted(picture, row); };
    networkhelper::newrequest()->url(imageUrl)->tag(name)->node(this)->callbackImage(show)->send();
}

void MoreGamesLayer::onGameImageRequestCompleted(Node* picture, Node* row) {
    const Size room = row->getContentSize() * 0.9f;
    row->removeChildByName("loading");
    nodehelper::set(picture)->name("picture")->stwh_min(room.width, room.height, false)->add(row)->center(nullptr);
}

}  // namespace vashtel
