/*
 * Builds one screen of a small game from the framework's helpers, widgets and collision world.
 * init() starts the services and the session first, because the later steps use the sprite sheets,
 * the saved counters, screen_ and the running scene that they set up. The main things on the
 * screen get names, and find() fetches them by name, so static callbacks need no pointer to the
 * game. Helpers such as nodehelper keep hold of the object they last worked on, so the order of
 * statements matters. Button taps go through the store back to the numbers box, while the lists
 * report into static fields.
 */
#include "tests/muvex/game/TestGame.h"

#include "engine/app/Director.h"
#include "engine/render/SpriteFrame.h"
#include "engine/scene/Label.h"
#include "engine/scene/Layer.h"
#include "muvex/audio/audiohelper.h"
#include "muvex/controller/GameplayController.h"
#include "muvex/model/actions/GameActionManager.h"
#include "muvex/model/collision/CollisionWorld.h"
#include "muvex/model/core/loop/MainGameLoop.h"
#include "muvex/model/entities/CollisionEntity.h"
#include "muvex/model/events/EventScheduler.h"
#include "muvex/model/state/GameplayBootstrap.h"
#include "muvex/utils/TimerUtils.h"
#include "muvex/utils/persistencehelper.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "muvex/view/GameplayScene.h"
#include "muvex/view/GameplayView.h"
#include "muvex/view/widgets/LoadingAnimation.h"
#include "muvex/view/widgets/ScrollItemListWidget.h"
#include "muvex/view/widgets/ScrollListWidget.h"

using namespace engine;
using namespace muvex;

namespace {

constexpr int INK = 0x455967;
constexpr int TEAL = 0x2892C9;
constexpr int GREEN = 0x75AE63;
constexpr int PINK = 0xE06186;

class Progress : public AppSession {
public:
    // Ties the stored names to the enum keys that persistencehelper::key() takes, so it has to run
    // before the first counter is touched.
    void init() override {
        registerPersistedPropertyName("starts", TestGame::STARTS, Value::Type::Integer, 0);
        registerPersistedPropertyName("taps", TestGame::TAPS, Value::Type::Integer, 0);
    }
};

// A box of one colour with a text, ready to become a button.
Node* newBox(const Size& size, int color, const std::string& text) {
    // The box comes back without a parent: the caller adds, places and names it. The text may fill
    // 85% of the width, which is 76.5 for a box 90 wide.
    Node* box = nodehelper::newscale9sprite("small")->size(size)->color(color)->get();
    labelhelper::newlabel(16, text)->scaleToMaxWidth(0.85f * size.width)->add(box)->center(nullptr)->name("text");
    return box;
}

}  // namespace

TestGame::~TestGame() {
    // Members are destroyed after this body, so the store is detached while progress_ still holds
    // it.
    persistencehelper::setstore(nullptr);
    delete EventScheduler::instance;
    // Cleared so that nothing that runs after the game finds a deleted scheduler.
    EventScheduler::instance = nullptr;
}

Node* TestGame::find(const std::string& name) {
    // The search has to go deep: the running scene is the stage, screen_ is its child and the
    // named things are further down. It works only once startSession() has run a scene.
    return nodehelper::set(Director::get().getRunningScene())->findChild(name, true);
}

void TestGame::init() {
    startServices();
    startSession();
    addTitle();
    addNumbers();
    addButtons();
    addItemList();
    addPages();
    addStar();
    addCrate();
}

void TestGame::startServices() {
    for (const char* sheet : {"illustrator0", "secondary1"}) {
        SpriteFrameCache::get().addSheet(std::string("spritesheets/") + sheet + ".plist");
    }
    labelhelper::defaultfont("GameSans-Bold");
    // Used when newscale9sprite() gets no name, as for the numbers box; the next one answers to
    // "small". The 3.0f matters, since 1 / 3 in integers would be 0.
    nodehelper::defaultscale9def("scale9Medium.png", 1 / 3.0f);
    nodehelper::defaultscale9def("small", "scale9Small.png", 1 / 3.0f);
    timehelper::init();
    (new EventScheduler)->init();

    progress_ = autoreleased(new Progress);
    progress_->init();
    persistencehelper::setstore(progress_);
    // Counted before addNumbers() reads it, so the box includes the present start: a stored 4 is
    // shown as 5.
    persistencehelper::key(STARTS)->deltaint(1);
    persistencehelper::flush();
}

