/*
 * Decodes a sound file held in memory into 16-bit samples, using libsndfile. decodeSound gives the
 * library callbacks that work on a Reader, which must live until sf_close. It then fetches blocks
 * of float frames, and toSample converts what is kept of each.
 */
#include "engine/audio/Recording.h"

#include <sndfile.h>

namespace engine {

namespace {

constexpr std::size_t MAX_SECONDS = 20 * 60;

// The file in memory, as the library wants to read it.
struct Reader {
    const Bytes& file;
    sf_count_t at = 0;

    static Reader& of(void* reader) { return *static_cast<Reader*>(reader); }
    static sf_count_t size(void* reader) { return static_cast<sf_count_t>(of(reader).file.size()); }
    static sf_count_t tell(void* reader) { return of(reader).at; }
    static sf_count_t seek(sf_count_t offset, int from, void* reader) {
        if (from == SEEK_CUR) offset += tell(reader);
        if (from == SEEK_END) offset += size(reader);
        // The clamp keeps `at` between 0 and the file's size, on which read() relies when it
        // subtracts. In a file of 100 bytes, SEEK_END with -30 leads to 70, and with 10 to 100.
        return of(reader).at = std::clamp<sf_count_t>(offset, 0, size(reader));
    }
    static sf_count_t read(void* target, sf_count_t count, void* reader) {
        count = std::clamp<sf_count_t>(count, 0, size(reader) - tell(reader));
        if (count > 0) std::memcpy(target, of(reader).file.data() + tell(reader), static_cast<std::size_t>(count));
        of(reader).at += count;
        return count;
    }
    static sf_count_t write(const void*, sf_count_t, void*) { return 0; }
};

// Files with fractions may hold louder samples than can be played, and some that are no numbers.
std::int16_t toSample(float loudness) {
    // NaN is caught first because clamp lets it through, and converting it to an integer is
    // undefined. 0.5 becomes 16383, and 2.0 becomes 32767.
    return std::isnan(loudness) ? 0 : static_cast<std::int16_t>(std::clamp(loudness, -1.0f, 1.0f) * 32767);
}

}  // namespace

Recording decodeSound(const Bytes& file) {
    Reader reader{file};
    SF_VIRTUAL_IO access{Reader::size, Reader::seek, Reader::read, Reader::write, Reader::tell};
    SF_INFO info{};
    SNDFILE* sound = sf_open_virtual(&access, SFM_READ, &info, &reader);
    if (!sound) return {};

    Recording recording{std::min(info.channels, 2), info.samplerate, {}};
    constexpr sf_count_t BLOCK = 4096;
    std::vector<float> block(static_cast<std::size_t>(BLOCK * info.channels));
    // Counts samples, not frames: stereo at 44100 gives 1200 * 44100 * 2 = 105,840,000. The loop
    // checks it between blocks, so the last block may go somewhat beyond.
    const std::size_t limit =
        MAX_SECONDS * static_cast<std::size_t>(info.samplerate) * static_cast<std::size_t>(recording.channels);
    // Read until it ends: the length in the file's head may be wrong.
    while (recording.samples.size() < limit) {
        const sf_count_t count = sf_readf_float(sound, block.data(), BLOCK);
        if (count <= 0) break;
        for (sf_count_t i = 0; i < count; ++i)
            for (int channel = 0; channel < recording.channels; ++channel)
                recording.samples.push_back(toSample(block[static_cast<std::size_t>(i * info.channels + channel)]));
    }
    sf_close(sound);
    return recording;
}

}  // namespace engine
