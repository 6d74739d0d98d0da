#pragma once

#include "engine/math/Color.h"
#include "engine/math/Vec2.h"
#include "muvex/model/core/vars/AtomicRef.h"
#include "muvex/model/state/ReloadableStateObject.h"
#include "muvex/utils/collections/ArrayList.h"
#include "muvexparser/model/parser/PixelPoint.h"

#include <deque>
#include <functional>
#include <map>
#include <string>
#include <vector>

namespace muvex::parser {

// A queue of pixels that are still to be visited.
class ConstantStack : public engine::Ref {
public:
    void add(PixelPoint* point) { points_.push_back(point); }
    PixelPoint* shift();  // the oldest; null when empty
    PixelPoint* pop();    // the newest; null when empty
    int getLength() const { return static_cast<int>(points_.size()); }
    bool isEmpty() const { return points_.empty(); }
    virtual void resetFields() { points_.clear(); }

private:
    std::deque<PixelPoint*> points_;
};

// Outlines the figure in a drawn level with points about 19 pixels apart. It can also make hills.
class GameLevelParser : public ReloadableStateObject, public engine::Ref {
public:
    using Points = ArrayList<engine::Vec2>;

    static GameLevelParser* create();

    // Takes a picture: `typeAt` gives each pixel's type, 0 for an empty one.
    void setPixels(int width, int height, const std::function<int(int x, int y)>& typeAt);
    static int getPixelType(engine::ColorRgba color);
    void recognizeWalls();

    int getPointsNum() const { return static_cast<int>(points_.size()); }
    engine::Vec2 getPointAt(int index) const;  // points are read multiplied by the scale
    Points getPoints() const;
    void setPoints(const Points& points);
    void scalePointsBy(float factor);
    void reloadState() override { scale_ = {1, 1}; }
    virtual void resetFields();

    // Index of the nearest point, 0 when none is nearer than 1000.
    int getClosestPointArrayIndex(const engine::Vec2& point) const;
    // Points 50 apart in x, of heights 70 to 200; the profile ends at the height where it began.
    void generateHills(Points& list, int count);
    // Bends a profile round the origin.
    void transformToRadial(Points& list, float offset);

    PixelPoint* getPixel(int x, int y);  // null outside
    bool isDark(int x, int y);
    void visitPixel(PixelPoint* point) { point->visited = true; }
    bool meetsNonDark(PixelPoint* point);  // it lies on the edge of the figure
    void addToStack(PixelPoint* point);
    void traverseFigure(Points& list);

private:
    void visitAt(int x, int y);

    Points points_;
    engine::Vec2 scale_{1, 1};
    int width_ = 0;
    int height_ = 0;
    std::vector<PixelPoint> pixels_;  // column by column
    ConstantStack stack_;
    int lastX_ = 0;  // the last point emitted
    int lastY_ = 0;
    int currentType_ = PixelPoint::transparent;  // of the marked segment that is open
};

class GameLevelParserResult : public engine::Ref {
public:
    explicit GameLevelParserResult(const GameLevelParser::Points& points) : points(points) {}
    const GameLevelParser::Points points;
};

// Keeps finished outlines by key.
class GameLevelParserResultCache : public engine::Ref {
public:
    static void addResult(const char* key, engine::Ref* result);
    static GameLevelParserResult* getResult(const char* key);  // null when there is none
    virtual void resetFields() { results_.clear(); }

private:
    static GameLevelParserResultCache& instance();
    std::map<std::string, AtomicRef<engine::Ref*>> results_;
};

}  // namespace muvex::parser
