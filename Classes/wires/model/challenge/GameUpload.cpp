/*
 * Holds the best run still to be uploaded, in one of two places: pending_ waits, sent_ is on its
 * way. A run comes in through setGameData(), or from the store in init(), and the timer's call of
 * upload() moves it to sent_. The answer empties sent_, and after a failure the better of the two
 * runs waits again. The store follows each new pending run and each answer, so a run that is still
 * unanswered outlasts a restart.
 */
#include "wires/model/challenge/GameUpload.h"

#include "engine/base/Log.h"
#include "engine/files/KeyValueStore.h"
#include "muvex/utils/network/networkhelper.h"
#include "wires/model/ghost/StateTimeline.h"

namespace wires::challenge {

namespace {

constexpr const char* UPLOAD_REPLAY_KEY = "gameUploadPersistenceKey3";
constexpr const char* UPLOAD_SCORE_KEY = "gameUploadHeuristicKey3";
constexpr const char* UPLOAD_TYPE_KEY = "gameUploadTypeKey3";

// The earlier one when they are equal.
const std::optional<GameUpload::Run>& betterOf(const std::optional<GameUpload::Run>& earlier,
                                               const std::optional<GameUpload::Run>& later) {
    return !earlier || (later && later->score > earlier->score) ? later : earlier;
}

}  // namespace

void GameUpload::init(const std::string& url) {
    url_ = url;
    // A run that was set before this call stays; the stored one doesn't replace it.
    if (!pending_) load();
    scheduleRefreshState(false, 10);
}

// The text goes into the request as it is, so it has to be a replay.
void GameUpload::load() {
    const auto& store = engine::KeyValueStore::get();
    const std::string replay = store.getString(UPLOAD_REPLAY_KEY);
    if (replay.empty()) return;
    const int score = store.getInt(UPLOAD_SCORE_KEY), type = store.getInt(UPLOAD_TYPE_KEY);
    const auto* timeline = ghost::StateTimeline::fromJson(replay);
    // The score is stored twice, beside the replay and inside it, and the two must agree.
    if (!timeline || timeline->states.empty() || timeline->score != score || !isLevelType(type)) {
        return engine::logError("The stored value \"%s\" is no run that could be sent", UPLOAD_REPLAY_KEY);
    }
    pending_ = Run{score, static_cast<LevelType>(type), replay};
}

void GameUpload::storeBest() const {
    // While a request is unanswered this may be the run in sent_. With neither run, an empty one
    // overwrites the stored replay, which load() takes for nothing stored.
    const Run best = betterOf(sent_, pending_).value_or(Run());
    auto& store = engine::KeyValueStore::get();
    store.setString(UPLOAD_REPLAY_KEY, best.replay);
    store.setInt(UPLOAD_TYPE_KEY, static_cast<int>(best.type));
    store.setInt(UPLOAD_SCORE_KEY, best.score);
    store.flush();
}

void GameUpload::setGameData(int score, LevelType type, const std::string& replay) {
    if (score < MINIMUM_SCORE || replay.size() > LONGEST_REPLAY) return;
    if (!pending_ || score > pending_->score) {
        pending_ = Run{score, type, replay};
        storeBest();
    }
    scheduleRefreshState(false);
}

void GameUpload::scheduleRefreshState(bool force, float seconds) {
    if (!url_.empty()) refresh_.schedule(force, seconds);
}

void GameUpload::upload() {
    if (!pending_ || !allowed_ || url_.empty()) return;
    // One request at a time: a run that comes in meanwhile waits for another round of the timer.
    if (sent_) return scheduleRefreshState(false);
    sent_ = std::exchange(pending_, std::nullopt);
    engine::log("Uploading score %d", sent_->score);
    const std::string body = "{\"score\":" + std::to_string(sent_->score) +
                             ",\"type\":" + std::to_string(static_cast<int>(sent_->type)) +
                             ",\"gameData\":" + sent_->replay + "}";
    refresh_.send(url_, muvex::networkhelper::PUT, body, [this](const std::string&, bool failed) {
        onAnswer(failed);
        return !failed;
    });
}

// After a failure the next run, or the next start, tries again.
void GameUpload::onAnswer(bool failed) {
    const auto sent = std::exchange(sent_, std::nullopt);
    // If a run of 20 failed while one of 15 waits, the 20 waits again and the 15 is dropped;
    // against a waiting 25, the 20 is dropped.
    if (failed) pending_ = betterOf(sent, pending_);
    storeBest();
}

}  // namespace wires::challenge
