#pragma once

#include "engine/base/RefPtr.h"

#include <algorithm>
#include <map>
#include <vector>

namespace engine {

// A list that keeps its objects alive.
template <typename T>
class RefVector {
public:
    void pushBack(T* object) { items_.emplace_back(object); }
    void insert(std::size_t at, T* object) {
        items_.insert(items_.begin() + std::min(at, items_.size()), RefPtr<T>(object));
    }
    // Removes the first entry that is this object; false when there is none.
    bool eraseObject(const T* object) {
        auto it = std::find_if(items_.begin(), items_.end(), [&](auto& item) { return item.get() == object; });
        if (it == items_.end()) return false;
        RefPtr<T> last = std::move(*it);
        items_.erase(it);
        return true;
    }
    void erase(std::size_t at) {
        RefPtr<T> last = std::move(items_[at]);
        items_.erase(items_.begin() + at);
    }
    void clear() {
        auto last = std::move(items_);
        items_.clear();
    }
    void reserve(std::size_t n) { items_.reserve(n); }

    T* at(std::size_t index) const { return items_[index]; }
    T* operator[](std::size_t index) const { return items_[index]; }
    T* front() const { return items_.front(); }
    T* back() const { return items_.back(); }
    std::size_t size() const { return items_.size(); }
    bool empty() const { return items_.empty(); }
    bool contains(const T* object) const {
        return std::any_of(items_.begin(), items_.end(), [&](auto& item) { return item.get() == object; });
    }
    auto begin() const { return items_.begin(); }
    auto end() const { return items_.end(); }
    auto begin() { return items_.begin(); }
    auto end() { return items_.end(); }

private:
    std::vector<RefPtr<T>> items_;
};

// A map that keeps its values alive. Inserting under a used key lets the old value go.
template <typename K, typename T>
class RefMap {
public:
    void insert(const K& key, T* object) { items_[key] = object; }
    bool erase(const K& key) {
        // The object goes when the map is in order again: its destructor may look here.
        const auto last = items_.extract(key);
        return !last.empty();
    }
    void clear() {
        auto last = std::move(items_);
        items_.clear();
    }
    // Null when the key is absent.
    T* at(const K& key) const {
        auto it = items_.find(key);
        return it == items_.end() ? nullptr : it->second.get();
    }
    bool contains(const K& key) const { return items_.count(key) > 0; }
    std::size_t size() const { return items_.size(); }
    bool empty() const { return items_.empty(); }
    auto begin() const { return items_.begin(); }
    auto end() const { return items_.end(); }

private:
    std::map<K, RefPtr<T>> items_;
};

}  // namespace engine
