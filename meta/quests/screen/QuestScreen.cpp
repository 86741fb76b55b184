/*
 * Holds what quest screens share: entering and leaving, the rank, and the carousel of unlocks.
 * Enter() takes the map's sub-state and LeaveSubMapState() gives it back, while Leave() chooses
 * between hiding the screen and loading the map. A derived screen calls ShowRank(), stores the
 * count from UnlocksAfter() in indexRewardControl, and then steps the carousel with
 * ShowUnlockArmor().
 */
#include "meta/quests/screen/QuestScreen.h"

#include "config/ConfigManager.h"
#include "config/progression/ConfigLevelUp.h"
#include "config/quests/ConfigQuestMission.h"
#include "config/tutorial/ConfigTutorial.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/definitions/DataPlayerDefault.h"
#include "core/definitions/GameState.h"
#include "core/definitions/QDefine.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "data/Player.h"
#include "data/Segments.h"
#include "data/UserData.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "flow/battle/ReviveUI.h"
#include "flow/map/ControlMapHelper.h"
#include "meta/quests/QuestManager.h"
#include "tutorial/QTutorialManager.h"

namespace QProject {

int QuestScreen::NumberOfQuestComplete() {
    return QuestManager::CounterQuestDone();
}

// --- Coming and going -------------------------------------------------------------------------------------

void QuestScreen::Enter() {
    QSystem& system = *QSystem::instance();
    // Taken only when free, so a state that another screen has set is not overwritten.
    if (system.subMapState() == SubMapState::MAP_STATE_NONE)
        system.SetSubMapState(SubMapState::MAP_STATE_QUEST);
    ControlMapHelper::InitRankPos();
}

void QuestScreen::PlayIntro() {
    for (const int group : {0, 1, 12}) playTweens(object(), group);
    ControlMapHelper::RankMoveAllIn();
    // At level 1 or below the tutorial hides the way back. The handle may be empty, hence the
    // first test.
    if (btnBackGO && QTutorialManager::isTutorialPlay() && User().level <= 1)
        btnBackGO->setActiveOfAll(false);
}

void QuestScreen::MoveAllOut() {
    playTweens(object(), kOut);
    ControlMapHelper::RankMoveAllOut();
}

void QuestScreen::Leave(const std::function<void()>& hide) {
    QSystem& system = *QSystem::instance();
    // The level is compared for equality, so a player already past it does not get this tutorial
    // on leaving.
    if (User().level == QDefine::LEVEL_UNLOCK_TUTORIAL_INVITEFRIEND &&
        !QTutorialManager::isActiveTutorial2() &&
        User().tutorialStep2 < Tables().configTutorial2()->GetEndTuto() && system.isNetworkAvailable())
        system.ActiveTutorialInviteFriends();
    // On the map the game is saved before the screen goes. In another scene hide is not called at
    // all, because the switch to the loading state leads back to the map.
    if (system.state.curSceneID == SceneID::Map) {
        system.SaveGame();
        hide();
    } else {
        system.SwitchState(GameState::GAME_STATE_LOADING_MAP);
        ReviveUI::isNeedPauseZB() = false;
    }
    ControlMapHelper::ShowRecommend();
}

bool QuestScreen::LeaveSubMapState() {
    const Handle<QSystem> system = QSystem::instance();
    if (!system || system->subMapState() != SubMapState::MAP_STATE_QUEST) return false;
    system->SetSubMapState(SubMapState::MAP_STATE_NONE);
    return true;
}

void QuestScreen::ShowRecommend() {
    ControlMapHelper::ShowRecommend();
}

List<Handle<TweenComponent>> QuestScreen::TweensOfGroup(int group) const {
    // Hidden objects are searched too, so tweens on parts that are switched off are found. The
    // tree is walked anew at each call.
    List<Handle<TweenComponent>> tweens = object().componentsBelow<TweenComponent>(Include::Inactive);
    tweens.removeWhere([&](const Handle<TweenComponent>& tween) { return tween->group != group; });
    return tweens;
}

// --- The rank ---------------------------------------------------------------------------------------------

Shared<QuestMissionRecord> QuestScreen::RankRow(int ahead) {
    return Tables().configQuestMission()->GetMissionRecord(User().levelQuestMission + ahead);
}

void QuestScreen::ShowRank(int level) {
    curLevelShow = level;
    ControlMapHelper::InitIcon(level);
    // No row for the next rank means that this is the last one. The flag is only raised here, not
    // lowered.
    if (!RankRow(1)) QSystem::instance()->state.isMaxRank = true;
}

QuestScreen::Unlocks QuestScreen::UnlocksAfter(int level) {
    int gunId = 0;
    std::string gun = Tables().configItem()->GetNextNameGunpicGunUnlock(level, gunId);
    // The lookup fills gunId along with the name, so the id is used only when a name came back. A
    // gun that unlocks with cash is left out.
    if (!gun.empty() &&
        QSystem::instance()->segments.IsItemUnlockWithCash(Tables().configItem()->GetConfigByID(gunId)))
        gun.clear();
    // The level table takes 8 bits, so level may be at most 254.
    return {gun, level + 1 == DataPlayerDefault::Default_LevelGetArmor,
            Tables().configLevelUp()->GetConfigByLevel(std::uint8_t(level + 1))};
}

void QuestScreen::ShowUnlockArmor() {
    constexpr float kWidth = 300;
    const List<Handle<TweenComponent>> carousels = TweensOfGroup(kCarousel);
    // With a single unlock there is nothing to turn to, and with none the remainder below would
    // divide by zero.
    if (indexRewardControl < 2 || carousels.empty()) return;
    TweenComponent& carousel = *carousels.first();
    carousel.from = carousel.to;
    // With three unlocks the remainders run 1, 2, 0, so x goes to -300, -600 and back to 0.
    carousel.to = {-kWidth * float(++tempPosShowIndex % indexRewardControl), 0, 0, 0};
    carousel.reset();
    carousel.playForward();
}

void QuestScreen::DestroyIcon1(const Handle<SceneObject>& skull, bool isLevelUp) {
    destroy(skull);
    if (isLevelUp) QuestManager::FinishQuest();
}

DESCRIBE(QuestScreen, View) {
    FIELDS(btnBackGO);
    OPERATIONS(ShowUnlockArmor, MoveAllOut, ShowRecommend);
}

}  // namespace QProject
