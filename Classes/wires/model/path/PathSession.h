#pragma once

#include "muvex/model/path/Path.h"
#include "wires/model/ghost/StateWriter.h"

#include <optional>

namespace wires {

class LevelSession;
class PathBlock;
class PathScreenObject;
class Wire;

// The corridor of one run. As the path grows ahead of the player it gets its walls, wires and eggs, and one wire that
// marks the record. The same seed gives the same corridor. The run is recorded here, too.
class PathSession : public engine::Ref {
public:
    static constexpr float HALF_WIDTH = 140;  // from the path to the middle of a wall
    static constexpr float POINT_DISTANCE = 300;

    static PathSession* create();
    ~PathSession() override;

    // These count for what is laid out from then on.
    void setRecordSequence(int record);                              // 0: none is marked, also none that is due
    void setWiresEnabled(bool enabled) { wiresEnabled_ = enabled; }  // off, wires are counted but not strung
    void setEggsEnabled(bool enabled) { eggsEnabled_ = enabled; }

    void init(LevelSession* level, muvex::random::Generator* pathGenerator, muvex::random::Generator* objectGenerator);
    muvex::Path* getPath() const { return path_; }
    void destroyPath();  // and all that stands on it

    void recordState();                              // before every physics step
    ghost::StateTimeline* getStateTimeline() const;  // null once the recording has ended
    void destroyStateWriter() { writer_.reset(); }

    PathScreenObject* createDecoration();  // dressed for the world; the caller places it

private:
    struct Wall {
        engine::Vec2 anchor;  // the middle of its latest block
        engine::Vec2 direction;
        bool hasBlocks = false;
    };

    void createPath(muvex::random::Generator* pathGenerator);
    void createStateWriter(int64_t seed);
    void furnish(float length, const engine::Vec2& at, const engine::Vec2& toTheRight, muvex::PathPoint* point);
    Wire* nextWire(const engine::Vec2& left, const engine::Vec2& right, muvex::PathPoint* point);
    void rollEgg(const engine::Vec2& at, const engine::Vec2& toTheRight, muvex::PathPoint* point);
    void extendWall(Wall& wall, const engine::Vec2& target, int collisionType, muvex::PathPoint* point);
    void nextBlock(PathBlock* block, Wall& wall, const engine::Vec2& target);  // puts it at the wall's end

    engine::RefPtr<muvex::Path> path_;
    engine::RefPtr<muvex::random::Generator> generator_;  // for what stands on the path
    LevelSession* level_ = nullptr;
    std::optional<ghost::StateWriter> writer_;

    bool started_ = false;
    Wall left_;
    Wall right_;
    // Units of path that are left until the next one.
    float wireCountdown_ = 1000;
    float eggCountdown_ = 500;
    float recordCountdown_ = 0;
    bool wiresEnabled_ = false;
    bool eggsEnabled_ = false;
    bool recordPending_ = false;
    int wireCount_ = 0;
    int recordSequence_ = 0;
};

}  // namespace wires
