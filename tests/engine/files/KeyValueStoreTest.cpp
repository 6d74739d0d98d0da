/*
 * Checks that stored values survive whatever befalls the file: damage, a full disk, missing
 * rights, another program's lock and a killed process. Each test works on a real SQLite file in
 * its own folder and spoils it from outside, by writing into it, changing rights or opening it a
 * second time. The clock is scripted, so waiting between two attempts takes no time. The rule
 * behind the tests is that values are kept, damaged files are put aside rather than deleted, and a
 * lasting trouble costs one error line, not one for each attempt.
 */
#include "engine/files/KeyValueStore.h"

#include "engine/base/Clock.h"
#include "tests/ErrorLines.h"
#include "tests/Folder.h"

#include <sqlite3.h>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <filesystem>
#include <fstream>
#include <functional>

using namespace engine;

namespace {

class KeyValueStoreTest : public testing::Test {
protected:
    void SetUp() override { Clock::script(0); }
    void TearDown() override { Clock::useWallTime(); }

    void storeLevel(int level) {
        KeyValueStore store;
        ASSERT_TRUE(store.open(path));
        store.setInt("level", level);
    }
    // Another program with the same file open.
    std::shared_ptr<sqlite3> otherProgram(const char* commands) {
        sqlite3* other = nullptr;
        sqlite3_open(path.c_str(), &other);
        EXPECT_EQ(sqlite3_exec(other, commands, nullptr, nullptr, nullptr), SQLITE_OK);
        // Letting go of the pointer closes the connection, which rolls back an open transaction
        // and frees its locks.
        return {other, sqlite3_close};
    }
    // Access rights mean nothing to the superuser, so the test gives that up meanwhile.
    void restrict(const std::string& name, std::filesystem::perms rights, bool on) {
        using std::filesystem::perms;
        if (!on && superuser) {
            // The superuser's rights must be back first, since the folder belongs to the superuser
            // and nobody else could change its rights.
            ASSERT_EQ(setresuid(0, 0, 0), 0);
        }
        std::filesystem::permissions(name, on ? rights : perms::all);
        if (on && superuser) {
            // The third id, the saved one, stays 0, and that is what permits the way back.
            ASSERT_EQ(setresuid(65534, 65534, 0), 0);
        }
    }
    void overwrite(std::size_t from, std::size_t length, char with) {
        // Opening for reading and writing keeps the content, where writing alone would empty the
        // file.
        std::fstream file(path, std::ios::in | std::ios::out | std::ios::binary);
        file.seekp(static_cast<std::streamoff>(from));
        file << std::string(length, with);
    }
    // SQLite's companion files may be put aside too. They are left out, so that one damaged store
    // counts as one.
    std::size_t filesPutAside() const {
        std::size_t count = 0;
        for (auto& entry : std::filesystem::directory_iterator(folder.path))
            count += entry.path().filename().string().starts_with("values.db.damaged") &&
                     !entry.path().filename().string().ends_with("-wal") &&
                     !entry.path().filename().string().ends_with("-shm");
        return count;
    }

    // Read before any test gives up the superuser's id, after which the answer would be another.
    const bool superuser = geteuid() == 0;
    Folder folder;
    // Has to stand after the folder, because members are set up in the order of their declaration.
    const std::string path = folder.path + "values.db";
    ErrorLines errors;
};

}  // namespace

