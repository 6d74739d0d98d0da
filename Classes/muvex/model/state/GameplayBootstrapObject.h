#pragma once

namespace muvex {

// A part of the game that starts once the session that holds all parts exists.
class GameplayBootstrapObject {
public:
    virtual ~GameplayBootstrapObject() = default;

    virtual void bootstrap() = 0;
};

}  // namespace muvex
