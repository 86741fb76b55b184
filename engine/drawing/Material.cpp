/*
 * Keeps a material's values in a short list by id and puts the shader's properties in front of it:
 * what the shader doesn't know is neither stored by Material's setters nor returned as a value,
 * and a known vector that was not set falls back to the shader's usual one. The second half turns
 * a .material.json into such a material. It has to settle the shader first, because Material::set
 * drops values while there is none, and then hands the members of "values" to readValue one by
 * one.
 */
#include "engine/drawing/Material.h"

#include "engine/assets/AssetLoader.h"
#include "engine/assets/Assets.h"
#include "engine/base/Error.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/drawing/Drawing.h"
#include "engine/drawing/Texture.h"
#include "engine/object/Describe.h"

namespace engine {

// --- Values -----------------------------------------------------------------------------------------------

const MaterialValues::Entry* MaterialValues::find(PropertyId id) const {
    for (const Entry& entry : entries_) {
        if (entry.id == id) return &entry;
    }
    return nullptr;
}

// The reference points into the vector and holds only until the next new id is added, so the
// setters use it at once and let it go.
MaterialValues::Entry& MaterialValues::make(PropertyId id) {
    for (Entry& entry : entries_) {
        if (entry.id == id) return entry;
    }
    // Vector, texture, scale and offset of one id share an entry. A texture set alone therefore
    // starts with scale 1, not 0.
    return entries_.emplace_back(Entry{id, {}, nullptr, {1, 1}, {}});
}

Vector4 MaterialValues::vector(PropertyId id) const {
    const Entry* entry = find(id);
    return entry ? entry->value : Vector4();
}

Color MaterialValues::color(PropertyId id) const {
    const Vector4 value = vector(id);
    return {value.x, value.y, value.z, value.w};
}

Handle<Texture> MaterialValues::texture(PropertyId id) const {
    const Entry* entry = find(id);
    return entry ? entry->texture : nullptr;
}

Vector2 MaterialValues::textureScale(PropertyId id) const {
    const Entry* entry = find(id);
    return entry ? entry->scale : Vector2::one();
}

Vector2 MaterialValues::textureOffset(PropertyId id) const {
    const Entry* entry = find(id);
    return entry ? entry->offset : Vector2::zero();
}

void MaterialValues::set(PropertyId id, const Vector4& value) {
    make(id).value = value;
}
void MaterialValues::set(PropertyId id, Handle<Texture> texture) {
    make(id).texture = texture;
}
void MaterialValues::setTextureScale(PropertyId id, Vector2 scale) {
    make(id).scale = scale;
}
void MaterialValues::setTextureOffset(PropertyId id, Vector2 offset) {
    make(id).offset = offset;
}

void MaterialValues::clear() {
    entries_.clear();
}

// --- Material ---------------------------------------------------------------------------------------------

std::unique_ptr<Material> Material::copy() const {
    auto copy = std::make_unique<Material>();
    copy->lookLike(*this);
    return copy;
}

// Takes over shader, values and queue, but nothing that belongs to the Asset base.
void Material::lookLike(const Material& other) {
    shader_ = other.shader_;
    values_ = other.values_;
    queue_ = other.queue_;
}

int Material::queue() const {
    constexpr int kSolid = 2000;
    // A queue of 0 or more wins over the shader's; -1, the start value, asks the shader, and
    // without a shader it is 2000.
    if (queue_ >= 0) return queue_;
    return shader_ ? shader_->queue() : kSolid;
}

bool Material::has(PropertyId id) const {
    return shader_ && shader_->property(id);
}

Vector4 Material::vector(PropertyId id) const {
    const Shader::Property* property = shader_ ? shader_->property(id) : nullptr;
    if (!property) return {};
    // A value left from an earlier shader is found again as soon as the present shader has a
    // property of that name.
    return values_.contains(id) ? values_.vector(id) : property->usual;
}

Color Material::color(PropertyId id) const {
    const Vector4 value = vector(id);
    return {value.x, value.y, value.z, value.w};
}

Handle<Texture> Material::texture(PropertyId id) const {
    return has(id) ? values_.texture(id) : nullptr;
}

void Material::setTextureScale(PropertyId id, Vector2 scale) {
    if (has(id)) values_.setTextureScale(id, scale);
}
void Material::setTextureOffset(PropertyId id, Vector2 offset) {
    if (has(id)) values_.setTextureOffset(id, offset);
}

// --- Files ------------------------------------------------------------------------------------------------

namespace {

/// One member of "values": a number, a colour, up to four numbers, the path of a texture, or a record of
/// texture, scale and offset.
void readValue(Material& material, PropertyId id, const Json& json) {
    Color color;
    if (json.isNumber()) {
        material.set(id, float(json.asNumber()));
    } else if (json.isText() && tryParseColor(json.asText(), color)) {
        // Colours are tried before paths, so text that reads as a colour is never looked up as a
        // texture.
        material.set(id, color);
    } else if (json.isText()) {
        const Handle<Texture> texture = load<Texture>(json.asText());
        if (!texture) throw FormatError("there is no texture " + json.asText());
        material.set(id, texture);
    } else if (json.isArray() && json.size() <= 4) {
        const auto part = [&](int index) { return float(json[index].asNumber()); };
        material.set(id, Vector4{part(0), part(1), part(2), part(3)});
    } else if (json.isObject()) {
        const auto pair = [&](const char* name, Vector2 usual) {
            const Json& both = json[name];
            return both.isArray() ? Vector2{float(both[0].asNumber()), float(both[1].asNumber())} : usual;
        };
        // The texture takes another turn through this function. Scale and offset are written even
        // when absent, as 1 and 0, but not if the texture throws.
        if (!json["texture"].isAbsent()) readValue(material, id, json["texture"]);
        material.setTextureScale(id, pair("scale", Vector2::one()));
        material.setTextureOffset(id, pair("offset", Vector2::zero()));
    } else {
        throw FormatError(json.asJson() + " is no material value");
    }
}

std::unique_ptr<Material> readMaterial(const AssetFile& file) {
    const Json json = file.json();
    const std::string shaderName = json["shader"].asText();
    Shaders& shaders = drawing().shaders();
    Handle<Shader> shader = shaders.find(shaderName);
    if (!shader) {
        // A file that names an unknown shader defines it: the names of its values become the
        // shader's properties.
        std::vector<PropertyId> named;
        for (const auto& [name, value] : json["values"].members()) named.emplace_back(name);
        shader = shaders.add(shaderName, readEnum(json["look"].asText(), Look::Lit), named);
    }
    auto material = std::make_unique<Material>(shader);
    if (json["queue"].isNumber()) material->setQueue(int(json["queue"].asInteger()));
    for (const auto& [name, value] : json["values"].members()) {
        if (!material->has(name)) {
            // Only a warning: readValue still runs, so a malformed value is reported too, and
            // Material::set then drops the result.
            log::warning(file.place() + ": the shader " + shaderName + " doesn't read " + name);
        }
        try {
            readValue(*material, name, value);
        } catch (const FormatError& error) {
            // A bad value costs an error line, and the loop goes on with the next one.
            log::error(file.place() + ": " + name + ": " + error.what());
        }
    }
    return material;
}

const AssetLoader kMaterialFiles({".material.json"}, readMaterial);

}  // namespace

}  // namespace engine
