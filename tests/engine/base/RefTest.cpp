/*
 * Checks how long counted objects live when pointers, the autorelease pool and the containers hold
 * them, and how a Dictionary reads its values as text. Things count themselves in a variable that
 * the tests share, so each test has to let go of all it made. Draining the pool stands for the end
 * of a frame.
 */
#include "engine/base/AutoreleasePool.h"
#include "engine/base/Containers.h"
#include "engine/base/Dictionary.h"

#include <gtest/gtest.h>

#include <functional>
#include <string>

using namespace engine;

namespace {

int alive = 0;

struct Thing : virtual Ref {
    Thing() { ++alive; }
    ~Thing() override {
        // Counted down before the callback, which still gets a whole Thing because the members go
        // only after this body.
        --alive;
        if (onEnd) onEnd(*this);
    }
    std::function<void(Thing&)> onEnd;
};

struct Other : virtual Ref {
    int number = 7;
};

struct Both : Other, Thing {};

Thing* create() {
    auto* thing = new Thing;
    thing->autorelease();
    return thing;
}

}  // namespace

TEST(Ref, LivesToTheEndOfTheFrameOrAsLongAsSomebodyHoldsIt) {
    RefPtr<Thing> held = create();
    create();
    // One reference is held here, the other belongs to the pool until it is drained.
    EXPECT_EQ(held->getReferenceCount(), 2u);
    EXPECT_EQ(alive, 2);
    AutoreleasePool::drain();
    EXPECT_EQ(alive, 1);
    keepForFrame(held);
    keepForFrame(nullptr);
    held = nullptr;
    EXPECT_EQ(alive, 1);
    AutoreleasePool::drain();
    EXPECT_EQ(alive, 0);
}

// A destructor may hold its own object for a moment, and let others go that it held itself.
TEST(Ref, EndsOnceWhateverItsDestructorDoes) {
    int ends = 0;
    create()->onEnd = [&](Thing& thing) {
        ++ends;
        { const RefPtr<Ref> again = &thing; }
        // The count is already 0 here. Neither the short-lived pointer above nor this call may
        // bring the object back or make it end a second time.
        keepForFrame(&thing);
        EXPECT_EQ(thing.getReferenceCount(), 0u);
        create()->onEnd = [&](Thing&) { ++ends; };
        AutoreleasePool::drain();
    };
    AutoreleasePool::drain();
    EXPECT_EQ(ends, 2);
    EXPECT_EQ(alive, 0);
}

TEST(Ref, MayBeOneOfSeveralBases) {
    // Ref is a virtual base, so Both has a single counter that all three pointers share. It also
    // means that the way down from Ref needs a dynamic_cast.
    RefPtr<Ref> object = RefPtr<Both>::adopt(new Both);
    const RefPtr<Other> other = dynamic_cast<Other*>(object.get());
    const RefPtr<Thing> thing = dynamic_cast<Thing*>(object.get());
    EXPECT_EQ(other->number, 7);
    EXPECT_EQ(object->getReferenceCount(), 3u);
}

TEST(Containers, AreInOrderWhenTheirObjectsGo) {
    RefMap<int, Thing> map;
    RefVector<Thing> vector;
    std::string sizes;
    const auto note = [&](Thing&) { sizes += std::to_string(map.size()) + std::to_string(vector.size()) + " "; };
    for (int i = 0; i < 3; ++i) {
        map.insert(i, create());
        map.at(i)->onEnd = note;
        vector.pushBack(create());
        vector[0]->onEnd = note;
    }
    // From here on the containers are the sole owners, so an object ends at the moment it is taken
    // out.
    AutoreleasePool::drain();
    map.insert(0, nullptr);  // lets the old one go
    map.erase(1);
    EXPECT_FALSE(map.erase(1));
    map.clear();
    vector.eraseObject(vector.front());
    // Each pair is the size of the map and of the vector as the dying object sees them. The null
    // put at 0 still counts as an entry, so erasing 1 leaves two, hence "23".
    EXPECT_EQ(sizes, "33 23 03 02 ");
}

TEST(Dictionary, ReadsEveryPlainValueAsText) {
    Dictionary* dictionary = Dictionary::create();
    dictionary->setObject(IntObject::create(-5), "int");
    dictionary->setObject(FloatObject::create(0.1f), "real");
    dictionary->setObject(BoolObject::create(true), "truth");
    dictionary->setObject(Array::create(), "array");
    EXPECT_EQ(dictionary->getText("int")->getText(), "-5");
    EXPECT_EQ(dictionary->getText("real")->getText(), "0.1");
    EXPECT_EQ(dictionary->getText("truth")->getText(), "true");
    EXPECT_EQ(dictionary->getText("array")->getText(), "");
    EXPECT_EQ(dictionary->getText("absent")->getText(), "");
    // Asked for the wrong kind or an absent key, these give null, while getText above gives an
    // empty Text.
    EXPECT_FALSE(dictionary->getDictionary("array") || dictionary->getArray("absent"));
    AutoreleasePool::drain();
}
