#pragma once

#include "sklenta/model/road/Polygon.h"

namespace sklenta::model {

// One rounded corner of a line.
struct Turn {
    Points points;
    bool innerSide = false;  // the line runs on the inside of the bend
};

// What lies between two lines along one straight or one turn.
struct PathPiece {
    engine::RefPtr<Polygon> polygon;
    std::vector<engine::RefPtr<Polygon>> extraPolygons{};  // its edges, seen from the front
};

// The middle or one side of the road: a line of points whose corners are rounded.
class Path {
public:
    explicit Path(Points points) : points_(std::move(points)) {}
    // The line that runs so far to the right of this one; below 0, to the left.
    Path offset(float distance) const;

    // For a side that runs `offset` beside the centre.
    void createBazierTurns(const Path& centre, float offset, bool rightSide, float radius);
    // For the centre, between its two sides.
    void createBazierTurns(const Path& left, const Path& right, float offset, float radius);

    const Points& getCorners() const { return points_; }
    const std::vector<Turn>& getTurns() const { return turns_; }
    Points getPathPoints() const;  // with the turns in place of the corners

    // Both need their turns. `a` is the left side of the pieces.
    static std::vector<PathPiece> createPolygons(const Path& a, const Path& b, bool withExcrusions);

    // Edges: a line and its copy, moved by the offset, enclose a band.
    static Points excrude(const Points& points, const engine::Vec2& offset);
    static void addTurnExcrusionPolygons(const Points& points, PathPiece& piece, const engine::Vec2& offset);
    // The first point at which the line goes back along x; their number when it never does.
    static std::size_t getHorizontalDeflectionIndex(const Points& points);
    static engine::Vec2 getVerticalLowestPoint(const Points& points);

private:
    struct Corner;
    Corner cornerAt(std::size_t index) const;
    void addTurn(const engine::Vec2& from, const engine::Vec2& corner, const engine::Vec2& to, bool innerSide);

    Points points_;
    std::vector<Turn> turns_;
};

}  // namespace sklenta::model
