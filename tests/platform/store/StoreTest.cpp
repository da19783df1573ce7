/*
 * Checks that stored values survive closing, damage, a full disk and a killed program, for the
 * Store and for the SQLite Database and SpareCopy beneath it. Each test works on one file in a
 * folder of its own. Closing and reopening the store is what shows that something truly reached
 * the file, so many tests open it in a block or as a temporary. Beside the file there may be
 * "-wal" and "-shm", SQLite's own, and ".copy", the spare that takes over when the file is
 * damaged.
 */
#include <gmock/gmock.h>
#include <signal.h>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

#include <ctime>
#include <fstream>

#include "platform/Log.h"
#include "platform/store/Database.h"
#include "platform/store/SpareCopy.h"
#include "platform/store/Store.h"

namespace fs = std::filesystem;

namespace {

/// No file gets longer while it lives.
class FullDisk {
public:
    // Writing beyond the limit raises SIGXFSZ, which would end the program. Ignored, it lets the
    // write fail with an error instead, much as on a full disk.
    explicit FullDisk(rlim_t longest) : handler(signal(SIGXFSZ, SIG_IGN)) {
        getrlimit(RLIMIT_FSIZE, &usual);
        // Only the soft limit is lowered. A lowered hard limit couldn't be raised again by an
        // ordinary user.
        const rlimit full{longest, usual.rlim_max};
        setrlimit(RLIMIT_FSIZE, &full);
    }
    ~FullDisk() {
        // The limit goes first: with the signal back in force and the limit still low, a write
        // could kill the program.
        setrlimit(RLIMIT_FSIZE, &usual);
        signal(SIGXFSZ, handler);
    }
    // A copy would put the limit and the handler back a second time, perhaps while another one is
    // in use.
    FullDisk(const FullDisk&) = delete;
    FullDisk& operator=(const FullDisk&) = delete;

private:
    rlimit usual{};
    sighandler_t handler;
};

}  // namespace

class StoreTest : public testing::Test {
protected:
    StoreTest() {
        // An earlier program with the same process number may have left its folder behind.
        fs::remove_all(folder);
        fs::create_directories(folder);
    }
    ~StoreTest() override {
        // Some tests set a listener that refers to their own variables.
        Log::SetListener({});
        fs::remove_all(folder);
    }

    fs::path folder = fs::temp_directory_path() / ("store-test-" + std::to_string(getpid()));
    fs::path file = folder / "player.db";
};

TEST_F(StoreTest, ValuesOutliveTheProgram) {
    {
        Store store(file);
        store.SetInt("coins", -5);
        store.SetFloat("rate", 0.1f);
        store.SetText("name", "魔王 \"a\"");
        // Writing a name again replaces its value.
        store.SetText("name", "魔王");
        store.SetInt("gone", 1);
        store.Delete("gone");
    }
    const Store store(file);
    EXPECT_EQ(store.GetInt("coins"), -5);
    EXPECT_EQ(store.GetFloat("rate"), 0.1f);
    EXPECT_EQ(store.GetText("name"), "魔王");
    EXPECT_FALSE(store.Has("gone"));
}

TEST_F(StoreTest, WhatIsNotThereReadsAsNothing) {
    Store store(file);
    EXPECT_EQ(store.GetInt("x"), 0);
    EXPECT_EQ(store.GetFloat("x"), 0.0f);
    EXPECT_EQ(store.GetText("x"), "");
    store.SetText("x", "12");
    EXPECT_EQ(store.GetInt("x"), 0) << "a text is no number";
}

TEST_F(StoreTest, OnlyTheOwnerCanReadTheFiles) {
    const fs::path link = folder / "link.db";
    // The link's target must be created with the narrow rights too, and status() below follows the
    // link to it.
    fs::create_symlink("on another disk.db", link);  // which isn't there yet
    // The file comes twice, to check it both when it is new and when it is opened again.
    for (const fs::path& each : {link, file, file}) {
        Store store(each);
        store.SetText("secret", "told");
        // The store is still open here, so the files SQLite keeps beside it are checked as well.
        for (const auto& entry : fs::directory_iterator(folder)) {
            EXPECT_EQ(entry.status().permissions(), fs::perms::owner_read | fs::perms::owner_write) << entry.path();
        }
    }
}

