#pragma once

#include "engine/base/RefPtr.h"

namespace quorvel {

class Mission;
class MissionSet;

// Runs one set of missions after another. The puzzle doesn't have one yet: a game with missions makes it and gives it
// to the session.
class MissionManager : public engine::Ref {
public:
    MissionManager();
    ~MissionManager() override;

    void setCurrentIndex(int index) { currentIndex_ = index; }  // the set to load next
    void loadCurrentSet();
    MissionSet* getLoadedSet() const { return loadedSet_; }  // null before that

    // The missions of the current set are watched.
    void addListeners();
    void removeListeners();
    void reload();  // when the current set is another one by now
    void unload();  // likewise

    void missionComplete(Mission* mission);  // celebrates

private:
    void loadMission1();

    engine::RefPtr<MissionSet> loadedSet_;
    int loadedIndex_ = -1;
    int currentIndex_ = 0;
    bool listening_ = false;
};

}  // namespace quorvel
