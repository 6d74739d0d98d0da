/*
 * Plays a short fixed scene: the character assembles, the welcome pops up after two seconds, and a
 * tap sends the character off to the right. The tap listener is added only when the welcome has
 * finished appearing, so earlier taps do not skip anything. Once the character's move ends, the
 * layer fades out and removes itself while the level flow continues the game behind it.
 */
#include "quorvel/view/screens/PromoLayer.h"

#include "engine/input/InputDispatcher.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "muvex/utils/stringhelper.h"
#include "quorvel/view/character/BlockSetCharacter.h"
#include "quorvel/view/character/SpeechLabel.h"
#include "quorvel/view/flow/LevelFlow.h"
#include "quorvel/view/menu/Character.h"

namespace quorvel {

using muvex::actionhelper;
using muvex::nodehelper;

namespace {

constexpr BlockColor COLOR = BlockColor::Red;

}  // namespace

PromoLayer::PromoLayer() = default;
PromoLayer::~PromoLayer() = default;

bool PromoLayer::init() {
    Layer::init();
    nodehelper::set(this)->size(nodehelper::vs)->posr({0, 0});
    muvex::spritehelper::newsprite("pixel.png")->color(0x68A6EF)->add(this)->center(this);
    // The height reaches past the visible area by a tenth at each end: 800 becomes 960, centred,
    // so 80 is over on either side.
    muvex::spritehelper::helper()->sth(1.2f * muvex::view::getVisibleSize().height);  // notches, too
    createCharacter();
    addWelcome();
    // leave fades the layer as a whole, which works only if its opacity passes down to the
    // children.
    nodehelper::set(this)->cascadeOpacity(true);
    return true;
}

void PromoLayer::createCharacter() {
    // Runs once the shape has assembled. The delay is an action on the character's own node, so it
    // lasts no longer than that node.
    const auto squawkAgain = [](menu::Character* character) {
        BlockSetCharacter* rider = character->getRider();
        actionhelper::newaction()
            ->sequence()
            ->delay(3)
            ->func([rider] { rider->eatCorrectBlock(); })
            ->end()
            ->run(character->getNode());
    };
    character_ = menu::Character::create(this, {.cells = {{1, 1}, {1, 2}, {0, 1}},
                                                .color = COLOR,
                                                .blockWidth = 40,
                                                .onAssembled = squawkAgain,
                                                .silent = true});
}

void PromoLayer::addWelcome() {
    SpeechLabel* welcome = SpeechLabel::create(muvex::stringhelper::get("talk", "welcome"));
    nodehelper::set(welcome)->add(this)->center(this)->addy(85);
    // The scale from create is kept as the target of the growth before the label is shrunk to 0.
    const float scale = welcome->getScale();
    welcome->setScale(0);
    // Growth and drop run together for a quarter of a second and take the label from 85 to 65
    // above the middle. Bobbing starts only afterwards, so that two movements do not work on the
    // label at once.
    actionhelper::newaction()
        ->sequence()
        ->delay(2)
        ->spawn()
        ->scaleto(0.25f, scale)
        ->easebackout()
        ->moveby(0.25f, engine::Vec2(0, -20))
        ->end()
        ->func([this, welcome] {
            welcome->runBobbingAction();
            waitForTap(welcome);
        })
        ->end()
        ->run(welcome);
}

void PromoLayer::waitForTap(SpeechLabel* welcome) {
    auto* listener = engine::TouchListener::create();
    // Claims the touch; unclaimed, its end would not be reported to this listener.
    listener->onTouchBegan = [](engine::Touch*, engine::Event*) { return true; };
    listener->onTouchEnded = [this, welcome](engine::Touch*, engine::Event*) {
        // The listeners go before the label shrinks. Otherwise a second tap within those 0.2
        // seconds would call leave again.
        engine::InputDispatcher::get().removeAllOf(welcome);
        actionhelper::newaction()->sequence()->scaleto(0.2f, 0)->easebackin()->removeself()->end()->run(welcome);
        leave();
    };
    engine::InputDispatcher::get().add(listener, welcome);
}

void PromoLayer::leave() {
    nodehelper::set(BlockSetCharacter::createFeathers(COLOR))->zorder(100)->add(this)->center(this);

    // The fade and the game start at the same moment, so the level comes into view through the
    // fading layer.
    const auto play = [this] {
        actionhelper::newaction()->sequence()->fadeout(0.5f)->removeself()->end()->run(this);
        flow::levels()->continueGameLevel(false);
    };
    // From the middle of a screen 320 wide, the move of 224 ends 64 past the edge.
    actionhelper::newaction()
        ->sequence()
        ->moveby(0.75f, engine::Vec2(0.7f * nodehelper::vs.width, 0))
        ->easebackin()
        ->func(play)
        ->end()
        ->run(character_->getNode());
}

}  // namespace quorvel
