/*
 * Builds a zombie that can be looked at but doesn't act. The model named by a record is copied
 * inactive, dressed while its zombie and equipment components still exist, then stripped of those
 * components and set to an idle pose. Show puts such a copy on a picture's stand in place of the
 * old one and activates it only when it is finished.
 */
#include "zombies/pool/RovivuPreview.h"

#include "config/zombies/ConfigRovivu.h"
#include "engine/animation/Animator.h"
#include "engine/assets/Assets.h"
#include "engine/assets/Bundles.h"
#include "engine/base/Log.h"
#include "engine/object/World.h"
#include "ui/widgets/preview/ModelPicture.h"
#include "zombies/RovivuBase.h"
#include "zombies/equipment/EquipmentNew.h"
#include "zombies/equipment/RovivuEquipment.h"
#include "zombies/equipment/RovivuEquipmentNew.h"
#include "zombies/normal/RovivuNormalNew.h"

namespace QProject {

namespace {

template <class Kind>
void Remove(const SceneObject& model) {
    // The copy is still inactive at this point, so the search has to include inactive objects to
    // find anything.
    for (const auto& one : model.componentsBelow<Kind>(Include::Inactive)) destroy(Handle<Component>(one));
}

/// With what its row or its template lists, which only looks like it.
void Dress(const SceneObject& model, const RovivuRecord& zombie) {
    const auto wearer = model.componentBelow<RovivuNormalNew>(Include::Inactive);
    const auto equipment = model.componentBelow<RovivuEquipmentNew>(Include::Inactive);
    // Init is handed the wearer, so the wearer gets its own copy of the record first. Models that
    // lack either component skip this step.
    if (wearer && equipment) {
        wearer->rovivuConfig = Shared<RovivuRecord>::make(zombie);
        equipment->Init(wearer);
    }
    if (const auto worn = model.componentBelow<RovivuEquipment>(Include::Inactive)) worn->ShowAuthored();
    // These go last, because Init and ShowAuthored above are calls on components that are removed
    // here.
    Remove<EquipmentNew>(model);
    Remove<RovivuEquipmentNew>(model);
    Remove<Equipment>(model);
    Remove<RovivuEquipment>(model);
}

/// Who lies in wait at first is out of sight.
void ComeOut(const SceneObject& model) {
    for (const auto& animator : model.componentsBelow<Animator>(Include::Inactive)) animator->play("Idle_1");
}

}  // namespace

Handle<SceneObject> RovivuPreview::Make(const RovivuRecord& zombie, const Handle<SceneObject>& parent) {
    const auto original = loadFrom<SceneObject>(zombie.bundleName, zombie.resourcesPath);
    if (!original) {
        log::warning("Cannot find zombie " + zombie.name);
        return nullptr;
    }
    const Handle<SceneObject> model = world().copyInactive(original, parent);
    // Dressing looks for a zombie component to hand to the equipment, so the zombie components may
    // go only after it.
    Dress(*model, zombie);
    Remove<RovivuBase>(*model);
    ComeOut(*model);
    return model;
}

Handle<SceneObject> RovivuPreview::Show(ModelPicture& picture, const RovivuRecord& zombie) {
    const Handle<SceneObject> stand = picture.Stand();
    // The stand is emptied before the new model is loaded, so a missing model leaves it bare and
    // not with the former zombie.
    stand->destroyChildren();
    stand->setLocalEulerAngles({0, picture.facing, 0});
    const Handle<SceneObject> model = Make(zombie, stand);
    if (!model) return nullptr;
    model->setLocalPosition({});
    model->setLayerOfAll(stand->layer());
    model->setActive(true);
    // The picture is framed once the model is in place, on the stand's layer and active.
    picture.Frame();
    return model;
}

}  // namespace QProject
