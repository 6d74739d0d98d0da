// The controller's boxes about a level and its characters.

#include "common/view/effects/EffectManager.h"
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
#include "quorvel/QRVGameplaySession.h"
#include "quorvel/controller/QRVGameplayController.h"
#include "quorvel/model/QRVGameplayModel.h"
#include "quorvel/model/QrvEvent.h"
#include "quorvel/model/board/block/BlockShapeNode.h"
#include "quorvel/model/character/Definition.h"
#include "quorvel/model/color/ColorPaletteManager.h"
#include "quorvel/model/progress/AppSession.h"
#include "quorvel/view/QRVGameplayScene.h"
#include "quorvel/view/boxes/Panel.h"
#include "quorvel/view/character/BlockSetCharacter.h"
#include "quorvel/view/screens/QRVLoadingScene.h"
#include "quorvel/view/screens/spare/CharacterSelectLayer.h"
#include "quorvel/view/widgets/ShapeRow.h"

namespace quorvel {

using engine::autoreleased;
using engine::Node;
using engine::RefPtr;
using engine::Size;
using muvex::actionhelper;
using muvex::nodehelper;
using muvex::stringhelper;

namespace {

// Builds the boxes that the controller shows about a level and its characters, and about work that
// keeps the game busy. Each method makes a Panel under a name and gives up at once if that panel
// may not open. It then fills the panel with content and buttons, sets how the panel behaves, and
// opens it as the last step, so settings have to come before open(). Buttons act through callbacks
// that lead back to the controller, for example to reload a level or to cancel a search.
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

constexpr float FRAME_HEIGHT = 120;  // title and buttons of a box with a character

// Splashes all around the middle of the content, again and again.
void addSplashes(Node* content) {
    // The effect manager belongs to the model of the running session, so this needs a session.
    auto* effects = QRVGameplaySession::getInstance()->getModel()->getEffectManager();
    auto* effect = effects->createEffect(common::EffectManager::Name::Splash, false);
    if (!effect) return;
    auto* splash = effect->getNode();
    // The negative z-order keeps the splashes behind the shape and its rider, which are added to
    // the same content.
    nodehelper::set(splash)->color(Block::getColorRGB(BlockColor::Red))->zorder(-1)->add(content)->stw(120)->pos({});

    // The middle of the content is its origin, so splashes land up to 80 units to either side but
    // at most 10 above or below.
    const auto jump = [splash] {
        const int x = engine::uniformInt(-80, 80), y = engine::uniformInt(-10, 10);  // title and button stay free
        splash->setPosition(static_cast<float>(x), static_cast<float>(y));
    };
    // The pauses are drawn once, while the sequence is built, so each round repeats the same ten.
    // The positions are drawn anew because jump runs as part of the sequence. A round waits
    // between 0.5 and 2.5 seconds in all, besides the animations.
    auto* bursts = actionhelper::newaction()->forever()->sequence()->delay(0.5f);
    for (int i = 0; i < 10; ++i) {
        // The jump comes before show() and after the previous hide(), so a splash isn't seen
        // moving from place to place.
        bursts->delay(engine::uniformFloat(0, 0.2f))->func(jump)->show()->animate(effect->getAnimation())->hide();
    }
    bursts->end()->end()->run(splash);
}

}  // namespace

// --- About a level ---

void QRVGameplayController::showGameOverLayer(GameOverReason reason) {
    Panel panel("game-over");
    // A refused panel leaves the game untouched: no game over is set and no event goes out.
    if (!panel.mayOpen()) return;
    stopSolving();  // a drop that began before a hint may end badly
    lifecycle_->setGameOver();
    muvex::EventDispatcher::dispatchEvent(QrvEvent::ON_LEVEL_GAMEOVER,
                                          engine::IntObject::create(static_cast<int>(reason)));

    // Makes the callback for a button: true goes on to the next level, false loads the same one
    // again. The flag is copied into the inner function, which runs long after this method has
    // returned.
    const auto reload = [this](bool next) {
        return [this, next] {
            reloadGameLevel(next, GameLevelUnloadSource::GameOver);
            transitionOutAndCallFunc(nullptr, nullptr, 1, wipeColor);
        };
    };
    const auto text = [](const char* key) { return stringhelper::get("gameover", key); };
    const float width = nodehelper::vs.width;
    // With true, skipping needs signs of struggle: two game overs in a row and 20 seconds on the
    // level. Otherwise the pause button takes this place, and the pause screen may still offer the
    // skip, since it asks with false and accepts GameOver as reason enough.
    if (isSkipLevelEnabled(true)) {
        panel.box->addCustomTextButton(text("skip"), reload(true), REFUSE_COLOR, width * 0.28f);
    } else {
        panel.box->addButton(ButtonType::Pause, [this] { showPauseLayer(PauseContext::GameOver); });
    }
    panel.box->addCustomTextButton(text("retry"), reload(false), panel.box->getDefaultButtonColor(), width * 0.359375f);

    panel.makeModal();
    const auto index = static_cast<std::size_t>(reason);
    // A negative reason turns into a huge index here, so this one comparison covers both ends. A
    // reason without a row in the table uses the first row's texts.
    const bool known = muvex::Assertion::make(index < std::size(REASONS));
    const ReasonTexts& texts = REASONS[known ? index : 0];
    panel.open(text(texts.title), text(texts.details));
}

void QRVGameplayController::showLevelCallForActionLayer(MessageRectangleLayer* box) {
    Panel panel("call-for-action");
    if (!panel.mayOpen()) return;
    panel.keepPlayGoing();
    // A box from the caller takes the place of the panel's own. This has to happen before content
    // is added and the dimming is set, or they would go to the box that is dropped.
    if (box) panel.box = box;
    GameLevelId* id = QRVGameplaySession::getInstance()->getModel()->getGameLevelId();
    panel.addContent({0.75f * nodehelper::vs.width, 75})->addChild(ShapeRow::create(createGameDef(id)));
    panel.box->setDim(0.6f);
    panel.display->verticalPosition = 0.4f;
    // Levels count from zero in the model and from one on the screen: level 4 reads as 5.
    panel.open(stringhelper::get("level", "level") + " " + std::to_string(id->getLevel() + 1));
}

// --- About characters ---

void QRVGameplayController::showCharacterUnlockedLayer(int character) {
    Panel panel("unlocked-character");
    // If the panel may not open, the character isn't stored as the current one either.
    if (!panel.mayOpen()) return;
    // The choice is stored before the definition is loaded, as loadCharacterDefinition() is given
    // no character. The rider below needs the freshly loaded characterDefinition_.
    muvex::persistencehelper::key(AppSession::CurrentCharacter)->setint(character);
    muvex::persistencehelper::flush();
    loadCharacterDefinition();

    Node* content = panel.addContent({nodehelper::vs.width * 0.9f, 100});
    auto* shape = BlockShapeNode::create({{0, 0}, {0, 1}}, BlockColor::Red, false, false);
    nodehelper::set(shape)->add(content)->stw(40)->pos({0, -12});  // with room for the crest
    auto* rider = autoreleased(new BlockSetCharacter);
    rider->setAllowDynamicEntries(false);
    rider->init(false, characterDefinition_);
    rider->setBlock(shape->getBlocks().back());
    // The rider is autoreleased and isn't added as a child, so the content holds it as its user
    // object to keep it for as long as the box shows it.
    content->setUserObject(rider);
    addSplashes(content);

    // Nothing is left to do on a tap: the character was stored before the box opened.
    panel.box->addCustomTextButton(
        stringhelper::get("misc", "yey"), [] {}, AGREE_COLOR, 0);
    panel.box->setDim(0);
    panel.setFrameHeight(FRAME_HEIGHT);
    panel.makeModal();
    panel.display->verticalPosition = 0.25f;
    // The text has a %s where the character's name goes, and the name is looked up by number:
    // character 3 has the key "3".
    std::string title = stringhelper::get("misc", "meet-a");
    muvex::StringUtils::replace(title, "%s", stringhelper::get("character", std::to_string(character)));
    panel.open(title);
}

void QRVGameplayController::showCharacterSelection() {
    // The box is built in the callback, once the second sheet is there. So mayOpen() is asked when
    // loading ends, not when the player taps.
    QRVLoadingScene::loadSecondarySpritesheet(whileCurrent([] {
        Panel panel("select-character");
        if (!panel.mayOpen()) return;
        auto* picker = autoreleased(new CharacterSelectLayer);
        picker->init(Size(nodehelper::vs.width * 0.9f, nodehelper::vs.height * 0.4f));
        // The size is read back after init(), so the content takes the size that the picker really
        // has.
        const Size size = picker->getContentSize();
        panel.addContent(size)->addChild(picker);
        // The content's origin is its middle but the picker is placed by its corner: a picker of
        // 300 by 200 goes to (-150, -100).
        picker->setPosition(engine::Vec2(size) * -0.5f);

        panel.box->addButton(ButtonType::Back, [] {});
        panel.box->addCustomNode(picker->getButtonNode());
        panel.setFrameHeight(FRAME_HEIGHT);
        panel.open(stringhelper::get("misc", "select-character"));
    }));
}

// --- While the game is busy, and others ---

void QRVGameplayController::showSolvingMessage(muvex::Cancellable* search) {
    // The name matters: useHint() hides this box as "solving" when the search is done. The search
    // must not be null, because the cancel button calls it without a check.
    Panel panel("solving");
    if (!panel.mayOpen()) return;
    const Size size(nodehelper::vs.width * 0.6f, 20);
    Node* content = panel.addContent(size);
    const engine::ColorRgb dark = muvex::colorhelper::fromhex(ColorPaletteManager::backgroundDarkColor)->get3B();
    muvex::labelhelper::color(dark);
    auto* label = muvex::labelhelper::newlabel(14, stringhelper::get("misc", "solving"))
                      ->scaleToMaxWidth(size.width / 2)
                      ->add(content)
                      ->pos({10, 0})
                      ->get();
    // The figure is placed from the label's left edge, so the label has to be scaled and placed
    // first. The label stands 10 to the right of the middle to make up for it.
    nodehelper::set(pelkin::addLoadingFigure(content, 0))->color(dark)->offsetfrom(label, {-20, 0}, {-1, 0});

    const RefPtr<muvex::Cancellable> running = search;  // alive as long as the box
    panel.box->addCustomTextButton(
        stringhelper::get("message-buttons", "cancel"), [running] { running->cancel(); }, REFUSE_COLOR, 0);
    panel.box->setDim(0.1f);
    panel.setFrameHeight(FRAME_HEIGHT);
    panel.keepPlayGoing();
    panel.makeModal();
    panel.open("");
}

void QRVGameplayController::showLoadingMessage() {
    Panel panel("loading");
    if (!panel.mayOpen()) return;
    panel.keepPlayGoing();
    // The box has no button of its own, so the player can't dismiss it with one. Taps outside
    // don't shake it either.
    panel.makeModal();
    panel.display->shakeWhenClickedOutside = false;
    // Takes back the scene's own shift: with the scene at (30, 0) the offset is (-30, 0).
    panel.display->rolloutOffset = QRVGameplaySession::getInstance()->getScene()->getPosition() * -1.0f;
    panel.open(stringhelper::get("paused", "loading"), stringhelper::get("paused", "loading-details"));
}

void QRVGameplayController::showCustomModalMessage(const std::string& title, const std::string& text, bool withOkButton,
                                                   bool modal) {
    // The credits and the box with the share picture open under this name too.
    Panel panel("custom-modal");
    if (!panel.mayOpen()) return;
    panel.keepPlayGoing();
    if (withOkButton) panel.box->addButton(ButtonType::Ok, [] {});
    // Without an OK button, a modal box offers the player no button at all. One that isn't modal
    // can still be closed with back.
    modal ? panel.makeModal() : panel.closeOnBack();
    panel.open(title, text);
}

}  // namespace quorvel
