/*
 * Fetches a list of games, picks one, fetches its picture and only then rolls the strip in. The
 * steps are chained through callbacks: notify(), choose(), showPicture(). If a step yields nothing
 * the chain ends there, and the strip stays off the stage. The chosen game is kept in promo_,
 * which the words and the later tap both read.
 */
#include "vashtel/view/prompts/CrossPromotedGameShareNotification.h"

#include "common/services/ServiceSettings.h"
#include "muvex/utils/game/gamehelper.h"
#include "muvex/utils/network/networkhelper.h"
#include "vashtel/view/prompts/ShareNotificationRequest.h"

#include <algorithm>

namespace vashtel {

using muvex::networkhelper;

namespace {

// Both questions are tied to the request and can ask it whether it has been cancelled, as an
// answer may come long after the strip was given up.
networkhelper* askFor(const std::string& address, ShareNotificationRequest* request) {
    auto* question =
        networkhelper::newrequest()->url(address)->tag("highlight")->cache()->addmemoryassociation(request);
    return question->existencefunc([request] { return !request->isCancelled(); });
}

}  // namespace

bool CrossPromotedGameShareNotification::isAvailable() const { return common::ServiceSettings::has("GamesHost"); }

void CrossPromotedGameShareNotification::notify(ShareNotificationRequest* request) {
    // Asked again here because the manager's show() does not look at availability.
    if (!isAvailable()) return;
    auto* question = askFor(common::ServiceSettings::url("GamesHost", "/api/games/highlight"), request);
    question->callbackPromo([this, request](const muvex::PromoList& games) { choose(games, request); })->send();
}

void CrossPromotedGameShareNotification::choose(const muvex::PromoList& games, ShareNotificationRequest* request) {
    // The first match wins: not this game itself, and with both a name and a picture.
    const auto other = std::ranges::find_if(games, [](const auto& game) {
        return game->name != muvex::gamehelper::helper()->name() && !game->name.empty() && !game->promoImageUri.empty();
    });
    if (other == games.end()) return;
    promo_ = *other;
    askFor(promo_->promoImageUri, request)
        ->callbackImage([this, request](Node* picture) { showPicture(picture, request); })
        ->send();
}

void CrossPromotedGameShareNotification::showPicture(Node* picture, ShareNotificationRequest* request) const {
    Node* strip = request->getLayer();
    const Size size = strip->getContentSize();
    // A picture far wider than it is high would leave no room for the words.
    nodehelper::set(picture)->stwh_min(size.width * 0.4f, size.height * 0.85f, false)->anchor({0, 0.5f})->zorder(1);
    // Measured after placing, since the white frame and the room for the words both depend on
    // where the picture ends.
    const engine::Rect box = nodehelper::set(picture)->add(strip)->posrparent({0.05f, 0.5f})->get()->getBoundingBox();
    primitivehelper::newprimitive()
        ->fillcolor({1, 1, 1, 1})
        ->drawfillsquare({box.origin - Vec2(1, 1), box.size + Size(2, 2)})
        ->add(strip);

    auto* words = labelhelper::newlabel(10, "Check out " + promo_->name.substr(0, 60))->name("label");
    // On a strip 320 wide with a picture ending at 144, the words get 118.
    words->scaleToMaxWidth(size.width - box.getMaxX() - 58)->add(strip)->offsetfrom(picture, {20, 0}, {1, 0});
    request->rollout();
}

// The address comes from a server: it may lead to a page, and to nothing else.
void CrossPromotedGameShareNotification::performAction() {
    if (!promo_) return;
    const std::string& address = promo_->downloadUri;
    if (address.starts_with("https://") || address.starts_with("http://"))
        networkhelper::newrequest()->url(address)->openwindow();
}

}  // namespace vashtel
