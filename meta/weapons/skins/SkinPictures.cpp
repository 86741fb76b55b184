/*
 * Turns a gun's name and a skin number into what the screen needs: the key of the picture, the
 * name to show, the loaded sprite and the particle effect. Skin 0 stands for the gun without a
 * skin. The functions keep no state, and the caller owns the effect it gets: WeaponSkinView
 * destroys the old one before it asks for the next.
 */
#include "meta/weapons/skins/SkinPictures.h"

#include "config/ConfigManager.h"
#include "config/skins/ConfigWeaponSkin.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/util/QUtil.h"
#include "engine/drawing/Renderer.h"
#include "engine/object/SceneObject.h"
#include "engine/object/World.h"
#include "engine/ui/Image.h"
#include "net/bundles/BundleUtil.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

std::string PictureOfSkin(const std::string& gun, int skin) {
    return skin > 0 ? SkinKey(gun, skin) : gun;
}

std::string NameOfSkin(const std::string& gun, int skin) {
    // A skin without a row falls back to the name of its gun, and an unknown gun gives an empty
    // name.
    const auto row = skin > 0 ? Tables().configItemSkin()->GetSkinRecord(gun, skin) : nullptr;
    if (row) return QUtil::GetString(row->nameID);
    const Shared<ItemConfig> plain = Tables().configItem()->GetConfigByName(gun);
    return plain ? QUtil::GetString(plain->idName) : "";
}

Handle<Sprite> LoadedSkinPicture(const std::string& picture) {
    const Handle<Sprite> sprite = GUIManager::GetSpriteGunShop(picture);
    return sprite ? sprite : BundleUtil::allSkinFromCDN().get(picture, {});
}

Handle<SceneObject> PutSkinEffectOn(Image& picture, const std::string& gun, int skin, int order) {
    const Handle<SceneObject> original = BundleUtil::LoadparticleUIGun(gun, skin);
    if (!original) return nullptr;
    const Handle<SceneObject> effect = world().copy(original, picture.object());
    effect->setLocalPosition({});
    constexpr float kMadeFor = 640;  // width of the picture
    // The effect grows with the picture: on one 320 wide it is scaled to 0.5.
    effect->setLocalScale(Vector3::one() * (picture.object().box()->rect().width / kMadeFor));
    effect->setActive(true);
    // Inactive renderers count too, or a part switched on later would still have its own sorting
    // order.
    for (const auto& renderer : effect->componentsBelow<Renderer>(Include::Inactive))
        renderer->sortingOrder = order;
    return effect;
}

}  // namespace QProject
