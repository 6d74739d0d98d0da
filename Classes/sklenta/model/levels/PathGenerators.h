#pragma once

#include "sklenta/model/road/Polygon.h"

namespace sklenta::model {

// Invents the centre line of a level. It starts at (0, 0) and leaves along +x.
class LevelPathGenerator {
public:
    virtual ~LevelPathGenerator() = default;
    virtual Points generate() const = 0;
    virtual bool shouldExtendTurns() const { return true; }  // to make room for the road's width at the corners
};

class StraightLinePathGenerator : public LevelPathGenerator {
public:
    explicit StraightLinePathGenerator(float length) : length_(length) {}
    Points generate() const override { return {{0, 0}, {length_, 0}}; }
    bool shouldExtendTurns() const override { return false; }

private:
    float length_;
};

// A short straight, and the turns that it is told.
class PointPathGenerator : public LevelPathGenerator {
public:
    static constexpr float LEAD_IN = 50;

    void addTurn(float length, float radians);  // counter-clockwise
    Points generate() const override { return points_; }

private:
    Points points_ = {{0, 0}, {LEAD_IN, 0}};
};

// Five turns by chance, four times over.
class RandomPathGenerator : public LevelPathGenerator {
public:
    static constexpr int QUARTERS = 4, TURNS = 5;

    explicit RandomPathGenerator(unsigned long seed) : seed_(seed) {}
    Points generate() const override;

private:
    unsigned long seed_;
};

}  // namespace sklenta::model
