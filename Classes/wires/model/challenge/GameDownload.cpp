/*
 * Keeps one downloaded run in memory and in the store, and asks the server for another once that
 * place is empty. The timer leads to refreshState(), which starts a download only while no request
 * is under way and no run is held. The answer, good or bad, starts the timer again. init() has to
 * come first, since without an address neither the timer nor a request is started.
 */
#include "wires/model/challenge/GameDownload.h"

#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/files/KeyValueStore.h"
#include "muvex/utils/network/networkhelper.h"

namespace wires::challenge {

namespace {

constexpr const char* DOWNLOAD_REPLAY_KEY = "gameDownloadPersistenceKey";
constexpr const char* DOWNLOAD_TYPE_KEY = "gameTypeDownloadPersistenceKey";
constexpr int SCORE_SPREAD = 5;
constexpr std::size_t LONGEST_ANSWER = 1000000;  // bytes: what anybody may upload, with room for blanks

}  // namespace

void GameDownload::init(const std::string& url) {
    url_ = url;
    const auto& store = engine::KeyValueStore::get();
    const int type = store.getInt(DOWNLOAD_TYPE_KEY);
    if (isLevelType(type)) {
        data_ = store.getString(DOWNLOAD_REPLAY_KEY);
        type_ = static_cast<LevelType>(type);
    } else {
        engine::logError("The stored value \"%s\" is %d, which is no level type", DOWNLOAD_TYPE_KEY, type);
        setGameData("", LevelType::SunnySky);
    }
    scheduleRefreshState(false, 3);
}

void GameDownload::setGameData(const std::string& data, LevelType type) {
    data_ = data;
    type_ = type;
    auto& store = engine::KeyValueStore::get();
    store.setString(DOWNLOAD_REPLAY_KEY, data);
    store.setInt(DOWNLOAD_TYPE_KEY, static_cast<int>(type));
    store.flush();
}

void GameDownload::removeGameData() {
    if (!data_.empty()) setGameData("", LevelType::SunnySky);
    scheduleRefreshState(false);
}

void GameDownload::scheduleRefreshState(bool force, float seconds) {
    if (!url_.empty()) refresh_.schedule(force, seconds);
}

void GameDownload::refreshState() {
    if (!busy_ && data_.empty()) download();
}

void GameDownload::download() {
    LevelType type = records_.drawAvailableLevelType();
    // A type whose record is below 6 gives way to SunnySky; if SunnySky itself was drawn, nothing
    // is asked for and the timer starts anew.
    if (records_.getRecord(type) < MINIMUM_SCORE) {
        if (type == LevelType::SunnySky) return scheduleRefreshState(true);
        type = LevelType::SunnySky;
    }
    const int record = records_.getRecord(type);
    // The score asked for lies near the record but never below 6: with a record of 8, a draw of 4
    // becomes 6.
    const int score = std::max(MINIMUM_SCORE, engine::uniformInt(record - SCORE_SPREAD, record + SCORE_SPREAD));
    if (!allowed_ || url_.empty()) return;

    busy_ = true;
    engine::log("Downloading game %d", score);
    const std::string body =
        "{\"score\":" + std::to_string(score) + ",\"type\":" + std::to_string(static_cast<int>(type)) + "}";
    refresh_.send(url_, muvex::networkhelper::POST, body, [this, type](const std::string& text, bool failed) {
        busy_ = false;
        // Only a rough test of the text; it is parsed and checked when Manager::popGameData()
        // takes it out.
        const bool isRun = !failed && text.size() <= LONGEST_ANSWER && text.find("seed") != std::string::npos;
        if (isRun) setGameData(text, type);
        scheduleRefreshState(true);
        return isRun;
    });
}

}  // namespace wires::challenge
