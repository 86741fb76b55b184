#pragma once

#include <string_view>
#include <vector>

#include "engine/drawing/Material.h"

namespace engine {

/// The ways of drawing that a display knows. Everything else is a value.
enum class Look : std::uint8_t {
    Lit,         ///< light, shadow, normal map, glow; cut away where it dissolves
    LitBlended,  ///< the same, seen through by its alpha
    Plain,       ///< texture and colour alone, seen through by its alpha
    Additive,    ///< light on top of what lies behind
    Multiply,    ///< darkens what lies behind
    Sky,
};

/// A named way of drawing with the values that it reads.
class Shader : public Asset {
public:
    struct Property {
        PropertyId id;
        Vector4 usual = {1, 1, 1, 1};  ///< while a material gives none
    };

    Shader(std::string_view name, Look look, int queue, std::vector<Property> properties,
           bool takesFog = true);

    Look look() const { return look_; }
    int queue() const { return queue_; }
    bool takesFog() const { return takesFog_; }
    const Property* property(PropertyId id) const;  ///< null when it doesn't read it

private:
    Look look_;
    int queue_;
    bool takesFog_;
    std::vector<Property> properties_;
};

/// All shaders by their full names, "Mobile/Diffuse".
class Shaders {
public:
    Shaders();
    Handle<Shader> find(std::string_view name) const;  ///< none when missing
    /// For a material whose shader is not known here: drawn like `look`, and reads what the material names.
    Handle<Shader> add(std::string_view name, Look look, const std::vector<PropertyId>& properties);

private:
    std::vector<std::unique_ptr<Shader>> shaders_;
};

/// What a display needs to know of a surface: the material's values under whatever names its shader has for
/// them, with the renderer's own block on top.
struct Surface {
    Look look = Look::Lit;
    bool takesFog = true;
    int queue = 2000;
    Color tint = Color::white();
    Color clothTint = Color::white();  ///< for the parts of a mesh that are marked as cloth
    Color glow = Color::clear();
    float shine = 1;     ///< strength of the highlights
    float dissolve = 0;  ///< 0 whole to 1 gone
    float fill = 1;      ///< share of a gauge that is shown
    Texture* texture = nullptr;
    Texture* normalMap = nullptr;
    Vector2 textureScale = {1, 1};
    Vector2 textureOffset;
};
Surface surfaceOf(const Material& material, const MaterialValues* own = nullptr);

}  // namespace engine
