#include "yabbel/view/Words.h"

#include "engine/base/Random.h"
#include "muvex/utils/stringhelper.h"

#include <set>

namespace yabbel {

std::string getDialogText(const std::string& key) { return muvex::stringhelper::get("dialogs", key); }

std::string getRandomAffirmation() {
    std::set<std::string> words;
    for (const char* key : {"great", "amazing", "fabulous", "fantastic", "excellent", "incredible", "awesome",
                            "fascinating", "wonderful"}) {
        words.insert(muvex::stringhelper::get("affirmations", key));
    }
    return *std::next(words.begin(), engine::uniformInt(0, static_cast<int>(words.size()) - 1));
}

}  // namespace yabbel
