/*
 * Opens one gacha box or several and hands over the contents. ShowBox asks for a shut box and
 * shows the screen, the player's touch opens the box on the 3D stage, and the box then calls back
 * to hide, light up and reveal the rewards. What was won is read from
 * ELOGachaBoxController::shown(): a set CurReward means a single reward, otherwise CurRewardsX10
 * is used. A single gun or skin is claimed as it appears, other single rewards when the player
 * presses claim, and several rewards by a routine that runs on QSystem. Leaving is refused until
 * Close sets mayClose.
 */
#include "meta/liveops/gachabox/ELO_GachaBoxClaimRewardView.h"

#include <utility>

#include "battle/hud/Shown.h"
#include "battle/weapons/GunSkinManager.h"
#include "config/ConfigManager.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "core/util/QUtil.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/base/Text.h"
#include "engine/input/Input.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/UiTweens.h"
#include "flow/battle/ControlResult.h"
#include "meta/cards/opening/BoxGacha3DGunSkin.h"
#include "meta/gifts/RewardReceivedManager.h"
#include "meta/liveops/ELOGachaBoxController.h"
#include "meta/liveops/LiveOpsScreens.h"
#include "meta/liveops/gachabox/ELO_GachaBoxReward.h"
#include "meta/liveops/gachabox/ELO_GachaBoxView.h"
#include "meta/liveops/panels/LiveReward.h"
#include "meta/offers/PackGun.h"
#include "meta/weapons/skins/GunForSkin.h"
#include "meta/weapons/skins/SkinPictures.h"
#include "ui/dialogs/BubbleMessage.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

namespace {

using Boxes = ELOGachaBoxController;

constexpr float kFadeSeconds = 0.3f;

/// The single reward, when it is a gun or skin.
std::optional<PackGun> WonGun() {
    // CurReward is null when several rewards are shown, so every caller then gets an empty result.
    // The gun is worked out anew on each call from PicName, not from the reward's RewardID.
    const Boxes::Reward& reward = Boxes::shown().CurReward;
    if (!reward || !IsGunOrSkin(reward->RewardType)) return {};
    return PackGun(Boxes::shown().PicName);
}

}  // namespace

void ELO_GachaBoxClaimRewardView::ShowBox() {
    // Set before ShowView, because Show reads the flag and clears it in the same step.
    Reset() = true;
    GUIManager::ShowView(kScreen);
}

void ELO_GachaBoxClaimRewardView::created() {
    View::created();
    sessionState<Run>().instance = this;
}

void ELO_GachaBoxClaimRewardView::enabled() {
    // The state is remembered before the bar is hidden, so disabled() brings it back only if it
    // was there.
    isHUBShowing = GUIManager::IsHUBActive();
    GUIManager::SetActivePersistent("Top_HUDView", false);
}

void ELO_GachaBoxClaimRewardView::disabled() {
    if (isHUBShowing && QSystem::instance()) GUIManager::SetActivePersistent("Top_HUDView", true);
}

void ELO_GachaBoxClaimRewardView::frame() {
    constexpr int kTextNoWayBack = 10714;
    // Escape is answered with a message and closes nothing here.
    if (input().wentDown(Key::Escape)) BubbleMessage::Show(QUtil::GetString(kTextNoWayBack));
}

// --- The box ----------------------------------------------------------------------------------------------

void ELO_GachaBoxClaimRewardView::Show() {
    constexpr int kBoxOfThisEvent = 2, kTextRewards = 102752;
    View::Show();
    const Handle<BoxGacha3DGunSkin> stage = BoxGacha3DGunSkin::Instance();
    box3dImage->texture = stage->renderTexture;
    // Without a new ShowBox the flag is already false, so a repeated Show skips this block and
    // leaves the box, the buttons and the effects as they are. The first Show of a session resets
    // even without ShowBox, since the flag starts as true.
    if (std::exchange(Reset(), false)) {
        mayClose = false;
        for (const auto& effect : {auraFXGun, auraFXSkin, gunAppearFX, skinAppearFX}) effect->clear();
        for (const Handle<Image>& glow : imgGlow) SetShown(glow, false);
        groupButtons->setActive(false);
        stage->Play(kBoxOfThisEvent);
        SetShown(btnOpen, true);
        SetShown(btnClaimX10, true);
        SoundManager::StopSoundBack();
    }
    const Boxes::Shown& rewards = Boxes::shown();
    // Exactly one of the two groups is switched on. Whether it can be seen also depends on its
    // alpha, which HideRewards sets to 0 and the reveal fades in.
    SetShown(groupReward, bool(rewards.CurReward));
    SetShown(groupRewardX10, !rewards.CurReward);
    txtReward10Boxes->setText(QUtil::ParseString(kTextRewards, rewards.CurRewardsX10.size()));
    if (rewards.CurReward) RefreshGroupButtons();
    SetLightEnvironment();
}

