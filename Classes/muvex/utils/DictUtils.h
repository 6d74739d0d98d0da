#pragma once

#include "engine/math/Vec2.h"

#include <functional>
#include <string>
#include <vector>

namespace engine {
class Dictionary;
}

namespace muvex {

// Puts values into property lists and takes them out, as level files need it.
//
//     dicthelper::getInstance()->newDict()->setInt("moves", 12)->getDict()
class dicthelper {
public:
    static dicthelper* getInstance() { return &instance; }
    static dicthelper* set(engine::Dictionary* dictionary);  // works on this one from now on; not kept alive
    static dicthelper* setPointKeys(const std::string& xSuffix, const std::string& ySuffix);

    dicthelper* newDict();
    engine::Dictionary* getDict() const { return dictionary_; }

    dicthelper* setInt(const std::string& key, int value);
    // Level files rely on it: a missing key reads as 0 or as an empty text, whatever the default.
    int getIntForKey(const std::string& key, int defaultValue) const;
    std::string getStringForKey(const std::string& key, const std::string& defaultValue) const;

    // Whole numbers in two arrays, under the key with the x suffix and with the y suffix.
    dicthelper* pointsToDict(const std::vector<engine::Vec2>& points, const std::string& key);
    dicthelper* pointsFromDict(std::vector<engine::Vec2>& points, const std::string& key);  // appends

    // With null for an element that is no dictionary.
    dicthelper* forEachArray(const std::string& key, const std::function<void(engine::Dictionary*)>& visit);
    dicthelper* addArrayForEach(const std::string& key, int count, const std::function<engine::Dictionary*(int)>& make);

private:
    static dicthelper instance;

    std::string xSuffix_;
    std::string ySuffix_;
    engine::Dictionary* dictionary_ = nullptr;
};

}  // namespace muvex
