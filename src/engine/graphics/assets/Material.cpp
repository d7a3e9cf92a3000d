/*
 * Stores the values that a shader is drawn with, by property name. Numbers, colours and vectors
 * are all kept as a Vector4 in one map; arrays and matrices, textures and keywords have containers
 * of their own. The setters first compare with the stored value, and store and call
 * Graphics::Invalidate only on a change, so setting the same value repeatedly is cheap. Reading a
 * number falls back from the material to the default in its shader, then to zero.
 */
#include "engine/graphics/assets/Material.h"

#include <algorithm>

#include "base/Immortal.h"
#include "engine/graphics/Graphics.h"

namespace {

// Gives the property that holds a texture's scale and offset: "_MainTex" becomes "_MainTexTiling".
std::string TilingOf(std::string_view texture) { return std::string(texture).append("Tiling"); }

}  // namespace

Ref<Material> Material::Create(Ref<Shader> shader) {
    const Ref<Material> material = Asset::Create<Material>();
    material->shader_ = shader;
    if (shader) material->SetName(shader->Name());
    return material;
}

// The instance is shared, so a change to it shows wherever it is used. Clone it to change one use.
Ref<Material> Material::Default() {
    static Ref<Material> material;
    if (!material) material = Create(Shader::Default());
    return material;
}

Material& Material::Globals() {
    static Immortal<Material> instance;
    return *instance;
}

Shader& Material::ShaderOf(Ref<Material> material) {
    return material && material->shader_ ? *material->shader_ : *Shader::Default();
}

Material::~Material() { Graphics::Invalidate(); }

// Textures are shared with the original, not copied. The containers are copied directly, so a
// member added to the class must be added here too, or clones will lack it.
Ref<Material> Material::Clone() const {
    const Ref<Material> clone = Create(shader_);
    clone->SetName(Name());
    clone->values_ = values_;
    clone->arrays_ = arrays_;
    clone->textures_ = textures_;
    clone->keywords_ = keywords_;
    return clone;
}

bool Material::HasProperty(std::string_view name) const {
    return name == kMainTexture || (shader_ && shader_->Source().properties.contains(name));
}

// Looks in the material first, then among the shader's declared defaults. Use FindValue to tell a
// value that was set from a default.
Vector4 Material::GetVector(std::string_view name) const {
    if (const std::optional<Vector4> value = FindValue(name)) return *value;
    if (!shader_) return {};
    const auto declared = shader_->Source().properties.find(name);
    return declared == shader_->Source().properties.end() ? Vector4() : declared->second;
}

Color Material::GetColor(std::string_view name) const {
    const Vector4 value = GetVector(name);
    return {value.x, value.y, value.z, value.w};
}

Ref<Texture> Material::GetTexture(std::string_view name) const {
    const auto found = textures_.find(name);
    return found == textures_.end() ? nullptr : found->second;
}

std::optional<Vector4> Material::FindValue(std::string_view name) const {
    const auto found = values_.find(name);
    return found == values_.end() ? std::nullopt : std::optional(found->second);
}

// The pointer leads into the map. It survives the addition of other names, but the next SetVectors
// with this name may replace the elements behind it.
const std::vector<Vector4>* Material::FindArray(std::string_view name) const {
    const auto found = arrays_.find(name);
    return found == arrays_.end() ? nullptr : &found->second;
}

Matrix4 Material::GetMatrix(std::string_view name) const {
    Matrix4 matrix;
    const std::vector<Vector4>* columns = FindArray(name);
    // An array whose length differs from the number of columns is not taken as a matrix; the
    // result stays the identity.
    if (columns && columns->size() == matrix.columns.size()) std::ranges::copy(*columns, matrix.columns.begin());
    return matrix;
}

bool Material::Uses(Ref<Texture> texture) const {
    return std::ranges::any_of(textures_, [&](const auto& entry) { return entry.second == texture; });
}

void Material::SetVectors(std::string_view name, std::span<const Vector4> values) {
    const std::vector<Vector4>* former = FindArray(name);
    // `equal` also compares the lengths, so a longer or shorter array counts as a change.
    if (former && std::ranges::equal(*former, values, [](Vector4 a, Vector4 b) { return Identical(a, b); })) return;
    arrays_.insert_or_assign(std::string(name), std::vector(values.begin(), values.end()));
    Graphics::Invalidate();
}

// Each float takes a whole Vector4 and sits in its `x`, so {3, 5} becomes two entries. Going
// through SetVectors keeps the check for changes in one place.
void Material::SetFloats(std::string_view name, std::span<const float> values) {
    std::vector<Vector4> entries;
    for (const float value : values) entries.push_back({value});
    SetVectors(name, entries);
}

void Material::SetVector(std::string_view name, Vector4 value) {
    // Compares with the material's own value, not the shader's default. Setting a value equal to
    // the default therefore still stores it.
    if (const std::optional<Vector4> former = FindValue(name); former && Identical(*former, value)) return;
    values_.insert_or_assign(std::string(name), value);
    Graphics::Invalidate();
}

void Material::SetTexture(std::string_view name, Ref<Texture> texture) {
    // An unset name reads as null, so setting null there stores nothing. For a name that has a
    // texture, the entry stays and holds null.
    if (GetTexture(name) == texture) return;
    textures_.insert_or_assign(std::string(name), texture);
    Graphics::Invalidate();
}

Vector2 Material::TextureScale(std::string_view texture) const { return Tiling(texture).XYZ().XY(); }

Vector2 Material::TextureOffset(std::string_view texture) const {
    const Vector4 tiling = Tiling(texture);
    return {tiling.z, tiling.w};
}

void Material::SetTextureScale(std::string_view texture, Vector2 scale) {
    // Scale and offset share one vector, so the other half is read first and written back. With an
    // offset of (0.5, 0), setting the scale to (2, 2) stores (2, 2, 0.5, 0).
    const Vector2 offset = TextureOffset(texture);
    SetVector(TilingOf(texture), {scale.x, scale.y, offset.x, offset.y});
}

void Material::SetTextureOffset(std::string_view texture, Vector2 offset) {
    const Vector2 scale = TextureScale(texture);
    SetVector(TilingOf(texture), {scale.x, scale.y, offset.x, offset.y});
}

void Material::EnableKeyword(std::string_view keyword) {
    if (IsKeywordOn(keyword)) return;
    keywords_.emplace(keyword);
    Graphics::Invalidate();
}

void Material::DisableKeyword(std::string_view keyword) {
    if (!IsKeywordOn(keyword)) return;
    // Erases through an iterator because the set holds std::string and the keyword is a
    // string_view. The check above ensures that `find` succeeds.
    keywords_.erase(keywords_.find(keyword));
    Graphics::Invalidate();
}

// A texture without a stored tiling gets scale 1 and offset 0, which leaves its coordinates
// unchanged.
Vector4 Material::Tiling(std::string_view texture) const {
    return FindValue(TilingOf(texture)).value_or(Vector4{1, 1, 0, 0});
}
