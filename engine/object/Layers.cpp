#include "engine/object/Layers.h"

namespace engine {

namespace {

struct NamedLayer {
    std::string_view name;
    int number;
};

constexpr NamedLayer kNames[] = {
    {"Default", kLayerDefault},     {"Ignore Rays", kLayerIgnoreRays},
    {"Water", kLayerWater},         {"2D UI", kLayerUi},
    {"StaticObject", kLayerStatic}, {"DynamicObject", kLayerDynamic},
    {"Fence", kLayerFence},         {"Rovivu", kLayerRovivu},
    {"Bullet", kLayerBullet},       {"Ground", kLayerGround},
    {"Equipment", kLayerEquipment}, {"Bip", kLayerRagdoll},
    {"RovivuPart", kLayerLimb},     {"Consumable", kLayerConsumable},
    {"Hero", kLayerHero},           {"NavMesh", kLayerNavMesh},
    {"Window", kLayerWall},         {"Player", kLayerPlayer},
    {"UILoading", kLayerUiLoading},
};

/// What ragdolls and torn-off pieces fall on: they pass through the living and through each other.
constexpr LayerMask kSolidScenery =
    maskOf({kLayerDefault, kLayerStatic, kLayerDynamic, kLayerFence, kLayerGround, kLayerWall});
constexpr LayerMask kRemains = maskOf({kLayerRagdoll, kLayerLimb});

constexpr bool has(LayerMask mask, int layer) {
    return (mask >> layer) & 1;
}

}  // namespace

int layerNamed(std::string_view name) {
    for (const NamedLayer& layer : kNames) {
        if (layer.name == name) return layer.number;
    }
    return -1;
}

std::string_view layerName(int number) {
    for (const NamedLayer& layer : kNames) {
        if (layer.number == number) return layer.name;
    }
    return {};
}

LayerMask maskOf(std::initializer_list<std::string_view> names) {
    LayerMask mask = 0;
    for (std::string_view name : names) {
        const int layer = layerNamed(name);
        if (layer >= 0) mask |= LayerMask(1) << layer;
    }
    return mask;
}

bool layersMeet(int a, int b) {
    if (has(kRemains, a)) return has(kSolidScenery, b);
    if (has(kRemains, b)) return has(kSolidScenery, a);
    return true;
}

}  // namespace engine
