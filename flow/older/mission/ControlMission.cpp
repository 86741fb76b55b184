/*
 * Runs the panel that describes a mission before it starts. ShowMissionInfo fills it for a place
 * on the map and ShowEndlessMissionInfo for the endless mode; both begin with ShowMe, which opens
 * the panel and resets the shared parts. _battle holds the config on show, and curMissionSelect
 * the id that OnStartClick hands to the system state. When files have to be checked, the start
 * button gives way to downloadCtrl, whose onReady leads to DownloadSceneDone. Init has to run
 * before the panel is used, as it connects the events that destroyed later disconnects.
 */
#include "flow/older/mission/ControlMission.h"

#include "battle/hud/Shown.h"
#include "battle/hud/raid/ControlBotPlayerInfo.h"
#include "config/ConfigManager.h"
#include "config/missions/ConfigBattle.h"
#include "config/missions/ConfigLoadScene.h"
#include "config/missions/ConfigMission.h"
#include "config/missions/ConfigPosition.h"
#include "config/missions/ConfigSpecialMission.h"
#include "config/raidboss/ConfigRaidboss.h"
#include "core/definitions/GameState.h"
#include "core/definitions/QDefine.h"
#include "core/loading/LoadingManager.h"
#include "core/system/BattleDownloads.h"
#include "core/system/ChangeEvents.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "core/util/QUtil.h"
#include "data/MissionList.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "data/economy/Items.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"
#include "engine/tween/TweenComponent.h"
#include "engine/ui/Box.h"
#include "engine/ui/Control.h"
#include "engine/ui/Label.h"
#include "flow/challenge/NewChallengeModeComponent.h"
#include "flow/map/ControlMapHelper.h"
#include "meta/quests/DailyQuestManager.h"
#include "net/bundles/DownloadManager.h"
#include "tools/FastPlay.h"
#include "ui/dialogs/GuiManager.h"
#include "ui/downloads/DownloadSceneCtrl.h"
#include "ui/widgets/QImage.h"
#include "ui/widgets/effects/TweenTextMatrix.h"

