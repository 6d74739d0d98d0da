/*
 * An endless action on the effect calls createEmoji() every tenth of a second, and each picture
 * then flies, fades and removes itself on its own. Stopping the stream by its tag therefore leaves
 * those already in flight untouched. showBurst() relies on this to let a burst run out.
 */
#include "common/view/effects/EmojiEffect.h"

#include "engine/app/Director.h"
#include "engine/base/Random.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"

namespace common {

using engine::uniformFloat;
using engine::uniformInt;
using muvex::actionhelper;
using muvex::nodehelper;

namespace {

constexpr int EMOJI_STREAM_TAG = 1;

}  // namespace

EmojiEffect* EmojiEffect::create(const Settings& settings, EmojiType type) {
    auto* effect = autoreleased(new EmojiEffect);
    // The settings must be there before init(), which looks at the pictures to decide whether to
    // start the stream.
    effect->settings_ = settings;
    effect->init(type);
    return effect;
}

bool EmojiEffect::init(EmojiType type) {
    init();
    type_ = type;
    setContentSize(nodehelper::vs);
    // Without pictures for this type no stream is started, and the effect stays empty.
    if (!muvex::Assertion::make(!pictures().empty())) return false;

    auto* stream = actionhelper::newaction()->forever()->sequence();
    stream->func([this] { createEmoji(); })->delay(0.1f)->end()->end()->tag(EMOJI_STREAM_TAG)->run(this);
    return true;
}

const std::vector<std::string>& EmojiEffect::pictures() const {
    return type_ == EmojiType::Sad ? settings_.sadPictures : settings_.pictures;
}

EmojiEffect* EmojiEffect::showBurst(const Settings& settings) {
    EmojiEffect* effect = create(settings);
    nodehelper::set(effect)->zorder(1002)->add(engine::Director::get().getRunningScene())->posr({0.5f, 0.5f});
    auto* life = actionhelper::newaction()->sequence()->delay(2);
    // Only the stream is stopped, for this sequence runs on the same node and must go on. The
    // second delay of 2 seconds lets the last pictures finish; flights longer than that would be
    // cut off.
    life->func([effect] { effect->stopActionByTag(EMOJI_STREAM_TAG); })->delay(2)->removeself()->end()->run(effect);
    return effect;
}

void EmojiEffect::createEmoji() {
    const auto& pictures = this->pictures();
    if (pictures.empty()) return;
    auto* look = muvex::spritehelper::newsprite(engine::pickOne(pictures));
    look->stw(static_cast<float>(uniformInt(20, 30)))->add(this);
    Node* emoji = look->posrparent({uniformFloat(0, 1), 0})->addy(-30 - muvex::view::getSafeAreaBottomHeight())->get();

    const float seconds = uniformFloat(settings_.minSeconds, settings_.maxSeconds);
    // On a height of 600 it rises by 120 to 240 units, and drifts sideways by at most a tenth of
    // the width.
    const engine::Vec2 way{uniformFloat(-0.1f, 0.1f) * nodehelper::vs.width,
                           uniformFloat(0.2f, 0.4f) * nodehelper::vs.height};
    auto* rise = actionhelper::newaction()->moveby(seconds, way);
    if (settings_.overshoots) rise->easebackout();
    rise->run(emoji);
    // The fade fills the last quarter of a second of the flight: one of 1.5 seconds begins to fade
    // at 1.25. Flights shorter than 0.25 would make the delay negative.
    actionhelper::newaction()->sequence()->delay(seconds - 0.25f)->fadeout(0.25f)->removeself()->end()->run(emoji);
}

}  // namespace common
