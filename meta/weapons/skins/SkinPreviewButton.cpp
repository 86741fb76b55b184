/*
 * Plays the click sound and opens the video view on the film of one skin, either the one stored on
 * the button or, through the static Play, one named by the caller.
 */
#include "meta/weapons/skins/SkinPreviewButton.h"

#include "config/ConfigManager.h"
#include "config/skins/ConfigWeaponSkin.h"
#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "core/texts/Capitals.h"
#include "engine/object/Describe.h"
#include "meta/cards/screens/VideoView.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

void SkinPreviewButton::SetSkin(std::string gun, int index) {
    picName = std::move(gun);
    skinIndex = index;
}

void SkinPreviewButton::Play(const std::string& gun, int index) {
    SoundManager::PlayAudio2D(EffectID::ClickNormal);
    const auto skin = Tables().configItemSkin()->GetSkinRecord(gun, index);
    // Without a row there is no title to show. The click is heard, but no view opens.
    if (!skin) return;
    GUIManager::ShowView("Screen_PreviewVideoView");
    VideoView::Instance()->SetUpVideo(VideoView::MyType::GunSkin, SkinKey(gun, index),
                                      Capitals(skin->nameID));
}

DESCRIBE(SkinPreviewButton, Component) {
    FIELDS(picName, skinIndex);
    OPERATIONS(OnShowPreviewVideo);
}

}  // namespace QProject