// Show calls this every time and not just on a reset, so the scene gets the box's light again when
// the screen comes back.
void ELO_GachaBoxClaimRewardView::SetLightEnvironment() const {
    SceneSettings& scene = sceneSettings();
    scene.sky = defaultRenderingSetting.SkyBoxMat;
    scene.fog = defaultRenderingSetting.IsFog;
    scene.ambientIntensity = defaultRenderingSetting.ambientIntensity;
    scene.ambientMode = defaultRenderingSetting.ambientMode;
    scene.ambientSky = defaultRenderingSetting.ambientSky;
    scene.ambientEquator = defaultRenderingSetting.ambientEquator;
    scene.ambientGround = defaultRenderingSetting.ambientGround;
}

void ELO_GachaBoxClaimRewardView::OnClickMainButtonOpenGacha() {
    // The button's own visibility is the guard: it is hidden before the box opens, so a second
    // touch ends here.
    if (!btnOpen->object().isActiveSelf()) return;
    SetShown(btnOpen, false);
    BoxGacha3DGunSkin::Instance()->OpenBox();
}

// --- What was in it ---------------------------------------------------------------------------------------

void ELO_GachaBoxClaimRewardView::HideRewards() {
    for (const auto& group : {groupTittle, groupReward, groupRewardX10}) {
        // The tween is stopped first, as a fade still under way would raise the alpha again. Alpha
        // 0 also keeps OnButtonClaimX10 from acting before the rewards are revealed.
        tweensOf(group).stop();
        group->alpha = 0;
    }
}

void ELO_GachaBoxClaimRewardView::DoAnimGlow() {
    const Boxes::Reward& reward = Boxes::shown().CurReward;
    (reward && reward->RewardType != ItemType::WEAPON_SKIN ? gunAppearFX : skinAppearFX)->play();
    // The glow belongs to a single reward. With several, the images stay dark and the skin effect
    // above plays.
    for (const Handle<Image>& glow : imgGlow) SetShown(glow, bool(reward));
}

void ELO_GachaBoxClaimRewardView::DoAnimRewardAppear() {
    Boxes::shown().CurReward ? ShowSingle() : ShowAll();
}

void ELO_GachaBoxClaimRewardView::ShowSingle() {
    constexpr float kPanelAlpha = 0.9f;
    const Boxes::Reward reward = Boxes::shown().CurReward;
    const std::optional<PackGun> gun = WonGun();
    // Cash gets no aura, a skin gets its own, and every other kind, tickets and cards included,
    // shares the gun's.
    if (reward->RewardType != ItemType::CASH)
        (reward->RewardType == ItemType::WEAPON_SKIN ? auraFXSkin : auraFXGun)->play();
    // A gun without a skin takes the name of index 0. One of the two labels is left empty: guns
    // and skins show a name, the rest an amount.
    txtGunSkinName->setText(gun ? toUpper(NameOfSkin(gun->picName, gun->skin.value_or(0))) : "");
    txtAmount->setText(gun ? "" : QUtil::GetStringFormatNum(Boxes::AmountOf(*reward)));
    // Claimed on appearing, before any button can be pressed, so that the equip and buy buttons
    // work on something the player already has. OnButtonClaim leaves guns out for this reason.
    if (gun) Boxes::ClaimReward();
    tweenAlpha(groupReward, kPanelAlpha, kFadeSeconds);
    tweenAlpha(groupTittle, 1, kFadeSeconds);
    groupButtons->setActive(true);
    RefreshGroupButtons();
}

