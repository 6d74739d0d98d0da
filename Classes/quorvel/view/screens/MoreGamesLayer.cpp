/*
 * Slides an empty list in from below and fills it from a server's answer. askForGames sends the
 * first request, onHttpRequestCompleted reads the array it brings, and each usable entry gets a
 * box and a second request for its picture. Arriving pictures are put on the scene instead of this
 * layer, so pictures_ records them for the destructor to take down.
 */
#include "quorvel/view/screens/MoreGamesLayer.h"

#include "common/services/ServiceSettings.h"
#include "muvex/utils/json.h"
#include "muvex/utils/network/networkhelper.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "muvex/utils/render/labelhelper.h"
#include "muvex/utils/stringhelper.h"
#include "muvex/view/widgets/LoadingAnimation.h"
#include "quorvel/model/color/Palette.h"
#include "quorvel/view/QRVGameplayScene.h"
#include "quorvel/view/Running.h"

namespace quorvel {

using muvex::actionhelper;
using muvex::nodehelper;
using muvex::spritehelper;
namespace json = muvex::json;

MoreGamesLayer::~MoreGamesLayer() {
    // Removing this layer does not take nodes off the scene. The references in pictures_ keep each
    // pointer valid here even if the scene has already dropped the picture.
    for (const auto& picture : pictures_) picture->removeFromParent();
}

bool MoreGamesLayer::init() {
    Layer::init();
    setTouchEnabled(true);
    nodehelper::set(this)->swallowalltouches();
    // The list must exist before the games are asked for, since the request is sent with list_ as
    // its node.
    addList();
    askForGames();
    common::ServiceSettings::open("GamesPage");
    return true;
}

void MoreGamesLayer::addList() {
    const engine::Size screen = nodehelper::vs;
    const auto background = Palette::getActive()->getColor(Palette::Type::ComplementingBackground);
    list_ = engine::ListView::create();
    list_->setBackgroundColor({background.r, background.g, background.b, 255});
    list_->setBounceEnabled(true);
    list_->setContentSize(screen * 0.8f);
    const engine::Vec2 rise(0, screen.height);
    // The list starts one screen height below its resting place, and the move then adds exactly
    // that height. On a screen 480 high it goes from -250 to 230, which is 10 below the middle.
    nodehelper::set(list_)->anchor({0.5f, 0.5f})->add(this)->posr({0.5f, 0.5f})->addy(-10)->addpos(rise * -1);
    actionhelper::newaction()->moveby(1, rise)->easeexpout()->run(list_);
}

void MoreGamesLayer::askForGames() {
    const std::string address = common::ServiceSettings::url("GamesHost", "/api/games/get");
    // Without an address nothing is sent, and a notice takes the place of the games. It starts
    // transparent and fades in from 0.4 to 0.65 seconds, while the list is still rising.
    if (address.empty()) {
        muvex::labelhelper::newlabel(16, muvex::stringhelper::get("misc", "no-games"))
            ->maxLineWidth(0.6f * nodehelper::vs.width)
            ->add(this)
            ->posr({0.5f, 0.5f})
            ->opacity(0);
        Node* notice = muvex::labelhelper::helper()->getNode();
        actionhelper::newaction()->sequence()->delay(0.4f)->fadein(0.25f)->end()->run(notice);
        return;
    }
    const auto addAll = [this](const std::string& answer, bool) { onHttpRequestCompleted(answer); };
    muvex::networkhelper::newrequest()->url(address)->tag("games")->node(list_)->callbackString(addAll)->send();
}

void MoreGamesLayer::onHttpRequestCompleted(const std::string& answer) {
    rapidjson::Document games;
    // The iterative parser does not recurse, so deeply nested input cannot use up the call stack.
    // The length is passed along, so the text needs no terminator.
    games.Parse<rapidjson::kParseIterativeFlag>(answer.data(), answer.size());
    if (games.HasParseError() || !games.IsArray()) return;
    for (const auto& game : games.GetArray()) {
        const std::string picture = json::text(json::member(game, "promoImageUri"));
        // An entry whose picture address comes out empty is skipped, while an empty name is passed
        // on as it is.
        if (!picture.empty()) loadAndAddGameDefinition(picture, json::text(json::member(game, "name")));
    }
}

void MoreGamesLayer::loadAndAddGameDefinition(const std::string& imageUrl, const std::string& name) {
    engine::Node* box = spritehelper::newsprite("moregamesbox.png")->name("bg")->opacity(100 / 255.0f)->get();
    nodehelper::set(box)->stw(0.9f * list_->getContentSize().width);
    addLoadingAnimation(box);
    // The item is a fifth larger than its box, which leaves a gap between rows: a box 100 high
    // sits in an item 120 high, with 10 free above and below.
    engine::Node* item = nodehelper::set(Node::create())->size(nodehelper::getscaledsize(box) * 1.2f)->get();
    nodehelper::set(box)->add(item)->center(item);
    // Each insertion goes to the top, so games sent as A, B, C are listed as C, B, A.
    list_->insertItem(item, 0);

    muvex::networkhelper::newrequest()
        ->url(imageUrl)
        ->tag(name)
        ->node(list_)
        ->callbackImage([this](Node* picture) { onGameImageRequestCompleted(picture); })
        ->send();
}

void MoreGamesLayer::addLoadingAnimation(engine::Node* box) {
    auto* bar = engine::autoreleased(new muvex::ShrinkingLineLoadingAnimation);
    bar->initAnimation("loadingbar.png");
    muvex::nodehelper::set(bar)->add(box)->center(nullptr);
}

void MoreGamesLayer::onGameImageRequestCompleted(Node* picture) {
    QRVGameplayScene* scene = running::scene();
    nodehelper::set(picture)->sth(0.9f * scene->getContentSize().height)->add(scene)->center(scene);
    pictures_.pushBack(picture);
}

}  // namespace quorvel