TEST_F(StoreTest, DeletingAllLeavesNoCopy) {
    {
        Store(file).SetInt("a", 1);
    }
    {
        // This second opening makes a copy that holds "a". If DeleteAll left it there, the deleted
        // value could come back from it.
        Store store(file);
        store.DeleteAll();
        EXPECT_FALSE(store.Has("a"));
    }
    EXPECT_FALSE(Store(file).Has("a"));
    EXPECT_FALSE(fs::exists(file.string() + ".copy"));
}

TEST_F(StoreTest, ADamagedFileIsSetAsideAndItsCopyTakesItsPlace) {
    {
        Store(file).SetInt("a", 1);
    }
    {
        Store(file).SetInt("a", 2);
    }  // the copy is made at the start, with 1
    std::string reported;
    Log::SetListener([&](Log::Level, std::string_view text) { reported += text; });

    std::ofstream(file, std::ios::trunc) << std::string(5000, 'x');
    // The value is 1 and not 2, as the copy is one opening behind.
    EXPECT_EQ(Store(file).GetInt("a"), 1);
    EXPECT_THAT(reported, testing::HasSubstr("damaged"));

    // Now the copy is damaged too, so the store has to begin empty and still take new values.
    std::ofstream(file, std::ios::trunc) << std::string(5000, 'x');
    std::ofstream(file.string() + ".copy", std::ios::trunc) << std::string(5000, 'x');
    Store store(file);
    EXPECT_FALSE(store.Has("a"));
    store.SetInt("a", 3);
    EXPECT_EQ(store.GetInt("a"), 3);

    const auto kept = std::count_if(fs::directory_iterator(folder), fs::directory_iterator(), [](const auto& entry) {
        return entry.path().string().find("damaged") != std::string::npos;
    });
    // One file from the first damage, and from the second both the file and its copy.
    EXPECT_EQ(kept, 3);
}

TEST_F(StoreTest, AnEmptyFileBesideACopyIsADamagedOne) {
    Store(file).SetInt("a", 1);
    {
        // Opening it a second time makes the copy, now with "a" in it.
        const Store copied(file);
    }
    // Only the copy is left. SQLite takes an empty file for a new database, so nothing but the
    // copy beside it tells that something was lost.
    for (const auto ending : {"", "-wal", "-shm"}) fs::remove(file.string() + ending);
    std::ofstream(file).close();
    EXPECT_EQ(Store(file).GetInt("a"), 1);
}

