#pragma once

namespace engine {
class Dictionary;
}

namespace muvex {

// Something that can be written to a property list and read back.
class Storable {
public:
    virtual ~Storable() = default;

    virtual engine::Dictionary* toDict() = 0;
    virtual void fromDict(engine::Dictionary* dictionary) = 0;
};

}  // namespace muvex
