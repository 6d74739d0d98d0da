/*
 * Builds a row for each entry of OFFERED_MODES and slides it in from the left, with a bar to buy
 * the mode where the model says that it isn't enabled. A mode becomes playable through unlock,
 * either while the list is built or right after its purchase. A tap on a playable one closes the
 * layer and hands the mode to onChosen_. What belongs to a mode hangs on its row and so moves
 * along with it.
 */
#include "vashtel/view/menu/GameModeSelection.h"

#include "common/services/ServiceSettings.h"
#include "common/view/screens/Arrival.h"
#include "engine/input/Touch.h"
#include "muvex/audio/audiohelper.h"
#include "muvex/controller/input/BackKey.h"
#include "vashtel/model/VSHGameplayModel.h"
#include "vashtel/model/progress/CoinManager.h"
#include "vashtel/model/sounds/soundhelper.h"
#include "vashtel/view/Flow.h"
#include "vashtel/view/Running.h"
#include "vashtel/view/VSHGameplayScene.h"
#include "vashtel/view/shop/ShopButtons.h"

#include <algorithm>

namespace vashtel {

namespace {

constexpr Size MODE_BUTTON{180, 45};
constexpr Size PURCHASE_BAR{dress::PAGE_WIDTH - 40, 45};
constexpr float MODE_MARGIN = 20;
constexpr float ARRIVAL_SECONDS = 0.6f;  // the rows come in pale, and take on colour with the first tap that counts

void pulseAvailable(Node* row) {
    auto* words = labelhelper::newlabel(11, "Available!")->name("available")->anchor({0, 0.5f})->zorder(160);
    // Hung at the button's lower left corner, 20 across and 22.5 below the row's middle. By its
    // name the label is found again when it has to go.
    Node* label = dress::addRim(words->add(row)->pos({MODE_MARGIN, -MODE_BUTTON.height / 2})->getlabel());
    actionhelper::newaction()->forever()->sequence()->scaleto(1, 1.1f)->scaleto(0.5f, 1)->end()->end()->run(label);
}

}  // namespace

GameModeSelection* GameModeSelection::create(std::function<void(GameMode)> onChosen) {
    auto* selection = engine::autoreleased(new GameModeSelection);
    selection->onChosen_ = std::move(onChosen);
    selection->init();
    return selection;
}

bool GameModeSelection::init() {
    CircleDimLayer::init();
    setName("modeSelection");
    const auto close = [this](engine::Touch* touch) {
        transitionOut(touch->getLocation());
        return true;
    };
    layerhelper::set(this)->addbegintaplistener(close, 0, false);
    transitionIn(dress::lastTouch());
    addArrowBand();

    page_ = dress::createPage();
    nodehelper::set(page_)->posr({0, 0})->zorder(100)->add(this);
    // Rows are 55 apart, so 82.5 is one and a half steps: four rows lie at 82.5, 27.5, -27.5 and
    // -82.5 from the page's middle. Another number of modes needs another start.
    float y = page_->getContentSize().height / 2 + 82.5f, seconds = 0.25f;
    for (const OfferedMode& mode : OFFERED_MODES) {
        Node* row = addButton(mode, y, seconds - 0.25f);
        // The button sits 110 to the right of its row's origin, so its middle starts a fifth of
        // the page width beyond the left edge.
        row->setPositionX(-0.2f * dress::PAGE_WIDTH - MODE_MARGIN - MODE_BUTTON.width / 2);
        // The slides last 0.25, 0.35, 0.45 and 0.55 seconds, so the last row is home before
        // ARRIVAL_SECONDS is over.
        actionhelper::newaction()->moveto(seconds, {0, y})->easebackout()->run(row);
        y -= MODE_BUTTON.height + 10;
        seconds += 0.1f;
    }
    shop::addCoinWidget(this);
    common::answerAfter(this, ARRIVAL_SECONDS);
    Node* veil = primitivehelper::newprimitive()
                     ->fillcolor(colorhelper::from(dress::palette().dimColor)->deltargb(30)->seta(255)->get4F())
                     ->drawfillsquare({{}, getContentSize()})
                     ->opacity(0.45f)
                     ->zorder(150)
                     ->add(this)
                     ->get();
    actionhelper::newaction()->sequence()->delay(ARRIVAL_SECONDS)->fadeout(0.15f)->removeself()->end()->run(veil);
    // The back key brings no touch point, so the middle of the visible area stands in for it.
    muvex::backkey::closes(this, [this] { transitionOut(nodehelper::visibler({0.5f, 0.5f})); });
    return true;
}

void GameModeSelection::addArrowBand() {
    constexpr float HEIGHT = 25, SPEED = 100;
    const float width = getContentSize().width, top = nodehelper::vo.y + HEIGHT;
    // Reaches down to 0, so that the colour also fills what lies below the visible origin; the
    // arrows keep to the upper 25.
    primitivehelper::newprimitive()
        ->fillcolor(colorhelper::fromrgb(251, 175, 74))
        ->drawfillsquare({0, 0, width, top})
        ->zorder(10)
        ->add(this);
    Node* band = nodehelper::set(Node::create())->y(top - HEIGHT / 2)->zorder(11)->add(this)->get();
    const float step = nodehelper::gettexturesize("ui/arrowright.png").width;
    // The first arrow starts a step outside the left edge, to fill the gap that opens as the band
    // moves right.
    for (float x = -step; x < width + step; x += step) spritehelper::newsprite("ui/arrowright.png")->x(x)->add(band);
    // A shift by a whole step looks the same, so the band can start again after each one. With a
    // step of 30, 29 plus 2 becomes 1.
    band->schedule("run",
                   [band, step](float dt) { band->setPositionX(std::fmod(band->getPositionX() + SPEED * dt, step)); });
}

Node* GameModeSelection::addButton(const OfferedMode& mode, float y, float delay) {
    Node* row = nodehelper::set(Node::create())->y(y)->add(page_)->get();
    auto* box = nodehelper::newscale9sprite()->size(MODE_BUTTON)->color(dress::palette().panelColor)->name(mode.name);
    Node* button = box->zorder(150)->x(MODE_MARGIN + MODE_BUTTON.width / 2)->add(row)->get();
    labelhelper::newlabel(15, mode.name)->add(button)->center(nullptr)->addx(0.1f * MODE_BUTTON.width);
    spritehelper::newsprite(mode.icon)->stw(30)->add(button)->posrparent({0.15f, 0.5f});
    if (VSHGameplayModel::isGameModeEnabled(mode.mode)) {
        unlock(mode.mode, button);
    } else {
        addPurchaseBar(mode, button, delay);
    }
    return row;
}

void GameModeSelection::unlock(GameMode mode, Node* button) {
    spritehelper::newsprite("widgets/buttons/play.png")
        ->stw(30)
        ->anchor({1, 0.5f})
        ->add(button)
        ->posrparent({1, 0.5f})
        ->addx(-10);
    // One tap is enough: a second one while the layer closes would choose the mode again.
    auto* tap = buttonhelper::set(button)->callback([this, mode] {
        transitionOut(dress::lastTouch());
        onChosen_(mode);
    });
    tap->touchareascale(1.05f)->setsfxpath(soundhelper::buttonTapPathId)->disableonclick(true)->setsimplepopout();
    addHelperButtons(mode, button);
}

void GameModeSelection::addPurchaseBar(const OfferedMode& mode, Node* button, float delay) {
    Node* row = button->getParent();
    CoinManager* purse = running::model()->getCoinManager();
    const int price = VSHGameplayModel::getGameModePrice(mode.mode);
    const auto addBox = [row](int z) {
        return nodehelper::newscale9sprite()
            ->size(PURCHASE_BAR)
            ->color(dress::palette().buttonColor)
            ->zorder(z)
            ->add(row);
    };
    button->setOpacity(100);

    // Anchored at its left end, so it grows to the right. That end, at 20, is also the left edge
    // of the bar, so a full one lies exactly under it.
    Node* fill = addBox(130)->name("fill")->anchor({0, 0.5f})->x(MODE_MARGIN)->get();
    Node* bar = addBox(140)->name(std::string("buy") + mode.name)->opacity(0.75f)->x(dress::PAGE_WIDTH / 2)->get();
    Node* coin = spritehelper::newsprite("collectable.png")
                     ->stw(20)
                     ->anchor({1.5f, 0.5f})
                     ->add(bar)
                     ->posrparent({1, 0.5f})
                     ->get();
    dress::hop(coin, 1.4f, ARRIVAL_SECONDS + delay);
    auto* offer = labelhelper::color(dress::inkOn(bar->getColor()))->newlabel(10, "Buy\nfor " + std::to_string(price));
    offer->add(bar)->offsetfrom(coin, {-5, 0}, {-1, 0});

    const auto showSavings = [fill, purse, price](muvex::Event*) {
        // Having the price counts as a full bar and skips the division, which also covers a price
        // of 0.
        const float share =
            purse->getCoinCount() >= price ? 1 : static_cast<float>(purse->getCoinCount()) / static_cast<float>(price);
        // Never narrower than 7.5 percent of the bar: 10 coins towards 400 would be 0.025 and are
        // drawn as 0.075.
        fill->setContentSize({std::max(share, 0.075f) * PURCHASE_BAR.width, PURCHASE_BAR.height});
        if (share < 1) fill->getParent()->removeChildByName("available");
    };
    showSavings(nullptr);
    dress::listen(bar, CoinManager::EVENT_COINCOUNT_CHANGED, showSavings);
    if (purse->getCoinCount() >= price) pulseAvailable(row);

    // The mode is taken by reference, which holds because it lies in OFFERED_MODES and not on the
    // stack. Unlike the play button, this one stays enabled after a click, since a tap without
    // enough coins may be followed by another.
    auto* tap = buttonhelper::set(bar)->callback([=, this, &mode] {
        if (!purse->tryBuyGameMode(mode.mode)) {
            running::scene()->showMessage("Not enough coins", nullptr, 2);
            muvex::audiohelper::playpath(soundhelper::errorSound, false);
            return;
        }
        bar->removeFromParent();
        row->removeChildByName("available");
        // The fill shrinks to the size and colour of the button's panel. Both have their left edge
        // at 20, so it ends exactly behind the button before it goes.
        auto* shrink = actionhelper::newaction()->sequence()->spawn()->tintto(0.5f, dress::palette().panelColor);
        shrink->resizeto(0.5f, MODE_BUTTON.width, MODE_BUTTON.height)
            ->easebackout()
            ->end()
            ->removeself()
            ->end()
            ->run(fill);
        actionhelper::newaction()->fadein(0.5f)->run(button);
        unlock(mode.mode, button);
    });
    tap->touchareascale(1.05f)->setsfxpath(soundhelper::buttonTapPathId)->setsimplepopout();
}

void GameModeSelection::addHelperButtons(GameMode mode, Node* button) {
    // Two buttons 30 wide share the room right of the mode button with three equal gaps. On a page
    // 320 wide, LEFT is 200 and GAP 20, so their middles lie at 235 and 285.
    constexpr float LEFT = MODE_MARGIN + MODE_BUTTON.width, GAP = (dress::PAGE_WIDTH - LEFT - 60) / 3;
    const auto add = [&](const dress::RoundButton& look, float x, float delay, std::function<void()> onTap) {
        Node* helper = dress::createRoundButton(look, std::move(onTap));
        nodehelper::set(helper)->zorder(150)->x(x)->add(button->getParent());
        dress::popIn(helper, delay);
    };
    add({"modeHelpButton", "widgets/buttons/help.png", 30}, LEFT + GAP + 15, 0.1f,
        [mode] { flow()->showHelp(dress::lastTouch(), mode); });
    // Without a leaderboard the help button keeps its place.
    if (!common::ServiceSettings::has("LeaderboardPage")) return;
    add({"modeLeaderboardButton", "widgets/buttons/leaderboard.png", 30}, LEFT + 2 * GAP + 45, 0.2f,
        [] { common::ServiceSettings::open("LeaderboardPage"); });
}

}  // namespace vashtel
