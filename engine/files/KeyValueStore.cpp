#include "engine/files/KeyValueStore.h"

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"

#include <sqlite3.h>
#include <unistd.h>

#include <cerrno>
#include <filesystem>
#include <functional>

namespace engine {

namespace {

constexpr const char* SUFFIXES[] = {"", "-wal", "-shm"};  // one store's files
constexpr int LOCK_PATIENCE = 500;                        // ms, at the start and the end of a run only
constexpr int RETRY_PAUSE = 1000;                         // ms

// The path as an address, which can carry options.
std::string addressOf(const std::string& path) {
    std::string address = "file:";
    for (const char letter : path) {
        char code[4];
        std::snprintf(code, sizeof code, "%%%02X", static_cast<unsigned char>(letter));
        address += code;
    }
    return address;
}

void execute(sqlite3* database, const char* command, int& status) {
    if (status == SQLITE_OK) status = sqlite3_exec(database, command, nullptr, nullptr, nullptr);
}

std::string textOf(sqlite3_stmt* row, int column) {
    const auto* text = static_cast<const char*>(sqlite3_column_blob(row, column));
    return text ? std::string(text, static_cast<std::size_t>(sqlite3_column_bytes(row, column))) : std::string();
}

void bind(sqlite3_stmt* statement, int index, const std::string& text) {
    sqlite3_bind_text64(statement, index, text.data(), text.size(), SQLITE_STATIC, SQLITE_UTF8);
}

}  // namespace

struct KeyValueStore::File {
    std::string path;
    sqlite3* database = nullptr;
    sqlite3_stmt* put = nullptr;
    sqlite3_stmt* drop = nullptr;
    bool failing = false;                   // one line a failure, not one a frame
    bool unread = false;                    // it may hold values that the game hasn't seen
    std::optional<std::int64_t> refusedAt;  // ms: since when it is locked, or when it was last tried in vain

    ~File() { close(); }

    void close() {
        sqlite3_finalize(std::exchange(put, nullptr));
        sqlite3_finalize(std::exchange(drop, nullptr));
        sqlite3_close(std::exchange(database, nullptr));
    }

    // Leaves it closed when it fails.
    int open(std::map<std::string, std::string>& values) {
        std::error_code ignored;
        std::filesystem::create_directories(std::filesystem::path(path).parent_path(), ignored);
        values.clear();
        int status = sqlite3_open_v2(path.c_str(), &database, SQLITE_OPEN_READWRITE | SQLITE_OPEN_CREATE, nullptr);
        // A commit is safe from the end of the process without waiting for the disk in every frame.
        execute(database, "PRAGMA trusted_schema = OFF", status);
        execute(database, "PRAGMA journal_mode = WAL", status);
        execute(database, "PRAGMA synchronous = NORMAL", status);
        if (status == SQLITE_OK) status = check();
        execute(database, "CREATE TABLE IF NOT EXISTS stored (key TEXT PRIMARY KEY, value TEXT) WITHOUT ROWID", status);
        if (status == SQLITE_OK) status = readAll(values);
        prepare("INSERT INTO stored VALUES (?1, ?2) ON CONFLICT (key) DO UPDATE SET value = ?2", put, status);
        prepare("DELETE FROM stored WHERE key = ?1", drop, status);
        if (status != SQLITE_OK) close();
        return status;
    }

    // Takes no lock and needs no room on the disk. Commits that still lie in the journal count.
    bool readWithoutWriting(std::map<std::string, std::string>& values) {
        std::error_code error;
        const bool hasJournal = std::filesystem::file_size(path + SUFFIXES[1], error) > 0 && !error;
        const std::string address = addressOf(path) + (hasJournal ? "?vfs=unix-none" : "?immutable=1");
        values.clear();
        int status = sqlite3_open_v2(address.c_str(), &database, SQLITE_OPEN_READONLY | SQLITE_OPEN_URI, nullptr);
        if (status == SQLITE_OK) status = sqlite3_db_config(database, SQLITE_DBCONFIG_NO_CKPT_ON_CLOSE, 1, nullptr);
        execute(database, "PRAGMA locking_mode = EXCLUSIVE", status);  // the journal's index then lies in memory
        execute(database, "PRAGMA trusted_schema = OFF", status);
        if (status == SQLITE_OK) status = check();
        if (status == SQLITE_OK) status = readAll(values);
        close();
        if (status != SQLITE_OK) values.clear();
        return status == SQLITE_OK;
    }