TEST_F(KeyValueStoreTest, GivesBackWhatWasStored) {
    // The key takes 12 bytes: four signs, one of them a zero, and four letters of two bytes each.
    // Without the length it would end at the zero.
    const std::string key("%' \0ключ", 12), longText(200'000, 'x');
    {
        KeyValueStore store;
        ASSERT_TRUE(store.open(path));
        EXPECT_EQ(store.getInt("absent", 7), 7);
        EXPECT_EQ(store.getString("absent", "seven"), "seven");
        store.setInt("int", -2147483647 - 1);
        store.setBool("bool", true);
        store.setFloat("float", 0.1f);
        store.setString(key, longText);
        store.setString("", "no name");
        store.setString("gone", "soon");
        EXPECT_TRUE(store.flush());
        // This value is already committed, so the removal has to reach the file as well, which the
        // second store checks.
        store.remove("gone");
        store.remove("never there");
        EXPECT_FALSE(store.has("gone"));
    }  // closing commits
    KeyValueStore store;
    ASSERT_TRUE(store.open(path));
    EXPECT_EQ(store.getInt("int"), -2147483647 - 1);
    EXPECT_TRUE(store.getBool("bool", false));
    EXPECT_EQ(store.getFloat("float"), 0.1f);
    EXPECT_EQ(store.getString(key), longText);
    EXPECT_EQ(store.getString(""), "no name");
    EXPECT_FALSE(store.has("gone"));
    EXPECT_EQ(errors.count(), 0u);
}

// The game begins anew, and the old file stays for whoever wants to look into it.
TEST_F(KeyValueStoreTest, DamagedFilesArePutAside) {
    const std::function<void()> damages[] = {
        [&] { std::ofstream(path) << "this is no store at all, only some text that is long enough"; },
        [&] { overwrite(0, 100, '\0'); },
        [&] { overwrite(4096, 8192, 'x'); },
        [&] { std::filesystem::resize_file(path, std::filesystem::file_size(path) / 2); },
        [&] {  // one letter of a key
            std::ifstream file(path, std::ios::binary);
            const std::string content{std::istreambuf_iterator<char>(file), {}};
            // The key 50 lies right before its value, a row of the letter a. Turning its 5 into a
            // z changes one key and leaves the rest of the file as it was.
            const auto key = content.find("50aaa");
            ASSERT_NE(key, content.npos);
            overwrite(key, 1, 'z');
        },
        [&] {
            // What comes out is a sound database with a table of the expected name but other
            // columns.
            std::filesystem::remove(path);
            sqlite3* other = nullptr;
            sqlite3_open(path.c_str(), &other);
            sqlite3_exec(other, "CREATE TABLE stored (something TEXT)", nullptr, nullptr, nullptr);
            sqlite3_close(other);
        },
    };
    std::size_t aside = 0;
    for (const auto& damage : damages) {
        {
            KeyValueStore store;
            ASSERT_TRUE(store.open(path));
            // Every round begins with a good store, in the file that the round before left at this
            // path.
            for (int i = 0; i < 100; ++i) store.setString(std::to_string(i), std::string(500, 'a'));
        }
        damage();
        KeyValueStore store;
        // Opening succeeds in spite of the damage, with a new and empty store.
        EXPECT_TRUE(store.open(path));
        EXPECT_FALSE(store.has("1"));
        store.setInt("new", 1);
        EXPECT_TRUE(store.flush());
        EXPECT_EQ(errors.fresh(), 1u);
        EXPECT_EQ(filesPutAside(), ++aside);
    }
    // An empty file is what is left when the disk was full at the first start. It holds nothing to keep.
    std::filesystem::resize_file(path, 0);
    EXPECT_TRUE(KeyValueStore().open(path));
}

TEST_F(KeyValueStoreTest, DamageWhileItIsOpenLosesNothing) {
    constexpr int COUNT = 200;  // more than fits into the library's memory
    KeyValueStore store;
    ASSERT_TRUE(store.open(path));
    for (int i = 0; i < COUNT; ++i) store.setString(std::to_string(i), std::string(50'000, 'a'));
    ASSERT_TRUE(store.flush());
    // Only the first 4096 bytes stay. The library can't hold all 10 MB, so the store itself has to
    // know the values to write them anew.
    overwrite(4096, std::filesystem::file_size(path) - 4096, 'x');
    store.setString("100", "changed");
    EXPECT_TRUE(store.flush());
    EXPECT_EQ(filesPutAside(), 1u);
    // Opened again, the store has to read from the new file, so the loop checks what was really
    // written.
    store.close();
    ASSERT_TRUE(store.open(path));
    for (int i = 0; i < COUNT; ++i)
        EXPECT_EQ(store.getString(std::to_string(i)), i == 100 ? "changed" : std::string(50'000, 'a'));
}

// A damaged head may claim that a newer program wrote the file, which others may only read.
TEST_F(KeyValueStoreTest, ValuesMoveOutOfAFileThatRefusesChanges) {
    KeyValueStore store;
    ASSERT_TRUE(store.open(path));
    store.setString("early", "a");
    store.close();
    // Byte 18 of an SQLite file is its write version, which is 1 or 2. The line break makes it 10,
    // and SQLite then opens the file for reading only.
    overwrite(18, 1, '\n');
    ASSERT_TRUE(store.open(path));
    store.setString("late", "b");
    EXPECT_TRUE(store.flush());
    ASSERT_TRUE(store.open(path));
    EXPECT_EQ(store.getString("early") + store.getString("late"), "ab");
    EXPECT_EQ(filesPutAside(), 1u);
}

TEST_F(KeyValueStoreTest, APlaceThatCantBeWrittenIsReportedOnce) {
    std::ofstream(folder.path + "file") << "in the way";
    KeyValueStore store;
    // The first path leads through a plain file and the second is itself a folder. Each costs one
    // line, and the failing flushes below add none.
    EXPECT_FALSE(store.open(folder.path + "file/values.db"));
    EXPECT_FALSE(store.open(folder.path));
    EXPECT_EQ(errors.count(), 2u);
    store.setInt("kept", 1);  // as long as the game runs
    EXPECT_EQ(store.getInt("kept"), 1);
    EXPECT_FALSE(store.flush());
    EXPECT_FALSE(store.flush());
    EXPECT_EQ(errors.count(), 2u);
}

TEST_F(KeyValueStoreTest, ProgressIsReadFromAStoreThatCantBeWrittenAndStoredLater) {
    // A write beyond the size limit sends this signal, which would end the process. Ignored, it
    // lets the write fail with an error, as on a full disk.
    std::signal(SIGXFSZ, SIG_IGN);
    std::shared_ptr<sqlite3> other;
    const std::pair<const char*, std::function<void(bool)>> hindrances[] = {
        {"a full disk",
         [](bool on) {
             // Only the soft limit drops to 0. The hard one stays, so the soft one may be raised
             // again.
             const rlimit limit{on ? 0 : RLIM_INFINITY, RLIM_INFINITY};
             setrlimit(RLIMIT_FSIZE, &limit);
         }},
        {"a read-only folder",
         [&](bool on) {
             // The file itself stays writable for everybody. What stops the store is that nothing
             // new can be made in the folder.
             if (on) std::filesystem::permissions(path, std::filesystem::perms(0666));
             restrict(folder.path, std::filesystem::perms(0555), on);
         }},
        {"another instance, whose last commit lies in the journal",
         [&](bool on) {
             // The other program changes this 6 to 7, so a store that overlooks its commit would
             // read 6.
             if (on) storeLevel(6);
             other = on ? otherProgram("PRAGMA locking_mode = EXCLUSIVE; UPDATE stored SET value = 7") : nullptr;
         }},
    };
    for (const auto& [name, hinder] : hindrances) {
        SCOPED_TRACE(name);
        storeLevel(7);
        KeyValueStore store;
        hinder(true);
        const bool opened = store.open(path);
        const int level = store.getInt("level");
        store.setInt("level", 8);
        bool stored = store.flush();
        Clock::advance(2);
        stored |= store.flush();
        // Lifted before anything is compared, because with a size limit of 0 a failure message
        // could not be written to a file either.
        hinder(false);
        EXPECT_FALSE(opened || stored);
        EXPECT_EQ(level, 7);

        Clock::advance(2);
        EXPECT_TRUE(store.flush());
        ASSERT_TRUE(store.open(path));
        EXPECT_EQ(store.getInt("level"), 8);
        EXPECT_EQ(errors.fresh(), 1u);
        // A file that can't be written is not a damaged one and stays where it is.
        EXPECT_EQ(filesPutAside(), 0u);
    }
}

TEST_F(KeyValueStoreTest, ProgressThatCouldNotBeReadIsNotReplacedByANewPlayers) {
    storeLevel(50);
    KeyValueStore store;
    restrict(folder.path, std::filesystem::perms::none, true);
    EXPECT_FALSE(store.open(path));
    // The store could not read the 50, so this is the count of a new player. Once the file can be
    // read its level wins, while the stars, which it doesn't have, are taken over.
    store.setInt("level", store.getInt("level") + 1);
    store.setInt("stars", 3);
    restrict(folder.path, std::filesystem::perms::none, false);
    ASSERT_TRUE(store.open(path));
    EXPECT_EQ(store.getInt("level"), 50);
    EXPECT_EQ(store.getInt("stars"), 3);
}

TEST_F(KeyValueStoreTest, DamageThatCantBePutAsideIsReportedOnce) {
    std::ofstream(path) << "this is no store at all, only some text that is long enough";
    restrict(folder.path, std::filesystem::perms(0555), true);
    KeyValueStore store;
    store.open(path);
    store.setInt("level", 1);
    // Three attempts, two seconds apart, meet the same hindrance, and still one line is all that
    // is written.
    for (int i = 0; i < 3; ++i, Clock::advance(2)) EXPECT_FALSE(store.flush());
    restrict(folder.path, std::filesystem::perms(0555), false);
    EXPECT_EQ(errors.count(), 1u);
}

TEST_F(KeyValueStoreTest, ALockHoldsUpNoFrameAndIsReportedWhenItLasts) {
    KeyValueStore store;
    ASSERT_TRUE(store.open(path));
    auto other = otherProgram("BEGIN IMMEDIATE");
    store.setInt("level", 2);
    sqlite3_vfs* system = sqlite3_vfs_find(nullptr);
    static int naps = 0;
    // SQLite waits for locks through this function. The replacement counts the calls and returns
    // at once. It has to be a plain function pointer, so it can't capture and the counter is
    // static.
    const auto sleep = std::exchange(system->xSleep, [](sqlite3_vfs*, int micros) { return ++naps, micros; });
    // 180 frames are three seconds. After a sixth of a second the lock is not yet worth a line,
    // but by the end there is one.
    for (int frame = 0; frame < 180; ++frame) {
        EXPECT_FALSE(store.flush());
        if (frame == 10) {
            EXPECT_EQ(errors.count(), 0u);
        }
        Clock::advance(1.0 / 60);
    }
    system->xSleep = sleep;
    EXPECT_EQ(naps, 0);
    EXPECT_EQ(errors.count(), 1u);
    other.reset();
    EXPECT_TRUE(store.flush());
}

// Killed at any moment, also while it opens, the store opens again and holds everything that was committed.
TEST_F(KeyValueStoreTest, SurvivesBeingKilled) {
    constexpr int LOST = -1;
    const auto keyOf = [](int i) { return "text " + std::to_string(i % 50); };
    const auto textOf = [](int i) { return std::string(1000, static_cast<char>('a' + i % 26)) + std::to_string(i); };
    // How far it got, which is at least as far as was heard of.
    const auto openAndCheck = [&](KeyValueStore& store, int heard) {
        if (!store.open(path)) return LOST;
        const int count = store.getInt("count");
        // The 50 keys are used in turn, so at a count of 120 they hold the texts 71 to 120. Count
        // and text are set before the same flush, so a commit that held only one of them shows up
        // here.
        for (int i = std::max(1, count - 49); i <= count; ++i)
            if (store.getString(keyOf(i)) != textOf(i)) return LOST;
        // The count may be one ahead, when the process died after its commit but before it could
        // tell.
        return count < heard ? LOST : count;
    };
    int committed = 0;
    for (int round = 0; round < 100; ++round) {
        int pipes[2];
        ASSERT_EQ(pipe(pipes), 0);
        const pid_t child = fork();
        ASSERT_GE(child, 0);
        if (child == 0) {
            KeyValueStore store;
            int i = openAndCheck(store, committed);
            // The number is sent before it is compared, so the parent hears of LOST as well. The
            // first one tells how far the store was on opening, and later ones follow a flush that
            // succeeded.
            while (write(pipes[1], &i, sizeof i) == sizeof i && i != LOST) {
                store.setInt("count", ++i);
                store.setString(keyOf(i), textOf(i));
                if (!store.flush()) i = LOST;
            }
            // Ends the copy of the process at once, without running the rest of the tests a second
            // time.
            _exit(1);
        }
        // As long as this end is open here, reading would wait forever instead of ending with the
        // child.
        close(pipes[1]);
        // At the end of the pipe nothing is read and the last number stays. Numbers sent before
        // the kill are still in the pipe, and they are fetched after it.
        const auto hear = [&] { return read(pipes[0], &committed, sizeof committed) == sizeof committed; };
        // Every other time it may die while it opens. Else it opens and stores twice, however slow the machine is.
        for (int word = 0; word < 3 && round % 2 == 1; ++word) ASSERT_TRUE(hear()) << "round " << round;
        // Spreads the kills over the first three milliseconds: round 21 waits 2877 microseconds,
        // round 22 only 14.
        usleep(static_cast<unsigned>(round * 137 % 3000));
        kill(child, SIGKILL);
        waitpid(child, nullptr, 0);
        while (hear()) continue;
        close(pipes[0]);
        ASSERT_NE(committed, LOST) << "round " << round;
    }
    KeyValueStore store;
    // The 50 odd rounds store at least twice each, so the count passes 50 and the keys have been
    // overwritten.
    EXPECT_GT(openAndCheck(store, committed), 50);
}
