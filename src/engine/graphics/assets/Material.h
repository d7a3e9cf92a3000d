#pragma once

#include <map>
#include <optional>
#include <set>
#include <span>
#include <vector>

#include "engine/graphics/assets/Shader.h"
#include "engine/graphics/assets/Texture.h"
#include "engine/maths/Matrix4.h"

/// A shader with values for its properties. Changes affect everything that is drawn with the material; to change only
/// one renderer, use `Renderer::OwnMaterial`. A ".mat" file is JSON; all members are optional:
///
///     {"shader": "Unlit/Transparent", "floats": {"_Alpha": 1}, "colors": {"_Color": "#FFB31F"},
///     "vectors": {"_Speed": [1, 0, 0, 0]}, "textures": {"_MainTex": "Assets/x.png"}, "keywords": ["OVERLAY"]}
class Material : public Asset {
public:
    static constexpr std::string_view kMainTexture = "_MainTex";
    static constexpr std::string_view kMainColor = "_Color";

    /// If `shader` is empty, the material draws with the default shader.
    static Ref<Material> Create(Ref<Shader> shader);
    /// Returns a shared material with the default shader. It looks the same as no material.
    static Ref<Material> Default();
    /// Returns the material whose values and keywords apply to all shaders. Values set on other materials take
    /// precedence.
    static Material& Globals();
    /// The material's shader, or the default one if the material or its shader is empty.
    static Shader& ShaderOf(Ref<Material> material);

    ~Material() override;

    Ref<Material> Clone() const;

    Ref<Shader> GetShader() const { return shader_; }
    /// True if the shader's own file declares the property. Does not search included files. Always true for
    /// `kMainTexture`.
    bool HasProperty(std::string_view name) const;

    // If the property was not set, the getters for numbers and colours return the default of the material's shader.
    // They return zero if there is no shader or no default.

    float GetFloat(std::string_view name) const { return GetVector(name).x; }
    int GetInt(std::string_view name) const { return Maths::RoundToInt(GetFloat(name)); }
    Vector4 GetVector(std::string_view name) const;
    Color GetColor(std::string_view name = kMainColor) const;
    Ref<Texture> GetTexture(std::string_view name = kMainTexture) const;
    /// Returns nothing if the property was not set on this material.
    std::optional<Vector4> FindValue(std::string_view name) const;
    /// Returns the elements of an array, or the columns of a matrix. Elements of a float array use only `x`. Null if
    /// the property was not set.
    const std::vector<Vector4>* FindArray(std::string_view name) const;
    /// The identity if the property was not set.
    Matrix4 GetMatrix(std::string_view name) const;

    bool Uses(Ref<Texture> texture) const;

    void SetInt(std::string_view name, int value) { SetFloat(name, static_cast<float>(value)); }
    void SetFloat(std::string_view name, float value) { SetVector(name, {value}); }
    void SetVector(std::string_view name, Vector4 value);
    void SetColor(std::string_view name, Color value) { SetVector(name, {value.r, value.g, value.b, value.a}); }
    void SetTexture(std::string_view name, Ref<Texture> texture);
    void SetMatrix(std::string_view name, const Matrix4& value) { SetVectors(name, value.columns); }
    /// If the shader's array has another length, extra elements are ignored and missing elements are zero.
    void SetVectors(std::string_view name, std::span<const Vector4> values);
    void SetFloats(std::string_view name, std::span<const float> values);

    /// Texture coordinates are multiplied by the scale, then the offset is added. Both are stored in the vector
    /// property "<texture>Tiling". Every shader applies the scale and offset of the main texture.
    Vector2 TextureScale(std::string_view texture = kMainTexture) const;
    Vector2 TextureOffset(std::string_view texture = kMainTexture) const;
    void SetTextureScale(std::string_view texture, Vector2 scale);
    void SetTextureOffset(std::string_view texture, Vector2 offset);

    bool IsKeywordOn(std::string_view keyword) const { return keywords_.contains(keyword); }
    void EnableKeyword(std::string_view keyword);
    void DisableKeyword(std::string_view keyword);
    void SetKeyword(std::string_view keyword, bool on) {
        if (on)
            EnableKeyword(keyword);
        else
            DisableKeyword(keyword);
    }

private:
    Vector4 Tiling(std::string_view texture) const;

    Ref<Shader> shader_;
    std::map<std::string, Vector4, std::less<>> values_;
    std::map<std::string, std::vector<Vector4>, std::less<>> arrays_;
    std::map<std::string, Ref<Texture>, std::less<>> textures_;
    std::set<std::string, std::less<>> keywords_;
};