namespace QProject {

void ControlMission::Init() {
    LoadingManager::LoadingSceneStart().add(this, &ControlMission::LoadingSceneStart);
    QSystem::instance()->changes.EquipedItemsChange.add(this, &ControlMission::EquipedItemsChange);
    object().setActive(false);
    lobby->Init();
    // The raid has no start button here, so the ready signal of the lobby takes the same path as a
    // click on start.
    lobby->OnReady.add(this, &ControlMission::OnStartClick);
    downloadCtrl->onReady = [this] {
        // A download can finish after the panel was closed; its parts are then left alone.
        if (object().isActive()) DownloadSceneDone();
    };
}

void ControlMission::enabled() {
    // No battle is known before the first mission was shown. Later this may still be the previous
    // one, which is why ShowMissionInfo calls CheckChallenge again after setting its own.
    if (!_battle || QSystem::instance()->missiontype() == MissionType::RaidBoss) return;
    newChallengeModeComp->ShowDeactiveText();
    CheckChallenge();
}

void ControlMission::destroyed() {
    LoadingManager::LoadingSceneStart().remove(this, &ControlMission::LoadingSceneStart);
    // The system may be gone before this panel. The loading event above is reached without it and
    // needs no such test.
    if (const auto system = QSystem::instance())
        system->changes.EquipedItemsChange.remove(this, &ControlMission::EquipedItemsChange);
}

void ControlMission::LoadingSceneStart() {
    // Loading the map itself keeps the panel; a load of another scene closes it.
    if (QSystem::instance()->state.curSceneID != SceneID::Map) HideMe();
}

void ControlMission::EquipedItemsChange() {
    // A closed panel needs no refresh, since ShowMissionInfo works out the gun and the button
    // anew.
    if (!object().isActive()) return;
    RefreshBtnRecommend();
    CheckChallenge();
}

void ControlMission::CheckChallenge() {
    // The callback lets the challenge part have the pay and the gun redrawn once it has done its
    // check.
    newChallengeModeComp->CheckActiveNewChallengeMode([this] { UpdateChallengeUI(); }, _battle);
}

// --- Opening and closing ----------------------------------------------------------------------------------

void ControlMission::ShowMe() {
    constexpr int kSniperLevel = 7;
    QSystem& system = *QSystem::instance();
    // Takes over only when no sub-state is set, so that one set by another screen survives. HideMe
    // mirrors this and clears only the battle state.
    if (system.subMapState() == SubMapState::MAP_STATE_NONE)
        system.SetSubMapState(SubMapState::MAP_STATE_BATLE);
    object().setActive(true);
    gospecialmission->setActive(false);
    lobby->object().setActive(false);
    downloadCtrl->Hide();

    const MissionType mode = system.missiontype();
    const bool isEndless = mode == MissionType::Endless, isRaid = mode == MissionType::RaidBoss;
    // Endless and raid share one unlock condition. Sniper is locked below level 7, so level 6 is
    // locked and level 7 is open. Other modes are not locked here.
    const bool isLocked = isEndless || isRaid ? !QSystem::IsEndlessUnlock()
                                              : mode == MissionType::Sniper && User().level < kSniperLevel;
    ShowStartGroup(!isLocked);
    // A locked raid loses the start group but does not get the lock sign, which belongs to the
    // endless mode.
    unlockEndLess->setActive(isLocked && !isRaid);
    SetShown(GunTrialTitle, isLocked && isEndless);

    // Starts hidden, because the battle to check against is not known yet at this point.
    newChallengeModeComp->Hide();
    newChallengeModeComp->OnClickCheckBtn = [this](bool isUsed) { OnClickChallengeAcceptBtn(isUsed); };
    newChallengeModeComp->SetShowPowerGunTextPosition(picGunRecommend->object());
}

void ControlMission::ShowStartGroup(bool isShown) {
    SetShown(btnStart, isShown);
    // These parts go with the start button. Callers switch single ones off afterwards, as
    // ShowMissionInfo does with the two endless ones.
    for (const auto& part : {goRewardEndless, goEndlessHighScore, _rightObj, separator})
        part->setActive(isShown);
}

void ControlMission::HideMe() {
    QSystem& system = *QSystem::instance();
    if (system.subMapState() == SubMapState::MAP_STATE_BATLE)
        system.SetSubMapState(SubMapState::MAP_STATE_NONE);
    GuiManager::HideHide();
    object().setActive(false);
    // Back to 0, so that a later start does not pass on the mission of a closed panel. _battle is
    // kept.
    curMissionSelect = 0;
}

void ControlMission::OnCloseClick() {
    ControlMapHelper::UpdateCountFrameClick();
    // HideMe alone, as used for the shop and for scene loading, leaves the mission type as it is;
    // closing by the button resets it.
    QSystem::instance()->missions.ResetMissionType();
    HideMe();
}

void ControlMission::ResetMissionType() {
    QSystem::instance()->SetMissiontype(MissionType::Normal);
}

void ControlMission::OnStartClick() {
    QSystem& system = *QSystem::instance();
    // For the raid boss the equipment is not set up here.
    if (system.missiontype() != MissionType::RaidBoss) system.items.SetupEquipment();
    // With 0 no mission was chosen, and the state keeps its former selection.
    if (curMissionSelect != 0) system.state.curMissionSelect = curMissionSelect;
}

void ControlMission::OnShopClick() {
    HideMe();
    GuiManager::ShowWeaponShop();
}

// --- The shape of the screen ------------------------------------------------------------------------------

void ControlMission::AutoScaleIphoneX() {
    constexpr float kPastTheNotch = 50;
    // Moves relative to the present position, so it should run once per panel: from 10 it goes to
    // 60, and a second call would make it 110.
    exitButton->setAnchoredX(exitButton->anchoredPosition().x + kPastTheNotch);
}

void ControlMission::AutoScale34() {
    // Only width and height shrink; the depth stays at 1.
    Content->setLocalScale({0.82f, 0.82f, 1});
    lobby->object().setLocalScale(Vector3::one() * 0.75f);
}

void ControlMission::AutoScale85() {
    lobby->object().setLocalScale(Vector3::one() * 0.9f);
}

// --- A mission --------------------------------------------------------------------------------------------

void ControlMission::ShowMissionInfo(int idMark) {
    btnStart->interactable = true;
    // Cleared before the lookup, so an unknown id leaves the panel open with no mission selected.
    curMissionSelect = 0;
    ShowMe();
    // ShowMe may have switched these on with the start group; they belong to the endless mode.
    goRewardEndless->setActive(false);
    goEndlessHighScore->setActive(false);
    const MisssionInfo* listed = User().DicMission().find(idMark);
    if (!listed) return log::error(format("idMark {0} NOT FOUND", idMark));
    // A copy, so that the replacement below does not write into the mission list of the player.
    MisssionInfo mission = *listed;
    curMissionSelect = idMark;
    QSystem& system = *QSystem::instance();
    // A wanted id other than 0 replaces both the battle and the selected mission, but only if it
    // has a config; otherwise the mission of the map stays. The position is not replaced, so title
    // and picture still come from idMark.
    if (const int wanted = FastPlay::misID(); wanted != 0) {
        if (system.GetConfigByID(wanted)) {
            mission.battleInfoID = curMissionSelect = wanted;
        } else {
            log::error(format("{0} NOT FOUND", wanted));
        }
    }
    _battle = system.GetConfigByID(mission.battleInfoID);
    if (!_battle) return;

    ShowDescription();
    SetShown(GunTrialTitle, false);
    txtMissionDiff->setText(Difficulty(_battle->difficultInfo));
    SetShown(txtMissionDiff, true);
    lbRecommend->setText("RECOMMEND:");
    UpdateChallengeUI();
    ShowPlace(mission.idPosition);
    // A factor of 1 is the plain reward and gets no bonus sign.
    dailyBonusOB->setActive(_battle->biasReward != 1);
    lbBonus->setText(format("REWARD x {0}", _battle->biasReward));
    ShowWarning();
    DailyQuestManager::SuggestGunID() = _battle->suggestGun;
    // Puts the battle's own gun in place first. UpdateChallengeUI, handed over by CheckChallenge
    // below, then swaps in the gun of the challenge mode if there is one.
    Recommend(_battle->suggestGun, _battle->suggestGunLevel);
    PlayAppearance();
    CheckChallenge();
    // Comes last, since it may hide the start button and the challenge part that ShowMe and
    // CheckChallenge have dealt with.
    CheckIfBattleCDN();
}

void ControlMission::ShowDescription() {
    const bool isSpecial = QSystem::IsSpecialMission(_battle);
    gospecialmission->setActive(isSpecial);
    // The plain line and the block for special missions exclude each other. The plain text is
    // still set in both cases.
    SetShown(descript, !isSpecial);
    const std::string mission = format("Mission {0}", _battle->battleInfoID);
    descript->setText(mission + " : " + toUpper(QUtil::GetString(_battle->id_NameIconMap)));
    const auto kind = isSpecial ? Tables().configSpecialMission()->GetConfigById(_battle->type) : nullptr;
    if (!kind) return;
    lbmission->setText("- " + mission + " -");
    Color color = Color::white();
    // The table holds the colour without the leading sign, which the parser is given here.
    tryParseColor("#" + kind->color, color);
    lbspecialmission->setText(QUtil::GetString(kind->nameid));
    lbspecialmission->color = color;
    lbspecialmissiondes->setText(QUtil::GetString(kind->desid));
    for (const auto& stripe : gospecialmissiondesbg->componentsBelow<Image>()) stripe->color = color;
}

void ControlMission::ShowPlace(int idPosition) {
    // The id is narrowed to a byte, so only 0 to 255 find their own row. Without a row the former
    // picture and title stay.
    const auto place = Tables().configPosition()->GetConfigByID(std::uint8_t(idPosition));
    if (!place) return;
    picScene->SetSpriteName(place->picAtPos + "0");
    title->setText(toUpper(QUtil::GetString(place->nameIDAtPos)));
}

/// One of the zombies that come, drawn anew each time.
void ControlMission::ShowWarning() {
    constexpr float kWorn = 1.421553f, kMargin = 0.99f;
    // The list ends with a separator, and Drop removes the empty piece behind it: "Dog;spider;"
    // gives two pictures. A boss comes as one name without a separator.
    const List<std::string> pictures = split(GetPicZBShow(*_battle), ';', EmptyPieces::Drop);
    goWarning->setActive(!pictures.empty());
    if (pictures.empty()) return;
    // The list must not be empty here, as the index is drawn below its size.
    const std::string& picture = pictures[sharedRandom().below(pictures.size())];
    // These two are drawn larger, at 1.421553 times 0.99, about 1.407; the other pictures get
    // 0.99.
    const bool isPiece = picture == "Shield" || picture == "Hat";
    picZB->SetSpriteName(picture);
    picZB->object().setLocalScale(Vector3::one() * ((isPiece ? kWorn : 1) * kMargin));
    lbNameZB->setText(GetRovivuName(picture));
}

void ControlMission::PlayAppearance() {
    playTweens(object());
    for (const auto& text : object().componentsBelow<TweenTextMatrix>()) text->PlayEffText(false);
}

// --- The endless mode -------------------------------------------------------------------------------------

void ControlMission::ShowEndlessMissionInfo() {
    constexpr int kTextCondition = 5641, kTextMode = 5642, kTextDescription = 5195, kPlace = 25;
    // Has to come first: the lines below override parts that ShowMe has just set.
    ShowMe();
    goRecommend->setActive(false);
    goReward->setActive(false);
    lockEndLessTxt1->setText(
        format(QUtil::GetString(kTextCondition), QDefine::MIN_MISSION_UNLOCK_ENLESS_MISSION));
    lockEndLessTxt2->setText(QUtil::GetString(kTextMode));
    SetShown(descript, true);
    descript->setText(QUtil::GetString(kTextDescription));
    GunTrialTitle->setText("RARORI REDUR");
    SetShown(txtMissionDiff, false);
    SetShown(btnFreshTimeOfPlay, QSystem::instance()->state.isUseCheat);
    ShowPlace(kPlace);
    dailyBonusOB->setActive(false);
    goWarning->setActive(false);
    PlayAppearance();
    // A locked mode stops here and keeps the lock texts on show, without touching any download.
    if (!QSystem::IsEndlessUnlock() || QSystem::instance()->missiontype() != MissionType::Endless) return;
    // Hidden until the scene is there. DownloadSceneDone shows these parts again, together with
    // the start button.
    for (const auto& part : {goRewardEndless, goEndlessHighScore, separator}) part->setActive(false);
    SetShown(btnStart, false);
    downloadCtrl->CheckDownloadScene("Railroad", {});
}

// --- Files ------------------------------------------------------------------------------------------------

void ControlMission::CheckIfBattleCDN() {
    // Follows the position to its scene and the scene to its bundle. A missing row on the way
    // gives an empty name, which counts as no scene to fetch. The position is that of the battle,
    // not that of the place on the map.
    const auto place = Tables().configPosition()->GetConfigByID(_battle->idPosition);
    const auto scene = place ? Tables().ConfigLoadScene()->GetConfigBySceneID(place->idScene) : nullptr;
    const std::string mainScene = scene ? scene->BundleName : std::string();
    List<std::string> cached;
    const List<std::string> zombies = QSystem::instance()->battleDownloads.GetRovivuBunldeNeedDownload(
        _battle, Tables().GetConfigMission(_battle->SpawnV2), cached, true);
    // With neither a scene nor zombies to fetch the panel stays as it is. A named scene goes to
    // downloadCtrl without a cache check here.
    if (mainScene.empty() && zombies.empty()) return;
    newChallengeModeComp->Hide();
    SetShown(btnStart, false);
    for (const auto& part : {goRecommend, goReward, separator}) part->setActive(false);
    downloadCtrl->CheckDownloadScene(mainScene, zombies);
}

void ControlMission::DownloadSceneDone() {
    const QSystem& system = *QSystem::instance();
    const MissionType mode = system.missiontype();
    SetShown(btnStart, mode != MissionType::RaidBoss);
    // The raid goes on in the lobby, which takes the place of the start button and of the rewards.
    if (mode == MissionType::RaidBoss) return lobby->SetActive(true);
    const bool isEndless = mode == MissionType::Endless;
    separator->setActive(true);
    // The endless parts and the gun with its pay exclude each other, so each switch turns one pair
    // on and the other off.
    for (const auto& part : {goRewardEndless, goEndlessHighScore}) part->setActive(isEndless);
    for (const auto& part : {goRecommend, goReward}) part->setActive(!isEndless);
    // No callback is passed, so this check does not redraw the gun and the pay through
    // UpdateChallengeUI.
    if (system.MissionTypeChallangeMode()) newChallengeModeComp->CheckActiveNewChallengeMode({}, nullptr);
}

bool ControlMission::CheckMapDownloaded() const {
    const QSystem& system = *QSystem::instance();
    const Shared<RaidbossRecord> raid = system.state.raidbossInfo;
    // Without a raid on record the scene counts as not downloaded.
    if (!raid) return false;
    // These two scenes are looked up by fixed bundle names, the others by their number.
    if (raid->scene == SceneID::Slum) return DownloadManager::IsBundleCached("Slum_V1.qvobj");
    if (raid->scene == SceneID::RailRoad) return DownloadManager::IsBundleCached("Railroad.qvobj");
    return system.battleDownloads.IsCachedScene(int(raid->scene));
}

DESCRIBE(ControlMission, Component) {
    FIELDS(title, descript, lbmission, lbspecialmission, lbspecialmissiondes, gospecialmission,
           gospecialmissiondesbg, picScene, txtMissionDiff, dailyBonusOB, goWarning, lbBonus, lbNameZB,
           picZB);
    FIELDS(goRecommend, btnBuy, goEquiped, picGunRecommend, lbGunRecom, lbRecommend, addStarNum, txtX,
           arrStarA, arrStarInactive, goReward, lbgoldReward, lbcashReward, cashTween, goldTween);
    FIELDS(btnStart, btnFreshTimeOfPlay, _rightObj, separator, goRewardEndless, goEndlessHighScore,
           unlockEndLess, GunTrialTitle, lockEndLessTxt1, lockEndLessTxt2, downloadCtrl, newChallengeModeComp,
           lobby, Content, exitButton);
    OPERATIONS(OnCloseClick, OnStartClick, OnShopClick, OnBuyClick, DownloadSceneDone);
}

}  // namespace QProject
