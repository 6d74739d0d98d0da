#pragma once

#include "dreskel/model/players/Player.h"
#include "muvex/model/actions/Action.h"

namespace dreskel {

// Judges in every frame whether a racer should hold or let go: on the ground by the slope ahead, in the air by where
// a dive would land. It either only says so, or drives the racer itself.
class GuideAction : public muvex::Action, private b2RayCastCallback {
public:
    void setPlayer(Player* player);
    void setApplyForce(bool drives) { applyForce_ = drives; }
    bool getApplyForce() const { return applyForce_; }
    void setStabilityVariance(int requests) { stabilityVariance_ = requests; }  // ignored before each change
    void setWeightOffset(float metres) { weightOffset_ = metres * 1.25f; }      // dives are judged from further back

    void start() override;
    void update(float dt);
    bool setFingerGuideEnabled(bool hold);  // whether that changed anything

    virtual bool isGuideActive() const = 0;
    virtual void setGuideActive(bool active) = 0;

protected:
    Player* getPlayer() const { return player_; }

private:
    enum class Mode { Flight, GroundAhead, Landing };

    bool activate();
    bool release();
    bool isSteady();

    void predictFlight();
    void probeColumn(Mode mode, float ahead, float reach);
    float ReportFixture(b2Fixture* fixture, const b2Vec2& point, const b2Vec2& normal, float fraction) override;
    void judgeDive(const engine::Vec2& normal);
    void judgeGroundAhead(const b2Vec2& point, const engine::Vec2& normal);
    void judgeLanding(const Island* island);
    float footLevel() const;  // metres

    muvex::AtomicRef<Player*> player_;
    bool applyForce_ = false;
    int stabilityVariance_ = 0;
    int stabilityCount_ = 0;
    float weightOffset_ = 0;
    float angleThreshold_ = 30;  // degrees between a dive and the ground that still make a smooth landing

    Mode mode_ = Mode::Flight;
    engine::Vec2 probeVelocity_;  // metres for each step of the prediction
    bool probeHit_ = false;
    bool decided_ = false;
};

}  // namespace dreskel
