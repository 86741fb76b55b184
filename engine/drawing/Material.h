#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "engine/animation/NameId.h"
#include "engine/assets/Asset.h"
#include "engine/math/Color.h"
#include "engine/math/Vector2.h"
#include "engine/math/Vector4.h"
#include "engine/object/Handle.h"

namespace engine {

class Shader;
class Texture;

/// Names a value of a material: its text, or the number that stands for it.
using PropertyId = NameId;

/// Named values of a material. A renderer can hold such a block too: what it names there wins over the
/// material, for this renderer alone. Reading what isn't there gives 0 or none.
class MaterialValues {
public:
    bool contains(PropertyId id) const { return find(id) != nullptr; }
    float number(PropertyId id) const;
    int whole(PropertyId id) const { return static_cast<int>(number(id)); }
    Vector4 vector(PropertyId id) const;
    Color color(PropertyId id) const;
    Handle<Texture> texture(PropertyId id) const;
    Vector2 textureScale(PropertyId id) const;
    Vector2 textureOffset(PropertyId id) const;

    void set(PropertyId id, float value) { set(id, Vector4{value, 0, 0, 0}); }
    void set(PropertyId id, int value) { set(id, static_cast<float>(value)); }
    void set(PropertyId id, const Color& color) { set(id, Vector4{color.r, color.g, color.b, color.a}); }
    void set(PropertyId id, const Vector4& value);
    void set(PropertyId id, Handle<Texture> texture);
    void setTextureScale(PropertyId id, Vector2 scale);
    void setTextureOffset(PropertyId id, Vector2 offset);
    void clear();

private:
    struct Entry {
        PropertyId id;
        Vector4 value;
        Handle<Texture> texture;
        Vector2 scale = {1, 1};
        Vector2 offset;
    };
    const Entry* find(PropertyId id) const;
    Entry& make(PropertyId id);

    std::vector<Entry> entries_;  ///< few, so that a plain walk is the fastest search
};

/// The look of a surface: a shader and its values. Shared by all who hold it; a renderer makes itself an own
/// copy when game code changes only that one.
class Material : public Asset {
public:
    Material() = default;
    explicit Material(Handle<Shader> shader) : shader_(shader) {}
    std::unique_ptr<Material> copy() const;  ///< see `copyOf`
    void lookLike(const Material& other);    ///< from here on

    Handle<Shader> shader() const { return shader_; }
    void setShader(Handle<Shader> shader) { shader_ = shader; }  ///< values of equal names stay

    /// Lower numbers are drawn first.
    int queue() const;
    void setQueue(int queue) { queue_ = queue; }

    // Values by name. What the shader doesn't read is neither written nor found.
    bool has(PropertyId id) const;
    float number(PropertyId id) const { return vector(id).x; }
    int whole(PropertyId id) const { return static_cast<int>(number(id)); }
    Vector4 vector(PropertyId id) const;
    Color color(PropertyId id) const;
    Handle<Texture> texture(PropertyId id) const;
    Vector2 textureScale(PropertyId id) const { return values_.textureScale(id); }
    Vector2 textureOffset(PropertyId id) const { return values_.textureOffset(id); }
    template <class Value>
    void set(PropertyId id, const Value& value) {
        if (has(id)) values_.set(id, value);
    }
    void setTextureScale(PropertyId id, Vector2 scale);
    void setTextureOffset(PropertyId id, Vector2 offset);

    Handle<Texture> mainTexture() const { return texture("_MainTex"); }
    void setMainTexture(Handle<Texture> texture) { set("_MainTex", texture); }
    Color color() const { return color("_Color"); }
    void setColor(const Color& color) { set("_Color", color); }

    const MaterialValues& values() const { return values_; }

private:
    Handle<Shader> shader_;
    MaterialValues values_;
    int queue_ = -1;  ///< the shader's own
};

}  // namespace engine
