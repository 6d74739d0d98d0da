/*
 * Checks that the properties of a session survive a restart, a round trip through JSON and bad
 * input. Values are written and read through the static persistencehelper, which works on whatever
 * session setstore gave it last. The fixture keeps one store open for the whole test, and restart
 * puts a new session on top of it, so that only flushed values come back. Most tests call play to
 * write a known state, do something to the session and let expectPlayed compare.
 */
#include "engine/base/AutoreleasePool.h"
#include "engine/files/KeyValueStore.h"
#include "muvex/model/state/AppSession.h"
#include "muvex/utils/persistencehelper.h"
#include "tests/ErrorLines.h"
#include "tests/Folder.h"

#include <gmock/gmock.h>

#include <filesystem>

using namespace muvex;
using engine::Value;

namespace {

enum Key { COINS, SOUND, NAME, STARS };

class Session : public AppSession {
public:
    Session() { init(); }
    void init() override {
        registerPersistedPropertyName("coins", COINS, Value::Type::Integer, 10);
        registerPersistedPropertyName("sound", SOUND, Value::Type::Bool, true);
        registerPersistedPropertyName("name", NAME, Value::Type::Text, "");
        // The indexes come in two separate ranges. play writes one star count in each of them, at
        // 2 and at 11.
        registerIndexedPersistedPropertyName("stars", STARS, Value::Type::Integer, 0, {{1, 3}, {10, 12}});
    }
};

struct AppSessionTest : testing::Test {
    AppSessionTest() {
        // The store is opened before restart makes the first session, so that the session finds it
        // ready.
        engine::KeyValueStore::get().open(file);
        restart();
    }
    ~AppSessionTest() override {
        // The helper lets go of the session before the fixture does, so that it isn't left with
        // one that is gone. Draining the pool comes last and releases what autoreleased still
        // holds, among it the sessions that restart has replaced.
        persistencehelper::setstore(nullptr);
        session.reset();
        engine::KeyValueStore::get().close();
        engine::AutoreleasePool::drain();
    }

    // As after the end of the process: only what has been written is left.
    void restart() {
        session = autoreleased(new Session);
        // The helper is static and would otherwise go on with the session before.
        persistencehelper::setstore(session);
    }
    static auto* key(int key) { return persistencehelper::key(key); }
    void play() {
        key(COINS)->setint(25);
        key(SOUND)->setbool(false);
        // A letter beyond ASCII, quotes and a line break have to come back unchanged from the
        // store and from JSON, where quotes and line breaks need escaping.
        key(NAME)->setstring("Zoë \"Z\"\n");
        key(STARS)->index(2)->setint(3);
        key(STARS)->index(11)->setint(1);
    }
    void expectPlayed() {
        EXPECT_EQ(key(COINS)->getint(), 25);
        EXPECT_FALSE(key(SOUND)->getbool());
        EXPECT_EQ(key(NAME)->getstring(), "Zoë \"Z\"\n");
        EXPECT_EQ(key(STARS)->index(2)->getint(), 3);
        EXPECT_EQ(key(STARS)->index(11)->getint(), 1);
        // Nobody wrote index 3, so it has to show the default of 0 although its neighbour 2 is
        // set.
        EXPECT_EQ(key(STARS)->index(3)->getint(), 0);
    }

    Folder folder;
    const std::string file = folder.path + "session.store";
    AtomicRef<Session*> session;
};

}  // namespace

TEST_F(AppSessionTest, ProgressIsThereAfterARestartOnceItWasFlushed) {
    play();
    // Nothing was flushed, so the 25 coins are lost and the default of 10 is back.
    restart();
    EXPECT_EQ(key(COINS)->getint(), 10);
    play();
    persistencehelper::flush();
    restart();
    expectPlayed();
}

TEST_F(AppSessionTest, ChangesWithoutAccessWaitForTheFirstFlushWithIt) {
    session->setAllowPersistenceAccess(false);
    play();
    // This flush may not write, but it must not count the changes as written either, or the second
    // flush would find nothing to do.
    persistencehelper::flush();
    session->setAllowPersistenceAccess(true);
    persistencehelper::flush();
    restart();
    expectPlayed();
}

