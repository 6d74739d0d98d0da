/*
 * Builds a WAV file in memory: a header of 44 bytes, then zeros for the samples, so length,
 * channels and rate are real.
 */
#pragma once

#include "engine/files/Files.h"

#include <cmath>

// A sound file of the simplest kind, without a sound in it: 16 bits a sample.
inline engine::Bytes wave(float seconds, int channels = 1, int rate = 44100) {
    const auto samples = static_cast<std::uint32_t>(std::lround(seconds * static_cast<float>(rate)));
    engine::Bytes file;
    const auto text = [&](const char* letters) { file.insert(file.end(), letters, letters + 4); };
    const auto number = [&](std::uint32_t value, int bytes) {
        // Lowest byte first, as RIFF wants it: 44100 in 4 bytes becomes 68, 172, 0, 0.
        for (; bytes-- > 0; value >>= 8) file.push_back(static_cast<std::uint8_t>(value));
    };
    const std::uint32_t frame = 2 * static_cast<std::uint32_t>(channels);
    // The size leaves out the 8 bytes up to and including itself, so 36 of the header's 44 remain.
    text("RIFF"), number(36 + samples * frame, 4), text("WAVE");
    text("fmt "), number(16, 4), number(1, 2), number(frame / 2, 2), number(static_cast<std::uint32_t>(rate), 4);
    number(static_cast<std::uint32_t>(rate) * frame, 4), number(frame, 2), number(16, 2);
    text("data"), number(samples * frame, 4);
    file.resize(file.size() + samples * frame);
    return file;
}
