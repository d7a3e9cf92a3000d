// Registers the decoders for textures, sprites, atlases, shaders, materials and render textures.

#include "base/Format.h"
#include "base/Strings.h"
#include "engine/content/Content.h"
#include "engine/content/ContentReader.h"
#include "engine/graphics/assets/Material.h"
#include "engine/graphics/assets/RenderTexture.h"
#include "engine/graphics/assets/SpriteAtlas.h"
#include "engine/maths/MathsFields.h"

namespace {

/// Creates the texture of a picture file. If the picture is part of an atlas, its pixels are copied from the atlas.
Ref<Texture> MakeTexture(const std::string& name, SpriteSheet sheet) {
    // A sheet with pages carries its own pixels. Otherwise they are cut from the atlas, at the
    // area of the sheet's first sprite; `at` throws if the sheet has none.
    if (!sheet.pages.empty()) return Texture::FromSheet(name, sheet, 0);
    const Ref<SpriteAtlas> atlas = SpriteAtlas::Require(sheet.atlasTag, sheet.atlasPath);
    const Ref<Sprite> sprite = atlas->GetSprite(sheet.sprites.at(0).name);
    return Texture::Create(name, sprite->GetTexture()->Pixels().Cut(sprite->Area()));
}

// Shared by the kinds that are stored as sheets; `make` is the function that builds the object.
// The sheet is decoded at once, while the object is built when the returned maker runs. The maker
// moves the sheet out, so it can be run only once.
template <auto make>
AssetMaker DecodeSheet(const std::string& path, Bytes bytes) {
    SpriteSheet sheet = std::move(*SpriteSheet::Decode(bytes));
    sheet.file = path;
    return [name = Content::NameOf(path), sheet = std::move(sheet)]() mutable -> Ref<Object> {
        return make(name, std::move(sheet));
    };
}

AssetMaker DecodeShader(const std::string& path, Bytes bytes) {
    // The folder is matched without regard to case and then cut off by its length, so the spelling
    // in the path doesn't matter. Subfolders stay in the name: below the folder,
    // "Unlit/Transparent.shader" becomes "Unlit/Transparent", the form in which materials refer to
    // it.
    const bool inFolder = Strings::EqualIgnoringCase(path.substr(0, Shader::kFolder.size()), Shader::kFolder);
    const std::string name = path.substr(0, path.rfind('.')).substr(inFolder ? Shader::kFolder.size() : 0);
    return [name, bytes = std::move(bytes)]() -> Ref<Object> { return *Shader::Create(name, AsText(bytes)); };
}

// The members of a ".mat" file. The initial values stand for whatever the file leaves out, so a
// material without a shader entry gets the default shader's name.
struct StoredMaterial {
    std::string shader{Shader::kDefaultName};
    std::map<std::string, float> floats;
    std::map<std::string, Color> colors;
    std::map<std::string, Vector4> vectors;
    std::map<std::string, Ref<Texture>> textures;
    std::vector<std::string> keywords;

    static void Describe(Fields& fields) {
        fields.Field("shader", &StoredMaterial::shader);
        fields.Field("floats", &StoredMaterial::floats);
        fields.Field("colors", &StoredMaterial::colors);
        fields.Field("vectors", &StoredMaterial::vectors);
        fields.Field("textures", &StoredMaterial::textures);
        fields.Field("keywords", &StoredMaterial::keywords);
    }
};

Ref<Material> MakeMaterial(const std::string& path, const Json& json) {
    StoredMaterial stored;
    ContentReader reader(path);
    FieldsOf<StoredMaterial>().Read(&stored, json, reader);
    const Ref<Material> material = Material::Create(Shader::Find(stored.shader));
    // An unknown shader is reported, but the material is still returned with its values, and
    // Material::ShaderOf gives the default shader for it.
    if (!material->GetShader()) reader.AddProblem(json["shader"], Format("there is no shader \"{0}\"", stored.shader));
    // Has to follow Create, which names the material after its shader.
    material->SetName(Content::NameOf(path));
    // Floats, colours and vectors share one map in the material, so if a name occurs in several
    // groups, the last one set wins: a vector beats a colour, and a colour beats a float.
    for (const auto& [name, value] : stored.floats) material->SetFloat(name, value);
    for (const auto& [name, value] : stored.colors) material->SetColor(name, value);
    for (const auto& [name, value] : stored.vectors) material->SetVector(name, value);
    for (const auto& [name, texture] : stored.textures) material->SetTexture(name, texture);
    for (const std::string& keyword : stored.keywords) material->EnableKeyword(keyword);
    return material;
}

// Parses the JSON at once, but leaves the rest to the maker, because building the material looks
// up its shader and textures.
AssetMaker DecodeMaterial(const std::string& path, Bytes bytes) {
    return [path, json = Content::ParseJson(bytes)]() -> Ref<Object> { return MakeMaterial(path, json); };
}

struct StoredRenderTexture {
    int width = 256;
    int height = 256;

    static void Describe(Fields& fields) {
        fields.Field("width", &StoredRenderTexture::width);
        fields.Field("height", &StoredRenderTexture::height);
    }
};

AssetMaker DecodeRenderTexture(const std::string& path, Bytes bytes) {
    // The size is read while decoding; the maker captures just the path and the two numbers.
    return [path, size = *FromJson<StoredRenderTexture>(Content::ParseJson(bytes))]() -> Ref<Object> {
        return RenderTexture::Create(Content::NameOf(path), size.width, size.height);
    };
}

// Constructing these constants registers the kinds, so they matter although no code here refers to
// them by name. Textures and sprites claim the same picture extensions; the sprite kind is set
// apart by its rank.
const AssetKind kTextureKind(TypeOf<Texture>(), {".png", ".jpg", ".jpeg"}, DecodeSheet<MakeTexture>);
const AssetKind kSpriteKind(TypeOf<Sprite>(), {".png", ".jpg", ".jpeg"}, DecodeSheet<Sprite::FromSheet>,
                            AssetKind::Rank::Other);
const AssetKind kAtlasKind(TypeOf<SpriteAtlas>(), {".spriteatlas"}, DecodeSheet<SpriteAtlas::Create>);
const AssetKind kShaderKind(TypeOf<Shader>(), {".shader"}, DecodeShader);
const AssetKind kMaterialKind(TypeOf<Material>(), {".mat"}, DecodeMaterial);
const AssetKind kRenderTextureKind(TypeOf<RenderTexture>(), {".rendertexture"}, DecodeRenderTexture);

}  // namespace