    bool mayBeWritten() const {
        const auto allows = [](const std::string& name) {
            return ::access(name.c_str(), W_OK) == 0 || errno == ENOENT;
        };
        return allows(std::filesystem::path(path).parent_path()) &&
               std::ranges::all_of(SUFFIXES, [&](const char* suffix) { return allows(path + suffix); });
    }

    bool refusedLately() const { return refusedAt && std::abs(Clock::millis() - *refusedAt) < RETRY_PAUSE; }

    void report(int status) {
        if (!std::exchange(failing, true))
            logError("Values can't be stored in %s for now: %s", path.c_str(), sqlite3_errstr(status));
    }

    // Only damage that a new file can cure.
    bool isDamage(int status) const {
        // "Read-only": the file's head may claim that a newer program wrote it, which others may only read.
        constexpr int SIGNS[] = {SQLITE_CORRUPT, SQLITE_NOTADB, SQLITE_ERROR, SQLITE_FORMAT, SQLITE_READONLY};
        return std::ranges::count(SIGNS, status) > 0 && mayBeWritten();
    }

    void prepare(const char* command, sqlite3_stmt*& statement, int& status) {
        if (status == SQLITE_OK) status = sqlite3_prepare_v2(database, command, -1, &statement, nullptr);
    }

    int check() {
        sqlite3_stmt* statement = nullptr;
        int status = SQLITE_OK;
        prepare("PRAGMA quick_check(1)", statement, status);
        if (status != SQLITE_OK) return status;
        status = sqlite3_step(statement);
        const bool healthy = status == SQLITE_ROW && textOf(statement, 0) == "ok";
        sqlite3_finalize(statement);
        if (healthy) return SQLITE_OK;
        return status == SQLITE_ROW ? SQLITE_CORRUPT : status;
    }

    int readAll(std::map<std::string, std::string>& values) {
        sqlite3_stmt* rows = nullptr;
        int status = SQLITE_OK;
        prepare("SELECT key, value FROM stored", rows, status);
        if (status != SQLITE_OK) return status;
        while ((status = sqlite3_step(rows)) == SQLITE_ROW) {
            // A damaged key stands in the wrong place, where no change would find it.
            const bool isText = sqlite3_column_type(rows, 0) == SQLITE_TEXT;
            std::string key = textOf(rows, 0);
            if (!isText || (!values.empty() && key <= values.rbegin()->first)) {
                status = SQLITE_CORRUPT;
                break;
            }
            values.emplace_hint(values.end(), std::move(key), textOf(rows, 1));
        }
        sqlite3_finalize(rows);
        return status == SQLITE_DONE ? SQLITE_OK : status;
    }

    int write(const std::map<std::string, std::optional<std::string>>& changes) {
        int status = SQLITE_OK;
        execute(database, "BEGIN IMMEDIATE", status);
        if (status != SQLITE_OK) return status;
        for (auto& [key, value] : changes) {
            sqlite3_stmt* statement = value ? put : drop;
            bind(statement, 1, key);
            if (value) bind(statement, 2, *value);
            status = sqlite3_step(statement);
            sqlite3_reset(statement);
            if (status != SQLITE_DONE) break;
            status = SQLITE_OK;
        }
        execute(database, "COMMIT", status);
        if (status != SQLITE_OK && !sqlite3_get_autocommit(database))
            sqlite3_exec(database, "ROLLBACK", nullptr, nullptr, nullptr);
        return status;
    }

