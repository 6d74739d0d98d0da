#pragma once

#include "engine/base/Ref.h"
#include "quorvel/model/board/BoardTypes.h"

#include <map>
#include <string>

namespace quorvel {

// Gives each block colour a shape, for players who can't tell the colours apart.
class ColorBlindManager : public engine::Ref {
public:
    static ColorBlindManager* create();

    virtual void init() { next_ = 0; }  // colours that have a shape keep it
    std::string getColorBlindTexture(BlockColor color);

private:
    std::map<BlockColor, std::string> textures_;
    int next_ = 0;
};

}  // namespace quorvel
