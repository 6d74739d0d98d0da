#pragma once

namespace engine {
class Node;
}

namespace muvex {
class CollisionWorld;
}

namespace simulation {

class Image;

// All that the models of the small scenes ask of the screen.
class Display {
public:
    virtual engine::Node* getWorldNode() const = 0;  // its (0, 0) is the middle of the screen
    virtual engine::Node* getBackground() const = 0;

    virtual void addImageToView(Image* image) = 0;
    virtual void removeImageFromView(const Image* image) = 0;
    virtual engine::Node* getNodeForImage(const Image* image) const = 0;  // null when it isn't shown
    virtual void addB2DebugDrawToView(muvex::CollisionWorld* world) = 0;  // where the world offers one

protected:
    ~Display() = default;
};

}  // namespace simulation
