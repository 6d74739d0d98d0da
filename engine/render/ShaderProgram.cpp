/*
 * Builds programs for the graphics card from pairs of texts and sends them their uniform values.
 * Files and plain texts both end in make(), which compiles and links through link() and hands out
 * standard() when that gives 0. ProgramState collects values by name without touching the card;
 * apply() sends them, asking the program's getUniform() for each place. That lookup is remembered
 * in the program, so several states that share a program share it too.
 */
#include "engine/render/ShaderProgram.h"

#include "engine/base/LogOnce.h"
#include "engine/files/Files.h"

#include <GLES2/gl2.h>

namespace engine {

namespace {

// Checks nothing: a text that doesn't compile still gives a shader, the link then fails, and
// link() reads the reason from the shader's log.
unsigned compile(GLenum kind, const std::string& text) {
    const unsigned shader = glCreateShader(kind);
    const char* start = text.c_str();
    // With null for the lengths the text is read up to its closing zero. GL copies it, so the
    // string may go once this returns.
    glShaderSource(shader, 1, &start, nullptr);
    glCompileShader(shader);
    return shader;
}

// The first of the faults; the others mostly follow from it.
std::string reasonOf(unsigned shader) {
    char text[512] = "";
    glGetShaderInfoLog(shader, sizeof text, nullptr, text);
    const std::string faults = text;
    // Without a line break find() gives npos and the whole text stays; an empty log gives an empty
    // string.
    return faults.substr(0, faults.find('\n'));
}

// 0 when the texts make no program; the reason stands in the log.
unsigned link(const std::string& vertexText, const std::string& fragmentText, const std::string& name) {
    const unsigned shaders[] = {compile(GL_VERTEX_SHADER, vertexText), compile(GL_FRAGMENT_SHADER, fragmentText)};
    unsigned program = glCreateProgram();
    for (unsigned shader : shaders) glAttachShader(program, shader);
    // Must come before glLinkProgram(), since a binding takes effect at the next link. Counting up
    // in this order gives a_position 0, a_color 1 and a_texCoord 2, so one vertex layout serves
    // all programs.
    GLuint place = 0;
    for (const char* attribute : {"a_position", "a_color", "a_texCoord"})
        glBindAttribLocation(program, place++, attribute);
    glLinkProgram(program);
    int linked = 0;
    glGetProgramiv(program, GL_LINK_STATUS, &linked);
    if (!linked) {
        logErrorOnce(name, "%s: not a program for the graphics card: %s%s", name.c_str(), reasonOf(shaders[0]).c_str(),
                     reasonOf(shaders[1]).c_str());
        // Deletes the failed program and leaves 0 behind, which is what the function then returns.
        glDeleteProgram(std::exchange(program, 0));
    }
    // Right after success and failure alike: a shader that is still attached is only marked, and
    // goes when its program is deleted. The logs have been read by now.
    for (unsigned shader : shaders) glDeleteShader(shader);
    return program;
}

}  // namespace

const char* ShaderProgram::standardVertexText() {
    return R"(
        attribute vec4 a_position;
        attribute vec4 a_color;
        attribute vec2 a_texCoord;
        uniform mat4 u_matrix;
        varying vec4 v_color;
        varying vec2 v_texCoord;
        void main() {
            gl_Position = u_matrix * a_position;
            v_color = a_color;
            v_texCoord = a_texCoord;
        })";
}

// Linked at the first call, which therefore needs a current GL context. The static reference keeps
// it, so callers need not hold it.
ShaderProgram* ShaderProgram::standard() {
    static const RefPtr<ShaderProgram> program = [] {
        auto made = RefPtr<ShaderProgram>::adopt(new ShaderProgram);
        made->handle_ = link(standardVertexText(), R"(
            precision mediump float;
            varying vec4 v_color;
            varying vec2 v_texCoord;
            uniform sampler2D u_texture;
            void main() { gl_FragColor = texture2D(u_texture, v_texCoord) * v_color; })",
                             "standard");
        return made;
    }();
    return program;
}

ShaderProgram* ShaderProgram::create(const std::string& vertexFile, const std::string& fragmentFile) {
    auto& files = Files::get();
    const std::string vertex = files.readText(vertexFile), fragment = files.readText(fragmentFile);
    if (vertex.empty() || fragment.empty()) {
        // When both are empty, the vertex file is the one that is named.
        const std::string& file = vertex.empty() ? vertexFile : fragmentFile;
        logErrorOnce(file, "The shader %s is empty", file.c_str());  // a missing one is logged by its reader
        return standard();
    }
    // A file in this state can still hold some text, so the check for empty texts doesn't catch
    // it.
    if (files.getState(vertexFile) == FileState::Cut || files.getState(fragmentFile) == FileState::Cut)
        return standard();
    return make(vertex, fragment, vertexFile + " and " + fragmentFile);
}

ShaderProgram* ShaderProgram::createFromText(const std::string& vertex, const std::string& fragment) {
    return make(vertex, fragment, "shader text");
}

ShaderProgram* ShaderProgram::make(const std::string& vertex, const std::string& fragment, const std::string& name) {
    // Linked before the object is made, so a failure leaves nothing to tidy up. From here on the
    // program owns the handle and its destructor deletes it.
    const unsigned handle = link(vertex, fragment, name);
    if (!handle) return standard();
    auto* program = new ShaderProgram;
    program->handle_ = handle;
    return autoreleased(program);
}

ShaderProgram::~ShaderProgram() { glDeleteProgram(handle_); }

int ShaderProgram::getUniform(const std::string& name) const {
    // The card is asked once for each name. A -1 is remembered like any other answer, so a name
    // the program lacks costs one lookup as well.
    auto [entry, isNew] = uniforms_.try_emplace(name, -1);
    if (isNew) entry->second = glGetUniformLocation(handle_, name.c_str());
    return entry->second;
}

ProgramState* ProgramState::create(ShaderProgram* program) {
    auto* state = new ProgramState;
    state->program_ = program ? program : ShaderProgram::standard();
    return autoreleased(state);
}

void ProgramState::apply() const {
    using Set = void (*)(GLint, GLsizei, const GLfloat*);
    // Indexed by parts - 1: a Vec3 has 3 parts and takes SETTERS[2], glUniform3fv. The
    // setUniform() overloads store 1 to 4 parts, which keeps the index in range.
    static constexpr Set SETTERS[] = {glUniform1fv, glUniform2fv, glUniform3fv, glUniform4fv};
    for (const auto& [name, uniform] : uniforms_) {
        // Counts values, not floats: a Vec2 gives 2 / 2 = 1, an array of 8 floats 8 / 1 = 8. GL
        // ignores a place of -1, so a state may hold names that its program doesn't use.
        const int count = static_cast<int>(uniform.numbers.size()) / uniform.parts;
        SETTERS[uniform.parts - 1](program_->getUniform(name), count, uniform.numbers.data());
    }
}

}  // namespace engine