void TestGame::startSession() {
    auto* scene = autoreleased(new GameplayScene);
    auto* loop = autoreleased(new MainGameLoop);
    auto* controller = autoreleased(new GameplayController);
    auto* view = autoreleased(new GameplayView);
    auto* world = autoreleased(new CollisionWorld);
    session_ = autoreleased(new GameplaySession(nullptr, loop, scene, controller, nullptr, view, nullptr, world,
                                                nullptr, autoreleased(new GameActionManager)));
    GameplayBootstrap::start(session_);
    // Negative y is down: the crate starts at 0.26 of the visible height and the ground lies at
    // 0.02.
    world->setGravity({0, -10});

    // A plain pointer for the add methods; the stage keeps the scene as its child.
    screen_ = scene;
    Scene* stage = Scene::create();
    stage->addChild(scene);
    Director::get().runWithScene(stage);
    primitivehelper::newprimitive()->fillcolor(colorhelper::fromhex(0xB7DAE8));
    // Order -1 keeps the background behind what is later added to screen_ with the default order.
    primitivehelper::helper()->drawfillsquare(nodehelper::vr)->zorder(-1)->add(screen_);
}

void TestGame::addTitle() {
    labelhelper::color(colorhelper::fromhex(TEAL)->get3B())->newlabel(28, "Test game")->enableShadow();
    labelhelper::helper()->add(screen_)->posr({0.5f, 0.94f})->name("title");

    LoadingAnimationPathsDefinition figure;
    figure.type = 8;
    figure.smallDiamond = "loading/smallDiamond.png";
    nodehelper::set(LoadingAnimation::create(&figure))->add(screen_)->posr({0.9f, 0.94f})->scale(0.5f)->color(INK);
    nodehelper::helper()->name("figure");
}

void TestGame::addNumbers() {
    // The name must be there before refreshNumbers() runs, because it looks the box up by name.
    nodehelper::newscale9sprite()->size({280, 64})->color(0xFFFFFF)->add(screen_)->posr({0.5f, 0.82f})->name("numbers");
    refreshNumbers();
}

void TestGame::refreshNumbers() {
    Node* box = find("numbers");
    const auto show = [&](const std::string& name, const std::string& text, float x) {
        // Labels are replaced, not changed. The old one goes first, or two children would share a
        // name and the next removal could take the wrong one. On the first call there is nothing
        // to remove.
        nodehelper::set(box)->removechild(name);
        labelhelper::color(colorhelper::fromhex(INK)->get3B())
            ->newlabel(18, text)
            ->add(box)
            ->posrparent({x, 0.5f})
            ->name(name);
    };
    show("starts", "Starts: " + std::to_string(persistencehelper::key(STARTS)->getint()), 0.27f);
    show("taps", "Taps: " + std::to_string(persistencehelper::key(TAPS)->getint()), 0.73f);
}

void TestGame::addButtons() {
    nodehelper::set(newBox({90, 34}, GREEN, "Tap me"))->add(screen_)->posr({0.2f, 0.69f})->name("tap");
    buttonhelper::set(find("tap"));
    // Captures nothing, since both the store and refreshNumbers() are reached without an object.
    // The count is raised before the box is drawn again, or the label would be one tap behind.
    buttonhelper::callback([] {
        persistencehelper::key(TAPS)->deltaint(1);
        persistencehelper::flush();
        refreshNumbers();
    })->setsimplepopout();

    nodehelper::set(newBox({90, 34}, PINK, "Panel"))->add(screen_)->posr({0.8f, 0.69f})->name("openPanel");
    buttonhelper::set(find("openPanel"));
    buttonhelper::callback(showPanel)->setsimplepopout();
}

void TestGame::showPanel() {
    const Size size(200, nodehelper::vs.height);
    // A static method has no screen_, so the panel reaches it as the parent of the numbers box.
    layerhelper::newlayer()->size(size)->add(find("numbers")->getParent())->zorder(100)->name("panel");
    engine::Layer* panel = layerhelper::helper()->getlayer();
    primitivehelper::newprimitive()->fillcolor(colorhelper::fromhex(INK));
    primitivehelper::helper()->drawfillsquare({Vec2(), size + Size(40, 0)})->add(panel);
    for (const char* icon : {"musicIcon.png", "soundIcon.png", "helpIcon.png"}) {
        // The icon is added before the children are counted. With the background as the first
        // child, the counts are 2, 3 and 4, and the icons stand at 0.5, 0.6 and 0.7 of the height.
        spritehelper::newsprite(icon)->add(panel)->posrparent({0.5f, 0.3f + 0.1f * float(panel->getChildrenCount())});
    }
    layerhelper::set(panel)->rollout({1, 0}, size.width, size.width, {});
}

