#pragma once

#include "engine/math/Vector3.h"
#include "engine/object/Component.h"
#include "ui/widgets/preview/IPreviewer.h"

namespace QProject {

struct RovivuRecord;

/// Shows a zombie of the gallery.
class RovivuPreviewer : public Component, public IPreviewer {
public:
    Handle<SceneObject> zbBase;  ///< the model; the template may bring one for zombies without their own

    void Setup(const PreviewZBInfo& info, const Handle<SceneObject>& parent,
               const Handle<SceneObject>& posShow) override;
    void ShowModel(const AnimationClips& arrClipAni, const AnimationClips& arrClipAniAttack,
                   const Handle<Label>& nameLB) override;
    void HideModel() override { object().setActive(false); }
    void Rotate(Vector2 deltal) override;
    Handle<SceneObject> Model() const override { return zbBase; }

private:
    void LoadPrefabByType();

    PreviewZBInfo info;
    Handle<SceneObject> posShow;
    Shared<RovivuRecord> zrConfig;
    Vector3 curRot;  ///< angles of the model
    std::string nameZB;
};

}  // namespace QProject
