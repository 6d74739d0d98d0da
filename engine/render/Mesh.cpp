/*
 * Turns mesh text into coloured, textured triangles. Mesh::get finds the file and keeps one shared
 * result for each full path, while Mesh::parse feeds the text to a MeshReader line by line. The
 * reader's corners and current colour build up on the way, so the order of lines matters. The
 * first senseless line, or a text without faces, drops all that was read, and a built-in cube is
 * parsed instead.
 */
#include "engine/render/Mesh.h"

#include "engine/base/LogOnce.h"
#include "engine/files/Files.h"

#include <charconv>
#include <map>
#include <sstream>

namespace engine {

namespace {

constexpr float FURTHEST_CORNER = 1e6f;  // units
constexpr std::size_t MOST_TRIANGLES = 100'000;

// Has to be a valid mesh itself: parse falls back on this text by calling itself, and would never
// come to an end if it failed here.
constexpr const char* GREY_CUBE = R"(
    shade 0.5
    color 808080
    corner -8 -8 -8
    corner 8 -8 -8
    corner 8 8 -8
    corner -8 8 -8
    corner -8 -8 8
    corner 8 -8 8
    corner 8 8 8
    corner -8 8 8
    face 0 1 2 3
    face 4 5 6 7
    face 0 1 5 4
    face 1 2 6 5
    face 2 3 7 6
    face 3 0 4 7)";

// from_chars stops at the first character that doesn't fit, so "12x" would pass as 12 without the
// check of the end. `base` is for whole numbers only.
template <typename Number, typename... Base>
bool readWholeWord(const std::string& word, Number& number, Base... base) {
    const char* end = word.data() + word.size();
    const auto result = std::from_chars(word.data(), end, number, base...);
    return result.ec == std::errc() && result.ptr == end;
}

class MeshReader {
public:
    // False for a line that makes no sense.
    bool read(const std::string& line) {
        std::istringstream stream(line.substr(0, line.find('#')));
        std::string statement;
        if (!(stream >> statement)) return true;
        Words words;
        for (std::string word; stream >> word;) words.push_back(word);

        if (statement == "corner") return corner(words);
        if (statement == "face") return face(words);
        if (words.size() != 1) return false;
        if (statement == "color") return color(words[0]);
        if (statement == "shade") return readWholeWord(words[0], mesh.shade) && mesh.shade >= 0 && mesh.shade <= 1;
        if (statement != "texture") return false;
        mesh.texture = words[0];
        return true;
    }

    Mesh mesh;

private:
    using Words = std::vector<std::string>;

    bool corner(const Words& words) {
        if (words.size() != 3 && words.size() != 5) return false;
        // With three words the place in the texture stays at 0, 0. The comparison below is negated
        // so that it refuses "nan" too, which from_chars accepts.
        float n[5] = {};
        for (std::size_t i = 0; i < words.size(); ++i)
            if (!readWholeWord(words[i], n[i]) || !(std::abs(n[i]) <= FURTHEST_CORNER)) return false;
        corners_.push_back({{n[0], n[1], n[2]}, {n[3], n[4]}});
        return true;
    }

    bool face(const Words& words) {
        std::vector<Mesh::Corner> round;
        for (const std::string& word : words) {
            std::size_t index = 0;
            if (!readWholeWord(word, index) || index >= corners_.size()) return false;
            round.push_back(corners_[index]);
        }
        // A fan round the first corner: 0 1 2 3 gives 0 1 2 and 0 2 3.
        for (std::size_t i = 2; i < round.size(); ++i)
            mesh.triangles.push_back({{round[0], round[i - 1], round[i]}, color_});
        return round.size() >= 3 && mesh.triangles.size() <= MOST_TRIANGLES;
    }

    bool color(const std::string& word) {
        unsigned hex = 0;
        if (word.size() != 6 || !readWholeWord(word, hex, 16)) return false;
        // FF8800 becomes 255, 136, 0.
        color_ = {int(hex >> 16), int(hex >> 8 & 0xff), int(hex & 0xff)};
        return true;
    }

    std::vector<Mesh::Corner> corners_;
    ColorRgb color_{255, 255, 255};
};

}  // namespace

Mesh Mesh::parse(const std::string& text, const std::string& name) {
    MeshReader reader;
    std::istringstream lines(text);
    int number = 1;
    for (std::string line; std::getline(lines, line); ++number) {
        if (reader.read(line)) continue;
        logErrorOnce(name, "%s, line %d: no part of a mesh", name.c_str(), number);
        return parse(GREY_CUBE, name);
    }
    if (!reader.mesh.triangles.empty()) return std::move(reader.mesh);
    logErrorOnce(name, "%s: a mesh without faces", name.c_str());
    return parse(GREY_CUBE, name);
}

std::shared_ptr<const Mesh> Mesh::get(const std::string& file) {
    static std::map<std::string, std::shared_ptr<const Mesh>> known;  // by full path: games have their own roots
    auto& files = Files::get();
    const std::string path = files.fullPath(file);
    if (path.empty()) files.readText(file);  // for its error line
    // Files that aren't found share the entry of the empty path, and so one cube. Their error line
    // comes from the read above, on each call.
    auto& mesh = known[path];
    if (!mesh) mesh = std::make_shared<const Mesh>(parse(path.empty() ? GREY_CUBE : files.readText(file), file));
    return mesh;
}

}  // namespace engine
