// The controller's boxes about a level and its characters.

#include "engine/base/Dictionary.h"
#include "engine/base/Random.h"
#include "muvex/model/core/vars/Cancellable.h"
#include "muvex/model/events/EventDispatcher.h"
#include "muvex/utils/Assertion.h"
#include "muvex/utils/StringUtils.h"
#include "muvex/utils/persistencehelper.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "muvex/utils/stringhelper.h"
#include "muvex/view/widgets/LoadingAnimation.h"
#include "pelkin/SheetLoader.h"
#include "quorvel/controller/QRVGameplayController.h"
#include "quorvel/model/QRVGameplayModel.h"
#include "quorvel/model/QrvEvent.h"
#include "quorvel/model/board/block/BlockShapeNode.h"
#include "quorvel/model/character/Definition.h"
#include "quorvel/model/color/ColorPaletteManager.h"
#include "quorvel/model/state/AppSession.h"
#include "quorvel/model/state/ModalMessageRegistry.h"
#include "quorvel/model/state/QRVGameplaySession.h"
#include "quorvel/scenes/QRVGameplayScene.h"
#include "quorvel/view/character/BlockSetCharacter.h"
#include "quorvel/view/effects/EffectManager.h"
#include "quorvel/view/scenes/layers/CharacterSelectLayer.h"

