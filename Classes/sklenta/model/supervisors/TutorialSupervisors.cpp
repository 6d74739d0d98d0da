#include "sklenta/model/supervisors/TutorialSupervisors.h"

#include "sklenta/model/supervisors/RaceSupervisors.h"

namespace sklenta::model {

namespace {

constexpr const char* ASK_TO_BRAKE = "Touch down to apply breaks";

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
    write(getLevel(), 0.8f, text);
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

void InnerTurnHelpSupervisor::createNext() { goOnWith<OuterTurnHelpSupervisor>(); }
void OuterTurnHelpSupervisor::createNext() { goOnWith<PrepareAILevelSupervisor>(); }

}  // namespace sklenta::model
