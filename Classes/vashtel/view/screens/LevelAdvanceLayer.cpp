#include "vashtel/view/screens/LevelAdvanceLayer.h"

#include "common/services/ServiceSettings.h"
#include "common/view/OnStage.h"
#include "engine/base/Random.h"
#include "engine/services/Social.h"
#include "vashtel/model/VSHGameplayModel.h"
#include "vashtel/model/World.h"
#include "vashtel/model/progress/CoinManager.h"
#include "vashtel/model/themes/themeshelper.h"
#include "vashtel/view/Flow.h"
#include "vashtel/view/VSHGameplayScene.h"
#include "vashtel/view/hud/JuiceBar.h"
#include "vashtel/view/shop/ThemeSwatch.h"

namespace vashtel {

namespace {

void twirl(Node* button) {
    const float scale = button->getScale();
    button->setScale(0);
    auto* turn = actionhelper::newaction()->forever()->spawn()->delay(2)->scaleto(0.5f, scale)->easeelasticout();
    turn->rotateby(0.5f, 360)->easebackout()->end()->end()->run(button);
}

void giveSurpriseTheme() {
    const std::vector<int> left = themeshelper::getAllNotBought();
    if (left.empty()) return;
    world::model()->getCoinManager()->buyTheme(engine::pickOne(left), true);
}

}  // namespace

LevelAdvanceLayer* LevelAdvanceLayer::create(FortuneWheelReward* reward) {
    auto* screen = engine::autoreleased(new LevelAdvanceLayer);
    screen->init();
    screen->reward_ = reward;
    screen->build();
    return screen;
}

void LevelAdvanceLayer::rollIn() {
    nodehelper::set(this)->zorder(level::STRIP)->add(play::scene())->centerWithSize(play::scene());
    layerhelper::set(this)->disablerollouttouch()->rollout({0, 1}, 200, 200, {});
}

// The layer is only the head of the panel, which hangs down from it.
void LevelAdvanceLayer::build() {
    const Size head(nodehelper::vs.width * 0.9f, 60);
    nodehelper::set(this)->name("levelAdvance")->size(head)->anchor({0, 0});
    panel_ = nodehelper::newscale9sprite()
                 ->size(head)
                 ->anchor({0.5f, 1})
                 ->color(dress::palette().panelColor)
                 ->add(this)
                 ->center(nullptr)
                 ->get();
    const std::string title =
        "Level " + std::to_string(play::scene()->getJuiceBar()->getLevelIndex() - 1) + " complete";
    titleLabel_ = labelhelper::newlabel(14, title)->anchor({0.5f, 1})->add(this)->center(nullptr)->addy(-15)->get();

    const float height = (nodehelper::vs.height - 200 + head.height / 2) * 0.95f;
    auto* growth =
        actionhelper::newaction()->sequence()->delay(0.25f)->resizeto(0.15f, head.width, height)->easebackout();
    growth->func([this] { addReward(); })->end()->run(panel_);
}

void LevelAdvanceLayer::addReward() {
    const auto [width, height] = panel_->getContentSize();
    auto* rule =
        primitivehelper::newprimitive()->fillcolor({1, 1, 1, 1})->drawfillsquare({-0.35f * width, 0, 0.7f * width, 1});
    Node* line = rule->offsetfrom(titleLabel_, {0, -10}, {0, -1})->scale(0)->add(this)->get();
    actionhelper::newaction()->scaleto(0.5f, 1)->run(line);

    const float top = panel_->getPositionY();
    if (reward_)
        drawReward(
            nodehelper::set(Node::create())->size({width, 0.6f * height})->y(top - 0.85f * height)->add(this)->get());
    addButtons(top - 0.875f * height, 0.1125f * height);
}

void LevelAdvanceLayer::drawReward(Node* area) {
    const auto addHeading = [area](const char* text) {
        labelhelper::newlabel(16, text)->add(area)->posrparent({0.5f, 0.92f});
    };
    const Palette* shown = reward_->palette;
    if (reward_->kind == FortuneWheelReward::Kind::Theme) {
        addHeading("Theme selected!");
        if (shown) themeshelper::setPalette(reward_->palette.get());
    } else if (reward_->kind == FortuneWheelReward::Kind::Gift) {
        addHeading("Surprise!\nNew theme unlocked!");
        giveSurpriseTheme();
        shown = themeshelper::getCurrentPalette();
    }
    ThemeSwatch* swatch = ThemeSwatch::create(75, shown);
    nodehelper::set(swatch)->add(area)->centerWithSize(area);
}

void LevelAdvanceLayer::addButtons(float y, float width) {
    const bool canReview = common::ServiceSettings::has("StorePage"), canShare = play::flow()->canShare();
    const float step = width + 20;
    float x = panel_->getPositionX() - step * static_cast<float>(canReview + canShare) / 2;
    const auto add = [&](const char* name, const char* icon, bool once, std::function<void()> onTap) {
        const Vec2 place(std::exchange(x, x + step), y);
        Node* button = spritehelper::newsprite(icon)->name(name)->stw(width)->pos(place)->add(this)->get();
        buttonhelper::set(button)->callback(std::move(onTap))->disableonclick(once)->setsimplepopout();
        return button;
    };
    if (canReview) add("reviewButton", "widgets/buttons/leaderboard.png", true, [] { engine::Review::get().rate(); });
    if (canShare) twirl(add("shareButton", "widgets/buttons/share.png", false, [] { play::flow()->share(); }));

    Node* next = add("nextLevelButton", "widgets/buttons/play.png", false, [this] { playOn(); });
    Node* ring = dress::createCountdownRing(width * 1.35f, 7, [this] { playOn(); });
    nodehelper::set(ring)->pos(next->getPosition())->opacity(0.6f)->add(this);
}

void LevelAdvanceLayer::playOn() {
    if (std::exchange(leaving_, true)) return;
    common::stopInput(this);
    layerhelper::set(this)->hiderollout();
    actionhelper::newaction()->moveby(0.2f, Vec2(0, 300))->run(this);
    play::flow()->restartGame();
    play::flow()->setGamePaused(false);
}

}  // namespace vashtel
