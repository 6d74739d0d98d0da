#pragma once

#include "engine/math/Vec2.h"
#include "muvex/model/core/vars/Generator.h"
#include "muvex/model/core/vars/Range.h"
#include "muvex/model/path/PathPointObject.h"

#include <functional>
#include <optional>
#include <vector>

class b2Body;

namespace wires {

class LevelSession;
class Wire;
class WireBird;
class WireLink;

// A link on which something rides.
struct BirdWirePosition {
    WireBird* bird = nullptr;  // null when the rider is no bird
    Wire* wire = nullptr;
    int distance = 0;  // links from the edge of the gap
    int linkIndex = 0;
};

struct BirdWirePositions {
    std::optional<BirdWirePosition> left;
    std::optional<BirdWirePosition> right;
};

// A chain of links that sags across the path, with birds on it and one gap between them. Who is seated where, and what
// it is worth when the wire parts, is each game's own.
class Wire : public engine::Ref, public muvex::PathPointAware {
public:
    enum class DrawType { Stream, Record };  // the record's is dashed

    static constexpr float linkB2DLength = 0.5f;  // metres
    static inline int wireEmptyGap = 2;           // slots of two links
    static inline int CollisionType = 0;          // of every link
    static inline uint16_t CollisionFilter = 0;
    static void setIsGapWide(bool wide) { wireEmptyGap = wide ? 4 : 2; }

    Wire();
    ~Wire() override;

    // --- Stringing it ---
    void setActive(bool active);  // on the path; also after it has parted
    bool getActive() const { return active_; }
    void setSequence(int sequence) { sequence_ = sequence; }
    int getSequence() const { return sequence_; }
    void setAnchors(const engine::Vec2& start, const engine::Vec2& end);
    void generateLinks(DrawType type, muvex::random::Generator* generator);  // without a generator it is taut
    virtual void generateBirds(LevelSession* session) = 0;
    void attachBird(LevelSession* session, WireBird* bird, int linkIndex, int size);

    // --- While it hangs ---
    engine::Vec2 getNormal() const { return (end_ - start_).normalized(); }  // along the wire
    bool isRecordWire() const { return type_ == DrawType::Record; }
    bool hasWireLinks() const { return !links_.empty(); }
    bool hasBirds() const { return hasWireLinks(); }  // seats, that is: also when none is taken
    const std::vector<engine::RefPtr<WireLink>>& getLinks() const { return links_; }
    WireLink* getLinkByRatio(float ratio) const;  // null without links
    const std::vector<engine::RefPtr<WireBird>>& getBirds() const { return birds_; }
    void makeBirdAngry();
    void electrify();

    muvex::Range<int> getGapLinkIndex() const;  // the first of the widest stretches without riders
    BirdWirePositions getBirdsClosestToWireGap();
    BirdWirePositions getBirdsAtEdges();
    void destroyBirdLinkJoint(const BirdWirePosition& position);
    void setBirdPosition(const BirdWirePosition& position);  // moves the bird's body to that link

    // --- Its end ---
    virtual void onHit() {}            // a link has been told to part it; may come inside a physics step
    virtual void onFruitlessTear() {}  // that link hung on nothing
    void tearAt(WireLink* link);       // and now it has
    void setOnDestroy(std::function<void()> onDestroy) { onDestroy_ = std::move(onDestroy); }
    void callOnDestroy();
    void fadeOutAllWireLinks();
    virtual void removePlayerCollisionFromWireLinks();
    void detachBirds();                                 // they fly off, and the links are on their own
    virtual void detachEverything() { detachBirds(); }  // and what else a game hangs on it
    void removeFromPath() override;

protected:
    virtual void onTear() {}  // while it still has its links and birds

    // Draws the gap and the sizes of the seats, and names them from left to right. A wire that is too short has none.
    void layOutSlots(LevelSession* session, const std::function<void(int linkIndex, int size)>& onSeat,
                     const std::function<void(int firstLinkIndex)>& onGap = nullptr);
    void seatBird(LevelSession* session, int linkIndex, int size);  // one from the pool

private:
    int linkCount() const { return static_cast<int>(links_.size()); }
    std::vector<b2Body*> buildChain(float slack) const;
    std::optional<BirdWirePosition> findRider(int from, int step);
    void sparkleAt(const b2Body* link);

    engine::Vec2 start_;
    engine::Vec2 end_;
    DrawType type_ = DrawType::Stream;
    bool active_ = false;
    int sequence_ = 0;
    std::vector<engine::RefPtr<WireLink>> links_;  // from start to end
    std::vector<engine::RefPtr<WireBird>> birds_;
    std::function<void()> onDestroy_;
};

}  // namespace wires
