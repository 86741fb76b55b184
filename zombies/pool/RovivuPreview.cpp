#include "zombies/pool/RovivuPreview.h"

#include "config/zombies/ConfigRovivu.h"
#include "engine/assets/Assets.h"
#include "engine/assets/Bundles.h"
#include "engine/base/Log.h"
#include "engine/object/World.h"
#include "ui/widgets/preview/ModelPicture.h"
#include "zombies/RovivuBase.h"

namespace QProject {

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
    for (const auto& life : model->componentsBelow<RovivuBase>(Include::Inactive))
        destroy(Handle<Component>(life));
    model->setLocalPosition({});
    model->setLayerOfAll(stand->layer());
    model->setActive(true);
    picture.Frame();
    return model;
}

}  // namespace QProject
