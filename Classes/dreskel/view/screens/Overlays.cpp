/*
 * Gives screens and panels their common layout, their ways in and out, and their buttons. Full
 * screens are sized by fillScreen() and go by fadeAway(). Panels get their ground and size from
 * addPanelGround(), which must come before rollIn(), because that reckons the way in from the
 * size. The coin counter fades out when a panel comes, and returns through the roll-out listener
 * or removePanels().
 */
#include "dreskel/view/screens/Overlays.h"

#include "common/view/OnStage.h"
#include "common/view/screens/Arrival.h"
#include "common/view/screens/Backdrops.h"
#include "dreskel/view/hud/ScoreCurrencyWidget.h"
#include "muvex/audio/audiohelper.h"
#include "muvex/controller/input/BackKey.h"
#include "muvex/utils/ContentLoader.h"
#include "muvex/utils/VisibleRect.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"

namespace dreskel {

namespace overlays {

using namespace muvex;
using engine::Node;
using engine::Vec2;

namespace {

// It would stick out above a panel.
void fadeCoinCounter(Node* scene, int opacity) {
    for (const char* part : ScoreCurrencyWidget::PARTS) {
        if (Node* node = scene->getChildByName(part)) actionhelper::newaction()->fadeto(0.2f, opacity)->run(node);
    }
}

}  // namespace

// Only shrinks: a safe area 240 high gives 0.75, while 320 and more gives 1.
float shrinkage() { return std::min(1.0f, VisibleRect::getVisibleRect().size.height / 320); }

void fillScreen(engine::Layer* screen, float scale) {
    const engine::Rect safeArea = VisibleRect::getVisibleRect();
    // The size is divided by the scale that is then applied, so the layer still fills the safe
    // area: at 0.5, a height of 300 becomes 600 units inside.
    nodehelper::set(screen)->anchor({0, 0})->pos(safeArea.origin)->size(safeArea.size / scale)->scale(scale);
}

Vec2 placeIn(const Node* node, float x, float y) { return Vec2(node->getContentSize()) * Vec2(x, y); }

void dim(engine::Layer* screen) { nodehelper::set(common::addFramedShade(screen, -10))->swallowalltouches(); }

void fadeAway(engine::Layer* screen, std::function<void()> then) {
    screen->setTouchEnabled(false);
    common::stopInput(screen);
    auto* curtain = Node::create();  // keeps touches from what lies beneath
    nodehelper::set(curtain)->add(screen)->swallowalltouches();
    nodehelper::set(screen)->cascadeCandO(true);
    // `then` runs after the fade, but before the layer is removed.
    actionhelper::newaction()->sequence()->fadeout(0.25f)->easesinein()->func(then)->removeself()->end()->run(screen);
}

void flash(Node* parent) { common::flashBlack(parent, SCREEN_Z); }

Node* addPanelGround(engine::Layer* panel, const engine::Size& size) {
    nodehelper::set(panel)->size(size)->anchor({0, 0});
    return nodehelper::newscale9sprite("button_box_shadow.png", 0.25f)->size(size)->add(panel)->center(nullptr)->get();
}

void rollIn(engine::Layer* panel, Node* scene, const Entrance& entrance) {
    const Vec2 side = entrance.side;
    const float scale = entrance.shrinks ? shrinkage() : 1;
    const Vec2 size = Vec2(panel->getContentSize()) * scale;
    const float length = std::abs(size.dot(side));
    // This places the lower left corner, which fits the anchor of {0, 0} from addPanelGround().
    nodehelper::set(panel)->scale(scale)->pos(VisibleRect::center() - size / 2)->add(scene)->zorder(PANEL_Z);

    // The framework starts it at the edge of the safe area as if both notches were alike. It is to start out of
    // sight, and to come in as far past the real notch.
    const Vec2 edge = side / 2 + Vec2(0.5f, 0.5f);
    // The dot products turn positions into distances outward, so the left and lower edges need no
    // case of their own. With a side of (-1, 0) and a left screen edge at -40, screenEdge is 40.
    const float screenEdge = view::getPositionRelativeVisible(edge).dot(side);
    const float notch = screenEdge - VisibleRect::percent(edge.x, edge.y).dot(side);
    const float assumedEdge = (Vec2(scene->getContentSize()) * edge).dot(side) - std::abs(nodehelper::vo.dot(side));
    const float distance = notch + length * entrance.share;

    if (!entrance.draggable) layerhelper::helper()->disablerollouttouch();
    layerhelper::set(panel)->rollout(side, distance, distance, side * (screenEdge - assumedEdge));
    // While it moves in or out its own listener lets touches pass, and a quick second tap would open another.
    nodehelper::set(panel)->swallowalltouches();
    backkey::closes(panel, [panel] { layerhelper::set(panel)->hiderollout(); });
    common::answerAfter(panel, ENTRANCE_TIME);
    fadeCoinCounter(scene, 0);
    layerhelper::set(panel)->addrolloutlistener([scene] { fadeCoinCounter(scene, 255); });
}

void removePanels(Node* scene) {
    // A copy, as removeFromParent() changes the scene's own list during the loop.
    const auto children = scene->getChildren();
    for (const auto& child : children) {
        // The depth alone marks a panel, so no other child of the scene may use PANEL_Z.
        if (child->getLocalZOrder() == PANEL_Z) child->removeFromParent();
    }
    fadeCoinCounter(scene, 255);
}

Node* addIcon(Node* parent, const std::string& name, float width, const Vec2& position) {
    auto* icon = spritehelper::newsprite("widgets/buttons/" + name + ".png");
    return icon->stw(width)->pos(position)->name(name)->add(parent)->get();
}

void playClick() { audiohelper::play("audio/pop.mp3", false, true); }

void makeButton(Node* node, std::function<void()> onClick) {
    if (onClick) {
        // The wrapper captures a copy of the old function; by reference it would call itself
        // without end. An empty one isn't wrapped, so it stays empty for the button.
        onClick = [onClick] {
            playClick();
            onClick();
        };
    }
    buttonhelper::set(node)->callback(std::move(onClick))->setsimplepopout();
}

SimpleButton* createButton(const std::string& picture, const Vec2& position, std::function<void()> onClick) {
    auto* button = autoreleased(new SimpleButton);
    ContentLoader::init(button, "Buttons/" + picture + ".png");
    button->setName(picture);
    button->setPosition(position);
    // Calls onClick unchecked, unlike makeButton(), so it must not be empty.
    button->setCallback([onClick = std::move(onClick)] {
        playClick();
        onClick();
    });
    return button;
}

}  // namespace overlays

}  // namespace dreskel
