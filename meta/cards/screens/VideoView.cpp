/*
 * Previews a card or a gun skin with its texts and, where there is one, a film. VideoView picks
 * the panel by kind, and the panel looks up its records, hands the film's name to the shared Play
 * and fills in its texts without waiting for the film. Play restarts a routine that fades the
 * panel in, fetches the bundle, prepares the player and then fades the picture in. Data may arrive
 * before or after the view is shown, since both SetUpVideo and PreRender lead to the same drawing.
 */
#include "meta/cards/screens/VideoView.h"

#include <algorithm>

#include "battle/weapons/GunSkinManager.h"
#include "config/ConfigManager.h"
#include "config/cards/ConfigCard.h"
#include "config/skins/ConfigWeaponSkin.h"
#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "core/texts/Capitals.h"
#include "core/texts/ResourceStringController.h"
#include "engine/assets/Bundle.h"
#include "engine/base/Text.h"
#include "engine/drawing/Texture.h"
#include "engine/drawing/VideoPlayer.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/object/World.h"
#include "engine/sound/SoundSource.h"
#include "engine/time/Clock.h"
#include "engine/ui/Box.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "meta/cards/CardSystemController.h"
#include "meta/cards/screens/CardUI.h"
#include "net/bundles/Download.h"
#include "net/bundles/DownloadManager.h"
#include "ui/framework/ViewLayerType.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

// --- Playing ----------------------------------------------------------------------------------------------

void VideoPanel::OnCloseClick() {
    GUIManager::BackHandle(ViewLayerType::Topmost);
}

void VideoPanel::Play(const std::string& film) {
    object().setActive(true);
    // Ends the fetch or fade of an earlier film, which could otherwise finish late and put its
    // picture over the new one.
    stopRoutines();
    videoPlayer->stop();
    audioSource->stop();
    download->object().setActive(false);
    // Keeps the previous film's picture unseen until the new one is ready.
    rawImage->color = {1, 1, 1, 0};
    start(PlayVideo(film));
}

Routine VideoPanel::Fetch(std::string file) {
    // A cached file skips the download panel. Otherwise that panel is shown, started at once and
    // polled until it is no longer active.
    if (!DownloadManager::IsBundleCached(file)) {
        List<std::string> files = {file};
        download->object().setActive(true);
        download->DownloadBundle(files, {});
        download->OnDownloadClick(true);
        while (download->object().isActive()) co_await nextFrame();
    }
    // Awaited in both cases, so PlayVideo asks for the bundle after this wait whether or not the
    // file was cached.
    co_await DownloadManager::WaitDownload(file);
}

Routine VideoPanel::PlayVideo(std::string film) {
    // At these rates the panel takes half a second to appear and the film a quarter. Capping alpha
    // at 1 keeps the last step from overshooting.
    constexpr float kPanelFade = 2, kFilmFade = 4;  // per second
    for (canvasGroup->alpha = 0; canvasGroup->alpha < 1;) {
        co_await nextFrame();
        canvasGroup->alpha = std::min(1.0f, canvasGroup->alpha + kPanelFade * clock().deltaTime());
    }
    // Without a film the routine ends here, with the panel faded in and its texts readable.
    if (film.empty()) co_return;
    // The suffix belongs to the file alone: film "abc" is fetched as "abc.qvobj", but the player's
    // clip is set to "abc".
    const std::string file = film + ".qvobj";
    co_await Fetch(file);
    const Handle<Bundle> bundle = DownloadManager::GetWWW(file);
    // With no bundle the picture stays transparent, and BundleVideo keeps the one from before.
    if (!bundle) co_return;
    BundleVideo = bundle;
    videoPlayer->clip = film;
    videoPlayer->prepare();
    while (!videoPlayer->isPrepared()) co_await nextFrame();

    // Taken after preparing has finished, because the picture's size is needed below.
    const Handle<Texture> picture = videoPlayer->texture();
    rawImage->texture = picture;
    videoPlayer->play();
    audioSource->play();
    // The height is kept and the width follows the film's shape: at a height of 540, a 1920 by
    // 1080 film becomes 960 wide.
    rawImage->box().setWidth(rawImage->box().height() * float(picture->width()) / float(picture->height()));
    while (rawImage->alpha() < 1) {
        co_await nextFrame();
        rawImage->setAlpha(std::min(1.0f, rawImage->alpha() + kFilmFade * clock().deltaTime()));
    }
}

// --- What is shown ----------------------------------------------------------------------------------------

void CardVideoPanel::ShowVideo(int cardID) {
    const Shared<ConfigCardRecord> card = Tables().ConfigCard()->GetConfigById(cardID);
    const Shared<ConfigCardVideoRecord> video = Tables().ConfigCardVideo()->GetConfigById(cardID);
    // A card needs no video record; an empty name then plays nothing. The card's own record must
    // exist, as it is read unchecked below.
    Play(video ? video->Bundle : "");
    cardUI->UpdateInfo(card);
    cardName->setText(CardUI::NameOf(*card));
    cardDes->setText(
        ConfigCard::GetDesc(cardID, std::max(CardSystemController::GetCardInfoByID(cardID).Level, 1)));
}

void GunSkinVideoPanel::ShowVideo(const std::string& skinId) {
    const SkinKeyParts key(skinId);
    // An id without an index means skin 0. The record for that gun and index must exist.
    const int index = key.skin.value_or(0);
    const Shared<WeaponSkinRecord> skin = Tables().configItemSkin()->GetSkinRecord(key.gun, index);
    Play(skin->videoBundle);
    GUIManager::LoadSpriteGunOrSkin(Icon, skinId);
    Name->setText(Capitals(skin->nameID));
    Des->setText(GunSkinManager::GetSkinDetailUGUI(key.gun, index));
}

// --- The screen -------------------------------------------------------------------------------------------

Handle<VideoView> VideoView::Instance() {
    // Inactive views count too, so the caller can hand over the data before the view is on screen.
    return world().first<VideoView>(Include::Inactive);
}

void VideoView::SetUpVideo(MyType kind, std::string newData, std::string newTitle) {
    myType = kind;
    data = std::move(newData);
    title = std::move(newTitle);
    if (object().isActive()) PreRender();  // it was shown before it knew what of
}

void VideoView::PreRender() {
    titleText->setText(title);
    // Both panels are switched off first, and Play switches the chosen one on again. With empty
    // data just the title remains.
    cardVideoPanel->object().setActive(false);
    gunSkinVideoPanel->object().setActive(false);
    if (data.empty()) return;
    // For a card the data must be a whole number. This returns before the background sound is
    // stopped, so that happens for gun skins alone.
    if (myType == MyType::Card) return cardVideoPanel->ShowVideo(parse<int>(data));
    gunSkinVideoPanel->ShowVideo(data);
    SoundManager::StopSoundBack();
}

void VideoView::Close() {
    SoundManager::PlayAudio2D(EffectID::N_Back);
    GUIManager::BackHandle(ViewLayerType::Topmost);
    SoundManager::SetEnableSoundBG();
}

DESCRIBE(VideoPanel, Component) {
    FIELDS(canvasGroup, rawImage, videoPlayer, audioSource, download);
    OPERATIONS(OnCloseClick);
}
DESCRIBE(CardVideoPanel, VideoPanel) {
    FIELDS(cardName, cardDes, cardUI);
}
DESCRIBE(GunSkinVideoPanel, VideoPanel) {
    FIELDS(Name, Des, Icon);
}
DESCRIBE(VideoView, View) {
    FIELDS(cardVideoPanel, gunSkinVideoPanel, titleText);
    OPERATIONS(Close);
}

}  // namespace QProject
