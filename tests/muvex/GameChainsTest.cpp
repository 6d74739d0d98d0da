// Things that games do all the time, as they write them: each should read like the sentence above it.

#include "engine/scene/Layer.h"
#include "muvex/model/entities/CollisionEntity.h"
#include "muvex/model/state/AppSession.h"
#include "muvex/utils/VisibleRect.h"
#include "muvex/utils/persistencehelper.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "tests/muvex/MeasuredStage.h"
#include "tests/muvex/Play.h"

using namespace muvex;
using engine::Node;
using engine::Vec2;

namespace {

class GameChainsTest : public Play {
protected:
    void SetUp() override {
        Play::SetUp();
        prepareHelpers();
        run.allowError("star.png");  // a grey tile does
        layer = layerhelper::newlayer()->size(nodehelper::vs)->add(scene)->get();
    }
    void seconds(float time) { run.frames(static_cast<int>(time * 60) + 2); }

    Node* layer = nullptr;
};

}  // namespace

// A small pause button fades in at the top left, easy to hit. Pressing it makes it shrink; it works once.
TEST_F(GameChainsTest, APauseButton) {
    int paused = 0;
    Node* button = spritehelper::newsprite("star.png")
                       ->color(0x6D6E71)
                       ->stw(20)
                       ->add(layer)
                       ->posrparent({0, 1})
                       ->addpos({20, -20})
                       ->opacity(0)
                       ->get();
    actionhelper::newaction()->fadein(0.25f)->run(button);
    buttonhelper::set(button)
        ->callback([&] { ++paused; })
        ->touchareascale(4)
        ->disableonclick(true)
        ->settouchstartfunc(
            [](Node* node) { actionhelper::newaction()->scaleby(0.15f, 0.9f)->easebackout()->run(node); })
        ->registertouch();
    seconds(0.3f);
    EXPECT_EQ(button->getOpacity(), 255);
    run.tap({45, 440});
    run.tap({45, 440});
    EXPECT_EQ(paused, 1);
}

// The question comes down from above and then breathes for as long as it is there.
TEST_F(GameChainsTest, AQuestion) {
    Node* question = labelhelper::color({32, 32, 32})
                         ->newlabel(16, "How many stars are there?")
                         ->maxLineWidth(0.6f * nodehelper::vs.width)
                         ->add(layer)
                         ->posrparent({0.5f, 0.45f})
                         ->addy(100)
                         ->get();
    actionhelper::newaction()->moveby(1, Vec2(0, -100))->easesineout()->run(question);
    actionhelper::newaction()
        ->forever()
        ->sequence()
        ->scaleto(1, 1.05f)
        ->easesinein()
        ->scaleto(0.5f, 1)
        ->easesineout()
        ->end()
        ->end()
        ->run(question);

    // Its hint stands below it.
    Node* hint =
        labelhelper::newlabel(10, "Take your time")->add(layer)->offsetfrom(question, {0, -10}, {0, -1})->get();
    EXPECT_LT(hint->getPositionY(), question->getPositionY());
    seconds(1);
    EXPECT_NEAR(question->getPositionY(), 216, 0.1f);
    EXPECT_NEAR(question->getScale(), 1.05f, 0.005f);
}

// Confetti flies in a curve and is gone after a second and a half, while the sky turns red.
TEST_F(GameChainsTest, AWin) {
    auto* sky = engine::GradientLayer::create({255, 255, 255, 255}, {255, 255, 255, 255}, {0, 1});
    nodehelper::set(sky)->add(layer)->zorder(-2);
    actionhelper::newaction()->gradientto(0.25f, sky, {230, 92, 51, 255}, {237, 207, 26, 50})->run(sky);

    Node* piece = spritehelper::newsprite("star.png")->add(layer)->center(nullptr)->get();
    const Vec2 start = piece->getPosition();
    actionhelper::newaction()
        ->sequence()
        ->updatefunc(1.5f, [=](float t) { piece->setPosition(start + Vec2(80 * t, 700 * t - 654 * t * t)); })
        ->removeself()
        ->end()
        ->run(piece);
    seconds(0.75f);
    EXPECT_GT(piece->getPositionY(), start.y + 100);
    seconds(0.75f);
    EXPECT_EQ(layer->getChildrenCount(), 1u);
    EXPECT_EQ(sky->getStartColor(), engine::ColorRgb(230, 92, 51));
}

// A ball drops into play.
TEST_F(GameChainsTest, ABall) {
    auto* ball = CollisionEntity::create();
    ball->hook().pos({160, 300}).zOrder(5).view().updatable();
    auto* world = session->getCollisionWorld();
    world->createRoundBody()
        .radius(12)
        .density(1)
        .restitution(0.4f)
        .setHolder(world->registerCollisionType())
        .build(ball);
    world->setGravity({0, -10});
    seconds(0.5f);
    EXPECT_LT(ball->getPositionY(), 280);
}

// The player earns coins, and stars if there are more than before; a hint comes later unless it is called off.
TEST_F(GameChainsTest, AReward) {
    enum { COINS, STARS };
    const AtomicRef<AppSession*> progress = autoreleased(new AppSession);
    progress->registerPersistedPropertyName("coins", COINS, engine::Value::Type::Integer, 0);
    progress->registerIndexedPersistedPropertyName("stars", STARS, engine::Value::Type::Integer, 0, {{0, 99}});
    persistencehelper::setstore(progress);

    persistencehelper::key(COINS)->deltaint(10);
    persistencehelper::key(STARS)->index(7)->setifgreater(3);
    persistencehelper::flush();
    bool shown = false;
    auto* hint = EventScheduler::scheduleFunction([&] { shown = true; }, 0.5f);
    EventScheduler::scheduleFunction([hint] { hint->cancel(); }, 0.25f);
    seconds(1);
    EXPECT_FALSE(shown);
    EXPECT_EQ(persistencehelper::key(STARS)->index(7)->getint(), 3);
    persistencehelper::setstore(nullptr);
}
