/*
 * Carries the known solutions of a level to and from a dictionary, as a list of stages that each
 * hold a list of move and drop counts.
 */
#include "quorvel/model/levels/BoardGameLevelSolutionDefinition.h"

#include "engine/base/Dictionary.h"
#include "muvex/model/core/vars/AtomicRef.h"
#include "muvex/utils/DictUtils.h"

namespace quorvel {

using engine::Dictionary;
using muvex::dicthelper;

BoardGameLevelSolutionDefinition* BoardGameLevelSolutionDefinition::create() {
    return muvex::autoreleased(new BoardGameLevelSolutionDefinition);
}

Dictionary* BoardGameLevelSolutionDefinition::toDict() {
    auto* root = Dictionary::create();
    dicthelper::set(root)->addArrayForEach("stages", static_cast<int>(stages.size()), [this](int i) {
        const Stage& stage = stages[static_cast<std::size_t>(i)];
        auto* entry = Dictionary::create();
        // The count is stored by itself and needn't equal the length of the list that follows.
        dicthelper::set(entry)->setInt("index", stage.index)->setInt("solutionCount", stage.solutionCount);
        dicthelper::set(entry)->addArrayForEach("solutions", static_cast<int>(stage.solutions.size()), [&](int j) {
            const Solution& solution = stage.solutions[static_cast<std::size_t>(j)];
            auto* counts = dicthelper::getInstance()->newDict();
            return counts->setInt("moves", solution.moves)->setInt("drops", solution.drops)->getDict();
        });
        return entry;
    });
    return root;
}

void BoardGameLevelSolutionDefinition::fromDict(Dictionary* dictionary) {
    auto number = [](Dictionary* entry, const char* key) {
        // Values outside the range are pulled to its ends: -5 reads as 0 and 250000 as 100000.
        return std::clamp(entry->getText(key)->intValue(), 0, 100000);
    };
    dicthelper::set(dictionary)->forEachArray("stages", [&](Dictionary* entry) {
        // An entry that can't be used is passed over, and the rest are still read.
        if (!entry) return;
        // The list starts empty and is filled by the inner loop before the finished stage is moved
        // into place.
        Stage stage{number(entry, "index"), number(entry, "solutionCount"), {}};
        dicthelper::set(entry)->forEachArray("solutions", [&](Dictionary* counts) {
            if (counts) stage.solutions.push_back({number(counts, "moves"), number(counts, "drops")});
        });
        stages.push_back(std::move(stage));
    });
}

}  // namespace quorvel
