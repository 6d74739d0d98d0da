#include "dranbe/view/hud/FlyingBadge.h"

#include "common/view/OnStage.h"
#include "dranbe/Mvc.h"
#include "dranbe/model/Model.h"
#include "dranbe/model/level/Level.h"
#include "dranbe/view/Flow.h"
#include "dranbe/view/MainLayer.h"
#include "dranbe/view/Overlays.h"
#include "dranbe/view/effects/Sparkles.h"
#include "engine/base/Random.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "muvex/view/widgets/ScrollItemListWidget.h"
#include "pelkin/LoadingScene.h"

#include <functional>
#include <string>

namespace dranbe::view {

using namespace engine;
using namespace muvex;

namespace {

struct Flight {
    std::string image;
    float width;  // both as shares of the screen's
    float wingWidth;
    int startsAtFifth;  // of the screen's height
};

void addWings(Node* badge, float width) {
    float angles[10];
    for (float& angle : angles) angle = uniformFloat(10, 30);
    for (const float side : {-1.0f, 1.0f}) {
        spritehelper::newsprite("badges/wing.png")
            ->flipx(side > 0)
            ->anchor({0.5f - side / 2, 0.5f})
            ->zorder(-1)
            ->add(badge);
        Node* wing = spritehelper::helper()->stwparentaware(width)->posrparent({0.5f + side / 4, 0.5f})->get();
        auto* flap = actionhelper::newaction()->forever()->sequence();
        for (int i = 0; i < 10; i += 2) {
            flap->rotateto(0.5f, -side * angles[i])->easesineout()->rotateto(0.5f, side * angles[i + 1])->easesinein();
        }
        flap->end()->end()->run(wing);
    }
}

// It lies in a node of its own that bobs.
Node* launchBadge(Node* overlay, const Flight& flight, std::function<void()> afterFlight) {
    const Size screen = overlay->getContentSize();
    Node* air = nodehelper::set(Node::create())->size(screen)->add(overlay)->get();
    actionhelper::newaction()->forever()->sequence()->moveby(0.5f, Vec2(0, -15))->easesinein();
    actionhelper::helper()->moveby(0.5f, Vec2(0, 15))->easesineout()->end()->end()->run(air);

    const auto somewhereAt = [&](int fifth) {
        return Vec2(screen.width * uniformFloat(0.2f, 0.8f), screen.height * fifth / 5);
    };
    spritehelper::newsprite(flight.image)->name("flyingBadge")->stw(flight.width * screen.width)->zorder(1)->add(air);
    Node* badge = spritehelper::helper()->pos(somewhereAt(flight.startsAtFifth))->get();
    addWings(badge, flight.wingWidth * screen.width);
    for (int i = 0; i < 2; ++i) addSparkleEffect(badge, true);

    auto* path = actionhelper::newaction()->sequence();
    for (int fifth = flight.startsAtFifth - 1; fifth >= -1; --fifth)
        path->moveto(2.5f, somewhereAt(fifth))->easesineinout();
    path->func(std::move(afterFlight))->end()->run(badge);
    return badge;
}

void shrinkAway(Node* overlay, float delay) {
    Node* badge = nodehelper::set(overlay)->findChild("flyingBadge", true);
    if (!badge) return;
    badge->setName("");
    common::stopInput(overlay);
    actionhelper::newaction()->sequence()->delay(delay)->targeted(badge)->scaleto(0.5f, 0)->easebackin()->end();
    actionhelper::helper()->func([overlay] { fadeAway(overlay); })->end()->run(overlay);
}

void whenPlayEnds(Node* overlay, std::function<void()> function) {
    const auto check = [function = std::move(function)](muvex::Event*) {
        if (!Mvc::model()->isPlaying()) function();
    };
    nodehelper::set(overlay)->registerEventListener(model::Level::EVENT_LEVEL_STATUS_CHANGED, check, true);
}

void startDoubleSausage() {
    flow()->tryHidePauseLayer();
    const auto start = [] {
        Mvc::model()->setDoubleSausageEnabled(true);
        Mvc::model()->setDoubleSausageActive(true);
        Mvc::model()->loadLevel(Mvc::model()->getLevelMetaData(0));
        flow()->showAchievement("double-sausage", 3);
    };
    pelkin::LoadingScene::transitionOutAndCallFunc(nullptr, start, 0.6f, ColorRgb::WHITE, {0, 1});
}

void takeSplitSausage(Node* overlay, Node* badge) {
    if (!Mvc::model()->canUnloadLevel()) return;
    badge->stopAllActions();
    auto* cards = dynamic_cast<ScrollItemListWidget*>(nodehelper::set(Mvc::layer())->findChild("levelCardList", true));
    if (!cards) return shrinkAway(overlay, 0);
    Mvc::model()->cancelLevel();
    common::stopInput(cards->getParent());

    spritehelper::newsprite("scenes/boost-award/spiral.png")->stw(nodehelper::vs.width)->opacity(0);
    Node* spiral = spritehelper::helper()->pos(badge->getPosition())->add(badge->getParent())->get();
    actionhelper::newaction()->sequence()->spawn()->fadein(0.25f)->rotateby(1.5f, 130)->end();
    actionhelper::helper()->scaleto(0.5f, 0)->easesineout()->end()->run(spiral);

    Mvc::model()->schedule(
        overlay,
        [overlay, cards = RefPtr(cards)] {
            cards->autoScrollToPage(0, 0.5f);
            shrinkAway(overlay, 0);
            playSound("audio/unlocked.mp3");
            Mvc::model()->schedule(nullptr, startDoubleSausage, 1);
        },
        1.5f);
}

}  // namespace

void FlyingBadge::showBoss(int bossIndex) {
    const auto& bosses = Mvc::model()->getBossLevels();
    if (!Mvc::model()->isPlaying() || bossIndex < 0 || bossIndex >= std::ssize(bosses)) return;
    Node* overlay = addOverlay(8, "flyingBossLayer");
    Node* badge = launchBadge(overlay, {"badges/" + bosses[bossIndex].name + ".png", 0.25f, 0.15f, 7}, [] {});
    whenPlayEnds(overlay, [overlay] { shrinkAway(overlay, 1); });
    buttonhelper::set(badge)
        ->callback([overlay, badge, bossIndex] {
            if (!Mvc::model()->isPlaying() || !Mvc::model()->canUnloadLevel()) return;
            badge->stopAllActions();
            flow()->transitionAndLoadBossLevel(badge->getPosition(), bossIndex);
            Mvc::model()->cancelLevel();
            common::callLater(overlay, 1, [] { playSound("audio/unlocked.mp3"); });
        })
        ->registertouch();
}

void FlyingBadge::showSplitSausage() {
    if (Mvc::model()->isPlaying()) return;
    Node* overlay = addOverlay(10, "flyingBossLayer");
    addGradient(overlay, rgba(0xFFFFFF, 0), rgba(0x02B6B4), rgba(0x2892C9, 150));
    Node* badge =
        launchBadge(overlay, {"badges/doubleSausage.png", 0.35f, 0.2f, 5}, [overlay] { shrinkAway(overlay, 0); });
    nodehelper::set(overlay)->swallowtouchesunder(-1)->cascadeOpacity(true)->opacity(0);
    actionhelper::newaction()->fadein(0.25f)->run(overlay);
    whenPlayEnds(overlay, [overlay] { shrinkAway(overlay, 0); });
    buttonhelper::set(badge)
        ->callback([overlay, badge] { takeSplitSausage(overlay, badge); })
        ->disableonclick(true)
        ->registertouch();
}

}  // namespace dranbe::view
