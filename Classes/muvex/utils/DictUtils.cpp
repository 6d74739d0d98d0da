/*
 * Reads and writes property lists through one shared helper object. A call to set or newDict
 * chooses the dictionary, and the calls chained after it work on that one until another is chosen,
 * so a choice has to come before any access. The suffixes for point arrays are shared in the same
 * way and outlast a change of dictionary.
 */
#include "muvex/utils/DictUtils.h"

#include "engine/base/Dictionary.h"
#include "muvex/utils/Assertion.h"

#include <algorithm>

namespace muvex {

using namespace engine;

namespace {

// Accepts the three kinds of object a number may be stored as. Fractions are cut off, so 3.7 gives
// 3, and null or another kind of object gives 0, as every cast then fails.
float wholeNumber(const Ref* object) {
    int number = 0;
    if (auto* whole = dynamic_cast<const IntObject*>(object)) number = whole->getValue();
    if (auto* real = dynamic_cast<const FloatObject*>(object)) number = static_cast<int>(real->getValue());
    if (auto* text = dynamic_cast<const TextObject*>(object)) number = text->intValue();
    return static_cast<float>(number);
}

}  // namespace

dicthelper dicthelper::instance;

dicthelper* dicthelper::set(Dictionary* dictionary) {
    instance.dictionary_ = dictionary;
    return &instance;
}

dicthelper* dicthelper::setPointKeys(const std::string& xSuffix, const std::string& ySuffix) {
    instance.xSuffix_ = xSuffix;
    instance.ySuffix_ = ySuffix;
    return &instance;
}

dicthelper* dicthelper::newDict() { return set(Dictionary::create()); }

dicthelper* dicthelper::setInt(const std::string& key, int value) {
    dictionary_->setObject(IntObject::create(value), key);
    return this;
}

int dicthelper::getIntForKey(const std::string& key, int defaultValue) const {
    const auto* text = dictionary_->getText(key);
    return text ? text->intValue() : defaultValue;
}

std::string dicthelper::getStringForKey(const std::string& key, const std::string& defaultValue) const {
    const auto* text = dictionary_->getText(key);
    return text ? text->getText() : defaultValue;
}

dicthelper* dicthelper::pointsToDict(const std::vector<Vec2>& points, const std::string& key) {
    // An empty list writes nothing, so arrays already stored under these keys stay.
    if (points.empty()) return this;
    auto* xs = Array::create(points.size());
    auto* ys = Array::create(points.size());
    for (const auto& point : points) {
        // The cast cuts towards zero: 12.9 is stored as 12 and -3.5 as -3.
        xs->add(IntObject::create(static_cast<int>(point.x)));
        ys->add(IntObject::create(static_cast<int>(point.y)));
    }
    dictionary_->setObject(xs, key + xSuffix_);
    // The two suffixes must differ, or the y values would take the place of the x values under the
    // same key.
    dictionary_->setObject(ys, key + ySuffix_);
    return this;
}

dicthelper* dicthelper::pointsFromDict(std::vector<Vec2>& points, const std::string& key) {
    const auto* xs = dictionary_->getArray(key + xSuffix_);
    const auto* ys = dictionary_->getArray(key + ySuffix_);
    if (!xs || !ys) return this;
    Assertion::make(xs->count() == ys->count());
    // Arrays of unequal length are logged and the surplus is ignored: three x values and two y
    // values give two points.
    const size_t count = std::min(xs->count(), ys->count());
    for (size_t i = 0; i < count; ++i) points.emplace_back(wholeNumber(xs->at(i)), wholeNumber(ys->at(i)));
    return this;
}

dicthelper* dicthelper::forEachArray(const std::string& key, const std::function<void(Dictionary*)>& visit) {
    const RefPtr<Array> array = dictionary_->getArray(key);  // a visit may make another dictionary current
    // The count is read again on each turn, so elements that a visit appends are visited too. A
    // missing array means no visits.
    for (size_t i = 0; array && i < array->count(); ++i) visit(dynamic_cast<Dictionary*>(array->at(i)));
    return this;
}

dicthelper* dicthelper::addArrayForEach(const std::string& key, int count,
                                        const std::function<Dictionary*(int)>& make) {
    // A negative count would turn into a huge size, so it is raised to 0; the loop below then adds
    // nothing.
    auto* array = Array::create(static_cast<size_t>(std::max(count, 0)));
    // The array is stored before make runs, because make may choose another dictionary through
    // this same helper and the array would then end up in that one.
    dictionary_->setObject(array, key);
    for (int i = 0; i < count; ++i) array->add(make(i));
    return this;
}

}  // namespace muvex
