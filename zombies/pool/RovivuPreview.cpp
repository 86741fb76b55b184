#include "zombies/pool/RovivuPreview.h"

#include "config/zombies/ConfigRovivu.h"
#include "engine/assets/Assets.h"
#include "engine/assets/Bundles.h"
#include "engine/base/Log.h"
#include "engine/object/World.h"
#include "ui/widgets/preview/ModelPicture.h"
#include "zombies/RovivuBase.h"
#include "zombies/equipment/EquipmentNew.h"
#include "zombies/equipment/RovivuEquipmentNew.h"
#include "zombies/normal/RovivuNormalNew.h"

namespace QProject {

namespace {

/// With what its row lists, which only looks like it.
void Dress(SceneObject& model, const RovivuRecord& zombie) {
    const auto wearer = model.componentBelow<RovivuNormalNew>(Include::Inactive);
    const auto equipment = model.componentBelow<RovivuEquipmentNew>(Include::Inactive);
    if (!wearer || !equipment) return;
    wearer->rovivuConfig = Shared<RovivuRecord>::make(zombie);
    equipment->Init(wearer);
    for (const auto& piece : model.componentsBelow<EquipmentNew>(Include::Inactive))
        destroy(Handle<Component>(piece));
    destroy(Handle<Component>(equipment));
}

}  // namespace

Handle<SceneObject> RovivuPreview::Show(ModelPicture& picture, const RovivuRecord& zombie) {
    const Handle<SceneObject> stand = picture.Stand();
    stand->destroyChildren();
    stand->setLocalEulerAngles({0, picture.facing, 0});
    const auto original = loadFrom<SceneObject>(zombie.bundleName, zombie.resourcesPath);
    if (!original) {
        log::warning("Cannot find zombie " + zombie.name);
        return nullptr;
    }
    const Handle<SceneObject> model = world().copyInactive(original, stand);
    Dress(*model, zombie);
    for (const auto& life : model->componentsBelow<RovivuBase>(Include::Inactive))
        destroy(Handle<Component>(life));
    model->setLocalPosition({});
    model->setLayerOfAll(stand->layer());
    model->setActive(true);
    picture.Frame();
    return model;
}

}  // namespace QProject
