/*
 * Runs the switch that turns the challenge mode on and off, with its hints and notices.
 * CheckActiveNewChallengeMode has to come first for each mission: it wires the handlers, resets
 * the view, works out what is available and restores the last choice. Clicks and restored choices
 * both go through SetUseChallenge, which informs ChallengeSwitches, the caller's callback and the
 * subclass. OnChange then brings the check mark in line with the mode's real state. Subclasses
 * steer the rest through Reset, MayShow, IsInUse, OnChoice and AnnounceStrongerGun.
 */
#include "flow/challenge/ChallengeSwitch.h"

#include "battle/hud/Shown.h"
#include "config/missions/ConfigBattle.h"
#include "config/weapons/UpgradeWeaponRecord.h"
#include "core/system/FeatureState.h"
#include "core/util/QUtil.h"
#include "data/Segments.h"
#include "data/UserData.h"
#include "data/weapons/OwnedGuns.h"
#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "flow/challenge/ChallengeHints.h"
#include "flow/challenge/ChallengeSwitches.h"
#include "ui/dialogs/GuiManager.h"
#include "ui/navigation/GUIManager.h"
#include "ui/widgets/effects/TextChangeEff.h"

namespace QProject {

void ChallengeSwitch::destroyed() {
    // ChallengeSwitches holds a pointer to this object, so a handler left behind would be called
    // on a destroyed switch.
    ChallengeSwitches::Get().ChangeUseChallengeModeHandler.remove(this, &ChallengeSwitch::OnChange);
}

int ChallengeSwitch::SuggestedGun() const {
    QSystem& system = *QSystem::instance();
    // A mission given by config goes before the one selected at the moment.
    // CheckActiveNewChallengeMode takes 0 or less as no gun.
    return system.segments
        .GetSuggestGunChallenge(_config ? _config->battleInfoID : system.GetCurMissionSelect().battleInfoID)
        .first;
}

bool ChallengeSwitch::IsInUse() const {
    return QSystem::instance()->features.IsUseNewChallengeMode;
}

// --- What is shown ----------------------------------------------------------------------------------------

void ChallengeSwitch::CheckActiveNewChallengeMode(std::function<void()> callback,
                                                  const Shared<BattleConfig>& config) {
    ChallengeSwitches& switches = ChallengeSwitches::Get();
    if (!std::exchange(isWired, true)) {  // here, for it may never have been shown
        switches.ChangeUseChallengeModeHandler.add(this, &ChallengeSwitch::OnChange);
        HintPanel->OnClose = [this] { OnHintPanelClose(); };
    }
    HintP2Obj->setActive(false);
    ShowHintBtn->setActive(false);
    SetShown(HintPanel, false);
    HintOkBtn->setActive(true);
    // Must come before SuggestedGun, which reads the _config that a subclass may take over in
    // Reset.
    Reset(config);
    // Cleared before the early return, so that a hidden switch does not keep the last mission's
    // availability and show notices for it.
    modeAvailable = equipAvailable = false;
    if (!QSystem::instance()->MissionTypeChallangeMode() || SuggestedGun() <= 0) return Hide();

    // Set before SetUseChallenge below, which already calls it.
    _callback = std::move(callback);
    // Read before it is set to true further down, so SetHintBtnUI still learns how things stood
    // when the screen opened.
    const bool isUnlocked = kIsUnlocked;
    modeAvailable = switches.IfChallengeModeAvailableAllGun;
    equipAvailable = switches.IfChallengeModeAvailableByEquipGun;
    // An unavailable mode is still shown, with its inactive look, once the player has reached the
    // minimum mission or had the mode before.
    object().setActive(MayShow() && (switches.IfReachMinimumMission || modeAvailable || isUnlocked));
    // Takes the check mark off, so it has to run before the choice is restored; OnChange is what
    // puts the mark back.
    ShowLook();
    if (modeAvailable) {
        CheckShowHint();
        // Restores the last choice; false tells OnChoice that nobody clicked.
        SetUseChallenge(kIsUsed, false);
        kIsUnlocked = true;
    }
    SetHintBtnUI(isUnlocked);
    OnShown();
}

void ChallengeSwitch::Hide() {
    object().setActive(false);
    ShowHintBtn->setActive(false);
}

void ChallengeSwitch::ShowLook() {
    const Handle<Sprite> box =
        GUIManager::GetSpriteRGBA(modeAvailable ? "challenge_box" : "challenge_box_inactive", true);
    BtnSprite->setSprite(box);
    HintBtnSprite->setSprite(box);
    BtnCheckLbl->color = HintBtnLbl->color = modeAvailable ? ActiveLabelColor : InactiveLabelColor;
    checkMark->setActive(false);
}

void ChallengeSwitch::SetHintBtnUI(bool isUnlocked) {
    constexpr int kTextAvailable = 5832, kTextNeedsGun = 5831;
    const bool isKnown = isUnlocked || ChallengeSwitches::Get().IfReachMinimumMission;
    const std::string mode = QUtil::GetString(kTextMode);
    // Three titles are possible: available, needs a gun, or just the mode's name while the player
    // does not know the mode yet.
    HintTitleLbl->setText(modeAvailable || isKnown
                              ? format(QUtil::GetString(modeAvailable ? kTextAvailable : kTextNeedsGun), mode)
                              : mode);
    ShowHintBtn->setActive(MayShow() && modeAvailable);
    // Exactly one of the two buttons is on: the way to the gun for a player who knows the mode but
    // cannot use it, otherwise the plain OK.
    const bool needsGun = isKnown && !QSystem::instance()->features.IsNewChallengeModeAvailable;
    HintGetGunBtn->setActive(needsGun);
    HintOkBtn->setActive(!needsGun);
}

// --- Hints ------------------------------------------------------------------------------------------------

void ChallengeSwitch::CheckShowHint() {
    // The panel opens by itself until it has been closed once; after that only ShowHintPanel opens
    // it.
    SetShown(HintPanel, !kWasHinted);
    if (kWasHinted) HintP2Obj->setActive(false);
}

void ChallengeSwitch::ShowHintPanel() {
    SetShown(HintPanel, true);
}

void ChallengeSwitch::OnHintPanelClose() {
    // The second hint follows the first closing only, so the flag may not be set before this
    // check.
    if (!kWasHinted && modeAvailable) HintP2Obj->setActive(true);
    kWasHinted = true;
}

void ChallengeSwitch::Close() {
    // Ends the second hint; the panel itself closes through OnHintPanelClose.
    HintP2Obj->setActive(false);
    GuiManager::BattleEquipmentShowBoostBonus();
}

void ChallengeSwitch::GetGunBtnOnClick() {
    GuiManager::ShowWeaponShop(SuggestedGun(), true);
}

// --- The choice -------------------------------------------------------------------------------------------

void ChallengeSwitch::OnClickChallengeMode() {
    QSystem& system = *QSystem::instance();
    const ChallengeSwitches& switches = ChallengeSwitches::Get();
    if (system.features.IsNewChallengeModeAvailable) {
        const Shared<UpgradeWeaponRecord> strongest = switches.StrongestGunRecord;
        // Turning the mode on equips the strongest gun if needed. It happens before the switch,
        // since a subclass may count the mode as in use only with a fitting gun.
        if (!useChallengeValue && strongest && !system.guns.HaveEquipGun(strongest->idItem))
            system.guns.EquipGun(strongest);
        SetUseChallenge(!useChallengeValue, true);
    } else if (kIsUnlocked || switches.IfReachMinimumMission) {
        // The mode is known but cannot be used, so the click explains it instead of switching. For
        // a player who does not know it yet, neither branch runs.
        checkMark->setActive(false);
        ShowHintPanel();
    }
    if (OnClickCheckBtn) OnClickCheckBtn(useChallengeValue);
    ShowPowerfulEquipText(useChallengeValue);
    HintP2Obj->setActive(false);
}

void ChallengeSwitch::SetUseChallenge(bool use, bool isClick) {
    useChallengeValue = use;
    ChallengeSwitches::SetUseNewChallengeMode(use);
    // Keeps what the feature state holds after the change, not what was asked for.
    kIsUsed = QSystem::instance()->features.IsUseNewChallengeMode;
    if (_callback) _callback();
    OnChoice(isClick);
}

void ChallengeSwitch::OnChange() {
    // IsInUse may be stricter in a subclass, so this can differ from the value that
    // SetUseChallenge has just set.
    useChallengeValue = IsInUse();
    checkMark->setActive(useChallengeValue);
    const Shared<UpgradeWeaponRecord> stronger = ChallengeSwitches::Get().StrongerGunEquip;
    // With the mode off, a stronger gun is noted as known without a notice, and
    // ShowPowerfulEquipText then stays silent about it.
    if (!useChallengeValue && stronger) kStrongerGun = stronger->idItem;
}

// --- Notices ----------------------------------------------------------------------------------------------

/// Each stronger gun is announced once.
void ChallengeSwitch::ShowPowerfulEquipText(bool isUse) {
    const int announced = kStrongerGun;
    const Shared<UpgradeWeaponRecord> stronger = ChallengeSwitches::Get().StrongerGunEquip;
    // -1 means that no gun was noted yet, and then only turning the mode on brings the notice.
    // Later a different gun is enough: with 7 noted, 7 stays silent and 9 is announced.
    if (modeAvailable && stronger && (announced == -1 ? isUse : announced != stronger->idItem)) {
        AnnounceStrongerGun();
        kStrongerGun = stronger->idItem;
    }
    // Whoever turns the mode off by a click needs no notice about it; turning it on makes
    // ShowDeactiveText ready again.
    kWasToldOff = !isUse;
}

void ChallengeSwitch::ShowDeactiveText() {
    constexpr int kTextOff = 5834;
    // Speaks only to a player who has seen the hint and whose mode is off without having been
    // told.
    if (!kWasHinted || !modeAvailable || kWasToldOff || QSystem::instance()->features.IsUseNewChallengeMode)
        return;
    ShowNotice(format(QUtil::GetString(kTextOff), ChallengeColored(kTextMode)),
               checkMark->position() + Vector3{0.2f, 0, 0});
    // Keeps the notice from coming again until a click turns the mode on.
    kWasToldOff = true;
}

void ChallengeSwitch::ShowNotice(const std::string& text, const Vector3& position) {
    // The place is left in Pending before the call, because NotiChallenge itself is given nothing
    // but the text.
    TextChangeEff::Pending().isShowAtPos = true;
    TextChangeEff::Pending().posShow = position;
    if (object().isActive()) ChallengeSwitches::NotiChallenge(text);
}

DESCRIBE(ChallengeSwitch, Component) {
    FIELDS(BtnSprite, HintBtnSprite, BtnCheckLbl, HintBtnLbl, HintTitleLbl, checkMark, HintPanel,
           HintGetGunBtn, HintOkBtn, ShowHintBtn, HintP2Obj, ActiveLabelColor, InactiveLabelColor);
    OPERATIONS(OnClickChallengeMode, ShowHintPanel, GetGunBtnOnClick, Close);
}

}  // namespace QProject
