/*
 * Changes how a zombie's skins look: material, texture, tint, outline and the dissolving at its
 * end. Timed textures and tints store a moment in scaled time, and the matching UpdateBackToNormal
 * method restores the default once it has passed. DissolveMesh only starts a countdown;
 * UpdateDissolve carries it on and despawns the zombie at zero, so these update methods must be
 * called regularly.
 */
#include "zombies/body/Materials.h"

#include <algorithm>

#include "core/TimeScaleManager.h"
#include "core/util/QUtil.h"
#include "engine/drawing/MeshRenderer.h"
#include "engine/drawing/Outline.h"
#include "engine/object/World.h"
#include "zombies/RovivuBase.h"
#include "zombies/equipment/EquipmentNew.h"

namespace QProject {

// --- Material and texture ---------------------------------------------------------------------------------

void RovivuMaterials::SetMat(const Handle<Material>& mat, const Handle<Texture>& tex) {
    // The skins are looked up at first need. SetMatProperty doesn't do this, so before that it
    // changes nothing.
    if (replaceSkinMesh.empty()) zombie.GetSkinnedMeshFromChild();
    if (!mat) return;
    for (const Handle<SkinnedRenderer>& skin : replaceSkinMesh) {
        if (!skin) continue;
        skin->setMaterial(mat);
        skin->values.set("_MainTex", tex);
    }
}

void RovivuMaterials::SetMatProperty(std::string_view matProp, float value) {
    for (const Handle<SkinnedRenderer>& skin : replaceSkinMesh) {
        if (skin) skin->values.set(matProp, value);
    }
}

void RovivuMaterials::SetShininess(float value) {
    SetMatProperty("_Shininess", value);
}

void RovivuMaterials::UpdateMaterial(const Handle<Material>& mat, std::string_view mainTexName,
                                     bool useDefaultColor) {
    if (replaceSkinMesh.empty()) zombie.GetSkinnedMeshFromChild();
    if (!mat || replaceSkinMesh.empty()) return;
    for (const Handle<SkinnedRenderer>& skin : replaceSkinMesh) {
        // Equipment keeps its own material, and inactive skins are left alone.
        if (!skin || !skin->object().isActive() || skin->object().componentUpwards<EquipmentNew>()) continue;
        skin->setMaterial(mat);
        // Asked for after setMaterial, so that the default texture and colours land on the new
        // material.
        const Handle<Material> own = skin->ownMaterial();
        own->set(mainTexName, defaultTex);
        if (useDefaultColor && defaultMat->has("_Color")) own->setColor(defaultMat->color());
        for (const char* surface : {"_SpecColor", "_Shininess"}) {
            // Carried over only where the default material has the property; otherwise the new
            // material keeps its own value.
            if (defaultMat->has(surface)) own->set(surface, defaultMat->vector(surface));
        }
    }
    hasFxSkin = true;
}

void RovivuMaterials::ResetMaterials() {
    SetMat(defaultMat, defaultTex);
    // Makes the body whole again, in case it was partly dissolved.
    SetDissolve(1);
    hasFxSkin = false;
}

void RovivuMaterials::SetTexture(const Handle<Texture>& tex, float shininess, float timeBackToNormal) {
    if (!canBeChangeTexture) return;
    isBackToNormalTex = false;
    // Each call sets the time anew, so the latest texture gets its full duration.
    texTimer = TimeScaleManager::ScaledTime() + timeBackToNormal;
    SetMat(defaultMat, tex);
    SetShininess(shininess);
}

/// The dead keep the texture that they died with.
void RovivuMaterials::UpdateBackToNormalTex() {
    if (isBackToNormalTex || TimeScaleManager::ScaledTime() < texTimer || zombie.isDead()) return;
    SetMat(defaultMat, defaultTex);
    SetShininess(defaultShininess);
    // Set before the handler runs: if the handler calls SetTexture, its new timer must not be
    // marked as finished.
    isBackToNormalTex = true;
    if (backToNormalTexHandler) backToNormalTexHandler(&zombie);
}

// --- Dissolving -------------------------------------------------------------------------------------------

void RovivuMaterials::DissolveMesh() {
    // A second call must not start the countdown again.
    if (isDissolve) return;
    const bool isSeen = std::ranges::any_of(
        replaceSkinMesh, [](const auto& skin) { return skin && skin->object().isActive(); });
    // With no active skin there is nothing to watch, so the zombie goes at once. This includes an
    // empty list.
    if (!isSeen) return zombie.DoDespawn();
    isDissolve = true;
    countDissolve = TimeDissolve;
    SetDissolve(1);
}

void RovivuMaterials::SetDissolve(float value) {
    // The shader value runs the other way: 1 means whole and gives threshold 0, while 0 means gone
    // and gives 1.
    SetMatProperty("_DissolveThreshold", 1 - value);
}

void RovivuMaterials::UpdateDissolve() {
    if (countDissolve <= 0) return;
    countDissolve -= TimeScaleManager::ScaleDeltaTime();
    // With a TimeDissolve of 2 and 0.5 left, the value is 0.25 and the threshold 0.75. The last
    // step may overshoot, hence the lower bound.
    SetDissolve(std::max(countDissolve / TimeDissolve, 0.0f));
    if (countDissolve <= 0) zombie.DoDespawn();
}

void RovivuMaterials::ResetDissolve() {
    isDissolve = false;
    // Stops a running countdown, which would otherwise despawn a zombie that is in use again.
    countDissolve = 0;
    ResetMaterials();
}

// --- Tint and outline -------------------------------------------------------------------------------------

void RovivuMaterials::SetColor(const Color& color) {
    // Bosses are never tinted, and a colour already shown isn't written again.
    if (zombie.IsBoss() || color == currentCol) return;
    currentCol = color;
    for (const Handle<SkinnedRenderer>& skin : replaceSkinMesh) {
        if (skin) skin->values.set("_Color", color);
    }
}

void RovivuMaterials::SetColor(const Color& color, float timeBackToNormal) {
    isBackToNormalColor = false;
    // The time is renewed even when the colour is the same, so repeated hits prolong the tint.
    colorTimer = TimeScaleManager::ScaledTime() + timeBackToNormal;
    SetColor(color);
}

void RovivuMaterials::UpdateBackToNormalColor() {
    if (isBackToNormalColor || TimeScaleManager::ScaledTime() < colorTimer) return;
    // Unlike the texture, the tint also goes back on the dead.
    SetColor(Color::white());
    isBackToNormalColor = true;
}

void RovivuMaterials::SetHighlightColor(const std::string& color) {
    // An empty string removes the outline; any other adds one if needed, or recolours the one that
    // is there.
    if (color.empty()) {
        if (const Handle<Outline> outline = zombie.object().component<Outline>()) destroy(outline);
        return;
    }
    zombie.object().getOrAdd<Outline>()->color = QUtil::HexToColor(color);
}

}  // namespace QProject
