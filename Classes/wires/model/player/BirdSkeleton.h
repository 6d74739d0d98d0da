#pragma once

#include "engine/scene/Sprite.h"

#include <string>

namespace wires {

// The figure of a player or a ghost. It is a plain picture: it keeps its feelings to itself.
class BirdSkeleton : public engine::Node {
public:
    enum class Feeling { Sad, Happy, Normal };

    static BirdSkeleton* create(const std::string& picture);

    engine::Sprite* getSprite() const { return sprite_; }

    void setFeeling(Feeling feeling) { feeling_ = feeling; }
    void makeHappy() { setFeeling(Feeling::Happy); }
    void makeSad(bool = false) { setFeeling(Feeling::Sad); }
    void makeNormal() { setFeeling(Feeling::Normal); }
    bool isSad() const { return feeling_ == Feeling::Sad; }

    // Cues for a figure that can move.
    virtual void flap() {}
    virtual void electrocute() {}
    virtual void setSlotColor(const engine::ColorRgbaF&) {}

private:
    engine::Sprite* sprite_ = nullptr;  // a child
    Feeling feeling_ = Feeling::Normal;
};

}  // namespace wires
