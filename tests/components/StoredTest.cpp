/*
 * Checks that values in the store which cannot be used are read as something sensible, reported
 * once and left as they were. Each test starts an empty run, puts raw strings into the store and
 * reads them through a session with four properties. Flushing comes last, as that is where a bad
 * value could be overwritten.
 */
#include "common/model/ListedAppSession.h"
#include "engine/app/Run.h"
#include "engine/files/Files.h"
#include "engine/files/KeyValueStore.h"

#include <gtest/gtest.h>

namespace {

using engine::KeyValueStore;
using engine::Value;

enum { STARS, HINTS, LOUD, DEBT };

struct Progress : common::ListedAppSession {
    Progress()
        : ListedAppSession(
              {{STARS, "stars", 0, 3, {{1, 2}}}, {HINTS, "hints", 5, 99}, {LOUD, "loud", false}, {DEBT, "debt", 0}}) {
        // Runs once the base has received the list of properties.
        init();
    }
};

struct StoredValues : testing::Test {
    void SetUp() override { ASSERT_TRUE(run.startEmpty()); }
    engine::Run run{{.offscreen = true}};
};

TEST_F(StoredValues, NonsenseCostsOneLineAndStaysInTheStore) {
    const struct {
        const char* name;
        int key;
        const char* stored;
        Value read;
        std::size_t lines;
    } rows[] = {{"stars2", STARS, "4", 3, 1},
                {"hints", HINTS, "many", 5, 1},
                {"loud", LOUD, "very", false, 1},
                {"debt", DEBT, "-7", -7, 0}};
    for (const auto& row : rows) {
        SCOPED_TRACE(row.name);
        const std::size_t before = run.errors().size();
        KeyValueStore::get().setString(row.name, row.stored);
        Progress progress;
        // Reads twice, as the second reading must not add another error line.
        for (int time = 0; time < 2; ++time) EXPECT_EQ(progress.getPersistentPropertyValue(2, row.key), row.read);
        progress.flushPersistedProperties();
        EXPECT_EQ(run.errors().size() - before, row.lines);
        EXPECT_EQ(KeyValueStore::get().getString(row.name), row.stored);
    }
}

TEST_F(StoredValues, NonsenseAlsoStaysWhenAnotherLevelsResultIsStored) {
    KeyValueStore::get().setString("stars1", "3?");
    Progress progress;
    progress.setPersistentPropertyValue(2, STARS, 1);
    progress.flushPersistedProperties();
    // "3?" is not read as 3 but as the default 0. Level 1 was not set, so storing level 2 must not
    // touch it.
    EXPECT_EQ(progress.getPersistentPropertyValue(1, STARS), Value(0));
    EXPECT_EQ(KeyValueStore::get().getString("stars1"), "3?");
    EXPECT_EQ(KeyValueStore::get().getString("stars2"), "1");
}

TEST_F(StoredValues, ABrokenFileOfOverridesChangesNothing) {
    // The hints line could be used by itself, but the rest of the file is broken, so none of it
    // may take effect and hints stay at 5.
    engine::Files::get().writeText("overrides.txt", "bootstrap\n-hints 9\n-stars 4\n1 3 2");
    Progress progress;
    progress.loadConfig("overrides.txt");
    EXPECT_EQ(progress.getPersistentPropertyValue(HINTS), Value(5));
}

}  // namespace
