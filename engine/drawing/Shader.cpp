/*
 * Defines the built-in shaders as tables and boils any material down to the few values of a
 * Surface. The constructor of Shaders joins each row of kShaders with the properties of its
 * groups; add makes a shader for a name that the tables lack. surfaceOf works from the other end:
 * it asks a material for one property name after another and folds them into shared fields.
 * Several names write the same field, so the order of its steps decides which one wins.
 */
#include "engine/drawing/Shader.h"

#include <algorithm>

#include "engine/drawing/Texture.h"
#include "engine/object/Describe.h"

namespace engine {

DESCRIBE_ENUM(Look, Lit, LitBlended, Plain, Additive, Multiply, Sky);

namespace {

// Surface::queue starts with the same 2000; change both together.
constexpr int kSolid = 2000;
constexpr int kBlended = 3000;

/// What each group of values stands for in a surface; a shader reads one or more groups.
enum ShaderGroups : int {
    // Each group is one bit, so that a shader can join several with | and the constructor can test
    // them with &. A new group needs a bit that is still free.
    kColor = 1,
    kBumps = 2,
    kGlow = 4,
    kDissolve = 8,
    kCloth = 16,
    kGauge = 32,
    // Has no properties in the table below; it only decides takesFog.
    kFog = 64,
    kHaze = 128,
    kGrowth = 256,
    kSignal = 512,
    kShield = 1024,
    kControl = 2048,
    kBlur = 4096,
    kGrey = 1 << 20,
};

constexpr Vector4 kWhite = {1, 1, 1, 1};
constexpr Vector4 kNothing = {0, 0, 0, 0};

struct GroupedProperty {
    int group;
    Shader::Property property;
};
// The value beside a name is the usual one, for materials that give none. Single numbers stand in
// x, where surfaceOf reads them.
constexpr GroupedProperty kProperties[] = {
    {kColor, {"_Color", kWhite}},
    {kColor, {"_MainTex", kWhite}},
    {kColor, {"_Alpha", {1, 0, 0, 0}}},
    {kColor, {"_ColorStrength", {1, 0, 0, 0}}},
    {kBumps, {"_BumpMap", kWhite}},
    {kBumps, {"_SpecColor", {0.5f, 0.5f, 0.5f, 1}}},
    {kBumps, {"_Shininess", {0.5f, 0, 0, 0}}},
    {kGlow, {"_EmissionColor", kNothing}},
    {kGlow, {"_EmisColor", kNothing}},
    {kGlow, {"_Emisstion_Color", kNothing}},
    {kDissolve, {"_DissolveThreshold", kNothing}},
    {kDissolve, {"_Dissolve", kNothing}},
    {kDissolve, {"_Cutoff", {0.5f, 0, 0, 0}}},
    {kShield, {"_DissolveControl", {1, 0, 0, 0}}},
    {kControl, {"_Control", kNothing}},
    {kCloth, {"_ColorCloth", kWhite}},
    {kCloth, {"_BloodClothTex", kWhite}},
    {kGauge, {"_Fill", {1, 0, 0, 0}}},
    {kHaze, {"_FogFill", kNothing}},
    {kHaze, {"_fogDis", {0.784f, 0, 0, 0}}},  // how near the fog is: from 0, none to be seen, to 1
    {kGrowth, {"_Amount", {0.5f, 0, 0, 0}}},  // -1 hidden to 0.5 whole, along the height of the picture
    {kGrowth, {"_Radius", kNothing}},
    {kGrowth, {"_NoiseOffset", kNothing}},
    {kGrowth, {"_ColorEnd", kWhite}},
    {kSignal, {"_COLOR", kWhite}},      // of what is marked as cloth, however bright
    {kSignal, {"_ColorCtrl", kWhite}},  // of all of it, without its alpha
    {kGrey, {"_Grey", {1, 0, 0, 0}}},   // how much of the colour is taken
    {kBlur, {"_SampleDist", kNothing}},
    {kBlur, {"_SampleStrength", kNothing}},
};

struct KnownShader {
    std::string_view name;
    Look look;
    int queue;
    int groups;
};
// Rows that differ slightly start from this: `kBody & ~kFog` keeps all the values and drops only
// the fog.
constexpr int kBody = kColor | kBumps | kGlow | kDissolve | kFog;
constexpr KnownShader kShaders[] = {
    {"Surface", Look::Lit, kSolid, kBody},
    {"Glass", Look::LitBlended, kBlended, kBody},
    {"Picture", Look::Plain, kBlended, kColor | kDissolve | kFog},
    {"Gauge", Look::Plain, kBlended, kColor | kGauge},
    {"Light", Look::Additive, kBlended, kColor | kFog},
    {"Shield", Look::LitBlended, kBlended, kBody | kShield},
    {"Charge", Look::Lit, kSolid, kBody | kControl},
    {"Vapour", Look::Additive, kBlended, kColor | kFog | kControl},
    {"Shade", Look::Multiply, kBlended, kColor | kFog},
    {"Sky", Look::Sky, kSolid, kColor | kHaze},
    {"Vine", Look::Lit, kSolid, kBody | kGrowth},
    {"Grey Screen", Look::Plain, kBlended, kColor | kGrey},
    {"Signal Surface", Look::Lit, kSolid, kBody | kSignal},
    {"Signal Light", Look::Additive, kBlended, kColor | kFog | kSignal},

    // Names that game code compares and exchanges.
    {"Bumped Specular - ClothColor", Look::Lit, kSolid, kBody | kCloth},
    {"Bumped Specular - ClothColorNoFog", Look::Lit, kSolid, (kBody & ~kFog) | kCloth},
    {"ASE_BumpSpecNoFog", Look::Lit, kSolid, kBody & ~kFog},
    {"ASE_BumpSpecTransparentDissolve", Look::LitBlended, kBlended, kBody},
    {"ASE_BumpSpecTransparentNoFog", Look::LitBlended, kBlended, kBody & ~kFog},
    {"S_AdditiveShader", Look::Additive, kBlended, kColor | kFog},
    {"Specular", Look::Lit, kSolid, kBody},
    {"IE/RadialBlurFilter", Look::Plain, kBlended, kColor | kBlur},
    {"Mobile/Diffuse", Look::Lit, kSolid, kColor | kFog},
    {"Legacy Shaders/Diffuse", Look::Lit, kSolid, kColor | kFog},
    {"Legacy Shaders/Diffuse - Hole", Look::Lit, kSolid, kColor | kFog},
    {"Mobile/Particles/Additive", Look::Additive, kBlended, kColor | kFog},
    {"Mobile/Particles/Multiply", Look::Multiply, kBlended, kColor | kFog},
    {"Weather/Particles/Additive", Look::Additive, kBlended, kColor | kFog},
    {"Weather/Particles/Multiply", Look::Multiply, kBlended, kColor | kFog},
};

}  // namespace

Shader::Shader(std::string_view name, Look look, int queue, std::vector<Property> properties, bool takesFog)
    : look_(look), queue_(queue), takesFog_(takesFog), properties_(std::move(properties)) {
    setName(std::string(name));
}

const Shader::Property* Shader::property(PropertyId id) const {
    const auto found = std::ranges::find(properties_, id, &Property::id);
    // Points into the shader's own list, so it is good only as long as the shader lives.
    return found == properties_.end() ? nullptr : &*found;
}

Shaders::Shaders() {
    for (const KnownShader& known : kShaders) {
        std::vector<Shader::Property> properties;
        for (const GroupedProperty& grouped : kProperties) {
            // "Gauge", with kColor and kGauge, gets the four colour properties and "_Fill", and
            // takes no fog as that bit is missing.
            if (known.groups & grouped.group) properties.push_back(grouped.property);
        }
        shaders_.push_back(std::make_unique<Shader>(known.name, known.look, known.queue,
                                                    std::move(properties), (known.groups & kFog) != 0));
    }
}

// The whole name must match, capitals included.
Handle<Shader> Shaders::find(std::string_view name) const {
    const auto found = std::ranges::find(shaders_, name, [](const auto& shader) { return shader->name(); });
    return found == shaders_.end() ? nullptr : Handle<Shader>(**found);
}

Handle<Shader> Shaders::add(std::string_view name, Look look, const std::vector<PropertyId>& properties) {
    std::vector<Shader::Property> own;
    for (const PropertyId id : properties) own.push_back({id});
    for (const GroupedProperty& usual : kProperties) {
        // The colour group is added because materials of every look are tinted and textured
        // through it; names already given are left out so that none stands twice.
        if (usual.group == kColor && std::ranges::count(properties, usual.property.id) == 0) {
            own.push_back(usual.property);
        }
    }
    const int queue = look == Look::Lit || look == Look::Sky ? kSolid : kBlended;
    // Shaders are held by pointer, so they stay in place when the list grows.
    return *shaders_.emplace_back(std::make_unique<Shader>(name, look, queue, std::move(own)));
}

// A value in the renderer's block goes before the material's. The has() checks below ask the
// material alone, so for those names the block can replace a value but not bring in a new one.
Surface surfaceOf(const Material& material, const MaterialValues* own) {
    const auto vector = [&](PropertyId id) {
        return own && own->contains(id) ? own->vector(id) : material.vector(id);
    };
    const auto color = [&](PropertyId id) {
        const Vector4 value = vector(id);
        return Color{value.x, value.y, value.z, value.w};
    };
    const auto texture = [&](PropertyId id) {
        // An empty texture in the block falls back to the material's. The Surface gets bare
        // pointers and doesn't keep the textures alive.
        const Handle<Texture> ownTexture = own ? own->texture(id) : nullptr;
        return (ownTexture ? ownTexture : material.texture(id)).get();
    };

    Surface surface;
    surface.queue = material.queue();
    // Without a shader the look stays Lit and takes fog.
    if (const Shader* shader = material.shader().get()) {
        surface.look = shader->look();
        surface.takesFog = shader->takesFog();
    }
    if (material.has("_Color")) surface.tint = color("_Color");
    if (material.has("_ColorStrength")) {
        const float strength = vector("_ColorStrength").x;
        // Strength scales the colour and "_Alpha" the transparency: a white tint with strength 2
        // and alpha 0.5 becomes (2, 2, 2, 0.5).
        surface.tint = surface.tint * Color{strength, strength, strength, vector("_Alpha").x};
    }
    if (material.has("_ColorCloth")) surface.clothTint = color("_ColorCloth");
    // Three spellings of the same value, added up so that whichever the shader uses counts.
    surface.glow = color("_EmissionColor") + color("_EmisColor") + color("_Emisstion_Color");
    constexpr Color kRedHot = {0.6f, 0.08f, 0.01f, 0};
    surface.glow = surface.glow + kRedHot * vector("_Cover_BaseCol_Control").x;
    surface.glow = surface.glow + color("_NoiseColor") * (vector("_Dissolve").x / 2);  // what burns, glows
    // The usual 0.5 thus gives 1, the default strength of the highlights.
    if (material.has("_Shininess")) surface.shine = vector("_Shininess").x * 2;
    surface.dissolve = std::max(vector("_DissolveThreshold").x, vector("_Dissolve").x);
    // Counts the other way round, 1 being whole: 0.3 gives a dissolve of 0.7. It replaces the
    // result of the line above.
    if (material.has("_DissolveControl")) surface.dissolve = 1 - vector("_DissolveControl").x;
    if (material.has("_Control")) {  // how dense a vapour is, or how much of a solid is missing
        (surface.look == Look::Additive ? surface.tint.a : surface.dissolve) = vector("_Control").x;
    }
    if (material.has("_Fill")) surface.fill = vector("_Fill").x;
    // Maps -1 to 0, -0.25 to 0.5 and 0.5 to 1.
    if (material.has("_Amount")) surface.fill = inverseLerp(-1, 0.5f, vector("_Amount").x);
    if (material.has("_COLOR")) {
        const Color signal = color("_COLOR");
        // Scales a bright signal down until its strongest channel is 1, so (4, 2, 0) becomes (1,
        // 0.5, 0). The 1.0f leaves weaker colours as they are and keeps black from dividing by
        // zero.
        surface.clothTint = signal * (1 / std::max({signal.r, signal.g, signal.b, 1.0f}));
        surface.tint = surface.tint * color("_ColorCtrl").withAlpha(1);
    }
    // The gauges of guns: a heat from 0 to 1, a level from -50 to 50, and a colour of any strength.
    if (material.has("_ControlEngergy")) surface.fill = vector("_ControlEngergy").x;
    // -50 gives 0, 0 gives 0.5 and 25 gives 0.75.
    if (material.has("_ManualControl")) surface.fill = vector("_ManualControl").x / 100 + 0.5f;
    if (material.has("_Color0")) {
        const Color hot = color("_Color0");
        const float most = std::max({hot.r, hot.g, hot.b, 1.0f});
        // Brightness above 1 is taken out of the three colours only; alpha passes undivided.
        surface.tint = surface.tint * Color{hot.r / most, hot.g / most, hot.b / most, hot.a};
    }
    surface.texture = texture("_MainTex");
    surface.normalMap = texture("_BumpMap");
    // Scale and offset come from wherever "_MainTex" is set, so a block that only changes a tint
    // leaves the material's tiling alone.
    const MaterialValues& places = own && own->contains("_MainTex") ? *own : material.values();
    surface.textureScale = places.textureScale("_MainTex");
    surface.textureOffset = places.textureOffset("_MainTex");
    return surface;
}

}  // namespace engine
