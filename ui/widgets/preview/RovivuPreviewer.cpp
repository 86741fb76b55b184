/*
 * Shows one zombie of the gallery, built from its battle template with the RovivuBase components
 * removed. Setup stores the entry and the place; the first ShowModel that finds a record loads the
 * model, and later ones reuse it. Each showing with a model turns it to face the player again, and
 * Rotate continues from there.
 */
#include "ui/widgets/preview/RovivuPreviewer.h"

#include "config/ConfigManager.h"
#include "config/zombies/ConfigRovivu.h"
#include "core/TimeScaleManager.h"
#include "core/util/QUtil.h"
#include "engine/assets/Assets.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/ui/Label.h"
#include "zombies/RovivuBase.h"

namespace QProject {

void RovivuPreviewer::Setup(const PreviewZBInfo& entry, const Handle<SceneObject>& parent,
                            const Handle<SceneObject>& place) {
    info = entry;
    posShow = place;
    object().setParent(parent);
    object().setLocalPosition({});
    HideModel();
}

void RovivuPreviewer::ShowModel(const AnimationClips&, const AnimationClips&, const Handle<Label>& nameLB) {
    TimeScaleManager::SetTimeScale(TimeScaleManager::DefaultTimeScale);
    object().setActive(true);
    // A missing record is looked up again at the next showing; a found one is never loaded twice.
    if (!zrConfig) {
        zrConfig = ConfigManager::instance().configRovivu()->GetRovivuRecord(info.idZB);
        if (zrConfig) LoadPrefabByType();
    }
    if (!zbBase) return;
    nameLB->setText(toUpper(nameZB));
    curRot.y = 180;  // towards the player
    zbBase->setLocalEulerAngles(curRot);
}

/// The zombie as it stands in battles, but nobody lives in it.
void RovivuPreviewer::LoadPrefabByType() {
    nameZB = zrConfig->name;
    const Handle<SceneObject> original =
        zrConfig->bundleName.empty() ? load<SceneObject>(zrConfig->resourcesPath)
                                     : loadFrom<SceneObject>(zrConfig->bundleName, zrConfig->modelName);
    // On failure, a model that the template brought stays in zbBase and is shown instead.
    if (!original) return;
    // The copy stays inactive until RovivuBase is gone, so that it doesn't start to act in the
    // preview.
    const Handle<SceneObject> model = world().copyInactive(original, Handle<SceneObject>(object()));
    for (const Handle<RovivuBase>& life : model->componentsBelow<RovivuBase>(Include::Inactive)) {
        destroy(Handle<Component>(life));
    }
    destroy(zbBase);
    zbBase = model;
    model->setPosition(posShow->position());
    QUtil::SetLayerTree(model, object().layer());
    model->setActive(true);
}

void RovivuPreviewer::Rotate(Vector2 deltal) {
    curRot.y -= deltal.x;
    if (zbBase) zbBase->setLocalEulerAngles(curRot);
}

DESCRIBE(RovivuPreviewer, Component) {
    FIELDS(zbBase);
}

}  // namespace QProject
