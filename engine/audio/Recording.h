#pragma once

#include "engine/files/Files.h"

#include <cstdint>
#include <vector>

namespace engine {

// A decoded sound file: mono or stereo samples, one after the other in time. Empty when it can't be played.
struct Recording {
    int channels = 0;
    int rate = 0;  // samples a second, of each channel
    std::vector<std::int16_t> samples;

    bool empty() const { return samples.empty(); }
    float seconds() const { return empty() ? 0 : static_cast<float>(samples.size() / channels) / rate; }
};

// Any format that the installed library knows, found out from the content. Of more than two channels the first two
// are taken, and of very long files the first 20 minutes.
Recording decodeSound(const Bytes& file);

}  // namespace engine
