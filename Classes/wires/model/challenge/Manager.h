#pragma once

#include "wires/model/challenge/GameDownload.h"
#include "wires/model/challenge/GameUpload.h"
#include "wires/model/ghost/StateTimeline.h"

namespace wires::challenge {

// Challenges between players who never meet: good runs go to a server, and now and then one comes back to race
// against.
class Manager : public engine::Ref {
public:
    // Without an address nothing is sent or asked for. The records must outlive it.
    static Manager* create(const std::string& url, const Records& records);

    static std::string tidyName(const std::string& name);  // one line that fits a name tag; blanks alone are no name

    bool hasServer() const { return hasServer_; }
    void setAllowRemoteConnection(bool allowed);

    // A run without a name gets the one that was signed last.
    void trySubmitGameData(int score, LevelType type, ghost::StateTimeline* timeline);
    int getMinumumChallengeGameScore() const { return MINIMUM_SCORE; }
    const std::string& getDefaultUserName() const { return userName_; }

    ghost::StateTimeline* popGameData();  // the challenger for the next run, fit to be played; mostly null

    // The chance that a run meets a challenger who waits, 0 to 1. 0 ends the downloads until the next start.
    float getChallengeFrequency() const { return frequency_; }
    void setChallengeFrequency(float frequency);

    void showNotification(const std::string&) {}  // the player isn't told what goes up and down

    GameDownload& getDownload() { return download_; }
    GameUpload& getUpload() { return upload_; }

private:
    explicit Manager(const Records& records) : download_(records) {}
    void init(const std::string& url);

    GameDownload download_;
    GameUpload upload_;
    bool hasServer_ = false;
    float frequency_ = 1;
    std::string userName_;
};

}  // namespace wires::challenge