namespace quorvel {

using engine::autoreleased;
using engine::Node;
using engine::RefPtr;
using engine::Size;
using muvex::actionhelper;
using muvex::nodehelper;
using muvex::stringhelper;

namespace {

struct ReasonTexts {
    const char* title;
    const char* details;
};

// By QRVGameplayLifecycleManager::GameOverReason.
constexpr ReasonTexts REASONS[] = {
    {"no-moves", "no-moves-detail"}, {"no-solution", "no-solution-detail"}, {"no-match", "no-match-detail"},
    {"spikes", "spikes-detail"},     {"wrong-color", "wrong-color-detail"},
};

constexpr engine::ColorRgb REFUSE_COLOR{0xE0, 0x61, 0x86};
constexpr engine::ColorRgb AGREE_COLOR{117, 174, 99};
constexpr engine::ColorRgb WIPE_COLOR{235, 235, 235};

constexpr float FRAME_HEIGHT = 120;  // title and buttons of a box

bool canDisplay(const char* id) { return modal::MessageRegistry::getInstance()->canDiplay(id, true); }

void display(MessageRectangleLayer* box, const char* id, modal::DisplayBuilder* settings) {
    box->setName(id);
    settings->message = box;
    modal::MessageRegistry::getInstance()->display(*settings);
}

modal::DisplayBuilder* newSettings(bool swallowTouches) {
    auto* settings = autoreleased(new modal::DisplayBuilder);
    settings->swallowTouches = swallowTouches;
    return settings;
}

void onRollOut(MessageRectangleLayer* box, std::function<void()> react) {
    muvex::layerhelper::set(box)->addrolloutlistener(std::move(react));
}

Node* newContent(const Size& size) { return nodehelper::set(Node::create())->anchor({0, 0})->size(size)->get(); }

Size around(const Size& content) { return {content.width, content.height + FRAME_HEIGHT}; }

void addToMiddle(MessageRectangleLayer* box, Node* content) {
    box->addChild(content);
    content->setPosition(box->getCenterContainerPoint() - engine::Vec2(content->getContentSize()) * 0.5f);
}

// Splashes all around the middle of the content, again and again.
void addSplashes(Node* content) {
    auto* effects = QRVGameplaySession::getInstance()->getModel()->getEffectManager();
    auto* effect = effects->createEffect(EffectManager::Name::Splash, false);
    if (!effect) return;
    auto* splash = effect->getNode();
    nodehelper::set(splash)->color(Block::getColorRGB(BlockColor::Red))->add(content)->stw(200)->center(nullptr);

    const auto jump = [splash, middle = splash->getPosition()] {
        const int x = engine::uniformInt(-80, 80), y = engine::uniformInt(-80, 80);
        splash->setPosition(middle + engine::Vec2(static_cast<float>(x), static_cast<float>(y)));
    };
    auto* bursts = actionhelper::newaction()->forever()->sequence()->delay(0.5f);
    for (int i = 0; i < 10; ++i) {
        bursts->delay(engine::uniformFloat(0, 0.2f))->func(jump)->show()->animate(effect->getAnimation())->hide();
    }
    bursts->end()->end()->run(splash);
}

}  // namespace

void QRVGameplayController::showGameOverLayer(GameOverReason reason) {
    if (!canDisplay("game-over")) return;
    lifecycle_->setGameOver();
    muvex::EventDispatcher::dispatchEvent(QrvEvent::ON_LEVEL_GAMEOVER,
                                          engine::IntObject::create(static_cast<int>(reason)));
    pauseGameplay();

    const auto index = static_cast<std::size_t>(reason);
    const bool known = muvex::Assertion::make(index < std::size(REASONS));
    const ReasonTexts& texts = REASONS[known ? index : 0];
    auto* box = autoreleased(new MessageRectangleLayer);
    stringhelper::set("gameover");
    box->setMessage(stringhelper::get(texts.title), stringhelper::get(texts.details));

    const auto reload = [this](bool next) {
        return [this, next] {
            reloadGameLevel(next, GameLevelUnloadSource::GameOver);
            transitionOutAndCallFunc(nullptr, nullptr, 1, WIPE_COLOR);
        };
    };
    const float width = nodehelper::vs.width;
    if (isSkipLevelEnabled(true)) {
        box->addCustomTextButton(stringhelper::get("skip"), reload(true), REFUSE_COLOR, width * 0.21875f);
    } else {
        box->addButton(ButtonType::Pause, [this] { showPauseLayer(PauseContext::GameOver); });
    }
    box->addCustomTextButton(stringhelper::get("retry"), reload(false), MessageRectangleLayer::getDefaultButtonColor(),
                             width * 0.359375f);
    box->init();
    onRollOut(box, [this] { unpauseGameplay(); });
    display(box, "game-over", newSettings(true));
}

void QRVGameplayController::showCharacterUnlockedLayer(int character) {
    if (!canDisplay("unlocked-character")) return;
    pauseGameplay();
    muvex::persistencehelper::key(AppSession::CurrentCharacter)->setint(character);
    muvex::persistencehelper::flush();
    loadCharacterDefinition();

    auto* box = autoreleased(new MessageRectangleLayer);
    auto* content = newContent({nodehelper::vs.width * 0.9f, 100});
    std::string title = stringhelper::get("misc", "meet-a");
    muvex::StringUtils::replace(title, "%s", stringhelper::get("character", std::to_string(character)));
    box->setMessage(title, "");
    box->setSize(around(content->getContentSize()));
    box->addCustomTextButton(
        stringhelper::get("misc", "yey"), [] {}, AGREE_COLOR, 0);
    box->setDim(0);
    box->init();
    addToMiddle(box, content);

    auto* shape = BlockShapeNode::create({{0, 0}, {0, 1}}, BlockColor::Red, false, false);
    nodehelper::set(shape)->add(content)->stw(60)->center(nullptr);
    auto* rider = autoreleased(new BlockSetCharacter);
    rider->setAllowDynamicEntries(false);
    rider->init(false, characterDefinition_);
    rider->setBlock(shape->getBlocks().back());
    content->setUserObject(rider);
    addSplashes(content);

    onRollOut(box, [this] { unpauseGameplay(); });
    auto* settings = newSettings(true);
    settings->verticalPosition = 0.25f;
    display(box, "unlocked-character", settings);
}

void QRVGameplayController::showCharacterSelection() {
    if (!canDisplay("select-character")) return;
    pauseGameplay();
    auto* box = autoreleased(new MessageRectangleLayer);
    auto* picker = autoreleased(new CharacterSelectLayer);
    picker->init(Size(nodehelper::vs.width * 0.9f, nodehelper::vs.height * 0.4f));
    box->setMessage(stringhelper::get("misc", "select-character"), "");
    box->setSize(around(picker->getContentSize()));
    box->addButton(ButtonType::Back, [] {});
    box->addCustomNode(picker->getButtonNode());
    box->init();
    addToMiddle(box, picker);

    onRollOut(box, [this] { unpauseGameplay(); });
    auto* settings = newSettings(false);
    settings->disableRolloutTouch = false;
    display(box, "select-character", settings);
}

void QRVGameplayController::showSolvingMessage(muvex::Cancellable* search) {
    if (!canDisplay("solving")) return;
    auto* box = autoreleased(new MessageRectangleLayer);
    auto* content = newContent({nodehelper::vs.width * 0.6f, 20});
    box->setMessage("", "");
    box->setDim(0.1f);

    const engine::ColorRgb dark = muvex::colorhelper::fromhex(ColorPaletteManager::backgroundDarkColor)->get3B();
    muvex::labelhelper::color(dark);
    auto* label = muvex::labelhelper::newlabel(14, stringhelper::get("misc", "solving"))
                      ->scaleToMaxWidth(content->getContentSize().width / 2)
                      ->add(content)
                      ->center(nullptr)
                      ->addpos({10, 0})
                      ->get();
    auto* figure = pelkin::addLoadingFigure(content, 0);
    nodehelper::set(figure)->color(dark)->offsetfrom(label, {-20, 0}, {-1, 0});

    box->setSize(around(content->getContentSize()));
    const RefPtr<muvex::Cancellable> running = search;  // alive as long as the box
    box->addCustomTextButton(
        stringhelper::get("message-buttons", "cancel"), [running] { running->cancel(); }, REFUSE_COLOR, 0);
    box->init();
    addToMiddle(box, content);
    display(box, "solving", newSettings(true));
}

void QRVGameplayController::showLoadingMessage() {
    if (!canDisplay("loading")) return;
    auto* box = autoreleased(new MessageRectangleLayer);
    box->setMessage(stringhelper::get("paused", "loading"), stringhelper::get("paused", "loading-details"));
    box->setDim(0.5f);
    box->init();
    auto* settings = newSettings(true);
    settings->shakeWhenClickedOutside = false;
    settings->rolloutOffset = QRVGameplaySession::getInstance()->getScene()->getPosition() * -1.0f;
    display(box, "loading", settings);
}

}  // namespace quorvel