void ELO_GachaBoxClaimRewardView::ShowAll() {
    auraFXSkin->play();
    tweenAlpha(groupRewardX10, 1, kFadeSeconds);
    const Boxes::Rewards& rewards = Boxes::shown().CurRewardsX10;
    // Cells are made up to the number of rewards first, which keeps the index below in range.
    ELO_GachaBoxReward::ShowCells(rewardsX10, rewards.size());
    for (int i = 0; i < rewards.size(); ++i) rewardsX10[i]->SetRewardClaimedItem(*rewards[i]);
}

void ELO_GachaBoxClaimRewardView::RefreshGroupButtons() {
    const std::optional<PackGun> gun = WonGun();
    // A skin whose gun is missing gives isSkin and needsGun, so the buy button shows. With the gun
    // owned the equip button shows instead. A plain gun, or no gun at all, hides the whole group.
    const bool isSkin = gun && gun->skin, needsGun = isSkin && !gun->HasGun();
    groupButtonGunSkin->setActive(isSkin);
    SetShown(btnBuyGun, needsGun);
    SetShown(btnEquip, isSkin && !needsGun);
    const SkinData* skins = isSkin ? User().GunSkinData().find(gun->picName) : nullptr;
    // The pointer is null unless the reward is a skin, so the comparison is reached only when
    // gun->skin has a value.
    equippedGO->setActive(skins && skins->CurrentIndex == gun->skin);
}

// --- A single reward's buttons ----------------------------------------------------------------------------

void ELO_GachaBoxClaimRewardView::OnButtonClaim() {
    if (!GUIManager::IsCurrentView(kScreen)) return;  // a second touch
    SoundManager::PlayAudio2D(EffectID::N_Back);
    // Guns and skins were claimed in ShowSingle; claiming here as well would do it twice.
    if (!WonGun()) Boxes::ClaimReward();
    Close();
    if (const auto main = ELO_GachaBoxView::Instance()) main->PlayAnimIncreaseProgress();
}

void ELO_GachaBoxClaimRewardView::OnButtonEquip() {
    constexpr int kSeen = 1;
    const std::optional<PackGun> gun = WonGun();
    if (!gun) return;
    SoundManager::PlayAudio2D(EffectID::ClickNormal);
    User().GunAcquiredVisitStatus().set(Boxes::shown().PicName, kSeen);
    QSystem::instance()->state.isGameResourceChanged = true;
    // A plain gun goes to EquipNewGun and leaves this method without Close, while a skin is
    // equipped by its index and the screen closes.
    if (!gun->skin) return EquipNewGun(gun->GunRow()->idItem);
    if (SkinData* skins = User().GunSkinData().find(gun->picName)) skins->CurrentIndex = *gun->skin;
    Close();
}

void ELO_GachaBoxClaimRewardView::OnButtonBuyGunToUnlockSkin() {
    GunForSkin offer;
    // WonGun is read without a check: RefreshGroupButtons shows this button only for a skin whose
    // gun is missing.
    offer.gun = WonGun()->GunRow();
    // The purchase may end after this screen is gone, so the callback holds a handle and tests it
    // before use.
    offer.onBought = [view = Handle<ELO_GachaBoxClaimRewardView>(this)](const auto& card) {
        if (view) view->OnBuyGunSuccess(card);
    };
    offer.Ask();
}

void ELO_GachaBoxClaimRewardView::OnBuyGunSuccess(const Shared<ConfigCardRecord>& card) {
    const std::optional<PackGun> gun = WonGun();
    ShowSkinAsNews(gun->picName, *gun->skin);
    // HasGun is asked again here, so the buy button gives way to the equip button once the gun is
    // owned.
    RefreshGroupButtons();
    if (card) ShowCardOfGun(card);
}

// --- Several ----------------------------------------------------------------------------------------------

void ELO_GachaBoxClaimRewardView::OnButtonClaimX10() {
    constexpr float kShown = 0.99f;
    // The touch counts once the fade is practically done; a limit just below 1 doesn't depend on
    // the tween's last rounding. The hidden button then stops a second start of the routine.
    if (groupRewardX10->alpha < kShown || !btnClaimX10->object().isActiveSelf()) return;
    SoundManager::PlayAudio2D(EffectID::N_Back);
    SetShown(btnClaimX10, false);
    QSystem::instance()->start(DoClaimRewardX10());  // skins are presented on a screen that hides this one
}