TEST_F(StoreTest, AFullDiskIsToldApartAndLeavesNothingHalfDone) {
    Database database(file);
    // At SQLite's usual page size of 4096 bytes, ten pages hold 40,960 bytes, too few for the long
    // text below but enough for the short one.
    database.Run("CREATE TABLE texts (text TEXT); PRAGMA max_page_count = 10");
    const auto write = [&](int length) {
        // Without Commit the destructor takes everything back, also when an exception leaves the
        // block.
        Database::Transaction together(database);
        database.Change("INSERT INTO texts VALUES (?)", "first");
        database.Change("INSERT INTO texts VALUES (?)", std::string(static_cast<std::size_t>(length), 'x'));
        together.Commit();
    };
    EXPECT_THROW(write(100'000), Database::Unwritable);
    // The first row had found room, yet it must be gone together with the one that didn't.
    EXPECT_FALSE(database.Query("SELECT * FROM texts").Next());
    EXPECT_NO_THROW(write(10));
}

TEST_F(StoreTest, AStatementThatIsStillReadDoesntRunAgain) {
    Database database({});
    const auto ask = [&database] { return database.Query("SELECT 1 UNION SELECT 2"); };
    auto rows = ask();
    ASSERT_TRUE(rows.Next());
    // The same text is the same statement. Running it again would upset the rows still being read
    // from it, so it is refused.
    EXPECT_THROW(ask(), std::logic_error);
    // Reading to the end sets the statement free, even though rows itself still exists.
    while (rows.Next()) {
    }
    EXPECT_TRUE(ask().Next());
}

TEST_F(StoreTest, ACopyThatFindsNoRoomLeavesTheOldOneAndNothingElse) {
    Database database(file);
    database.Run("CREATE TABLE texts (text TEXT)");
    SpareCopy::Make(database, file);
    // Makes the database far larger than the limit below, while the copy already made is small.
    database.Change("INSERT INTO texts VALUES (?)", std::string(1'000'000, 'x'));
    const auto files = [this] { return std::distance(fs::directory_iterator(folder), fs::directory_iterator()); };
    const auto before = files();

    {
        const FullDisk full(100'000);
        EXPECT_THROW(SpareCopy::Make(database, file), Database::Unwritable);
    }
    // The failed copy must clear away whatever it had begun to write.
    EXPECT_EQ(files(), before);
}

/// Such as the home dungeon, which notes each second of its fight.
TEST_F(StoreTest, AFullDiskDoesntMakeEachWriteSlower) {
    Store store(file);
    // Makes sure that the "-wal" file exists and has a size before it is measured.
    store.SetInt("seconds", 1);
    // The log can't grow beyond its present size from here on.
    const FullDisk full(fs::file_size(file.string() + "-wal"));
    Log::SetLevel(Log::Level::None);
    int seconds = 1;
    const auto write = [&](int count) {
        // Counts processor time, so waiting for the disk or for other programs hardly disturbs the
        // comparison.
        const std::clock_t begin = std::clock();
        for (int i = 0; i < count; ++i) store.SetInt("seconds", ++seconds);
        return std::clock() - begin;
    };
    const auto first = write(50);
    write(2000);
    // If each write cost as much as all those before it, the last 50 would take about 80 times as
    // long as the first 50. Eight leaves room for chance.
    EXPECT_LT(write(50), 8 * first);
    Log::SetLevel(Log::Level::Info);
}

/// Whoever looks into it with another program, such as the server's owner, must not be the last one who has it open.
TEST_F(StoreTest, AFileThatWasCopiedIsStillHeld) {
    int channel[2];
    ASSERT_EQ(pipe(channel), 0);
    // Done before the database is opened, because an open SQLite connection must not be carried
    // into a child process.
    const pid_t other = fork();
    if (other == 0) {
        char sign;
        // Waits for the parent's sign, so that it opens and closes the file only after the copy is
        // made.
        if (read(channel[0], &sign, 1) == 1) Database(file).CheckWhole();
        // Leaves without running destructors; the fixture's would delete the folder under the
        // parent.
        _exit(0);
    }
    Database database(file);
    database.Run("CREATE TABLE texts (text TEXT)");
    {
        // Closing any handle of a file drops all POSIX locks the process has on it. If copying did
        // so behind SQLite's back, the first connection would lose its hold, and the child would
        // take itself for the last user.
        Database copied(file);
        SpareCopy::Make(copied, file);
    }
    // The empty text still has its closing zero, and that is the one byte sent.
    ASSERT_EQ(write(channel[1], "", 1), 1);
    waitpid(other, nullptr, 0);
    for (const int end : channel) close(end);
    // The last connection to close removes this file, so its presence shows that the child saw
    // somebody else still there.
    EXPECT_TRUE(fs::exists(file.string() + "-wal")) << "a killed program would lose what it writes from now on";
}

/// A child process writes pairs that must always agree, tells us each one that was answered, and is killed.
TEST_F(StoreTest, AKilledProgramLosesNothingAndLeavesNothingHalfDone) {
    // All rounds use the same file, so each one also opens what the last kill left behind.
    for (int round = 0; round < 5; ++round) {
        int channel[2];
        ASSERT_EQ(pipe(channel), 0);
        const pid_t child = fork();
        if (child == 0) {
            Store store(file);
            for (int i = 1;; ++i) {
                {
                    const Store::Transaction together(store);
                    store.SetInt("coins", i);
                    // A transaction within another: the pair must still be kept or lost as a
                    // whole.
                    const Store::Transaction inner(store);
                    store.SetInt("items", i);
                }
                // Sent only after the transaction has ended, so a number that arrives stands for a
                // pair that must survive.
                if (write(channel[1], &i, sizeof i) != sizeof i) _exit(1);
            }
        }
        // While the parent held this end open, the last reading loop would never see the end of
        // the pipe.
        close(channel[1]);
        int answered = 0;
        // Takes 200, 237, 274, 311 and 348 answers, so that the kill comes at a different point
        // each round.
        for (int count = 0; count < 200 + round * 37; ++count) {
            ASSERT_EQ(read(channel[0], &answered, sizeof answered), static_cast<ssize_t>(sizeof answered));
        }
        kill(child, SIGKILL);
        waitpid(child, nullptr, 0);
        // Reads what was sent before the kill took effect, so that the last number answered is the
        // one compared.
        while (read(channel[0], &answered, sizeof answered) > 0) {
        }
        close(channel[0]);

        const Store store(file);
        // It may be greater, as the child can be killed after keeping a pair and before telling of
        // it.
        EXPECT_GE(store.GetInt("coins"), answered);
        EXPECT_EQ(store.GetInt("coins"), store.GetInt("items"));
    }
}
