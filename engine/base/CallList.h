#pragma once

#include "engine/base/RefPtr.h"

#include <algorithm>
#include <functional>
#include <type_traits>
#include <vector>

namespace engine {

// An ordered list of shared objects that may be changed in any way while it is walked: removed
// entries are skipped, added ones are first visited by the next walk, and what is being visited is
// kept alive during its visit. Every list that calls back is one of these. Walks may nest.
template <typename T>
class CallList {
public:
    // Appends; during a walk the entry waits for the next one.
    void add(T* entry) {
        insert(entry, [](const T&) { return false; });
    }

    // Puts the entry before the first one for which `after(existing)` is true.
    template <typename After>
    void insert(T* entry, After after) {
        if (walks_ > 0) {
            waiting_.push_back({entry, after});
            return;
        }
        place(entry, after);
    }

    // False when it isn't in the list.
    bool remove(T* entry) {
        for (auto it = waiting_.begin(); it != waiting_.end(); ++it) {
            if (it->entry.get() != entry) continue;
            RefPtr<T> last = it->entry;
            waiting_.erase(it);
            return true;
        }
        for (auto it = entries_.begin(); it != entries_.end(); ++it) {
            if (it->get() != entry) continue;
            RefPtr<T> last = std::move(*it);  // its destructor may come back to this list
            if (walks_ > 0) {
                *it = nullptr;
                hasGaps_ = true;
            } else {
                entries_.erase(it);
            }
            return true;
        }
        return false;
    }

    void clear() {
        auto waiting = std::move(waiting_);
        waiting_.clear();
        if (walks_ == 0) {
            auto entries = std::move(entries_);
            entries_.clear();
            return;
        }
        for (std::size_t i = 0; i < entries_.size(); ++i) {
            RefPtr<T> last = std::move(entries_[i]);
            entries_[i] = nullptr;
        }
        hasGaps_ = true;
    }

    bool contains(const T* entry) const {
        return find([entry](const T& other) { return &other == entry; }) != nullptr;
    }

    // The first entry that fits, the waiting ones included; null when there is none.
    template <typename Fits>
    T* find(Fits fits) const {
        for (auto& entry : entries_)
            if (entry && fits(*entry)) return entry;
        for (auto& one : waiting_)
            if (fits(*one.entry)) return one.entry;
        return nullptr;
    }

    // Calls `visit(T&)` for each entry; when it returns bool, false ends the walk.
    template <typename Visit>
    void forEach(Visit visit) {
        Walk walk(*this);
        const std::size_t end = entries_.size();
        for (std::size_t i = 0; i < end; ++i) {
            RefPtr<T> entry = entries_[i];
            if (!entry) continue;
            if constexpr (std::is_same_v<decltype(visit(*entry)), bool>) {
                if (!visit(*entry)) return;
            } else {
                visit(*entry);
            }
        }
    }

    std::size_t size() const {
        auto live = std::count_if(entries_.begin(), entries_.end(), [](auto& entry) { return bool(entry.get()); });
        return static_cast<std::size_t>(live) + waiting_.size();
    }
    bool empty() const { return size() == 0; }

private:
    struct Waiting {
        RefPtr<T> entry;
        std::function<bool(const T&)> after;
    };

    struct Walk {
        explicit Walk(CallList& owner) : list(owner) { ++list.walks_; }
        ~Walk() {
            if (--list.walks_ == 0) list.settle();
        }
        CallList& list;
    };

    template <typename After>
    void place(T* entry, const After& after) {
        auto at = std::find_if(entries_.begin(), entries_.end(), [&](auto& other) { return after(*other); });
        entries_.insert(at, RefPtr<T>(entry));
    }

    void settle() {
        if (hasGaps_) std::erase_if(entries_, [](auto& entry) { return !entry.get(); });
        hasGaps_ = false;
        if (waiting_.empty()) return;
        auto waiting = std::move(waiting_);
        waiting_.clear();
        for (auto& one : waiting) place(one.entry.get(), one.after);
    }

    std::vector<RefPtr<T>> entries_;
    std::vector<Waiting> waiting_;
    int walks_ = 0;
    bool hasGaps_ = false;
};

}  // namespace engine
