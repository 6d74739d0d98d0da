#include "sklenta/model/supervisors/TutorialSupervisors.h"

#include "sklenta/model/supervisors/RaceSupervisors.h"

namespace sklenta::model {

namespace {

constexpr const char* ASK_TO_BRAKE = "Touch down to apply breaks";
constexpr float WORDS = 0.8f;  // of the brake lesson's straight

}  // namespace

void WelcomeLevelSupervisor::furnishLevel() { write(getLevel(), 0.5f, "Welcome!"); }
void WelcomeLevelSupervisor::createNext() { goOnWith<ControlsHelpLevelSupervisor>(); }

// The first one asks. Those after it watch while they still lie ahead, so that the praise is there in time.
void ControlsHelpLevelSupervisor::furnishLevel() {
    if (!dynamic_cast<ControlsHelpLevelSupervisor*>(getPrevious())) return showMessage(ASK_TO_BRAKE);
    setBreakingListenerEnabled(true);
}

void ControlsHelpLevelSupervisor::setBreakingListenerEnabled(bool enabled) {
    if (!enabled) return void(world_->loop->removeUpdatable(this));
    world_->loop->addUpdatable(this, [this](float) {
        if (!getPlayer()->isBraking()) return;
        braked_ = true;
        showMessage("Great!");
    });
}

void ControlsHelpLevelSupervisor::showMessage(const std::string& text) {
    muvex::Assertion::make(!std::exchange(messageShown_, true));
    setBreakingListenerEnabled(false);
    write(getLevel(), WORDS, text);
}

Hint ControlsHelpLevelSupervisor::getHint() const {
    const auto* next = dynamic_cast<const ControlsHelpLevelSupervisor*>(getNext());
    if (!next) return Hint::None;
    if (getPlayer()->isBraking()) return Hint::LetGo;
    const auto* car = getPlayer()->getActiveCamera()->getCursor();
    const float sight = 0.5f * world_->viewSize.width;
    const bool inSight = car->getPoint().distance(car->front()) > WORDS * car->getTotalDistance() + 30 - sight;
    return inSight && !next->braked_ ? Hint::Hold : Hint::None;
}

void ControlsHelpLevelSupervisor::createNext() {
    if (braked_) return goOnWith<TurnMessageHelpSupervisor>();
    goOnWith<ControlsHelpLevelSupervisor>();
    if (!messageShown_) showMessage(ASK_TO_BRAKE);
}

void TurnMessageHelpSupervisor::furnishLevel() { write(getLevel(), 0.5f, "Let's try a few turns"); }
void TurnMessageHelpSupervisor::createNext() { goOnWith<InnerTurnHelpSupervisor>(); }

std::unique_ptr<LevelPathGenerator> TurnHelpSupervisor::createPathGenerator() const {
    auto bend = std::make_unique<PointPathGenerator>();
    bend->addTurn(standardLength(), radians_);
    return bend;
}

void TurnHelpSupervisor::furnishLevel() {
    auto* cursor = getLevel()->getCursor();
    cursor->setFront();
    cursor->advanceForward(PointPathGenerator::LEAD_IN);
    getLevel()->addCollectible(cursor->getPoint(), cursor->getNormal().perpendicular(), coinPosition_);
}

// The coin lies on the outside, at the start: who brakes before it drives past, and who brakes at it has both the coin
// and the inside of the bend. The finger that follows the hand comes two to four tenths of a second later.
Hint TurnHelpSupervisor::getHint() const {
    constexpr float PRESS = 8, LIFT = 200;  // units from the start
    const float along = getPlayer()->getActiveCamera()->getCursor()->measureDistance();
    if (along > PRESS && along < LIFT) return Hint::Hold;
    return along < PRESS || dynamic_cast<const TurnHelpSupervisor*>(getNext()) ? Hint::LetGo : Hint::None;
}

void InnerTurnHelpSupervisor::createNext() { goOnWith<OuterTurnHelpSupervisor>(); }
void OuterTurnHelpSupervisor::createNext() { goOnWith<PrepareAILevelSupervisor>(); }

}  // namespace sklenta::model
