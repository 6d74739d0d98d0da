/*
 * Joins the upload and the download of runs to the game, and keeps the player's name and the
 * chance of a challenge in the store. trySubmitGameData() signs a run and hands it to the upload
 * as text. In the other direction popGameData() takes the downloaded text out, and only there is
 * it parsed, checked and turned into a timeline.
 */
#include "wires/model/challenge/Manager.h"

#include "common/model/Stored.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/files/KeyValueStore.h"

namespace wires::challenge {

using ghost::StateTimeline;

namespace {

constexpr const char* FREQUENCY_KEY = "challengeFrequencyPersistenceKey";
constexpr const char* USER_NAME_KEY = "userNamePersistenceKey";

}  // namespace

Manager* Manager::create(const std::string& url, const Records& records) {
    auto* manager = engine::autoreleased(new Manager(records));
    manager->init(url);
    return manager;
}

std::string Manager::tidyName(const std::string& name) {
    constexpr int LONGEST = 24;  // characters
    std::string tidy;
    int characters = 0;
    for (const char byte : name) {
        const auto code = static_cast<unsigned char>(byte);
        if (code < ' ') continue;
        // In UTF-8 the bytes 10xxxxxx continue a character, so only the others count: an "é" has
        // two bytes but counts once. Stopping at the first byte of the 25th character leaves none
        // cut in half.
        if ((code & 0xC0) != 0x80 && ++characters > LONGEST) break;
        tidy += byte;
    }
    // With blanks alone the search gives npos, and npos + 1 wraps to 0, so all of the text is
    // erased.
    tidy.erase(tidy.find_last_not_of(' ') + 1);
    tidy.erase(0, tidy.find_first_not_of(' '));
    return tidy;
}

void Manager::init(const std::string& url) {
    frequency_ = common::readStoredChance(FREQUENCY_KEY, frequency_);
    userName_ = tidyName(engine::KeyValueStore::get().getString(USER_NAME_KEY));
    hasServer_ = !url.empty();
    download_.init(url);
    upload_.init(url);
}

void Manager::setAllowRemoteConnection(bool allowed) {
    download_.setAllowRemoteConnection(allowed);
    upload_.setAllowRemoteConnection(allowed);
}

void Manager::trySubmitGameData(int score, LevelType type, StateTimeline* timeline) {
    if (const std::string name = tidyName(timeline->user); !name.empty()) {
        userName_ = name;
        engine::KeyValueStore::get().setString(USER_NAME_KEY, userName_);
        engine::KeyValueStore::get().flush();
    }
    timeline->user = userName_;
    upload_.setGameData(score, type, StateTimeline::toJson(timeline, true, false));
}

StateTimeline* Manager::popGameData() {
    // 0 needs its own test, because a draw of exactly 0 isn't greater than it. At 0.25 about one
    // call in four goes on.
    if (frequency_ == 0 || engine::uniformFloat(0, 1) > frequency_) return nullptr;
    const std::string text = download_.getGameData();
    const LevelType type = download_.getGameDataType();
    // Removed before it is checked, so that a faulty run isn't met again. Text and type are copied
    // first, because this resets both.
    download_.removeGameData();
    if (text.empty()) return nullptr;

    StateTimeline* timeline = StateTimeline::fromJson(text);
    const std::string fault = timeline ? timeline->findFault() : "it is no replay";
    if (!fault.empty()) {
        engine::logError("The downloaded challenge is dropped: %s", fault.c_str());
        return nullptr;
    }
    engine::log("Using download, score: %d", timeline->score);
    timeline->levelType = type;
    timeline->user = tidyName(timeline->user);
    return timeline;
}

void Manager::setChallengeFrequency(float frequency) {
    frequency_ = frequency;
    engine::KeyValueStore::get().setFloat(FREQUENCY_KEY, frequency);
    engine::KeyValueStore::get().flush();
    if (frequency == 0) download_.setAllowRemoteConnection(false);
}

}  // namespace wires::challenge
