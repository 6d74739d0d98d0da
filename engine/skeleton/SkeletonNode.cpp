/*
 * Plays a skeleton's animations and draws its pictures. update() moves the tracks on by the scaled
 * time, starts queued animations when their moment comes and collects the events passed; pose()
 * then works out each bone's place and each slot's picture and tint, which draw() and
 * getPoseBounds() read. The front track is what plays, those behind it wait, and former_ is the
 * one being left, mixed in by poseOf(). bones_, slots_, places_ and tints_ share their indices
 * with the lists in data_, so none of them may be reordered alone.
 */
#include "engine/skeleton/SkeletonNode.h"

#include "engine/render/Quad.h"

#include <cmath>
#include <numbers>

namespace engine {

namespace {

constexpr float RADIANS_PER_DEGREE = std::numbers::pi_v<float> / 180;

// Scales first, then turns, then moves. With a rotation of 90 and a scale of (2, 1), the point (1,
// 0) goes to (0, 2) before the position is added.
Affine toAffine(const SkeletonData::Pose& pose) {
    const float angle = pose.rotation * RADIANS_PER_DEGREE;
    const float sine = std::sin(angle), cosine = std::cos(angle);
    return {cosine * pose.scale.x, sine * pose.scale.x, -sine * pose.scale.y,
            cosine * pose.scale.y, pose.position.x,     pose.position.y};
}

float mix(float a, float b, float share) { return a + (b - a) * share; }
Vec2 mix(const Vec2& a, const Vec2& b, float share) { return a.lerp(b, share); }
ColorRgbaF mix(const ColorRgbaF& a, const ColorRgbaF& b, float share) {
    return {mix(a.r, b.r, share), mix(a.g, b.g, share), mix(a.b, b.b, share), mix(a.a, b.a, share)};
}

ColorRgbaF operator*(const ColorRgbaF& a, const ColorRgbaF& b) { return {a.r * b.r, a.g * b.g, a.b * b.b, a.a * b.a}; }

// The first key strictly later than the time; a key at exactly that time counts as reached.
template <typename Value>
auto nextKey(const SkeletonData::Keys<Value>& keys, float time) {
    return std::upper_bound(keys.begin(), keys.end(), time, [](float t, const auto& key) { return t < key.time; });
}

// The value at a time: in between two keys, and that of the nearest beyond them. `none` when there are no keys.
template <typename Value>
Value valueAt(const SkeletonData::Keys<Value>& keys, float time, const Value& none) {
    if (keys.empty()) return none;
    const auto next = nextKey(keys, time);
    if (next == keys.begin()) return next->value;
    const auto& before = *std::prev(next);
    if (next == keys.end()) return before.value;
    // The later key's time is greater than `time` and the earlier one's isn't, so the divisor is
    // above 0 even when keys share a time. With 0 at 0 s and 3 at 0.5 s, the time 0.25 gives a
    // share of 0.5 and the value 1.5.
    return mix(before.value, next->value, (time - before.time) / (next->time - before.time));
}

template <typename Map>
const typename Map::mapped_type* find(const Map& map, const typename Map::key_type& key) {
    const auto found = map.find(key);
    return found == map.end() ? nullptr : &found->second;
}

template <typename Item>
Item* findNamed(std::vector<Item>& items, const std::string& name) {
    const auto found = std::find_if(items.begin(), items.end(), [&](const Item& item) { return item.name == name; });
    return found == items.end() ? nullptr : &*found;
}

}  // namespace

SkeletonNode* SkeletonNode::create(const std::string& jsonFile, const std::string& atlasFile, float scale) {
    auto* node = new SkeletonNode;
    return created(node, node->initWithFiles(jsonFile, atlasFile, scale));
}

bool SkeletonNode::initWithFiles(const std::string& jsonFile, const std::string& atlasFile, float scale) {
    if (!Node::init()) return false;
    scale_ = scale;
    data_ = SkeletonData::load(jsonFile, atlasFile);
    // An unreadable file gives an empty skeleton instead of a failure: data_ can then be used
    // without null checks, and every animation name is simply unknown.
    if (!data_) data_ = autoreleased(new SkeletonData);
    for (const auto& bone : data_->bones) bones_.emplace_back().name = bone.name;
    for (const auto& slot : data_->slots) slots_.push_back({slot.name, slot.bone, slot.color, slot.picture});
    // Fills places_ and tints_, which drawing reads by index, before the first update().
    pose();
    return true;
}

// --- Animations ---

float SkeletonNode::Track::timeInRound() const {
    // Also keeps an animation without length out of the division below.
    if (playing.end <= 0) return 0;
    if (!playing.loop) return std::clamp(playing.time, 0.0f, playing.end);
    // With an end of 2, a time of 5 gives 1. A loop at exactly its end is back at 0, whereas an
    // animation that doesn't loop stays at its last moment.
    return playing.time - std::floor(playing.time / playing.end) * playing.end;
}

void SkeletonNode::setAnimation(const std::string& name, bool loop) {
    const auto* animation = data_->findAnimation(name);
    // An unknown name leaves what plays, and the queue, as they are.
    if (!animation) return;
    const bool first = tracks_.empty();
    Track next{.playing = {name, loop, 0, animation->duration}, .animation = animation};
    if (first) {
        tracks_.push_back(next);
    } else {
        // Drops what was queued but keeps the front track, which change() needs to mix from.
        tracks_.resize(1);
        change(next);
    }
}

void SkeletonNode::queueAnimation(const std::string& name, bool loop, float delay) {
    const auto* animation = data_->findAnimation(name);
    if (!animation) return;
    if (tracks_.empty()) return setAnimation(name, loop);

    // `begins` is counted in the time of the track before it, not from now. A loop is left at the
    // end of a round: with an end of 2 and a time of 3, that is 4, and at time 0 it is 2, not 0.
    // One that doesn't loop is left at its end, or at its present time if that is later.
    const Playing& before = tracks_.back().playing;
    float roundEnd = std::max(before.time, before.end);
    if (before.loop && before.end > 0) roundEnd = std::max(std::ceil(before.time / before.end), 1.0f) * before.end;
    tracks_.push_back(
        {.playing = {name, loop, 0, animation->duration}, .animation = animation, .begins = roundEnd + delay});
}

// The animation that plays turns into the next one.
void SkeletonNode::change(Track next) {
    // Without a setMix() for this pair the change is immediate. Only one former track is kept, so
    // a change in the middle of a mix drops the older animation at once.
    const float* seconds = find(mixes_, {tracks_.front().playing.name, next.playing.name});
    former_ = tracks_.front();
    mixSeconds_ = seconds ? *seconds : 0;
    mixed_ = 0;
    tracks_.front() = std::move(next);
}

const SkeletonNode::Playing* SkeletonNode::getPlaying() const {
    return tracks_.empty() ? nullptr : &tracks_.front().playing;
}

// Holds for one direction only, and from the next change on; a mix under way keeps its length.
void SkeletonNode::setMix(const std::string& from, const std::string& to, float seconds) {
    mixes_[{from, to}] = seconds;
}

float SkeletonNode::getAnimationDuration(const std::string& name) const {
    const auto* animation = data_->findAnimation(name);
    return animation ? animation->duration : 0;
}

void SkeletonNode::onEnter() {
    Node::onEnter();
    scheduleUpdate();
}

void SkeletonNode::update(float dt) {
    // Posing without an animation still matters, as a bone's scale may have been changed from
    // outside.
    if (tracks_.empty()) return pose();

    float left = dt * timeScale_;
    mixed_ += left;
    // The animation being left goes on moving while it fades.
    former_.playing.time += left;
    std::vector<Event> passed;
    // One long step may pass several queued animations. With the time at 1.9, a step of 0.3 and
    // the next beginning at 2, the old track uses 0.1 and the new one starts with the remaining
    // 0.2.
    while (tracks_.size() > 1 && tracks_[0].playing.time + left >= tracks_[1].begins) {
        left -= tracks_[1].begins - tracks_[0].playing.time;
        advance(tracks_[0], tracks_[1].begins, passed, true);
        // Taken out of the queue before change() puts it over the front track.
        Track next = std::move(tracks_[1]);
        tracks_.erase(tracks_.begin() + 1);
        change(std::move(next));
    }
    advance(tracks_[0], tracks_[0].playing.time + left, passed, false);
    // Posed before the listeners are called, so that they find the bones where this step has put
    // them.
    pose();

    // Whoever listens may change what plays, or let go of the figure.
    const RefPtr<SkeletonNode> alive = this;
    for (const Event& event : passed) {
        // The function is copied, so a listener may replace onEvent while it runs. The events come
        // from a local list, and those left are still told after a listener has changed the
        // animation.
        if (const auto listener = onEvent) listener(event);
    }
}

void SkeletonNode::advance(Track& track, float to, std::vector<Event>& passed, bool leaving) {
    // Events count when they lie after `from` and up to `to`, so neighbouring steps neither miss
    // nor repeat one. The very first step also takes those at its starting time, or an event at 0
    // would be lost.
    const float from = std::exchange(track.playing.time, to);
    const bool first = !std::exchange(track.begun, true);
    const bool rounds = track.playing.loop && track.playing.end > 0;
    const float length = rounds ? track.playing.end : 0;
    // The start of the round that `from` lies in. With a length of 2 and an event at 0.5, a step
    // from 1.9 to 2.6 looks at 0.5, which is past, and then at 2.5, which is passed on.
    float begin = rounds ? std::max(std::floor(from / length), 0.0f) * length : 0;
    do {
        for (const auto& key : track.animation->events) {
            const float time = begin + key.time;
            if (time <= to && (time > from || (first && time == from))) passed.push_back(key.value);
        }
        // A step that ends exactly on a round's start also takes that round's events at 0, because
        // the next step would count them as past. A track that is being left doesn't begin that
        // round. Without rounds the body runs once.
        begin += length;
    } while (rounds && (begin < to || (begin == to && !leaving)));
}

// --- Looks ---

void SkeletonNode::setFlippedX(bool flipped) {
    flippedX_ = flipped;
    pose();
}

// Null when there is none. pose() overwrites a slot's picture and a bone's position and rotation,
// but only reads a bone's scale, so of these only the scale lasts when set from outside.
SkeletonNode::Slot* SkeletonNode::findSlot(const std::string& name) { return findNamed(slots_, name); }
SkeletonNode::Bone* SkeletonNode::findBone(const std::string& name) { return findNamed(bones_, name); }

SkeletonData::Pose SkeletonNode::poseOf(int bone) const {
    SkeletonData::Pose pose = data_->bones[bone].pose;
    // Adds one track's part to the bone's own pose. Offsets and angles are weighted by the share:
    // 10 degrees at 0.25 and 30 at 0.75 add 25. Scales are drawn towards 1 instead, so a factor of
    // 3 at a share of 0.5 multiplies by 2, and a share near 0 doesn't flatten the bone.
    const auto apply = [&](const Track& track, float share) {
        const auto* keys = track.animation && share > 0 ? find(track.animation->bones, bone) : nullptr;
        if (!keys) return;
        const float time = track.timeInRound();
        pose.position += valueAt(keys->position, time, {}) * share;
        pose.rotation += valueAt(keys->rotation, time, 0.0f) * share;
        pose.scale = pose.scale * mix(Vec2(1, 1), valueAt(keys->scale, time, {1, 1}), share);
    };
    if (!tracks_.empty()) apply(tracks_.front(), 1 - formerShare());
    apply(former_, formerShare());
    pose.scale = pose.scale * bones_[bone].scale;
    return pose;
}

void SkeletonNode::pose() {
    const Affine figure{flippedX_ ? -scale_ : scale_, 0, 0, scale_, 0, 0};
    places_.resize(bones_.size());
    for (std::size_t i = 0; i < bones_.size(); ++i) {
        const int parent = data_->bones[i].parent;
        // The parent's place is already from this pass, since parents stand before their children.
        places_[i] = (parent < 0 ? figure : places_[parent]) * toAffine(poseOf(static_cast<int>(i)));
        bones_[i].position = {places_[i].tx, places_[i].ty};
        // The direction of the bone's x axis within the node, with all its parents' turns. In a
        // figure of positive scale, flipping turns an angle of 0 into 180.
        bones_[i].rotation = std::atan2(places_[i].b, places_[i].a) / RADIANS_PER_DEGREE;
    }

    // Slots follow the front track alone; pictures and tints aren't mixed with the former one.
    const Track* track = tracks_.empty() ? nullptr : &tracks_.front();
    tints_.assign(slots_.size(), {1, 1, 1, 1});
    for (std::size_t i = 0; i < slots_.size(); ++i) {
        slots_[i].picture = data_->slots[i].picture;
        const auto* keys = track ? find(track->animation->slots, static_cast<int>(i)) : nullptr;
        if (!keys) continue;
        const auto next = nextKey(keys->picture, track->timeInRound());
        // Pictures switch without a transition. With "shut" at 0.1 and "open" at 0.2, the time
        // 0.15 shows "shut", and before 0.1 the slot keeps the picture from the data.
        if (next != keys->picture.begin()) slots_[i].picture = std::prev(next)->value;
        tints_[i] = valueAt(keys->color, track->timeInRound(), tints_[i]);
    }
}

template <typename Visit>
void SkeletonNode::forEachPicture(const Visit& visit) const {
    // Bounds and drawing both go through here, so they agree on what is shown and where. The order
    // of the slots is the order of drawing.
    for (std::size_t i = 0; i < slots_.size(); ++i) {
        const auto* picture = find(data_->slots[i].pictures, slots_[i].picture);
        if (!picture) continue;
        const Size size = picture->frame->getSize();
        // The rectangle is centred on the picture's own origin: a frame of 10 by 20 starts at (-5,
        // -10).
        visit(*picture->frame, places_[slots_[i].bone] * toAffine(picture->pose), Rect(Vec2(size) * -0.5f, size),
              slots_[i].color * tints_[i]);
    }
}

Rect SkeletonNode::getPoseBounds() const {
    Vec2 low, high;
    bool empty = true;
    forEachPicture([&](const SpriteFrame&, const Affine& place, const Rect& rect, const ColorRgbaF&) {
        // All four corners are needed, because a turned rectangle may have its extremes at any of
        // them.
        for (const Vec2 corner : {rect.origin, Vec2(rect.getMaxX(), rect.getMinY()),
                                  Vec2(rect.getMinX(), rect.getMaxY()), Vec2(rect.getMaxX(), rect.getMaxY())}) {
            const Vec2 point = place.apply(corner);
            // The first corner sets both limits; starting from a fixed point would stretch the
            // bounds to include it.
            low = empty ? point : Vec2(std::min(low.x, point.x), std::min(low.y, point.y));
            high = empty ? point : Vec2(std::max(high.x, point.x), std::max(high.y, point.y));
            empty = false;
        }
    });
    return {low, Size(high - low)};
}

void SkeletonNode::draw(Renderer* renderer, const Mat4& transform, std::uint32_t) {
    if (!renderer->isWorthDrawing(getDisplayedOpacity())) return;
    const ColorRgbaF shade(ColorRgba(getDisplayedColor(), getDisplayedOpacity()));
    forEachPicture([&](const SpriteFrame& frame, const Affine& place, const Rect& rect, const ColorRgbaF& own) {
        const Size whole = frame.getTexture()->getContentSize();
        const Rect& part = frame.getRect();
        // The frame's part of the texture as fractions: 64 to 128 in a width of 256 is 0.25 to
        // 0.5.
        const TextureArea area{part.getMinX() / whole.width, part.getMinY() / whole.height,
                               part.getMaxX() / whole.width, part.getMaxY() / whole.height};
        const ColorRgbaF color = own * shade;
        // Clamped first, then rounded to the nearest step: 0.5 becomes 128.
        const auto byte = [](float value) { return static_cast<int>(std::clamp(value, 0.0f, 1.0f) * 255 + 0.5f); };
        drawQuad(renderer, {frame.getTexture(), Blend::Normal, getProgramState()}, transform * place, rect, area,
                 premultiplied(ColorRgb(byte(color.r), byte(color.g), byte(color.b)), byte(color.a)));
    });
}

}  // namespace engine
