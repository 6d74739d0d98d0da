/*
 * Looks up nine keys in the current texts and picks one of the results at random; the set merges
 * those that read the same.
 */
#include "common/view/speech/Affirmations.h"

#include "engine/base/Random.h"
#include "muvex/utils/stringhelper.h"

#include <set>

namespace common {

std::string getRandomAffirmation() {
    std::set<std::string> words;
    for (const char* key : {"great", "amazing", "fabulous", "fantastic", "excellent", "incredible", "awesome",
                            "fascinating", "wonderful"}) {
        words.insert(muvex::stringhelper::get("affirmations", key));
    }
    return engine::pickOne(words);
}

}  // namespace common
