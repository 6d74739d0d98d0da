#pragma once

#include "muvex/model/core/vars/AtomicRef.h"
#include "quorvel/model/progress/AppSession.h"

namespace quorvel {

// Rewards the player with a chime and a message, once for each achievement.
class AchievementManager : public engine::Ref {
public:
    static AchievementManager* getInstance() { return instance; }  // the one that was initialised last

    ~AchievementManager() override;
    void init();

    // Index −1: the achievement has no packs. False when the player had it already.
    virtual bool unlockAchievement(AppSession::PersistentKey key, int index);
    virtual void showNotification(const std::string& id);

private:
    static AchievementManager* instance;

    void onLevelComplete();
    void onPackProgress(int index);

    bool sideDropHintShown_ = false;  // on this level
    bool firstMistakePending_ = true;
};

}  // namespace quorvel
