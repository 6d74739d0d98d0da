// How the controller reaches the world outside: pictures to share, stored games in the cloud, and web pages.

#include "common/services/ServiceSettings.h"
#include "engine/app/Director.h"
#include "engine/base/Log.h"
#include "engine/files/Files.h"
#include "engine/scene/RenderTexture.h"
#include "engine/services/SavedGames.h"
#include "muvex/model/state/AppId.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "quorvel/controller/QRVGameplayController.h"
#include "quorvel/model/Running.h"
#include "quorvel/model/board/MainGameBoard.h"
#include "quorvel/model/progress/AppSession.h"
#include "quorvel/view/boxes/Panel.h"
#include "quorvel/view/screens/GameplayCompleteLayer.h"

#include <ctime>
#include <optional>

namespace quorvel {

using engine::Node;
using engine::Rect;
using engine::Vec2;
using muvex::nodehelper;

namespace {

// Makes the pictures to share, opens web pages and stores the game in the cloud. For a picture of
// the game, a cutout is found in world coordinates, either around the shape on the completion
// screen or around the blocks in play; the scene is then drawn into a texture with a frame on top
// and saved. Where that fails, the caller gets the ready-made picture instead. The finished path
// is handed over through a callback.
constexpr const char* SHARE_PICTURE = "promo/share-promo.png";

// What is worth showing, in the world.
struct Cutout {
    Vec2 middle;
    float radius;  // whole units
};

std::optional<Cutout> findShapeOnCompletionScreen(GameplayCompleteLayer* screen) {
    // The screen may be left over and no longer shown, so it has to have a parent before its shape
    // counts.
    Node* shape = screen && screen->getParent() ? screen->getBlockShapeNode() : nullptr;
    if (!shape) return {};
    // Half the shape's height above its anchor point.
    const Vec2 middle = shape->convertToWorldSpaceAR({0, shape->getContentSize().height / 2});
    return Cutout{middle, std::floor(0.4f * nodehelper::vs.width)};
}

std::optional<Cutout> findBlockSet() {
    MainGameBoard* board = running::board();
    if (!board || !board->getCurrentBlockSet()) return {};
    const auto& set = board->getCurrentBlockSet()->getBlocks();
    Rect rect = BoardMath::getWorldRectOfBlocksOnBoard(board, {set.begin(), set.end()});
    // Half a block is added on the sides before measuring, so that the outer blocks aren't cut.
    muvex::recthelper::addPadding(Block::halfSize, rect);
    // Measured across the diagonal, with 30 percent to spare: 60 by 80 has a diagonal of 100 and
    // gives 130.
    const int diameter = static_cast<int>(1.3f * std::hypot(rect.size.width, rect.size.height));
    // Halved and rounded up to whole units: 130 gives 65, and 131 gives 66.
    return Cutout{rect.getCenter(), static_cast<float>((diameter + 1) / 2)};
}

// Covers the dimming behind each message too, which is a node of its own and may be missing.
void setMessagesVisible(bool visible) {
    for (const auto& message : modal::MessageRegistry::getInstance()->getAllDisplayedMessages()) {
        message->setVisible(visible);
        if (Node* dim = message->getDimNode()) dim->setVisible(visible);
    }
}

// The frame is taller than wide: what it has over goes below the cutout.
engine::RenderTexture* drawFramed(const Cutout& cutout) {
    const float width = 2 * cutout.radius;
    auto* frame = muvex::spritehelper::newsprite("shareTemplate.png")->anchor({0, 0})->stw(width)->get();
    // Taken while the frame is exactly as wide as the cutout. With a width of 130 and a height of
    // 160 there are 30 over, and the corner lies 65 left of the middle and 95 below it.
    const float extra = nodehelper::height(frame) - nodehelper::width(frame);
    const Vec2 corner = cutout.middle - Vec2(cutout.radius, cutout.radius + extra);
    nodehelper::set(frame)->stw(width + 2)->pos(corner - Vec2(1, 1));  // no gap at the edges

    auto* picture = engine::RenderTexture::create(width, std::floor(width + extra));
    // Leaves before the messages are hidden, so they can't stay invisible.
    if (!picture) return nullptr;
    // Moves the world so that the cutout's corner becomes the picture's corner.
    picture->setOrigin(corner);
    // Open boxes, such as the one the player shares from, would otherwise be in the picture.
    setMessagesVisible(false);
    picture->beginWithClear(0, 0, 0, 0);
    engine::Director::get().getRunningScene()->visit();
    // The frame isn't part of the scene, so it is drawn by hand, and after the scene to lie on
    // top.
    frame->visit();
    picture->end();
    setMessagesVisible(true);
    return picture;
}

std::string getSnapshotName() {
    const std::time_t now = std::time(nullptr);
    char name[64];
    std::strftime(name, sizeof name, "scrshot-%a-%b-%d-%Y-%H-%M-%S.png", std::localtime(&now));
    return name;
}

}  // namespace

void QRVGameplayController::createShareImage(std::function<void(const std::string& path)> onDone) {
    Panel panel("custom-modal");
    if (!panel.mayOpen()) return;
    auto* picture = muvex::spritehelper::newsprite(SHARE_PICTURE)->stw(0.95f * 0.95f * nodehelper::vs.width)->get();
    // Has to come before the content is made, which takes its size from the scaled picture.
    nodehelper::set(picture)->scaleToMaxHeight(nodehelper::vs.height - 170);  // the box fits a tablet, too
    panel.addContent(nodehelper::getscaledsize(picture))->addChild(picture);

    // It flashes like a camera and is gone.
    const auto finish = [onDone = std::move(onDone)] {
        // This picture is ready-made: nothing is drawn here, and the path is always the same.
        onDone(SHARE_PICTURE);
        modal::MessageRegistry::getInstance()->hide("custom-modal");
    };
    // Waits 1.5 seconds, blinks, and finishes about 2 seconds after the start. The box runs the
    // action itself, so it needs no button to close.
    muvex::actionhelper::newaction()
        ->sequence()
        ->delay(1.5f)
        ->targeted(picture)
        ->fadeout(0.05f)
        ->end()
        ->targeted(picture)
        ->fadein(0.5f)
        ->end()
        ->func(finish)
        ->end()
        ->run(panel.box);
    panel.makeModal();
    panel.display->shakeWhenClickedOutside = false;
    panel.open("");
}

void QRVGameplayController::createGameplayShareImageFromGameplay(std::function<void(const std::string&)> onDone) {
    // Without a shape or blocks to show there is no cutout. That isn't logged as an error, unlike
    // a picture that can't be drawn or saved.
    const std::optional<Cutout> cutout =
        isNotPlaying() ? findShapeOnCompletionScreen(completionLayer_) : findBlockSet();
    const std::string name = getSnapshotName();
    engine::RenderTexture* picture = cutout ? drawFramed(*cutout) : nullptr;
    const bool saved = picture && picture->saveToFile(name, false);
    if (cutout && !saved) engine::logError("The picture %s can't be saved", name.c_str());
    // Reached in every case, so the caller gets exactly one call with a full path.
    onDone(engine::Files::get().fullPath(saved ? name : SHARE_PICTURE));
}

// --- Pages and the cloud ---

void QRVGameplayController::goToTwitter() { common::ServiceSettings::open("TwitterPage"); }
void QRVGameplayController::goToFb() { common::ServiceSettings::open("FacebookPage"); }
void QRVGameplayController::goToAppPage() { common::ServiceSettings::open("StorePage"); }

void QRVGameplayController::saveGameStateToCloud() {
    const std::string game = AppSession::instance->toJson();
    // Named after the device, so a later save from it uses the same name while other devices have
    // their own.
    const std::string name = "game_" + AppSession::instance->getAppId()->getDeviceName();
    // The text is passed as a pointer and a length, so `game` has to stay alive for the call.
    engine::SavedGames::get().saveGameDataBinary(name, game.data(), game.size());
}

}  // namespace quorvel