void TestGame::addItemList() {
    auto* list = ScrollItemListWidget::create();
    list->setDirection(ScrollView::Direction::Horizontal);
    list->setContentSize({nodehelper::vs.width, 90});
    list->setItemCount(10);
    list->setItemSize({80, 80});
    list->setTouchPolicy(ScrollItemListWidget::TouchPolicy::VISIBLE_ITEMS);
    list->setItemCreateFunc([](int index) {
        // Item 0 is plain TEAL and item 9 is shifted by 108. Texts start at 1 but indices at 0, so
        // a tap on "3" sets tappedItem to 2.
        const int shade = colorhelper::fromhex(TEAL)->deltargb(index * 12)->gethex();
        return newBox({56, 56}, shade, std::to_string(index + 1));
    });
    list->setIndexListener([](int index) { currentItem = index; });
    list->setItemTouchListener([](int index, ScrollItemListWidget::TouchEvent event, Touch*) {
        if (event == ScrollItemListWidget::TouchEvent::ENDED) tappedItem = index;
    });
    nodehelper::set(list)->add(screen_)->posr({0, 0.47f})->name("items");
    // Comes last, when size, count, create function and listeners are all set.
    list->build();
}

void TestGame::addPages() {
    auto* list = ScrollListWidget::create();
    list->setDirection(ScrollView::Direction::Horizontal);
    list->setContentSize({200, 60});
    // The list is placed by its left edge, so half of its width of 200 is taken off to centre it.
    nodehelper::set(list)->add(screen_)->posr({0.5f, 0.33f})->addx(-100)->name("pages");
    float x = 0;
    for (const char* text : {"One page", "Another", "The last"}) {
        nodehelper::set(newBox({180, 50}, 0xF2B33D, text))->add(list)->pos({x + 100, 30});
        // newBox() uses nodehelper too, but it has finished before set() runs, so helper() is the
        // box just placed. The boxes have their centres at 100, 300 and 500, one for each 200 wide
        // page.
        list->registerPage(nodehelper::helper()->get(), false, nullptr);
        x += 200;
    }
    // The dots hang on screen_ and not on the list, so they stay put while the pages scroll.
    list->setCircleTextures(screen_, "levelPackDot_Unselected.png", "levelPackDot_Selected.png", "",
                            nodehelper::visibler({0.5f, 0.3f}), 0, 8);
    list->registerPageIndexListener([](int page) { currentPage = page; });
    list->build();
}

void TestGame::addStar() {
    spritehelper::newsprite("star.png")->stw(36)->color(0xF2B33D)->add(screen_)->posr({0.2f, 0.1f})->name("star");
    // One round takes a second: 0.4 up while turning, 0.4 down and 0.2 of rest. The moves cancel
    // out, so the star doesn't drift, and five jumps of 144 degrees make two full turns. The three
    // end() calls close spawn, sequence and forever, in that order.
    actionhelper::newaction()
        ->forever()
        ->sequence()
        ->spawn()
        ->moveby(0.4f, Vec2(0, 50))
        ->easesineout()
        ->rotateby(0.4f, 144)
        ->end()
        ->moveby(0.4f, Vec2(0, -50))
        ->easesinein()
        ->delay(0.2f)
        ->end()
        ->end()
        ->run(find("star"));
}

void TestGame::addCrate() {
    CollisionWorld* world = session_->getCollisionWorld();
    const auto add = [&](const Size& size, const Vec2& position, int color, const char* name) {
        auto* entity = CollisionEntity::create();
        // Size and position are set here, before the entity is handed over to get its body. The
        // picture is a child, so it goes wherever the entity goes.
        nodehelper::set(entity)->size(size)->pos(position)->name(name)->view();
        nodehelper::newscale9sprite("small")->size(size)->color(color)->add(entity)->center(nullptr);
        return entity;
    };
    world->createRectBody(add({nodehelper::vs.width, 20}, nodehelper::visibler({0.5f, 0.02f}), INK, "ground"));

    CollisionEntity* crate = add({40, 40}, nodehelper::visibler({0.7f, 0.26f}), 0xB5793F, "crate");
    world->createBoxBody().density(1).restitution(0.2f).build(crate);
    crate->hook().updatable();
}