    // Keeps the damaged files under a free name; whoever wants to may look into them.
    bool putAside() {
        close();
        std::error_code error, ignored;
        std::string aside = path + ".damaged";
        for (int i = 2; std::filesystem::exists(aside, ignored); ++i) aside = path + ".damaged-" + std::to_string(i);
        logError("The stored values in %s are damaged; they are kept as %s", path.c_str(), aside.c_str());
        std::filesystem::rename(path, aside, error);
        for (const char* suffix : {SUFFIXES[1], SUFFIXES[2]})
            std::filesystem::rename(path + suffix, aside + suffix, ignored);
        return !error;
    }
};

KeyValueStore& KeyValueStore::get() {
    static KeyValueStore store;
    return store;
}

KeyValueStore::KeyValueStore() = default;
KeyValueStore::~KeyValueStore() { close(); }

namespace {

// For another instance that starts or ends at the same moment.
int whileLocked(const std::function<int()>& attempt) {
    constexpr int NAP = 10;  // ms
    int status = attempt();
    for (int waited = 0; status == SQLITE_BUSY && waited < LOCK_PATIENCE; waited += NAP) {
        sqlite3_sleep(NAP);
        status = attempt();
    }
    return status;
}

}  // namespace

bool KeyValueStore::open(const std::string& path) {
    close();
    file_ = std::make_unique<File>();
    file_->path = path;
    int status = whileLocked([this] { return file_->open(values_); });
    if (file_->isDamage(status) && file_->putAside()) status = file_->open(values_);
    if (status == SQLITE_OK) return true;
    file_->report(status);
    file_->unread = !file_->readWithoutWriting(values_);
    return false;
}

void KeyValueStore::close() {
    if (file_ && !changed_.empty()) {
        const int status = whileLocked([this] { return write(); });
        if (status != SQLITE_OK) file_->report(status);
    }
    file_.reset();
    values_.clear();
    changed_.clear();
}

bool KeyValueStore::has(const std::string& key) const { return values_.count(key) > 0; }

int KeyValueStore::getInt(const std::string& key, int fallback) const {
    auto found = values_.find(key);
    return found == values_.end() ? fallback : leadingInt(found->second);
}

bool KeyValueStore::getBool(const std::string& key, bool fallback) const {
    auto found = values_.find(key);
    return found == values_.end() ? fallback : isTrueText(found->second);
}

float KeyValueStore::getFloat(const std::string& key, float fallback) const {
    auto found = values_.find(key);
    return found == values_.end() ? fallback : leadingFloat(found->second);
}

std::string KeyValueStore::getString(const std::string& key, const std::string& fallback) const {
    auto found = values_.find(key);
    return found == values_.end() ? fallback : found->second;
}

void KeyValueStore::setInt(const std::string& key, int value) { set(key, std::to_string(value)); }
void KeyValueStore::setBool(const std::string& key, bool value) { set(key, value ? "1" : "0"); }
void KeyValueStore::setFloat(const std::string& key, float value) { set(key, toText(value)); }
void KeyValueStore::setString(const std::string& key, const std::string& value) { set(key, value); }
void KeyValueStore::remove(const std::string& key) { set(key, std::nullopt); }

void KeyValueStore::set(const std::string& key, std::optional<std::string> value) {
    auto found = values_.find(key);
    if (found == values_.end() ? !value : value && *value == found->second) return;
    if (value)
        values_[key] = *value;
    else
        values_.erase(found);
    changed_[key] = std::move(value);
}

int KeyValueStore::reopen() {
    std::map<std::string, std::string> stored;
    const int status = file_->open(stored);
    if (status != SQLITE_OK || !std::exchange(file_->unread, false)) return status;
    // The game took the player for a new one. What it has noted since must not replace the real progress.
    for (auto& [key, value] : stored) {
        changed_.erase(key);
        values_[key] = std::move(value);
    }
    return status;
}

int KeyValueStore::write() {
    int status = file_->database ? SQLITE_OK : reopen();
    if (status == SQLITE_OK) status = file_->write(changed_);
    if (file_->isDamage(status)) {
        // Damaged while it was open. Everything is in memory still, so nothing is lost.
        std::map<std::string, std::string> none;
        changed_ = {values_.begin(), values_.end()};
        if (file_->putAside()) status = file_->open(none);
        if (status == SQLITE_OK) status = file_->write(changed_);
    }
    if (status == SQLITE_OK) changed_.clear();
    if (status != SQLITE_OK && status != SQLITE_BUSY) file_->close();  // the next try begins afresh
    return status;
}

bool KeyValueStore::flush() {
    if (changed_.empty()) return true;
    // Asking for a lock again costs nothing; opening the file reads all of it.
    if (!file_ || (!file_->database && file_->refusedLately())) return false;
    const int status = write();
    if (status == SQLITE_OK) {
        file_->failing = false;
        file_->refusedAt.reset();
        return true;
    }
    // Another instance holds the lock for a moment whenever it stores something. That is worth no line.
    const bool locked = file_->database != nullptr;
    if (!locked || !file_->refusedAt) file_->refusedAt = Clock::millis();
    if (!locked || !file_->refusedLately()) file_->report(status);
    return false;
}

}  // namespace engine
