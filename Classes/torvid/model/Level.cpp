/*
 * Runs a bar where guests come in one after another. init places the pictures, the bartender and
 * the first guest; from then on update advances timelines, which are scripts built in one go and
 * played later. Guest and bartender meet through the guest's state: he sets ORDER_REQUESTED, the
 * bartender makes it ORDER_RECEIVED and then ORDER_READY, and the guest ends with ORDER_FULFILLED.
 * The glass passes between them in currentBeer_. Each guest's script admits the next one, and
 * guests_ keeps them in order of arrival.
 */
#include "torvid/model/Level.h"

#include "engine/base/LogOnce.h"
#include "engine/base/Random.h"
#include "muvex/utils/jni.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/colorhelper.h"
#include "muvex/utils/render/nodehelper.h"
#include "simulation/model/Display.h"
#include "simulation/model/World.h"

namespace torvid::model {

using engine::Vec2;
using muvex::actionhelper;
using muvex::nodehelper;
using enum ActionTimelineBuilder::Rounds;
using enum ActionTimelineBuilder::Start;

namespace {

constexpr const char* BAR = "levels/levelRegularBar";
constexpr int BASE_Z_ORDER = 50;
constexpr int GUEST_Z_ORDER = 100;

// Lengths on a screen of this width.
constexpr float SCREEN_WIDTH = 320;
constexpr float GUEST_WIDTH = 50;
constexpr float BARTENDER_WIDTH = 70;
constexpr float BARTENDER_LIFT = 5;
constexpr float STANDS_BEFORE = 50;  // a guest stops so far short of a waypoint, and so far the beer slides
constexpr float WALKING_SPEED = 50;  // each second
constexpr float AT_WAYPOINT = 5;
constexpr float TOUCH_RADIUS = 50;

constexpr int HAIR[] = {0xF6ED4D, 0x000000};
constexpr int SHIRTS[] = {0xF3725F, 0x4F74B9};
constexpr int TROUSERS = 0x284659;

constexpr float MIX_SECONDS = 0.25f;
constexpr std::pair<const char*, const char*> GUEST_MIXES[] = {
    {"walk", "stand"},      {"walk", "standIdle"},     {"standIdle", "walk"},         {"stand", "walk"},
    {"stand", "standIdle"}, {"faceSideways", "stand"}, {"standForward", "clapHeels"},
};
constexpr std::pair<const char*, const char*> BARTENDER_MIXES[] = {
    {"stand", "glanceLeft"},
    {"glanceLeft", "stand"},
    {"glanceLeft", "pourBeer"},
    {"pourBeer", "glanceLeft"},
};

common::LevelFile* read(const char* directory) {
    return common::LevelFile::create(directory, {{"image", "divider", "placeholder"}, {"wayPoints"}});
}

bool leadsRight(const std::vector<Vec2>& way) {
    // adjacent_find looks for a neighbour that isn't further right, so the x values must strictly
    // rise: 10, 20, 20 fails. That keeps the times in walkTo above zero. Three points are the
    // least: door, counter and way out.
    return way.size() >= 3 && std::ranges::adjacent_find(way, std::greater_equal(), &Vec2::x) == way.end();
}

}  // namespace

Level* Level::create(simulation::Display& display) {
    auto* level = engine::autoreleased(new Level(display));
    level->init();
    return level;
}

void Level::init() {
    // On a view 640 wide the scale is 2: guests are 100 wide and walk 100 a second.
    scale_ = nodehelper::vs.width / SCREEN_WIDTH;
    for (const auto& drawn : read("hud")->images) addImage(*drawn);
    // The rest relies on what readLevel has checked: createBartender uses the counter's picture,
    // and the guests use the waypoints.
    if (!readLevel()) return;
    ActionObject* bartender = createBartender();
    if (!bartender) return;

    admitGuest(nullptr);
    createBartenderActions(bartender);
    fingers_.emplace(display_.getWorldNode(),
                     simulation::Fingers::Handlers{.down = [this](const Vec2& at) { touch(at); }});
}

bool Level::readLevel() {
    const common::LevelFile* bar = read(BAR);
    for (const auto& drawn : bar->images) {
        if (drawn->name == "beerGlass") {
            // The glass isn't shown with the level; each pour adds a picture made from this
            // template.
            beerGlassTemplate_ = drawn;
        } else {
            addImage(*drawn);
        }
    }
    if (!bar->waypoints.empty()) {
        for (const Vec2& point : bar->waypoints.front()->points) waypoints_.push_back(simulation::toWorld(point));
    }

    if (beerGlassTemplate_ && getImage("counter") && leadsRight(waypoints_)) return true;
    const std::string file = std::string(BAR).append("/level.txt");
    engine::logErrorOnce(file, "%s: a bar needs a counter, a beerGlass and three wayPoints from left to right",
                         file.c_str());
    return false;
}

void Level::update(float dt) {
    // An advancing script can admit a guest or start the bartender's next round. Such changes wait
    // in timelineChanges_ until the next update, so that activeTimelines_ doesn't change while the
    // loop below walks over it.
    for (const auto& [timeline, added] : std::exchange(timelineChanges_, {})) {
        if (added) {
            activeTimelines_.pushBack(timeline);
        } else {
            activeTimelines_.eraseObject(timeline);
        }
    }
    for (ActionTimeline* timeline : activeTimelines_) {
        timeline->advance(dt);
        if (timeline->isDone()) removeTimeline(timeline);
    }
}

// --- Pictures ---

Level::Image* Level::addImage(const common::LevelFile::Image& drawn) {
    Image* image = Image::create(drawn, BASE_Z_ORDER);
    images_.pushBack(image);
    display_.addImageToView(image);
    return image;
}

void Level::removeImage(const Image* image) {
    // The view comes first, since erasing may drop the last reference to the image.
    display_.removeImageFromView(image);
    images_.eraseObject(image);
}

Level::Image* Level::getImage(const std::string& name) const {
    const auto found = std::ranges::find(images_, name, &Image::getName);
    return found == images_.end() ? nullptr : found->get();
}

// --- Guests ---

void Level::admitGuest(ActionObject* previous) {
    // If no figure can be made the stream of guests ends here, as it is a guest's script that
    // admits the next.
    if (ActionObject* guest = createGuest()) createGuestActions(previous, guest);
}

ActionObject* Level::createGuest() {
    Skeleton* figure = Skeleton::create("skeleton");
    if (!figure) return nullptr;
    for (const auto& [from, to] : GUEST_MIXES) figure->getNode()->setMix(from, to, MIX_SECONDS);
    figure->getNode()->setTimeScale(1.5f);

    const int hair = engine::pickOne(HAIR);
    const int shirt = engine::pickOne(SHIRTS);
    const std::pair<const char*, int> colors[] = {
        {".*air.*", hair}, {".*Arm.*", shirt}, {".*torso*", shirt}, {".*Leg[0-9]*", TROUSERS}};
    for (const auto& [slots, color] : colors) figure->setSlotColor(muvex::colorhelper::from(color)->get4F(), slots);
    figure->createEyeBlinking("leftEye");

    nodehelper::set(figure->getNode())
        ->stw(GUEST_WIDTH * scale_)
        ->pos(waypoints_.front())
        ->name("guest")
        ->zorder(GUEST_Z_ORDER)
        ->add(display_.getWorldNode());
    guests_.pushBack(ActionObject::create(figure));
    return guests_.back();
}

// The builder collects the steps, and the lambdas see the bar as it is when their turn comes. A
// guest queues, orders at the counter, waits for his beer and walks out.
ActionTimeline* Level::createGuestActions(ActionObject* previous, ActionObject* guest) {
    guest->previous = previous;
    ActionTimelineBuilder script(guest);
    script.createAnimation("stand", LOOP, 0);
    script.createState(state::STAND);
    queueUp(script, guest);

    script.createAnimation("standIdle", LOOP, 0.25f);
    script.createAnimation("faceForward", ONCE, 0.25f);
    script.createAnimation("waveForward", ONCE, 0.25f, QUEUED);
    script.createAnimation("standForward", LOOP, 0.5f, QUEUED);
    script.createState(state::ORDER_REQUESTED);
    script.createCondition([guest](bool) { return guest->state == state::ORDER_READY; });
    script.createAnimation("clapHeels", ONCE, 0.75f);
    script.createAnimation("faceSideways", ONCE, 0.15f, QUEUED);
    script.createFunction([this, guest](bool) { takeBeer(guest); });

    script.createState(state::ORDER_FULFILLED);
    script.createAnimation("standIdle", ONCE, 0, QUEUED);
    script.createAnimation("walk", LOOP, 0.25f);
    script.createAction(walkTo(waypoints_.size() - 1));
    script.createFunction([this, guest](bool) { removeObject(guest); });

    ActionTimeline* timeline = script.build();
    addTimeline(timeline);
    return timeline;
}

// From the door to the counter.
void Level::queueUp(ActionTimelineBuilder& script, ActionObject* guest) {
    const std::size_t counter = waypoints_.size() - 2;
    for (std::size_t next = 1; next <= counter; ++next) {
        if (guest->previous) {
            script.createCondition([this, guest](bool) {
                if (hasRoomAhead(guest)) return true;
                // A state's value also serves as the name of its animation. Testing for WALK first
                // means that the animation changes once and not at each failed check.
                if (guest->state == state::WALK) guest->skeleton->setAnimation(guest->state = state::STAND);
                return false;
            });
            script.createFunction([guest](bool) {
                // A guest who didn't have to stop is still in WALK and keeps his stride.
                if (guest->state == state::STAND) guest->skeleton->setAnimation(guest->state = state::WALK);
            });
        } else {
            script.createAnimation("walk", LOOP, 0, QUEUED);
        }

        if (next == 1) {
            // The next guest is made as this one sets out, so that at most one waits at the door.
            script.createFunction([this, guest](bool) { admitGuest(guest); });
        } else if (next == counter) {
            // Set before the walk, so that the bartender looks round while the guest is still on
            // his way.
            script.createState(state::APPROACHING_COUNTER);
        }
        script.createAction(walkTo(next));
    }
}

engine::Action* Level::walkTo(std::size_t waypoint) const {
    // Waypoints 200 apart at scale 1 take 4 seconds. On later legs start and end both lie 50
    // short, so the speed is 50; the first leg begins on the waypoint itself and covers only 150
    // in that time.
    const float seconds = (waypoints_[waypoint].x - waypoints_[waypoint - 1].x) / (WALKING_SPEED * scale_);
    return actionhelper::newaction()
        ->moveto(seconds, waypoints_[waypoint] - Vec2(STANDS_BEFORE * scale_, 0))
        ->getaction();
}

// The guest ahead must have passed the waypoint that is this one's next.
bool Level::hasRoomAhead(ActionObject* guest) const {
    // A guest at the door has index 0, so the one ahead needs at least 2: he must be past waypoint
    // 1. One who has walked out still counts, since his way ended 50 short of the last waypoint
    // and he thus has that one ahead.
    return getClosestTargetWaypointIndex(guest->getNode()) + 1 <
           waypointAheadOf(guest->previous->getNode()).value_or(0);
}

std::optional<int> Level::waypointAheadOf(const engine::Node* node) const {
    for (std::size_t i = 0; i < waypoints_.size(); ++i) {
        // With a waypoint at 100 and scale 1, a guest at 104 still has it ahead and one at 105 has
        // passed it.
        if (node->getPositionX() < waypoints_[i].x + AT_WAYPOINT * scale_) return static_cast<int>(i);
    }
    return std::nullopt;
}

int Level::getClosestTargetWaypointIndex(const engine::Node* node) const { return waypointAheadOf(node).value_or(0); }

void Level::takeBeer(ActionObject* guest) {
    guest->previous.reset();
    // Emptied at once, so that the next pour finds no glass left over. The local reference keeps
    // the image, and the callback below takes one too.
    const engine::RefPtr<Image> beer = std::exchange(currentBeer_, nullptr);
    if (!muvex::Assertion::make(beer != nullptr, "the bartender has poured nothing")) return;

    guest->skeleton->attachImageToBone(display_.getNodeForImage(beer), "rightHand");
    display_.getNodeForImage(beer)->setLocalZOrder(guest->getNode()->getLocalZOrder() - 1);
    // The glass goes when the skeleton does, after the guest has walked out with it.
    guest->skeleton->addDestroyCallback(pending_.guard([this, beer] { removeImage(beer); }));
}

void Level::removeObject(ActionObject* guest) {
    guest->getNode()->removeFromParent();
    guests_.eraseObject(guest);
}

// --- The bartender ---

ActionObject* Level::createBartender() {
    Skeleton* figure = Skeleton::create("bartender-skeleton");
    if (!figure) return nullptr;
    for (const auto& [from, to] : BARTENDER_MIXES) figure->getNode()->setMix(from, to, MIX_SECONDS);
    figure->createEyeBlinking("leftEye");
    figure->createEyeBlinking("rightEye");
    figure->getNode()->onEvent = pending_.guard([this, figure](const auto& event) { onPourEvent(figure, event.name); });

    nodehelper::set(figure->getNode())
        ->stw(BARTENDER_WIDTH * scale_)
        ->pos(waypoints_[waypoints_.size() - 2])
        ->addy(BARTENDER_LIFT * scale_)
        ->name("bartender")
        ->zorder(getImage("counter")->zOrder - 1)
        ->add(display_.getWorldNode());
    return ActionObject::create(figure);
}

// One round for one guest. The last step builds the next round as a new timeline, so the bartender
// carries on from guest to guest.
ActionTimeline* Level::createBartenderActions(ActionObject* bartender) {
    ActionTimelineBuilder script(bartender);
    script.createAnimation("stand", LOOP, 0.5f);
    // With three waypoints the first leg is also the one to the counter, and queueUp doesn't set
    // APPROACHING_COUNTER. Then ORDER_REQUESTED alone must wake him, as it does for a guest who
    // ordered while he was busy.
    script.createCondition(
        [this](bool) { return firstGuest(state::APPROACHING_COUNTER) || firstGuest(state::ORDER_REQUESTED); });
    script.createAnimation("glanceLeft", LOOP, 0.2f);
    script.createCondition([this](bool) { return firstGuest(state::ORDER_REQUESTED) != nullptr; });
    script.createFunction([this](bool) { changeFirstGuest(state::ORDER_REQUESTED, state::ORDER_RECEIVED); });
    script.createAnimation("pourBeer", ONCE, 0);
    script.createAnimation("glanceLeft", LOOP, 0.25f, QUEUED);
    script.createAnimation("stand", LOOP, 0.25f);
    script.createFunction([this, bartender](bool) {
        changeFirstGuest(state::ORDER_RECEIVED, state::ORDER_READY);
        createBartenderActions(bartender);
    });

    ActionTimeline* timeline = script.build();
    addTimeline(timeline);
    return timeline;
}

// The pouring animation drives this by named events. The glass is made when he picks it up, hangs
// on his arm, and at beerReady slides 50 to the left, to where the guest stands short of the
// counter's waypoint.
void Level::onPourEvent(Skeleton* bartender, const std::string& name) {
    if (name == "beerPickedup") {
        if (!muvex::Assertion::make(!currentBeer_, "nobody has taken the last one")) removeImage(currentBeer_);
        currentBeer_ = addImage(*beerGlassTemplate_);
        display_.getNodeForImage(currentBeer_)->setAnchorPoint({0, 0.5f});
        bartender->attachImageToBone(display_.getNodeForImage(currentBeer_), "leftLowerArm");
    } else if (name == "beerReady" && currentBeer_) {
        bartender->detachImageFromBone(display_.getNodeForImage(currentBeer_));
        actionhelper::newaction()
            ->moveby(0.75f, Vec2(-STANDS_BEFORE * scale_, 0))
            ->easeexpout()
            ->run(display_.getNodeForImage(currentBeer_));
    }
}

ActionObject* Level::firstGuest(const char* inState) const {
    const auto found = std::ranges::find(guests_, inState, &ActionObject::state);
    return found == guests_.end() ? nullptr : found->get();
}

void Level::changeFirstGuest(const char* fromState, const char* toState) {
    if (ActionObject* guest = firstGuest(fromState)) guest->state = toState;
}

// --- The finger ---

void Level::touch(const Vec2& at) {
    const auto isOn = [&](const ActionObject* guest) {
        // The pose bounds are in the figure's own unscaled units, so the finger is brought there:
        // 30 to the right of a guest at scale 0.5 becomes 60.
        return guest->getNode()->getPoseBounds().containsPoint((at - guest->getNode()->getPosition()) /
                                                               guest->getNode()->getScale());
    };
    const auto isNear = [&](const ActionObject* guest) {
        const Vec2 middle = guest->getNode()->getPosition() + Vec2(nodehelper::getscaledsize(guest->getNode())) / 2;
        return middle.distance(at) < TOUCH_RADIUS * scale_;
    };
    // A direct hit on anybody beats being near somebody, so a close neighbour earlier in the list
    // doesn't catch the touch.
    auto touched = std::ranges::find_if(guests_, isOn);
    if (touched == guests_.end()) touched = std::ranges::find_if(guests_, isNear);
    if (touched == guests_.end()) return;

    ActionObject* guest = *touched;
    // Set and not multiplied, so more touches don't make him faster still.
    guest->speed = 2;
    muvex::jni::vibrateFeedback(4);
    actionhelper::newaction()
        ->sequence()
        ->tintto(0.25f, {200, 200, 200})
        ->tintto(0.2f, engine::ColorRgb::WHITE)
        ->end()
        ->run(guest->getNode());
}

}  // namespace torvid::model
