/*
 * Records an attempt as a list of physics steps, counted from the start of the level, and reads
 * such lists back from files. The calls must nest: startLevel, then pairs of startInput and
 * stopInput, then stopLevel; assertions check this order. Presses and releases share one list and
 * therefore alternate in it.
 */
#include "dranbe/model/LevelRecorder.h"

#include "dranbe/model/physics/Physics.h"
#include "engine/base/LogOnce.h"
#include "engine/files/Files.h"
#include "muvex/utils/Assertion.h"
#include "muvexparser/model/parser/entity/ParsableEntity.h"
#include "muvexparser/model/parser/entity/ParsableEntityParser.h"

#include <utility>

namespace dranbe::model {

using namespace engine;
using namespace muvex;

void LevelRecorder::startLevel() {
    // The exchange sets the flag and yields its old value, so a second start without a stop fails
    // the assertion.
    Assertion::make(!std::exchange(recording_, true));
    startStep_ = getCurrentSteps();
}

void LevelRecorder::startInput() {
    Assertion::make(!std::exchange(inputActive_, true) && recording_);
    // If the level began at step 100, a press at 130 and a release at 190 are noted as 30 and 90.
    state_.steps.push_back(getCurrentSteps() - startStep_);
}

void LevelRecorder::stopInput() {
    Assertion::make(std::exchange(inputActive_, false) && recording_);
    state_.steps.push_back(getCurrentSteps() - startStep_);
}

void LevelRecorder::stopLevel() { Assertion::make(std::exchange(recording_, false)); }

int LevelRecorder::getCurrentSteps() const { return static_cast<int>(b2::steps()->getStepCount()); }

bool LevelRecorder::saveStateToFile() const {
    auto* entity = muvex::parser::ParsableEntity::create("state");
    entity->addInts("steps", state_.steps);
    entity->addInt("seed", state_.seed);
    auto* file = muvex::parser::ParsableEntityParser::create();
    file->addEntity(entity);
    // The loader looks under recorded/ with another file name, so a saved attempt is not found
    // there by itself.
    return file->save(name_ + ".steps");
}

std::vector<LevelRecordedState> LevelRecorder::loadFromFiles(const std::string& name) {
    using Type = muvex::parser::ParsableEntityPropertyMappingType;
    std::vector<LevelRecordedState> states;
    while (true) {
        // The number of states read so far is also the number of the next file, so a gap in the
        // numbering ends the search.
        const std::string path = "recorded/" + name + "/state" + std::to_string(states.size());
        if (!Files::get().exists(path)) return states;
        auto* file = muvex::parser::ParsableEntityParser::createStrict(
            {{"seed", Type::INTEGER}, {"steps", Type::INTEGER_ARRAY}});
        file->parse(path);
        const auto* entity = file->getFirst("state");
        if (!entity || !entity->hasProperty("steps") || !entity->hasProperty("seed")) {
            logErrorOnce(path, "%s: no state with steps and a seed", path.c_str());
            return states;
        }
        states.push_back({entity->getInts("steps"), entity->getInt("seed")});
    }
}

}  // namespace dranbe::model
