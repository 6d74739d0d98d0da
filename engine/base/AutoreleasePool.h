#pragma once

namespace engine {

class Ref;

// Objects that give up one share at the end of the frame.
class AutoreleasePool {
public:
    static void add(Ref* object);
    // Releases everything added so far; what is added meanwhile is released as well.
    static void drain();
};

}  // namespace engine
