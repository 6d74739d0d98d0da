/*
 * Paints texts and the finish line onto the road and ties them to their level. Each mark is laid
 * down hidden, then registered as a grid object of the level, whose callback turns a timed switch
 * that shows or hides the mark. The place comes from the level's cursor, which is shared:
 * paintText reads it as it stands, while finishPosts moves it to the end.
 */
#include "sklenta/view/RoadMarks.h"

#include "engine/actions/EaseAction.h"
#include "engine/actions/LookActions.h"
#include "engine/actions/MoveActions.h"
#include "muvex/utils/MathUtils.h"
#include "muvex/utils/render/labelhelper.h"
#include "muvex/utils/render/spritehelper.h"
#include "muvex/view/widgets/TimedSwitch.h"
#include "sklenta/view/Masks.h"

namespace sklenta::view {

using namespace engine;
using model::Level;

namespace {

constexpr float MARK_SHIFT = 30;  // along the road

void layAcross(Node* mark, const Vec2& at, const Vec2& direction) {
    mark->setPosition(at);
    // A direction straight up has an angle of 90 degrees and gives no rotation; one to the right
    // gives 90, a quarter turn clockwise.
    mark->setRotation(90 - muvex::MathUtils::fromRad(direction.angle()));
    mark->setVisible(false);
}

void switchWithLevel(Level* level, Node* mark, const Vec2& at, float radius, muvex::TimedSwitch<bool>* shown) {
    const auto remove = [mark, shown] {
        // The switch first, as its action touches the mark that goes next.
        shown->stop();
        mark->removeFromParent();
    };
    // The callbacks hold the switch by a bare pointer, so the grid object has to keep it alive.
    level->createGridObject({at, radius, [shown](bool on) { shown->set(on); }, remove})->addMemoryReference(shown);
}

}  // namespace

void paintText(Node* road, Level* level, const std::string& text, bool bouncing) {
    constexpr float FADE = 0.1f;
    const Vec2 point = level->getCursor()->getPoint();
    Vec2 direction = level->getCursor()->getNormal();
    if (direction.y < 0) direction = -direction;  // or it would stand on its head

    Node* label = muvex::labelhelper::newlabel(18, text)
                      ->maxLineWidth(2 * Level::pathWidth * 0.9f)
                      ->opacity(0)
                      ->color(level->getBackgroundColor())
                      ->get();
    // The shift uses the turned direction: where the road runs down the screen, the text lies 30
    // units back along it.
    layAcross(label, point + MARK_SHIFT * direction, direction);
    road->addChild(label, 1);
    label->setCameraMask(FLAT_WORLD);
    // Read after the line width was limited, so that the landing ends at the size that fits.
    const float scale = label->getScale();
    // Nothing enlarges it again; once it has landed, it only fades in when shown anew.
    if (bouncing) label->setScale(1.5f * scale);

    const auto show = [label, scale](bool on) {
        // A quick change from on to off must not leave both sequences running.
        label->stopAllActions();
        auto* landing = EaseAction::create(EaseType::BounceOut, ScaleTo::create(0.5f, scale));
        label->runAction(on ? Sequence::create({Show::create(), FadeIn::create(FADE), landing})
                            : Sequence::create({FadeOut::create(FADE), Hide::create()}));
    };
    switchWithLevel(level, label, point, Level::pathWidth,
                    muvex::TimedSwitch<bool>::create(label, show, bouncing ? 0.6f : 0.1f, false));
}

std::array<Vec2, 2> finishPosts(const Level* level) {
    auto* cursor = level->getCursor();
    // This moves the level's cursor, const or not. paintFinishLine counts on it; whoever needs
    // another place afterwards has to set the cursor again.
    cursor->setBack();
    const Vec2 middle = cursor->getPoint() - MARK_SHIFT * cursor->getNormal();
    const Vec2 aside = Level::pathWidth * cursor->getNormal().perpendicular();
    return {middle + aside, middle - aside};
}

void paintFinishLine(Node* road, Level* level) {
    const auto [left, right] = finishPosts(level);
    const Vec2 at = left.midpoint(right);
    Node* line = muvex::spritehelper::newsprite("finishLine.png")->stw(2 * Level::pathWidth)->get();
    // The cursor still stands at the end of the level, where finishPosts left it.
    layAcross(line, at, level->getCursor()->getNormal());
    road->addChild(line, 1);
    line->setCameraMask(FLAT_WORLD);
    switchWithLevel(level, line, at, 2 * Level::pathWidth,
                    muvex::TimedSwitch<bool>::create(
                        line, [line](bool on) { line->setVisible(on); }, 0, false));
}

}  // namespace sklenta::view
