#pragma once

#include "engine/base/Ref.h"
#include "engine/base/RefPtr.h"
#include "engine/math/Mat4.h"

#include <map>
#include <string>
#include <vector>

namespace engine {

// How pictures are mixed with what lies behind them.
enum class Blend { Normal, Opaque };

// A program for the graphics card. Every program reads the attributes "a_position" (0), "a_color" (1) and
// "a_texCoord" (2) and knows the uniforms "u_matrix" and "u_texture". A file that is missing or doesn't compile gives
// the ordinary program.
class ShaderProgram : public Ref {
public:
    static ShaderProgram* create(const std::string& vertexFile, const std::string& fragmentFile);
    static ShaderProgram* createFromText(const std::string& vertex, const std::string& fragment);
    static ShaderProgram* standard();         // texture × colour
    static const char* standardVertexText();  // gives "v_color" and "v_texCoord" on
    ~ShaderProgram() override;

    unsigned getHandle() const { return handle_; }
    int getUniform(const std::string& name) const;  // -1 when the program has none of this name

private:
    ShaderProgram() = default;
    static ShaderProgram* make(const std::string& vertex, const std::string& fragment, const std::string& name);

    unsigned handle_ = 0;
    mutable std::map<std::string, int> uniforms_;
};

// A program with values of its own, for one node or several.
class ProgramState : public Ref {
public:
    static ProgramState* create(ShaderProgram* program);

    ShaderProgram* getProgram() const { return program_; }
    void setUniform(const std::string& name, float value) { uniforms_[name] = {1, {value}}; }
    void setUniform(const std::string& name, const Vec2& v) { uniforms_[name] = {2, {v.x, v.y}}; }
    void setUniform(const std::string& name, const Vec3& v) { uniforms_[name] = {3, {v.x, v.y, v.z}}; }
    void setUniform(const std::string& name, const Vec4& v) { uniforms_[name] = {4, {v.x, v.y, v.z, v.w}}; }
    void setUniform(const std::string& name, std::vector<float> array) { uniforms_[name] = {1, std::move(array)}; }
    void apply() const;  // the program must be in use

private:
    struct Uniform {
        int parts = 1;  // of each value
        std::vector<float> numbers;
    };

    RefPtr<ShaderProgram> program_;
    std::map<std::string, Uniform> uniforms_;
};

}  // namespace engine
