/*
 * Checks small building blocks without a running game: property locks, a pool that reuses objects,
 * pending work that can be finished or cancelled, number ranges and a counting flag. Autoreleased
 * objects live until the pool is drained, so the test that compares reference counts drains it
 * first. Errors that are expected are caught by ErrorLines and counted.
 */
#include "engine/base/AutoreleasePool.h"
#include "muvex/model/core/lock/LockableObject.h"
#include "muvex/model/core/vars/Cancellable.h"
#include "muvex/model/core/vars/CountingBoolean.h"
#include "muvex/model/core/vars/ExpandingObjectCache.h"
#include "muvex/model/core/vars/Range.h"
#include "tests/ErrorLines.h"

#include <gmock/gmock.h>

using namespace muvex;
using engine::Ref;
using testing::ElementsAre;

namespace {

// The destructor drains the pool after each test, so objects autoreleased in one don't live on
// into the next.
struct SmallTypes : testing::Test {
    ~SmallTypes() override { engine::AutoreleasePool::drain(); }
    static AtomicRef<Ref*> thing() { return autoreleased(new Ref); }
};

// A block whose colour only one effect at a time may change.
struct Block : LockableObject {
    // The key is ignored because a block has just one property; the AtomicRef keeps the new colour
    // alive.
    void applyLockedProperty(int, Ref* value) override { color = value; }
    AtomicRef<Ref*> color;
};

}  // namespace

TEST_F(SmallTypes, OnlyWhoHoldsALockChangesTheProperty) {
    ErrorLines errors;
    enum { COLOR };
    Block block;
    const auto glow = thing(), shake = thing(), red = thing();
    EXPECT_TRUE(block.lock(COLOR, glow));
    EXPECT_FALSE(block.lock(COLOR, shake));
    EXPECT_FALSE(block.unlock(COLOR, shake));
    EXPECT_FALSE(block.setLockedProperty(COLOR, shake, red, false));
    // Three calls were refused, but together they leave a single error line.
    EXPECT_EQ(errors.count(), 1u);
    // The last argument gives the lock back along with the change, which is why isLocked() is
    // false below without an unlock().
    EXPECT_TRUE(block.setLockedProperty(COLOR, glow, red, true));
    EXPECT_EQ(block.color, red);
    EXPECT_FALSE(block.isLocked(COLOR));
}

TEST_F(SmallTypes, APoolMakesNewObjectsOnlyWhenAllOthersAreInUse) {
    std::set<Ref*> used;
    // The second function tells the pool what is in use. It captures the set by reference, so an
    // insert or erase takes effect at the next get().
    const AtomicRef<ExpandingObjectCache<Ref*>*> clouds = autoreleased(new ExpandingObjectCache<Ref*>(
        [] { return autoreleased(new Ref); }, [&](Ref* cloud) { return used.contains(cloud); }));
    Ref* first = clouds->get();
    EXPECT_EQ(clouds->get(), first);
    used.insert(first);
    Ref* second = clouds->get();
    EXPECT_NE(second, first);
    used.insert(second);
    // Both objects are in use and the limit is reached, so get() returns null instead of making a
    // third.
    clouds->maximumCount = 2;
    EXPECT_EQ(clouds->get(), nullptr);
    used.erase(first);
    EXPECT_EQ(clouds->get(), first);
}

TEST_F(SmallTypes, WhatIsPendingNeedsNoOwnerAndKeepsItsFriendsAlive) {
    const auto prize = thing();
    // Nothing here holds pending, yet it is used after the drain: without an owner it has to stay
    // alive by itself until it is finished.
    auto* pending = Cancellable::create(nullptr, true);
    pending->associate(prize);
    engine::AutoreleasePool::drain();
    // One reference is the test's own, the other was taken by associate().
    EXPECT_EQ(prize->getReferenceCount(), 2u);
    EXPECT_TRUE(pending->finish());
    EXPECT_FALSE(pending->cancel());
    pending->associate(prize);  // too late
    engine::AutoreleasePool::drain();
    // finish() has let go of the prize, and the late associate() took no new reference.
    EXPECT_EQ(prize->getReferenceCount(), 1u);
}

TEST_F(SmallTypes, RangesCountTheirEndsAsTheySay) {
    const auto values = [](const MultiRange<int>& ranges, int step) {
        std::vector<int> all;
        ranges.enumerate([&](int value) { all.push_back(value); }, step);
        return all;
    };
    // The two flags say whether the first and the last value belong to the range, so 7 to 9
    // without its ends leaves just 8.
    EXPECT_THAT(values({{1, 3}, {7, 9, false, false}}, 1), ElementsAre(1, 2, 3, 8));
    // A step of 5 from 0 lands exactly on the excluded end, so 0 is the one value.
    EXPECT_THAT(values({{0, 5, true, false}}, 5), ElementsAre(0));
    constexpr int LAST = std::numeric_limits<int>::max();
    // One more step after the largest int would overflow, so enumerate() has to stop without
    // taking it.
    EXPECT_THAT(values({{LAST - 1, LAST}}, 1), ElementsAre(LAST - 1, LAST));
    EXPECT_FALSE(Range<float>(0, 1, true, false).contains(1));

    PositiveCountingBoolean busy;
    busy.add();
    busy.add();
    // Two adds and one remove leave one outstanding, so the flag is still true.
    busy.remove();
    EXPECT_TRUE(busy.isTrue());
    busy.set(false);
    EXPECT_FALSE(busy.isTrue());
}