/// Guns, skins and boxes one after the other, the rarest first; money and tickets at the end.
Routine ELO_GachaBoxClaimRewardView::DoClaimRewardX10() {
    constexpr float kPause = 0.5f;
    constexpr std::array kAtTheEnd = {ItemType::HIJACK_TICKET, ItemType::LUCKY_SPINNER_TICKET,
                                      ItemType::RAIDBOSS_TICKET, ItemType::GOLD, ItemType::CASH};
    // A missing screen counts as free, so the routine goes on claiming instead of waiting for a
    // screen that won't return.
    const auto isFree = [] { return !Instance() || IsFreeScreen(kScreen); };
    co_await seconds(kPause);
    Boxes::Rewards rewards = Boxes::shown().CurRewardsX10;
    rewards.sort([](const auto& one, const auto& other) { return one->Rarity > other->Rarity; });
    for (const Boxes::Reward& reward : rewards) {
        if (std::ranges::find(kAtTheEnd, reward->RewardType) != kAtTheEnd.end()) continue;
        // The wait stands before the claim, so a reward is handed over only after the screen that
        // presented the one before has made way.
        co_await until(isFree);
        // A reward that Claim turns down is not presented, and the loop moves on to the next.
        if (!Boxes::Claim(*reward)) continue;
        Boxes::GoodsOf(*reward).Show({});
        RewardReceivedManager::ShowReward();
    }
    co_await until(isFree);
    co_await seconds(kPause);
    // One call for each kind, in the order of the array: tickets first, then gold, then cash.
    for (const ItemType kind : kAtTheEnd) Boxes::ClaimAllOf(kind);
    // Emptied before the screen closes, because ELO_GachaBoxView::Show opens the box again as long
    // as CachedRewards has entries.
    Boxes::shown() = {};
    Boxes::ClearCache();
    if (const auto screen = Instance()) screen->Close();
    if (const auto main = ELO_GachaBoxView::Instance()) main->PlayAnimIncreaseProgress();
}

// --- Closing ----------------------------------------------------------------------------------------------

void ELO_GachaBoxClaimRewardView::Close() {
    if (!GUIManager::IsCurrentView(kScreen)) return;
    // Has to come before the navigation calls, since GetBackWarning answers CAN_NOT_BACK until it
    // is set.
    mayClose = true;
    const Handle<ControlResult> result = ControlResult::Instance();
    // While the battle result's goMain is active, the screen is taken out of the history instead
    // of stepping back on the main layer.
    if (result && result->goMain->isActiveSelf()) return GUIManager::RemoveHistory(kScreen);
    GUIManager::BackHandle(ViewLayerType::Main);
}

void ELO_GachaBoxClaimRewardView::Hide() {
    View::Hide();
    // Counterpart of StopSoundBack, which Show calls on a reset.
    SoundManager::SetEnableSoundBG();
}

DESCRIBE(DefaultRenderSettings) {
    FIELDS(SkyBoxMat, IsFog, ambientIntensity, ambientMode, ambientSky, ambientEquator, ambientGround);
}
// Covers the members that the header marks as set in the template and the five button handlers.
// The session state and the two private flags stay out.
DESCRIBE(ELO_GachaBoxClaimRewardView, View) {
    FIELDS(box3dImage, btnOpen, defaultRenderingSetting, auraFXGun, auraFXSkin, gunAppearFX, skinAppearFX,
           imgGlow, groupTittle, groupReward, txtGunSkinName, txtAmount, posRewardBegin, posRewardEnd,
           groupButtons, groupButtonGunSkin, btnEquip, btnBuyGun, equippedGO, groupRewardX10,
           txtReward10Boxes, rewardsX10, btnClaimX10);
    OPERATIONS(OnClickMainButtonOpenGacha, OnButtonClaim, OnButtonClaimX10, OnButtonEquip,
               OnButtonBuyGunToUnlockSkin);
}

}  // namespace QProject