TEST_F(AppSessionTest, ASavedGameBringsEverythingBack) {
    play();
    const std::string saved = session->toJson();
    session->resetAllProperties(true);
    EXPECT_EQ(key(COINS)->getint(), 10);
    key(STARS)->index(1)->setint(2);  // not in the saved game: it goes
    // On success the result tells which app the game was saved by, and on failure it is null.
    const AppId* from = session->fromJson(saved);
    ASSERT_TRUE(from);
    EXPECT_EQ(from->getName(), session->getAppId()->getName());
    EXPECT_EQ(key(STARS)->index(1)->getint(), 0);
    expectPlayed();
    // Loaded values have to count as changes too, or this flush would leave them out of the store.
    persistencehelper::flush();
    restart();
    expectPlayed();
}

TEST_F(AppSessionTest, WhatIsNoSavedGameChangesNothing) {
    play();
    // With a complete identity the two documents that use it can fail only for their data, which
    // is absent in one and an object instead of an array in the other. The last document nests
    // 100000 arrays, on which a parser that recurses without a limit would run out of stack.
    const std::string identity = R"("app":{"name":"a","version":"1"},"device":{"name":"d","version":"2"})";
    const std::string documents[] = {"",
                                     "{",
                                     "[1]",
                                     "{}",
                                     "{" + identity + "}",
                                     "{" + identity + R"(,"data":{}})",
                                     R"({"app":{"name":"a"},"data":[]})",
                                     std::string(100000, '[')};
    for (const auto& document : documents) EXPECT_EQ(session->fromJson(document), nullptr) << document.substr(0, 90);
    expectPlayed();

    ErrorLines errors;  // faults within the data cost a line each and skip the entry
    EXPECT_TRUE(
        session->fromJson("{" + identity + R"(,"data":[7, {"name":"what","value":1}, {"name":"coins","value":[]},
        {"name":"coins","value":1.5}, {"name":"stars","value":[3, {"index":2,"value":2}, {"index":"x","value":9}]}]})"));
    EXPECT_EQ(errors.count(), 3u);
    // The coins were 25. Neither an array nor 1.5 is taken for an integer, and loading resets what
    // the data doesn't validly give, so the default of 10 shows. Star 2 gets its value in spite of
    // the bad entries around it.
    EXPECT_EQ(key(COINS)->getint(), 10);
    EXPECT_EQ(key(STARS)->index(2)->getint(), 2);
}

TEST_F(AppSessionTest, TheHelperChangesAValueOnlyWhenItsTestHolds) {
    // Each case stores a number, changes it and compares. With a bound the result stops there: 2 -
    // 3 gives 0 instead of -1, and 8 + 5 gives 10 instead of 13. At the largest int an addition
    // stays where it is instead of wrapping to a negative number.
    const struct {
        int stored;
        std::function<void(persistencehelper*)> change;
        int result;
    } CASES[] = {
        {2, [](auto* key) { key->deltaint(-3, 0); }, 0},
        {8, [](auto* key) { key->deltaint(5, 10); }, 10},
        {8, [](auto* key) { key->deltaint(5); }, 13},
        {8, [](auto* key) { key->setifgreater(7); }, 8},
        {8, [](auto* key) { key->setifgreater(9); }, 9},
        {8, [](auto* key) { key->setifless(7); }, 7},
        {2147483647, [](auto* key) { key->deltaint(5); }, 2147483647},
    };
    for (const auto& test : CASES) {
        key(STARS)->index(2)->setint(test.stored);
        test.change(key(STARS)->index(2));
        EXPECT_EQ(key(STARS)->index(2)->getint(), test.result) << "from " << test.stored;
    }
    // The sound is on by default, so true is no change and the answer is false. Then false is
    // stored, and the toggle turns it back to true.
    EXPECT_FALSE(key(SOUND)->setifopposite(true));
    EXPECT_TRUE(key(SOUND)->setifopposite(false));
    EXPECT_TRUE(key(SOUND)->togglebool()->getbool());
}

TEST_F(AppSessionTest, UnknownPropertiesAreLoggedAndStoreNothing) {
    ErrorLines errors;
    key(99)->setint(5);
    EXPECT_EQ(key(99)->getint(), 0);
    key(99)->remove();
    EXPECT_EQ(persistencehelper::key("unheard of")->getstring(), "");
    // Without a session even a registered key reads 0 and not its default of 10, since the
    // defaults were registered with the session.
    persistencehelper::setstore(nullptr);
    key(COINS)->setint(5);
    EXPECT_EQ(key(COINS)->getint(), 0);
    EXPECT_EQ(errors.count(), 7u);
}
