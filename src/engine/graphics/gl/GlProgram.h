#pragma once

#include <memory>
#include <span>
#include <string>
#include <vector>

#include "base/Result.h"
#include "engine/maths/Matrix4.h"
#include "engine/maths/Vector4.h"

/// One variant of a shader, compiled. Needs the graphics context.
class GlProgram {
public:
    /// A uniform that materials set.
    struct Property {
        enum class Kind { Integer, Numbers, Matrix, Floats, Vectors, Texture };

        std::string name;
        Kind kind = Kind::Numbers;
        int location = 0;
        /// How many numbers the value has, or how many entries the array.
        int length = 1;
        Vector4 initial;
    };

    /// What all shaders may know of the picture that is being drawn.
    struct Outlook {
        Matrix4 worldToClip;
        Vector3 eyePosition;
        Vector2 targetSize;
    };

    /// `macros` are #define lines, `code` is that of a ShaderSource. The error is the compiler's.
    static Result<std::unique_ptr<GlProgram>> Compile(std::string_view macros, std::string_view code,
                                                      bool movesVertices);

    /// The program of two whole stages, for OpenGL alone.
    static Result<unsigned> Link(const std::string& vertexStage, const std::string& pixelStage);

    explicit GlProgram(unsigned linkedProgram);
    ~GlProgram();
    GlProgram(const GlProgram&) = delete;
    GlProgram& operator=(const GlProgram&) = delete;

    std::span<const Property> Properties() const { return properties_; }
    /// What it draws changes with time alone.
    bool IsAnimated() const { return timeLocation_ >= 0; }

    void Use(const Outlook& outlook, float time, int detail) const;

private:
    void FindProperties();

    unsigned id_;
    int worldToClipLocation_;
    int clipToWorldLocation_;
    int eyeLocation_;
    int targetSizeLocation_;
    int timeLocation_;
    int detailLocation_;
    std::vector<Property> properties_;
};
