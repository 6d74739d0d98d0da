#include "fennoway/controller/TutorialState.h"

namespace fennoway {

using engine::Vec2;
using shapes::getCenter;

namespace {

// With this seed the shapes that arrive meanwhile are in the way of none of the three shifts.
constexpr int tutorialSeed = 100;

const Points tutorialBoard[] = {
    {{0, 0}, {1, 0}, {2, 0}},
    {{4, 0}, {5, 0}},
    {{6, 0}, {6, 1}, {5, 1}},
    {{4, 1}},
    {{2, 1}, {3, 1}},
    {{0, 1}, {0, 2}, {1, 2}},
    {{5, 2}, {6, 2}, {7, 2}, {7, 1}},
    {{1, 3}, {2, 3}, {3, 3}},
    {{5, 3}, {6, 3}},
    {{7, 3}, {7, 4}},
    {{5, 4}, {6, 4}},
    {{0, 4}, {1, 4}},
    {{2, 4}, {2, 5}, {1, 5}},
    {{5, 5}, {5, 6}, {4, 6}},
};

// Which shape, and where to from its place at the start: the second has fallen by a row when its turn comes.
const struct {
    int shape;
    muvex::IntPoint way;
    const char* praise;
} tutorialShifts[] = {{7, {1, 0}, "Great!"}, {10, {-2, -1}, "Amazing!"}, {0, {1, 0}, "Fantastic!"}};

}  // namespace

TutorialState::TutorialState(Model* model, GridLayer* layer, Voice voice)
    : layer_(layer), voice_(std::move(voice)), hand_(layer) {
    model->setRandomGeneratorSeed(tutorialSeed);
    for (const Points& points : tutorialBoard) layer->spawnCustomShape(points);
    layer->dropShapes(false);
    layer->setDropEnabled(false);

    for (const auto& shift : tutorialShifts) {
        Points target = tutorialBoard[shift.shape];
        for (muvex::IntPoint& point : target) point += shift.way;
        shifts_.push_back({layer->getShapes()[shift.shape], target});
    }
    askFor(shifts_.front(), "Move shape in position");
}

TutorialState::~TutorialState() { voice_.notifications->cancelAll(); }

void TutorialState::onShapeMoved() {
    if (step_ < std::ssize(shifts_)) return finishShift();
    step_++ < LAST_STEP ? teachTheDrop() : letThePlayerGo();
    layer_->dropShapesAndClearLines();
}

void TutorialState::askFor(const Shift& shift, const std::string& words) {
    setAllMovable(false);
    shift.shape->movable = true;
    say(words, 0);
    hand_.showHandMovement([shape = shift.shape] { return getCenter(shape->points); }, getCenter(shift.target));
}

// A shape that is let go anywhere else hangs there until it is moved on.
void TutorialState::finishShift() {
    if (shifts_[step_].shape->points != shifts_[step_].target) return;
    praise(tutorialShifts[step_].praise);
    if (step_ == 0) layer_->spawnTopShapes(false, true);
    ++step_;
    layer_->dropShapesAndClearLines([this] {
        if (step_ == std::ssize(shifts_)) return setAllMovable(true);
        if (!layer_->isEnding()) askFor(shifts_[step_], "One more...");
    });
}

void TutorialState::teachTheDrop() {
    say("Swipe down to drop shapes", 0);
    hand_.showHandMovement([] { return Vec2(3, 9); }, {3, 6});
    layer_->setDropEnabled(true);
    setAllMovable(false);
}

void TutorialState::letThePlayerGo() {
    praise("Wonderful!");
    say("Fill the lines!", 4);
    setAllMovable(true);
    voice_.onLearnt();
}

void TutorialState::praise(const std::string& words) {
    hand_.stop();
    voice_.notifications->cancelAll();
    say(words, 2);
}

// Over the empty middle of the board: clock, score, buttons and the waiting shapes all stay in sight.
void TutorialState::say(const std::string& words, float seconds) {
    voice_.notifications->show(words, seconds, layer_->getBoardRect().getMaxY() - 2 * layer_->getCellSize());
}

void TutorialState::setAllMovable(bool movable) {
    for (view::Shape* shape : layer_->getShapes()) shape->movable = movable;
}

}  // namespace fennoway
