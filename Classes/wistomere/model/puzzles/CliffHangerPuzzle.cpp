/*
 * Tells the story of a crossing and then lets the player solve it on the same timeline. Passing
 * the handover forwards starts the solving, and passing it backwards ends it. A tap is first
 * judged by crossing_, then added as entries at the end of the timeline, whose functions change
 * crossing_ when they are played. Nodes are placed from crossing_, and party_ animates the people
 * while the player is solving. undo() takes the last entry off again, and rewinds first if it
 * belonged to a trip of the basket.
 */
#include "wistomere/model/puzzles/CliffHangerPuzzle.h"

#include "engine/input/InputDispatcher.h"
#include "engine/input/InputListener.h"
#include "engine/input/Touch.h"
#include "wistomere/model/Builders.h"
#include "wistomere/model/Running.h"
#include "wistomere/model/WTMGameplayModel.h"

#include <algorithm>

namespace wistomere {

namespace {

using Verdict = Crossing::Verdict;

constexpr float TRIP_SECONDS = 1;
constexpr float UNDO_SECONDS = 0.05f;  // for each move of a trip
constexpr const char* BASKET_FLIP = "basketFlip";
constexpr const char* NODES_FILE = "definitions/puzzle-4-1.txt";

constexpr float CAPTION_AT = 0.4f, PAPER_AT = 0.7f;  // seconds after the last one has left the basket
constexpr float REFUSAL_SECONDS = 2;                 // of its words, and of the fright

struct CliffRole {
    const char* name;
    Crossing::Person person;
};
// The names are looked up in the scene, so their spelling has to match it. The order here doesn't
// number the people: meetCharacters() does that by position.
constexpr CliffRole CLIFF_ROLES[] = {
    {"rescuer1", {.isRescuer = true, .canOperateBasket = true}},
    {"rescuer2", {.isRescuer = true, .canOperateBasket = true}},
    {"rescuer3", {.isRescuer = true, .canOperateBasket = true}},
    {"tourist-female2", {}},
    {"toursit-female1", {}},
    {"toursit-male", {.canOperateBasket = true}},
};

// The lines last 38 seconds in all. The poses in tell() and the pans are set at fixed seconds, so
// a change of length here has to be carried over to them.
constexpr struct {
    float seconds;
    float typing;
    const char* text;
} CLIFF_STORY[] = {
    {5, 2, "One man and two women tourists got lost in the mountains."},
    {5, 2, "They got stuck at a cliff and there is only one way to get out safely... "},
    {5, 2, "A rope with a basket connecting the edge of the cliff with the safe side of the gorge."},
    {5, 2, "Thankfully three male rescuers joined the lost tourists on the cliff."},
    {5, 2, "The basket can fit up to two people at a time and requires at least one male tourist or a rescuer."},
    {3, 1, "But... there is one more condition..."},
    {5, 2, "The tourists are panicing and they can overwhelm the rescue team..."},
    {5, 2, "So there cannot be more tourists than rescuers on either side of the gorge at any time"},
};

// A verdict that isn't listed, such as Allowed, brings up no words.
constexpr std::pair<Verdict, const char*> OBJECTIONS[] = {
    {Verdict::RescuerOverwhelmed, "rescuer-overwhelmed"},
    {Verdict::TouristOverwhelms, "tourist-overwhelms"},
    {Verdict::NoManInBasket, "need-man"},
    {Verdict::LeavesRescuersOutnumbered, "outnumbered"},
    {Verdict::BasketEmpty, "basket-empty"},
    {Verdict::NoManToMove, "need-man-to-move"},
};

std::string farPlaceName(std::size_t index) { return "rightCliffCharacter" + std::to_string(index + 1); }

}  // namespace

// --- The story ---

bool CliffHangerPuzzle::tell() {
    Unit time;
    std::vector<std::string> cast = {"screen", "backset", "basketRope"};
    // The index merely lists all six far places here. Who gets which is settled in
    // meetCharacters().
    for (std::size_t i = 0; i < std::size(CLIFF_ROLES); ++i)
        cast.insert(cast.end(), {CLIFF_ROLES[i].name, farPlaceName(i)});
    scene_ = openScene(1, time, cast);
    if (!scene_ || !addSceneDefinition("definitions/puzzle-scene-4-1.txt", scene_) || !meetCharacters()) return false;

    for (const auto& line : CLIFF_STORY) addBubbleActionEntry(line.text, time += line.seconds, line.typing);
    panAcrossGorge();
    // The changes follow the lines: the rescuers wave at 15, when the line about them begins, the
    // tourists panic at 28, when theirs does, and all stand again at 38.5, after the last line.
    for (const CliffRole& role : CLIFF_ROLES) {
        Node* figure = scene_->getNode(role.name);
        if (role.person.isRescuer) {
            direct(figure, "standing", {{15, "wave"}, {19, "standing"}, {29, "calm"}, {38.5f, "standing"}});
        } else {
            direct(figure, "lost", {{16.5f, "standing"}, {28, "panic"}, {38.5f, "standing"}});
        }
    }

    timeline_->addGradientFadeIn(time + 0.25f);
    // The progress bar would look out from behind the panel.
    const auto coverBar = [this](bool reverse) {
        if (progressBar_) progressBar_->setOpacity(reverse ? 255 : 0);
    };
    timeline_->addFunctionEntry(coverBar, time + 0.25f);
    addCenterLabelActionEntry(stringhelper::get("captions", "try"), time += 2);
    // Runs at 39.75, a quarter of a second before the caption's time is up. Rewinding past this
    // point takes the controls from the player again.
    timeline_->addFunctionEntry([this](bool reverse) { reverse ? stopSolving() : startSolving(); }, time - 0.25f);
    timeline_->addGradientFadeOut(Unit(time.getCurrentValue() - 0.25f, 0.25f));
    // 38 seconds of lines, 2 of caption and 0.5 more give 40.5. undo() takes an entry that starts
    // earlier for part of the story.
    introEnd_ = (time += 0.5f).getCurrentValue();
    return endStory(time);
}

bool CliffHangerPuzzle::meetCharacters() {
    screen_ = scene_->getNode("screen");
    basket_ = scene_->getNode("backset");
    const auto* rope = scene_->getIllustratorPathDefinition("basketRope");
    // Different ends mean that the rope has at least two points and a length above 0, by which
    // onBasketTapped() divides.
    if (!screen_ || !basket_ || !Assertion::make(rope && rope->points.front() != rope->points.back())) return false;

    std::vector<std::pair<Figure*, Crossing::Person>> cast;
    for (const CliffRole& role : CLIFF_ROLES) {
        auto* figure = dynamic_cast<Figure*>(scene_->getNode(role.name));
        if (!figure) {
            engine::logError("%s: %s has no skeleton", NODES_FILE, role.name);
            return false;
        }
        cast.emplace_back(figure, role.person);
    }
    // From here on a person's number is his place from the left. crossing_, characters_, party_
    // and the far places all use this number, so they have to be filled in the same order.
    std::ranges::stable_sort(cast, {}, [](const auto& member) { return member.first->getPositionX(); });
    for (std::size_t i = 0; i < cast.size(); ++i) {
        const auto& [figure, person] = cast[i];
        const auto* farPlace = scene_->getIllustratorNodeDefinition(farPlaceName(i));
        if (!Assertion::make(farPlace != nullptr)) return false;
        crossing_.people[i] = person;
        // Scale and order are kept because a ride in the basket changes both, and place() has to
        // restore them.
        characters_.push_back(
            {figure, figure->getPosition(), farPlace->getPosition(), figure->getScale(), figure->getLocalZOrder()});
        party_.join(figure);
    }
    return true;
}

// The position at which the right edges of scene and view meet: a view of 1000 and a scene of 1800
// give -800. The start side is at 0.
float CliffHangerPuzzle::farSideX() const { return visibleWidth() - scene_->size.width; }

// The view opens on the tourists; the rescuers stand to their left, and are first seen when it comes back.
void CliffHangerPuzzle::panAcrossGorge() {
    screen_->setPositionX(visibleRect().origin.x - scene_->getNode("toursit-male")->getPositionX());
    // The moves are relative, so each way is worked out from where the one before it ends. With
    // the far side at -800 and the screen at -300, the first is -500 and the second 800, which
    // ends at 0.
    for (const auto& [time, way] : {std::pair(10.0f, farSideX() - screen_->getPositionX()), {13.5f, -farSideX()}}) {
        timeline_->addActionEntry(
            screen_, actionhelper::newaction()->moveby(1.5f, Vec2(way, 0))->easecubicinout()->getaction(), Unit(time));
    }
}

// --- Handing over to the player ---

void CliffHangerPuzzle::startSolving() {
    // The handover is passed again whenever the story is replayed, but listeners, bubble and panel
    // may be added only once.
    if (!panel_) {
        for (const CliffHangerCharacterState& character : characters_) {
            makeTouchable(character.node, {0, 0, 1, 1}, [this, node = character.node] { onCharacterTapped(node); });
        }
        makeTouchable(basket_, {0, 0, 1, 0.5f}, [this] { onBasketTapped(); });
        solveBubble_ = display().addSpeechBubble();
        panel_ = display().addSolvingPanel([this] { undo(); }, [this] { showHint(); });
        panel_->schedule("live", [this](float dt) { live(dt); });
    }
    solving_ = true;
    sayWhatToTap();
    panel_->setPanelVisible(true);
    // makeTouchable() accepts a touch only while this is set, so it also switches the characters
    // and the basket on.
    running::model().setTouchPaused(true);
    running::model().setPuzzleTimelinePaused(false);
}

// Relies on panel and bubble being there: the handover can be passed backwards only after
// startSolving() has run.
void CliffHangerPuzzle::stopSolving() {
    solving_ = false;
    dropGhost();
    party_.followStory();
    hideSolveSpeechBubble();
    panel_->setPanelVisible(false);
    running::model().setTouchPaused(false);
}

// `share` is the part of the node that takes touches. A pale copy follows the finger.
void CliffHangerPuzzle::makeTouchable(Node* node, const Rect& share, std::function<void()> onTap) {
    auto* listener = engine::TouchListener::create();
    listener->onTouchBegan = [this, node, share](engine::Touch* touch, engine::Event*) {
        const Rect area = nodehelper::getBox(node->getContentSize(), share);
        // A ghost that is still there means that another finger is down, so just one node can be
        // held at a time.
        if (ghost_ || !running::model().isTouchPaused() ||
            !area.containsPoint(node->convertToNodeSpace(touch->getLocation())))
            return false;
        const auto& variables = scene_->getOrCreateFileDefinition(node->getName()).variables;
        const auto picture = variables.find("staticImagePath");
        // Without a picture an empty node takes the ghost's place, because ghost_ also marks that
        // a touch is going on.
        ghost_ = picture == variables.end()
                     ? Node::create()
                     : spritehelper::newsprite(picture->second)->sth(nodehelper::height(node))->get();
        nodehelper::set(ghost_)
            ->anchor(node->getAnchorPoint())
            ->pos(node->getPosition())
            ->opacity(0.5f)
            ->zorder(100)
            ->add(node->getParent());
        return true;
    };
    listener->onTouchMoved = [this](engine::Touch* touch, engine::Event*) {
        // The finger moves on the screen, the ghost in its parent: at a parent's scale of 0.5, a
        // drag of 10 has to become 20. The ghost may be gone already if solving stopped under the
        // finger.
        if (ghost_) ghost_->setPosition(ghost_->getPosition() + touch->getDelta() / ghost_->getParent()->getScale());
    };
    // Lifting the finger counts as a tap wherever it has been dragged to.
    listener->onTouchEnded = [this, onTap = std::move(onTap)](engine::Touch*, engine::Event*) {
        dropGhost();
        onTap();
    };
    listener->onTouchCancelled = [this](engine::Touch*, engine::Event*) { dropGhost(); };
    engine::InputDispatcher::get().add(listener, node);
}

void CliffHangerPuzzle::dropGhost() {
    // The member is emptied before the node is removed, and a call without a ghost does nothing.
    if (const auto ghost = std::exchange(ghost_, nullptr)) ghost->removeFromParent();
}

// First the rule. Who asks again while it stands there gets the page that leads to all the facts and to the answer.
void CliffHangerPuzzle::showHint() {
    if (page_ || !tryAdvaneTimelineUntilEnd()) return;
    if (!tellsHint_) {
        showSolveSpeechBubble("rule", 0);
        // Has to come after the bubble is shown, since showing any words clears the flag.
        tellsHint_ = true;
        return;
    }
    page_ = newRectangle(visibleRect(), 0xFFFFFF)->zorder(5)->swallowalltouches()->add(stage())->get();
    panel_->setPanelVisible(false);
    display().addQuestionLayer(this);
}

// tellsHint_ is left alone, so if the rule is still standing, the next request leads straight back
// to the page.
void CliffHangerPuzzle::returnFromQuestion() {
    if (const auto page = std::exchange(page_, nullptr)) page->removeFromParent();
    panel_->setPanelVisible(true);
}

// Whoever has sent the basket off once knows how it is done.
void CliffHangerPuzzle::sayWhatToTap() {
    // The basket's own verdict serves as the test for whether anybody sits in it.
    const bool isEmpty = crossing_.canMove(Crossing::BASKET) == Verdict::BasketEmpty;
    if (!basketHasMoved_) return showSolveSpeechBubble(isEmpty ? "tap-character" : "tap-basket", 0);
    if (isEmpty && !cliffHintDismissed_) hideSolveSpeechBubble();  // nobody is left to get out
}

void CliffHangerPuzzle::showSolveSpeechBubble(const std::string& key, float seconds) {
    tellsHint_ = false;
    solveBubble_->say(stringhelper::get("cliff", key), seconds);
}

void CliffHangerPuzzle::hideSolveSpeechBubble() {
    tellsHint_ = false;
    solveBubble_->leave();
}

// --- Moves ---

bool CliffHangerPuzzle::tryAdvaneTimelineUntilEnd() {
    // A trip lasts 1 second. A tap after 0.4 is ignored, as 0.6 is left; a tap after 0.6 jumps to
    // the end, so that the next move is judged by where things stand after the trip.
    if (undoing_ || page_ || timeline_->getEndTime() - timeline_->getCurrentTime() >= 0.5f) return false;
    setCurrentTime(timeline_->getEndTime());
    return true;
}

bool CliffHangerPuzzle::allows(int mover) {
    const Verdict verdict = crossing_.canMove(mover);
    for (const auto& [objection, key] : OBJECTIONS) {
        if (verdict == objection) showSolveSpeechBubble(key, REFUSAL_SECONDS);
    }
    using enum Crossing::Verdict;
    const bool frightens =
        verdict == RescuerOverwhelmed || verdict == TouristOverwhelms || verdict == LeavesRescuersOutnumbered;
    // Called for an allowed move too: 0 seconds ends a fright left from the refusal before.
    party_.frighten(mover, frightens ? REFUSAL_SECONDS : 0);
    return verdict == Allowed;
}

const CliffHangerPuzzle::CliffHangerCharacterState* CliffHangerPuzzle::findStateForCharacterNode(
    const Node* node) const {
    const auto found = std::ranges::find(characters_, node, &CliffHangerCharacterState::node);
    return found == characters_.end() ? nullptr : &*found;
}

void CliffHangerPuzzle::onCharacterTapped(const Node* node) {
    // The distance from the first element is the person's number. The search can't fail here,
    // because only nodes from characters_ are given this handler.
    const auto person = static_cast<int>(findStateForCharacterNode(node) - characters_.data());
    if (!tryAdvaneTimelineUntilEnd() || !allows(person)) return;
    if (tellsHint_) hideSolveSpeechBubble();
    // Somebody seated while the basket is at the far side will step out there. The first time this
    // happens, the request to tap him has done its work and goes.
    const bool lands = crossing_.seatOf(person) != Crossing::EMPTY && !crossing_.basketAtStartSide;
    if (lands && !std::exchange(cliffHintDismissed_, true)) hideSolveSpeechBubble();

    // Holds the whole state before the move. Playing forwards restores it and makes the move,
    // playing backwards only restores it, so the result doesn't depend on what came in between.
    const auto step = [this, person, before = crossing_](bool reverse) {
        if (crossing_.isEverybodyAcross()) stopCelebrating();
        crossing_ = before;
        if (!reverse) crossing_.move(person);
        // Has to be read before place() changes the parent, as the hop starts from the old spot on
        // the screen.
        const Vec2 from = characters_[person].node->convertToWorldSpace({});
        place(person);
        party_.hop(person, from);
        if (crossing_.isEverybodyAcross()) party_.cheer(person);
        sayWhatToTap();
    };
    timeline_->addFunctionEntry(step, Unit(timeline_->getEndTime()));
    timeline_->resortEntries();
}

void CliffHangerPuzzle::live(float dt) {
    if (!solving_) return;
    const float before = party_.getCheering();
    party_.live(dt);
    // True in the one frame in which the clock passes the moment: from 0.35 to 0.45 it passes 0.4,
    // and the caption comes once.
    const auto comes = [&](float moment) { return before < moment && party_.getCheering() >= moment; };
    if (comes(CAPTION_AT)) showSolveSpeechBubble("across", 0);
    if (comes(PAPER_AT)) {
        paper_ = display().rainPaper();
        paper_->setLocalZOrder(4);  // behind the question's page
    }
}

void CliffHangerPuzzle::stopCelebrating() {
    party_.stopCheering();
    hideSolveSpeechBubble();
    if (const auto paper = std::exchange(paper_, nullptr)) paper->removeFromParent();
}

// Works out parent, scale and position from crossing_ alone, so it serves a move and its reversal
// alike.
void CliffHangerPuzzle::place(int person) {
    const CliffHangerCharacterState& character = characters_[person];
    character.node->removeFromParent(false);
    nodehelper* node = nodehelper::set(character.node);
    if (const int seat = crossing_.seatOf(person); seat != Crossing::EMPTY) {
        // The basket's scale applies to its children, so it is divided out: 0.8 in a basket of 0.5
        // becomes 1.6 and looks like 0.8 again.
        node->scale(character.scale / basket_->getScale())
            ->zorder(-1)
            ->add(basket_)
            ->posrparent({seat == 0 ? 0.25f : 0.6f, 0});
        node->addx(-nodehelper::width(character.node) / 2);
    } else {
        node->scale(character.scale)->zorder(character.zOrder)->add(screen_);
        node->pos(crossing_.people[person].onStartSide ? character.start : character.farSide);
    }
}

void CliffHangerPuzzle::onBasketTapped() {
    if (!tryAdvaneTimelineUntilEnd() || !allows(Crossing::BASKET)) return;
    if (tellsHint_) hideSolveSpeechBubble();
    basketHasMoved_ = true;

    std::vector<Vec2> rope = scene_->getIllustratorPathDefinition("basketRope")->points;
    // The points are fractions of the reference size: 0.25 of a width of 1000 is 250.
    for (Vec2& point : rope) point = point * Vec2(referenceRect_.size);
    if (!crossing_.basketAtStartSide) std::ranges::reverse(rope);
    float length = 0;
    for (std::size_t i = 1; i < rope.size(); ++i) length += rope[i].distance(rope[i - 1]);

    const Unit departure(timeline_->getEndTime());
    auto& trip = trips_.emplace_back();
    Unit cursor = departure;
    for (std::size_t i = 1; i < rope.size(); ++i) {
        // Each stretch gets its share of the time, which keeps the speed even: stretches of 300
        // and 100 take 0.75 and 0.25 seconds.
        const float seconds = TRIP_SECONDS * rope[i].distance(rope[i - 1]) / length;
        trip.push_back(timeline_->addActionEntry(
            basket_, actionhelper::newaction()->moveby(seconds, rope[i] - rope[i - 1])->getaction(), cursor, true));
    }
    // The view goes to the side where the basket will arrive. The current position is taken off
    // because the move is relative.
    const Vec2 pan((crossing_.basketAtStartSide ? farSideX() : 0) - screen_->getPositionX(), 0);
    trip.push_back(timeline_->addActionEntry(screen_, actionhelper::newaction()->moveby(TRIP_SECONDS, pan)->getaction(),
                                             departure));

    // Ignores the direction, since the same call has to bring the basket over and, when rewound,
    // back. It is added after the moves, so the end of the timeline is by then the arrival.
    const auto arrive = [this](bool) {
        crossing_.move(Crossing::BASKET);
        if (!cliffHintDismissed_) showSolveSpeechBubble("tap-to-land", 0);
    };
    timeline_->addFunctionEntry(arrive, Unit(timeline_->getEndTime()))->name = BASKET_FLIP;
    timeline_->resortEntries();
}

void CliffHangerPuzzle::undo() {
    TimelineEntry* last = undoing_ || page_ ? nullptr : timeline_->getLastEntry();
    if (!last) return;
    // The story's entries come last only when no move of the player is left to take back.
    if (last->getStartTime() < introEnd_) {
        undoing_ = true;  // a move made now would be played at the end of the story
        return running::model().rewindTimelineTo(0, 2, [this] { undoing_ = false; });
    }
    // Read before the entry is removed, as it may not be used afterwards.
    const bool endsTrip = last->name == BASKET_FLIP;
    timeline_->removeEntry(last);
    party_.calmDown();
    if (tellsHint_) hideSolveSpeechBubble();
    if (endsTrip) undoTrip();
}

void CliffHangerPuzzle::undoTrip() {
    undoing_ = true;
    const auto& trip = trips_.back();
    const float seconds = UNDO_SECONDS * static_cast<float>(trip.size());
    // The entries go only after the rewind, which needs them to bring basket and view back. Four
    // stretches of rope and the pan make 5 entries, so it takes 0.25 seconds. undoing_ keeps new
    // trips out until then, so the last one is still the same.
    running::model().rewindTimelineTo(trip.front()->getStartTime(), seconds, [this] {
        for (TimelineEntry* move : trips_.back()) timeline_->removeEntry(move);
        trips_.pop_back();
        undoing_ = false;
    });
}

}  // namespace wistomere
