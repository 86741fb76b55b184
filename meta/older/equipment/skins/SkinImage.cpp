/*
 * Puts skin pictures, their texts and their effects on screen. A picture that is loaded appears at
 * once; otherwise it is requested, and the name kept in the image decides whether the answer still
 * matters when it comes. The overlay uses the same lookup for loaded pictures but requests
 * nothing.
 */
#include "meta/older/equipment/skins/SkinImage.h"

#include "battle/weapons/GunSkinManager.h"
#include "config/skins/ConfigWeaponSkin.h"
#include "core/system/QSystem.h"
#include "core/system/SkinDownloads.h"
#include "core/util/QUtil.h"
#include "engine/base/Format.h"
#include "meta/boxes/BoxDetailHelper.h"
#include "meta/older/equipment/skins/ControlItemSkin.h"
#include "meta/weapons/skins/SkinPictures.h"
#include "ui/widgets/QImage.h"

namespace QProject {

void ShowSkinImage(const Handle<QImage>& image, const std::string& name, std::function<void()> arrived,
                   std::function<void()> failed) {
    // The image may have been given another name while the download ran. Its spriteName serves as
    // the mark of the latest request, and an answer for an older name is dropped.
    const auto isMeant = [image, name] { return image && image->spriteName == name; };
    const auto show = [=] {
        // Looked up again after a download: if there is still no picture, failed runs instead of
        // arrived.
        const Handle<Sprite> picture = LoadedSkinPicture(name);
        image->setSprite(picture);
        if (picture && arrived) arrived();
        if (!picture && failed) failed();
    };
    image->SetSpriteName(name);
    // Here arrived runs before ShowSkinImage returns, so the caller must be ready for it.
    if (LoadedSkinPicture(name)) return show();
    image->setSprite(nullptr);
    QSystem::instance()->skinDownloads.RequestDownloadSkinFromCDN(
        name,
        [=](const std::string&) {
            if (isMeant()) show();
        },
        [=](int code) {
            // The code kSkinOnItsWay doesn't count as a failure, so neither callback runs for it.
            if (code != theme::SkinDownloads::kSkinOnItsWay && isMeant() && failed) failed();
        },
        false);
}

SkinTexts TextsOfSkin(const ISkinRecord& skin) {
    SkinTexts texts;
    texts.detail = GunSkinManager::GetSkinDetailUGUI(skin.PicName(), skin.Index());
    if (texts.detail.empty()) texts.detail = BoxDetailHelper::GetSkinDetail(skin.DetailID());
    const std::string hint = GunSkinManager::GetSkinDetailContent(QUtil::GetString(skin.HintID()),
                                                                  skin.PicName(), skin.Index(), 0);
    // With the detail "Ammo +2, Speed +1" and the hint "Ammo +2", the hint is found inside and
    // left empty.
    if (texts.detail.find(hint) == std::string::npos) texts.hint = hint;
    return texts;
}

void ShowSkinOverlay(QImage& image, const std::string& gun, int skin) {
    constexpr float kSpecificSize = 1.25f;
    // Skin 2 of a gun "abc" gives "abc_effect_2"; zero and negative skins give "_".
    image.SetSpriteName(skin > 0 ? format("{0}_effect_{1}", gun, skin) : "_");
    image.setSprite(LoadedSkinPicture(image.spriteName));
    const float size = ControlItemSkin::IsSkinSpecificSize(image.spriteName)
                           ? kSpecificSize
                           : GunSkinManager::SkinEffectScale;
    image.object().setLocalScale({size, size, 1});
}

}  // namespace QProject
