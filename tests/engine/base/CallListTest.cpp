/*
 * Checks which entries a walk over a CallList visits when the callbacks change the list meanwhile.
 * The fixture fills the list with counted entries named by one letter, and walk() joins the
 * visited letters into a string, so each expectation is a short text. Single changes come first,
 * then changes made by destructors, and last random ones against a model kept in two strings.
 * Throughout, a newcomer waits until the outermost walk is over, and an entry that leaves before
 * its turn is skipped.
 */
#include "engine/base/CallList.h"

#include <gtest/gtest.h>

#include <random>
#include <string>

using namespace engine;

namespace {

struct Entry : Ref {
    explicit Entry(char name, std::function<void()> onVisit = {}) : name(name), onVisit(std::move(onVisit)) {}
    ~Entry() override {
        if (onEnd) onEnd();
    }
    char name;
    std::function<void()> onVisit;
    std::function<void()> onEnd;
};

class CallListTest : public testing::Test {
protected:
    // The list keeps it alive, nobody else does.
    Entry* add(char name, std::function<void()> onVisit = {}) {
        // The local pointer lets go on return, so the raw pointer handed back is good only as long
        // as the list holds the entry.
        const auto entry = RefPtr<Entry>::adopt(new Entry(name, std::move(onVisit)));
        list.add(entry);
        return entry;
    }
    Entry* find(char name) {
        return list.find([name](const Entry& entry) { return entry.name == name; });
    }
    void remove(char name) { list.remove(find(name)); }

    std::string walk() {
        std::string visited;
        list.forEach([&](Entry& entry) {
            // Copied before the callback, because the entry may leave the list during its own
            // visit. The list has to keep it alive until the visit ends, or the comparison below
            // would read freed memory.
            const char name = entry.name;
            visited += name;
            if (entry.onVisit) entry.onVisit();
            EXPECT_EQ(entry.name, name);  // still there, whatever was done
        });
        return visited;
    }

    CallList<Entry> list;
};

}  // namespace

TEST_F(CallListTest, ChangesDuringAWalk) {
    struct Case {
        const char* what;
        std::function<void()> change;  // made while b of a, b, c is visited
        const char* thisWalk;
        const char* nextWalk;
    };
    const Case cases[] = {
        {"nothing", [] {}, "abc", "abc"},
        {"removes itself", [&] { remove('b'); }, "abc", "ac"},
        {"removes the one before", [&] { remove('a'); }, "abc", "bc"},
        {"removes the next one", [&] { remove('c'); }, "ab", "ab"},
        {"adds one", [&] { add('d'); }, "abc", "abcd"},
        {"adds one and takes it back", [&] { add('d'), remove('d'); }, "abc", "abc"},
        {"clears", [&] { list.clear(); }, "ab", ""},
        {"starts anew", [&] { list.clear(), add('x'); }, "ab", "x"},
        {"walks inside",
         [&, inside = false]() mutable {
             // The inner walk visits b again, and without this flag it would start walks without
             // end. It doesn't see d either, though d was added before it began, because the outer
             // walk is still going on.
             if (std::exchange(inside, true)) return;
             add('d');
             EXPECT_EQ(walk(), "abc");
             add('e');
         },
         "abc", "abcde"},
        {"removes and adds itself",
         [&] {
             // This pointer keeps b alive between leaving and joining again. As a newcomer b then
             // stands behind c.
             RefPtr<Entry> b = find('b');
             list.remove(b), list.add(b);
         },
         "abc", "acb"},
    };
    for (auto& [what, change, thisWalk, nextWalk] : cases) {
        list.clear();
        add('a'), add('b', change), add('c');
        EXPECT_EQ(walk(), thisWalk) << what;
        // The second walk shall show only what the first one left behind, so b must not make its
        // change again. In the cases where b is gone, find gives null.
        if (Entry* b = find('b')) b->onVisit = nullptr;
        EXPECT_EQ(walk(), nextWalk) << what;
        EXPECT_EQ(list.size(), std::string(nextWalk).size()) << what;
    }
}

TEST_F(CallListTest, DestructorsMayChangeTheList) {
    // a ends while b is visited, and its destructor takes c away before c's turn, which gives
    // "abd". The new n is seen only by the next walk.
    add('a')->onEnd = [&] { add('n'), remove('c'); };
    add('b', [&] { remove('a'); });
    add('c');
    add('d');
    EXPECT_EQ(walk(), "abd");
    EXPECT_EQ(walk(), "bdn");

    // d doesn't match the condition below, but goes with b while removeIf is still at work.
    find('b')->onEnd = [&] { remove('d'); };
    list.removeIf([](const Entry& entry) { return entry.name < 'd'; });
    EXPECT_EQ(walk(), "n");
    {
        CallList<Entry> shortLived;
        const auto last = RefPtr<Entry>::adopt(new Entry('l'));
        auto first = RefPtr<Entry>::adopt(new Entry('f'));
        first->onEnd = [&] { shortLived.remove(last); };
        shortLived.add(first);
        shortLived.add(last);
        first = nullptr;
    }
}

// Thousands of changes by chance against the plain rules: whoever is in the list when a walk begins is visited in
// order, unless it leaves before its turn.
TEST_F(CallListTest, FollowsTheRulesWhateverHappens) {
    std::mt19937 dice(7);
    int priorities[26];
    for (int& priority : priorities) priority = static_cast<int>(dice() % 4);
    std::string expected;  // the list's content in order
    std::string waiting;   // added during the walk
    // Puts a letter behind those of equal or lower priority. With a and c at 1 and b at 2, adding
    // c to "ab" gives "acb".
    const auto place = [&](char name) {
        auto at = expected.end();
        while (at != expected.begin() && priorities[*(at - 1) - 'a'] > priorities[name - 'a']) --at;
        expected.insert(at, name);
    };
    int depth = 0;
    const auto change = [&] {
        for (auto count = dice() % 4; count > 0; --count) {
            const char name = static_cast<char>('a' + dice() % 26);
            if (find(name)) {
                remove(name);
                std::erase(expected, name);
                std::erase(waiting, name);
            } else {
                const auto entry = RefPtr<Entry>::adopt(new Entry(name));
                list.insert(entry, [&, name](const Entry& other) {
                    return priorities[other.name - 'a'] > priorities[name - 'a'];
                });
                // During a walk newcomers are kept apart, so that the walks nested in it don't
                // expect them.
                depth ? waiting.push_back(name) : place(name);
            }
        }
    };
    const std::function<void()> check = [&] {
        std::string due = expected;
        ++depth;
        list.forEach([&](Entry& entry) {
            while (!due.empty() && expected.find(due.front()) == expected.npos) due.erase(0, 1);
            ASSERT_FALSE(due.empty());
            ASSERT_EQ(entry.name, due.front());
            due.erase(0, 1);
            change();
            // Walks are nested three deep at most.
            if (depth < 3 && dice() % 8 == 0) check();
        });
        std::erase_if(due, [&](char name) { return expected.find(name) == expected.npos; });
        ASSERT_EQ(due, "");
        if (--depth == 0)
            for (char name : std::exchange(waiting, "")) place(name);
    };
    // A failed assertion leaves only the lambda it stands in, so the loop has to ask for failures
    // itself.
    for (int round = 0; round < 2000 && !HasFailure(); ++round) {
        change();
        check();
        ASSERT_EQ(list.size(), expected.size());
    }
}
