#pragma once

#include "engine/base/RefPtr.h"

#include <algorithm>
#include <functional>
#include <type_traits>
#include <vector>

namespace engine {

// An ordered list of shared objects that may be changed in any way while it is walked: removed
// entries are skipped, added ones are first visited by the next walk, and what is being visited is
// kept alive during its visit. Every list that calls back is one of these. Walks may nest. Only the
// list itself must outlive its walks: its owner retains itself while it walks.
template <typename T>
class CallList {
public:
    CallList() = default;
    CallList(const CallList&) = delete;
    CallList& operator=(const CallList&) = delete;
    ~CallList() { clear(); }  // the last destructors may still come here

    // Appends; during a walk the entry waits for the next one.
    void add(T* entry) { insert(entry, nullptr); }

    // For a list in order: puts the entry behind the last one for which `after(existing)` is false.
    void insert(T* entry, std::function<bool(const T&)> after) {
        if (walks_ > 0)
            waiting_.push_back({entry, std::move(after)});
        else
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
        for (std::size_t i = 0; i < entries_.size(); ++i) {
            if (entries_[i].get() != entry) continue;
            dropAt(i);
            return true;
        }
        return false;
    }

    // Removes all that fit, in one go.
    template <typename Fits>
    void removeIf(Fits fits) {
        Walk walk(*this);
        std::vector<RefPtr<T>> last;  // their destructors may come back to this list
        std::erase_if(waiting_, [&](auto& one) {
            if (!fits(*one.entry)) return false;
            last.push_back(one.entry);
            return true;
        });
        for (std::size_t i = 0; i < entries_.size(); ++i)
            if (entries_[i] && fits(*entries_[i])) dropAt(i);
    }

    void clear() {
        removeIf([](const T&) { return true; });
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

    std::size_t size() const { return entries_.size() - gaps_ + waiting_.size(); }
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

    void place(T* entry, const std::function<bool(const T&)>& after) {
        auto at = entries_.end();
        while (after && at != entries_.begin() && (!*(at - 1) || after(**(at - 1)))) --at;
        entries_.insert(at, RefPtr<T>(entry));
    }

    // The object goes last: its destructor may come back to this list.
    void dropAt(std::size_t index) {
        RefPtr<T> last = std::move(entries_[index]);
        ++gaps_;
        // Not one by one: a whole scene may leave at once.
        if (walks_ == 0 && gaps_ * 2 > entries_.size()) closeGaps();
    }

    void closeGaps() {
        std::erase_if(entries_, [](auto& entry) { return !entry; });
        gaps_ = 0;
    }

    void settle() {
        if (gaps_ > 0) closeGaps();
        if (waiting_.empty()) return;
        auto waiting = std::move(waiting_);
        waiting_.clear();
        for (auto& one : waiting) place(one.entry, one.after);
    }

    std::vector<RefPtr<T>> entries_;
    std::vector<Waiting> waiting_;
    std::size_t gaps_ = 0;
    int walks_ = 0;
};

}  // namespace engine
