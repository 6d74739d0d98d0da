/*
 * Uses up a piece of path from its front as the traveller moves, and keeps the list of objects
 * standing on it. Whole segments are dropped until the distance fits into one, and the rest is
 * returned for the caller to spend elsewhere.
 */
#include "muvex/model/path/PathPoint.h"

#include "muvex/model/path/PathPointObject.h"

#include <algorithm>

namespace muvex {

PathPoint* PathPoint::create(int sequence) {
    auto* point = autoreleased(new PathPoint);
    point->init(sequence);
    return point;
}

PathPoint::~PathPoint() { PathPoint::removeObjects(); }

float PathPoint::advance(float distance) {
    while (vertices.size() >= 2) {
        const float length = vertices[0].distance(vertices[1]);
        // A distance equal to the length drops the segment, so a segment of length 0 never reaches
        // the division.
        if (length > distance) {
            // With a segment of 10 and a distance of 4, the first vertex moves 0.4 of the way.
            vertices[0] = vertices[0].lerp(vertices[1], distance / length);
            return 0;
        }
        distance -= length;
        advancePoint();
    }
    return distance;
}

float PathPoint::advancePoint() {
    if (vertices.size() < 2) return 0;
    const float length = vertices[0].distance(vertices[1]);
    vertices.erase(vertices.begin());
    anchor = vertices.front();
    return length;
}

void PathPoint::addObject(PathPointAware* object) {
    if (std::find(objects_.begin(), objects_.end(), object) == objects_.end()) objects_.push_back(object);
}

void PathPoint::removeObject(PathPointAware* object, bool notify) {
    const auto it = std::find(objects_.begin(), objects_.end(), object);
    if (it == objects_.end()) return;
    // Erased before the call, so an object that removes itself again in removeFromPath() is no
    // longer found.
    objects_.erase(it);
    if (notify) object->removeFromPath();
}

// One by one: an object that goes may take others with it.
void PathPoint::removeObjects() {
    while (!objects_.empty()) removeObject(objects_.front(), true);
}

}  // namespace muvex
