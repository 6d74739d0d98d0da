/*
 * Turns score messages into labels that animate and remove themselves. Unqueued ones appear at
 * once and may overlap. Queued ones pass through a deque, and a timer on this node lets the next
 * one out when the last has run its course.
 */
#include "fennoway/view/hud/ScoreMessages.h"

#include "engine/scene/Label.h"
#include "fennoway/view/Palette.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"

namespace fennoway {

using engine::Node;
using engine::Vec2;
using muvex::actionhelper;
using muvex::nodehelper;

namespace {

void floatAway(Node* label, const Vec2& way) {
    label->setOpacity(0);
    actionhelper* steps = actionhelper::newaction()->sequence();
    // The fade-in runs within the move's 0.5 s, so the whole takes 0.5 + 0.75 + 0.25 = 1.5 s. The
    // queue's timer and the band last just as long, so change all three together.
    steps->spawn()->fadein(0.25f)->moveby(0.5f, way)->easebackout()->end();
    steps->delay(0.75f)->fadeout(0.25f)->removeself()->end()->run(label);
}

}  // namespace

ScoreMessages* ScoreMessages::create(const engine::Size& screen) {
    auto* messages = engine::autoreleased(new ScoreMessages);
    messages->setContentSize(screen);
    return messages;
}

void ScoreMessages::show(const ScoreEffectMessage& message) {
    if (!message.queued) return doShowScoreEffectMessage(message);
    queue_.push_back(message);
    refreshScoreEffectMessages();
}

void ScoreMessages::refreshScoreEffectMessages() {
    if (showsQueued_ || queue_.empty()) return;
    showsQueued_ = true;
    // The message is passed by reference to the front of the queue, so it may be popped only after
    // it has been shown.
    doShowScoreEffectMessage(queue_.front());
    queue_.pop_front();
    const auto goOn = [this] {
        // The flag has to fall first, or the call below would return at once and the queue would
        // stand still.
        showsQueued_ = false;
        refreshScoreEffectMessages();
    };
    actionhelper::newaction()->sequence()->delay(1.5f)->func(goOn)->end()->run(this);
}

void ScoreMessages::doShowScoreEffectMessage(const ScoreEffectMessage& message) {
    const engine::ColorRgb bandColor = lighter(message.color, -20);
    const auto addLabel = [&](const std::string& text) {
        muvex::labelhelper::font(ROUND_FONT)->color(message.banner ? engine::ColorRgb::WHITE : bandColor);
        return muvex::labelhelper::newlabel(14, text)->zorder(4)->add(this)->get();
    };
    Node* points = addLabel("+" + std::to_string(message.points));

    // The board may reach down to the screen's edge; a message still has to end on the screen.
    const float height = nodehelper::height(points) + 4;
    // The lower limit is for the end of the way, not its start. With height 24 and a move of 30
    // up, the start may be as low as -16, as the message then ends at 14, its lower edge at 2.
    const Vec2 start(message.position.x, std::max(message.position.y, height / 2 + 2 - message.moveBy.y));
    // The band doesn't travel: it lies where the labels come to rest.
    if (message.banner) showBand({getContentSize().width / 2, start.y + message.moveBy.y}, height, bandColor);
    if (message.text.empty()) {
        points->setPosition(start);
        return floatAway(points, message.moveBy);
    }

    // Moved left by half the width of the points, to make room for them on the right.
    Node* text = nodehelper::set(addLabel(message.text))->pos(start)->addx(-nodehelper::width(points) / 2)->get();
    // The points start 15 short of their place beside the text and travel 15 further than it does,
    // so they end with the gap of 5.
    nodehelper::set(points)->offsetfrom(text, {5, 0}, {1, 0})->addx(-15);
    floatAway(text, message.moveBy);
    floatAway(points, message.moveBy + Vec2(15, 0));
}

void ScoreMessages::showBand(const Vec2& center, float height, const engine::ColorRgb& color) {
    nodehelper* band = nodehelper::newscale9sprite("very-small")->size({getContentSize().width - 20, height});
    Node* shown = band->color(color)->opacity(0)->pos(center)->zorder(3)->add(this)->get();
    actionhelper::newaction()->sequence()->fadein(0.25f)->delay(1)->fadeout(0.25f)->removeself()->end()->run(shown);
}

}  // namespace fennoway
