#pragma once

#include "kavotrine/model/Display.h"
#include "wires/model/player/BirdSkeleton.h"

#include <span>

namespace kavotrine {

// What one sees of the little aviator. It flaps, leans into the fall, is pressed flat at a trunk and sees stars after a
// crash. Only the picture moves: the round body that flies and bumps stays as it is.
class Aviator : public Display::Aviator {
public:
    static Aviator* create();
    // Wings, scarf and face, held still, for a figure that has none.
    static void dress(wires::BirdSkeleton* figure);

    wires::BirdSkeleton* getSkeleton() const override { return skeleton_; }
    void flap() override;
    void bounce() override;
    void cheer() override;
    void crash() override;
    void shock() override;
    void comeRound() override;
    bool isDizzy() const override { return stars_ != nullptr; }
    void follow(float speed, int direction, float dt) override;

private:
    struct Cue {
        float end;  // seconds since the first one began
        float width;
        float height;
        float wings;  // degrees that they are raised
        const char* face;
    };
    static const Cue FLAP[], BOUNCE[], CHEER[], CRASH[], SHOCK[];

    void play(std::span<const Cue> cues);
    void placeLimb(engine::Node* limb, const engine::Vec2& joint, float degrees) const;
    void show(const char* face);
    void addStars();

    // Children, one in the other.
    engine::Node* pose_ = nullptr;
    wires::BirdSkeleton* skeleton_ = nullptr;
    engine::Sprite* leftWing_ = nullptr;
    engine::Sprite* rightWing_ = nullptr;
    engine::Sprite* scarf_ = nullptr;
    engine::Sprite* face_ = nullptr;
    engine::Sprite* rush_ = nullptr;  // three lines above a fast bird
    engine::Node* stars_ = nullptr;   // round its head, while it is dizzy

    std::span<const Cue> cues_;
    float time_ = 0;  // seconds since they began
    float tilt_ = 0;  // degrees, the beak down
    float blow_ = 0;  // degrees that the scarf is raised
    int direction_ = 1;
    const char* shownFace_ = "Level";
};

}  // namespace kavotrine
