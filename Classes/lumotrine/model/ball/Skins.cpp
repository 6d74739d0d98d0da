/*
 * Defines the ball's looks and picks one by index. Each look turns a scale into trails with the
 * helpers of PlayerSkin; donut and lemon share that code and differ just in their data.
 */
#include "lumotrine/model/ball/Skins.h"

namespace lumotrine {

namespace {

class FireBasketballPlayerSkin : public PlayerSkin {
public:
    FireBasketballPlayerSkin() : PlayerSkin("ball.png") {}

private:
    void doCreateEffect(EffectScale scale) override {
        // The highest scale swaps the low smoke for thick smoke, while the middle one keeps it and
        // adds a flame.
        if (scale == EffectScale::HIGH) {
            addThickSmoke();
            return addBlaze();
        }
        createLowEffect({0, 0, 0, 1});
        if (scale == EffectScale::MEDIUM) addFlame();
    }
};

struct Treat {
    const char* picture;
    engine::ColorRgbaF smoke;
    engine::ColorRgb fire;
    // A view, not a copy: the colours must outlive the trail, whose timer goes on reading them.
    std::span<const engine::ColorRgb> sprinkles;
};

constexpr engine::ColorRgb ZEST_COLORS[] = {{239, 146, 36}, {244, 207, 29}, {235, 127, 126}};
constexpr Treat DONUT{"donutBall.png", {0, 0, 0, 150 / 255.0f}, {230, 62, 149}, SPRINKLE_COLORS};
constexpr Treat LEMON{"lemonBall.png", {1, 1, 1, 1}, {255, 242, 0}, ZEST_COLORS};

// It leaves no trail until a streak begins.
class TreatPlayerSkin : public PlayerSkin {
public:
    explicit TreatPlayerSkin(const Treat& treat) : PlayerSkin(treat.picture), treat_(treat) {}

private:
    void doCreateEffect(EffectScale scale) override {
        if (scale == EffectScale::MEDIUM) {
            createLowEffect(treat_.smoke);
            addFlame(treat_.fire);
        } else if (scale == EffectScale::HIGH) {
            addSprinkles(treat_.sprinkles);
            addBlaze(treat_.fire);
        }
    }

    // Held by reference, so it must be a lasting constant such as DONUT; a temporary would dangle.
    const Treat& treat_;
};

struct DonutPlayerSkin : TreatPlayerSkin {
    DonutPlayerSkin() : TreatPlayerSkin(DONUT) {}
};

struct LemonPlayerSkin : TreatPlayerSkin {
    LemonPlayerSkin() : TreatPlayerSkin(LEMON) {}
};

}  // namespace

// The skin comes autoreleased, so the caller must keep a reference, as PlayerBird::setSkin() does.
// Other indices than 1 and 2 give the basketball.
PlayerSkin* createSkin(int index) {
    if (index == 1) return engine::autoreleased(new DonutPlayerSkin);
    if (index == 2) return engine::autoreleased(new LemonPlayerSkin);
    return engine::autoreleased(new FireBasketballPlayerSkin);
}

}  // namespace lumotrine
