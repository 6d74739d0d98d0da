#pragma once

#include "engine/base/Ref.h"
#include "engine/math/Vec2.h"
#include "muvex/model/core/vars/AtomicRef.h"

#include <vector>

namespace muvex {

// What a level prototype builds from: the objects made so far, a point, a number and the level index.
class GameLevelPrototypeData : public engine::Ref {
public:
    explicit GameLevelPrototypeData(int levelIndex) : levelIndex_(levelIndex) {}
    static GameLevelPrototypeData* create(int levelIndex);

    int getLevelIndex() const { return levelIndex_; }
    void setLevelIndex(int levelIndex) { levelIndex_ = levelIndex; }
    virtual void clear() { objects.clear(); }  // the level index stays

    std::vector<AtomicRef<engine::Ref*>> objects;
    engine::Vec2 point;
    int number = 0;

private:
    int levelIndex_;
};

// Builds a level; games derive one for each way of building.
class GameLevelPrototype : public engine::Ref {
public:
    explicit GameLevelPrototype(GameLevelPrototypeData* data) : data_(data) {}

    virtual void build() {}
    void onPostBuild(engine::Ref*) {}

protected:
    GameLevelPrototypeData* data_;  // not held: whoever builds keeps it
};

// A place for a game's own picture loading.
class ImageLoader : public engine::Ref {};

}  // namespace muvex
