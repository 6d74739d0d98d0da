#pragma once

#include "engine/scene/Node.h"
#include "quorvel/model/board/BoardTypes.h"

namespace quorvel {

// The two seconds after the last block: the finished shape hops, its blocks pop one after another, a ring of their
// colour runs over the board, and confetti begins.
class WinEffect : public engine::Node {
public:
    // The blocks still stand on the playing board; `popDelay` and `popPause` are the seconds until the first one goes,
    // and between two. It leaves when the board does.
    static void show(const BlockList& blocks, BlockDirection direction, float popDelay, float popPause);

private:
    void hop(const BlockList& blocks, BlockDirection direction);
    void pop(const BlockList& blocks, float delay, float pause);
    void sendRing(const engine::Vec2& from, BlockColor color);
    void throwConfetti();
};

}  // namespace quorvel
