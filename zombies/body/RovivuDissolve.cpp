/*
 * Swaps the zombie's skinned meshes to a dissolve material, then raises that material's _Amount
 * frame by frame until the zombie despawns. Dissolve has to be called first, because frame does
 * nothing until its flag is set.
 */
#include "zombies/body/RovivuDissolve.h"

#include "core/TimeScaleManager.h"
#include "engine/assets/Assets.h"
#include "engine/drawing/Renderer.h"
#include "engine/object/Describe.h"
#include "zombies/RovivuBase.h"

namespace QProject {

void RovivuDissolve::Dissolve() {
    const auto material = load<Material>("Materials/Dissolve_TexturCoords");
    for (const Handle<SceneObject>& mesh : rovivuRoot->skinnedMesh) {
        const Handle<Renderer> skin = mesh ? mesh->component<Renderer>() : nullptr;
        if (skin && material) skin->setMaterial(material);
    }
    isNeedUpdate = true;
}

void RovivuDissolve::frame() {
    constexpr float kGone = 0.7f;  // the rest can't be seen
    if (!isNeedUpdate) return;
    // At the default speed of 0.4 the limit of 0.7 is passed after about 1.75 seconds of scaled
    // time.
    m_fTime += TimeScaleManager::ScaleDeltaTime() * m_fDestruktionSpeed;
    if (m_fTime > kGone) {
        // Set back so that a later Dissolve starts with the whole body again.
        m_fTime = 0;
        isNeedUpdate = false;
        if (rovivuRoot) rovivuRoot->Despawn(false);
        return;
    }
    for (const Handle<SceneObject>& mesh : rovivuRoot->skinnedMesh) {
        if (const Handle<Renderer> skin = mesh ? mesh->component<Renderer>() : nullptr)
            skin->values.set("_Amount", m_fTime);
    }
}

DESCRIBE(RovivuDissolve, Component) {
    FIELDS(rovivuRoot, m_fDestruktionSpeed);
}

}  // namespace QProject
