/*
 * Fills the tower pass's banner for one of two phases of the tower. The phase lives in session
 * state, so it has to be set through DisplayPhase before Show runs, because Show reads it once and
 * derives floors, sprites and rewards from it. The rewards of those floors are added up in two
 * tracks, one for each pass, and each track then writes its own gold label and skin pictures. The
 * button gives GoTo two steps that share one check of the tower's bundles, made at the click.
 */
#include "meta/passes/banners/PopupTowerPassBanner.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "config/passes/ConfigTowerPass.h"
#include "config/skins/ConfigWeaponSkin.h"
#include "core/util/QUtil.h"
#include "engine/base/Format.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"
#include "engine/session/Session.h"
#include "engine/ui/Control.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "flow/battle/TowerInfoView.h"
#include "flow/unlock/TowerModeFlow.h"
#include "net/bundles/DownloadManager.h"
#include "ui/dialogs/GuiManager.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

namespace {

struct AdvertisedPhase {
    int phase = 1;
};

}  // namespace

Handle<PopupTowerPassBanner> PopupTowerPassBanner::Instance() {
    return sessionState<Handle<PopupTowerPassBanner>>();
}

// Gives a reference, so callers choose the phase by assigning to it. Show takes any value but 1
// for the second phase.
int& PopupTowerPassBanner::DisplayPhase() {
    return sessionState<AdvertisedPhase>().phase;
}

void PopupTowerPassBanner::created() {
    PassBanner::created();
    sessionState<Handle<PopupTowerPassBanner>>() = this;
}

// Gold is summed and a skin is listed by its key without its value. A reward that is neither
// leaves the track as it was.
void PopupTowerPassBanner::Track::Add(const std::string& reward, int value) {
    if (equalsIgnoringCase(reward, "gold")) gold += value;
    if (SkinKeyParts(reward).skin) skins.add(reward);
}

PopupTowerPassBanner::Rewards PopupTowerPassBanner::GetDataTowerPassReward(TowerPassController::Phase phase) {
    Rewards rewards;
    for (const auto& floor : Tables().ConfigTowerPass()->GetConfigs(phase.first, phase.last)) {
        rewards.twoStars.Add(floor->Reward2, floor->Value2);
        rewards.threeStars.Add(floor->Reward3, floor->Value3);
    }
    return rewards;
}

void PopupTowerPassBanner::Track::ShowIn(const Handle<Label>& total,
                                         const List<Handle<Image>>& pictures) const {
    total->setText(QUtil::GetStringFormatNum(gold));
    // The shorter list decides: with five skins and three pictures the first three skins are
    // shown, and with spare pictures those keep the sprite they had.
    for (int i = 0; i < std::min(pictures.size(), skins.size()); ++i)
        GUIManager::LoadSpriteGunOrSkin(pictures[i], skins[i]);
}

void PopupTowerPassBanner::Show() {
    constexpr int kTextFloors = 935120;
    PassBanner::Show();
    const bool isFirst = DisplayPhase() == 1;
    const TowerPassController::Phase phase =
        isFirst ? TowerPassController::Phase1 : TowerPassController::Phase2;
    txtPhase->setText(format(QUtil::GetString(kTextFloors), phase.first, phase.last));
    bgExtremePass->setSprite(
        GUIManager::GetSpriteRGBA(isFirst ? sprExtremePassPhase1 : sprExtremePassPhase2));
    bgUpgradedExtremePass->setSprite(
        GUIManager::GetSpriteRGBA(isFirst ? sprUpgradedExtremePassPhase1 : sprUpgradedExtremePassPhase2));
    const Rewards rewards = GetDataTowerPassReward(phase);
    rewards.twoStars.ShowIn(txtGoldExtremePass2S, imgSkinExtremePass2S);
    rewards.threeStars.ShowIn(txtGoldExtremePass3S, imgSkinExtremePass3S);
}

void PopupTowerPassBanner::OnButtonGoToPassClick() {
    const auto isMissing = [](const std::string& bundle) { return !DownloadManager::IsBundleCached(bundle); };
    // The search is for a bundle that isn't cached, so finding none means playable, and so does an
    // empty list.
    const bool isPlayable = !TowerModeFlow::GetMainBundleToDownload().find(isMissing);
    // Both steps copy isPlayable, so it stays valid if they run after this method has returned,
    // and they can't disagree about it.
    GoTo(
        [=] {
            if (isPlayable) GuiManager::ShowTowerInfoView();
        },
        [=] {
            // The view may not exist, for example when the first step didn't open it, so its
            // handle is tested before use.
            const auto tower = TowerInfoView::Instance();
            if (isPlayable && tower) tower->OnButtonTowerPass();
        });
}

DESCRIBE(PopupTowerPassBanner, PassBanner) {
    FIELDS(btnClose, bgExtremePass, bgUpgradedExtremePass, sprExtremePassPhase1, sprUpgradedExtremePassPhase1,
           sprExtremePassPhase2, sprUpgradedExtremePassPhase2, imgSkinExtremePass2S, txtGoldExtremePass2S,
           imgSkinExtremePass3S, txtGoldExtremePass3S, txtPhase);
    OPERATIONS(OnButtonGoToPassClick);
}

}  // namespace QProject
