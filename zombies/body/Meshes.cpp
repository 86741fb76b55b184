/*
 * Sets up what is drawn of a zombie and which of its parts other code works on. InitMeshes chooses
 * randomMeshIndex, and RandomTexture uses the same index to find the texture and normal map of
 * that body, so the choice has to come first. PrepairMesh, or GetSkinnedMeshFromChild when it is
 * given no list, fills `materials` with the renderers and the default look. The rest looks up the
 * shadow, some bones and the paths of the hands.
 */
#include <algorithm>
#include <array>

#include "core/definitions/GameState.h"
#include "core/system/QSystem.h"
#include "engine/base/Random.h"
#include "engine/drawing/MeshRenderer.h"
#include "engine/object/Layers.h"
#include "engine/object/World.h"
#include "zombies/RovivuBase.h"
#include "zombies/body/Materials.h"
#include "zombies/body/ShadowController.h"

namespace QProject {

/// Of a template with several bodies, one is drawn; all its zombies look alike then.
void RovivuBase::InitMeshes() {
    if (lstMesh.empty()) return;
    // The smaller bound keeps the index inside the list: with maxMeshRandom 5 and three bodies,
    // the draw is among three.
    randomMeshIndex = gameRandom().below(std::min(maxMeshRandom, lstMesh.size()));
    for (int i = 0; i < lstMesh.size(); ++i) {
        if (lstMesh[i]) lstMesh[i]->setActive(i == randomMeshIndex);
    }
    if (const Handle<SceneObject> body = lstMesh[randomMeshIndex])
        mainMesh = body->component<SkinnedRenderer>();
}

/// Effects that paint it give it back this look.
void RovivuBase::RandomTexture() {
    // A body without a custom texture keeps the look of its material, and its normal map is left
    // alone too.
    if (randomMeshIndex >= customTextures.size() || !customTextures[randomMeshIndex]) return;
    materials.defaultTex = customTextures[randomMeshIndex];
    for (const SceneObject* child : object().childPointers()) {
        const Handle<SkinnedRenderer> skin = child->component<SkinnedRenderer>();
        if (!skin) continue;
        skin->values.set("_MainTex", customTextures[randomMeshIndex]);
        if (randomMeshIndex < customNormalMap.size()) {
            skin->values.set("_BumpMap", customNormalMap[randomMeshIndex]);
        }
    }
}

void RovivuBase::PrepairMesh(const List<Handle<SceneObject>>& meshes) {
    skinnedMesh = meshes;
    // Without a list the search fills `materials`, and the loop below has nothing to visit. The
    // search overwrites a default texture that RandomTexture has set, whereas the loop keeps one
    // that is already there.
    if (meshes.empty()) GetSkinnedMeshFromChild();
    for (const Handle<SceneObject>& mesh : meshes) {
        const Handle<SkinnedRenderer> skin = mesh->component<SkinnedRenderer>();
        if (!skin || !mesh->isActive()) continue;
        if (!materials.defaultMat) materials.defaultMat = skin->sharedMaterial();
        if (!materials.defaultTex && materials.defaultMat)
            materials.defaultTex = materials.defaultMat->mainTexture();
        if (!materials.replaceSkinMesh.contains(skin)) materials.replaceSkinMesh.add(skin);
    }
    constexpr float kUsual = 0.5f;
    // Without a material, or with one that has no such property, the usual value stands in.
    const bool hasShine = materials.defaultMat && materials.defaultMat->has("_Shininess");
    materials.defaultShininess = hasShine ? materials.defaultMat->number("_Shininess") : kUsual;
}

/// All but what it wears.
void RovivuBase::GetSkinnedMeshFromChild() {
    materials.replaceSkinMesh.clear();
    for (const Handle<SkinnedRenderer>& skin : object().componentsBelow<SkinnedRenderer>()) {
        if (skin->object().layer() == kLayerEquipment) continue;
        // Overwritten on each pass, so the last renderer that is not equipment decides the default
        // material.
        materials.defaultMat = skin->sharedMaterial();
        if (materials.defaultMat) materials.defaultTex = materials.defaultMat->mainTexture();
        materials.replaceSkinMesh.add(skin);
    }
}

void RovivuBase::FindSkinnedMeshRenderer() {
    // Searched again only while the list is empty; renderers added after that are not picked up.
    if (skinnedMeshRenderers.empty()) skinnedMeshRenderers = object().componentsBelow<SkinnedRenderer>();
}

// --- Shadow and bones -------------------------------------------------------------------------------------

void RovivuBase::InitShadow() {
    constexpr float kAboveGround = 0.013f;
    shadow = object().find("Shadow");
    shadowController = object().componentBelow<ShadowController>();
    if (!shadow) return;
    // Returns before shadowRenderer is set, so whoever uses that has to test it first, as
    // ApplyRagdoll does.
    if (QSystem::instance()->missiontype() == MissionType::AR) return destroy(shadow);
    shadowRenderer = shadow->component<Renderer>();
    shadowPosition = shadow->localPosition().withY(kAboveGround);
}

void RovivuBase::ActiveShadow(bool isActive) {
    if (shadow) shadow->setActive(isActive && !hideShadow);
}

void RovivuBase::ListDetectExplosion() {
    constexpr std::array kBones = {"Bip001 Head", "Bip001 Spine", "Bip001 Footsteps"};
    const auto add = [&](const auto& self, SceneObject& bone) -> void {
        // An inactive bone ends the descent, so nothing below it is listed either.
        if (!bone.isActive()) return;
        if (std::ranges::find(kBones, bone.name()) != kBones.end()) listDetectExplosion.add(bone);
        for (SceneObject* child : bone.childPointers()) self(self, *child);
    };
    add(add, object());
}

Handle<SceneObject> RovivuBase::GetBoneTransform(std::string_view boneName) const {
    return object().findDeep(boneName);
}

std::string RovivuBase::GetLeftHandPath() const {
    // Begins at the hand, so it must be looked up from the bone above the hand, not from the root.
    return "Bip001 L Hand/Bip001 L Finger1/Bip001 L Finger11/Bip001 L Finger12";
}

std::string RovivuBase::GetRightHandPath() const {
    return "Bip001 R Hand/Bip001 R Finger1/Bip001 R Finger11/Bip001 R Finger12";
}

}  // namespace QProject
