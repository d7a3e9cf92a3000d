#pragma once

#include <memory>
#include <span>
#include <string>
#include <vector>

#include "base/Result.h"
#include "engine/maths/Matrix4.h"
#include "engine/maths/Vector4.h"

/// A compiled variant of a shader. Needs the graphics context.
class GlProgram {
public:
    /// A uniform that materials can set.
    struct Property {
        enum class Kind { Integer, Numbers, Matrix, Floats, Vectors, Texture };

        std::string name;
        Kind kind = Kind::Numbers;
        int location = 0;
        /// The number of components of a vector, columns of a matrix or entries of an array. Else 1.
        int length = 1;
        Vector4 initial;
    };

    /// Uniforms that are the same for everything a camera draws.
    struct ViewUniforms {
        Matrix4 worldToClip;
        Vector3 eyePosition;
        Vector2 targetSize;
    };

    /// `macros` contains #define lines, `code` is from a `ShaderSource`. The error contains the compiler's messages.
    static Result<std::unique_ptr<GlProgram>> Compile(std::string_view macros, std::string_view code,
                                                      bool movesVertices);

    /// Compiles and links two complete shader stages. Unlike `Compile`, does not add code to them. Returns an OpenGL
    /// program id.
    static Result<unsigned> Link(const std::string& vertexStage, const std::string& pixelStage);

    explicit GlProgram(unsigned linkedProgram);
    ~GlProgram();
    GlProgram(const GlProgram&) = delete;
    GlProgram& operator=(const GlProgram&) = delete;

    std::span<const Property> Properties() const { return properties_; }
    /// True if the shader reads the time. Its picture may then change in every frame.
    bool IsAnimated() const { return timeLocation_ >= 0; }

    void Use(const ViewUniforms& uniforms, float time, int detail) const;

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
