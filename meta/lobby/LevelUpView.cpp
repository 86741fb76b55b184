/*
 * Notices on showing that the player's level differs from the one last celebrated, pays the
 * rewards of the level and then plays a timed show. Dispatch sets the level to start from and
 * PreRender copies the current one from the screen state, so PreRender has to run before Show
 * compares the two. OnLevelChange pays at once and starts a routine that waits for timeDelay,
 * picks what to promote and runs ShowMe. levelCheck keeps the two calls of Grant from paying
 * twice, and OnCloseClick clears it.
 */
#include "meta/lobby/LevelUpView.h"

#include <utility>

#include "battle/bot/PlayerAutoPlay.h"
#include "config/ConfigManager.h"
#include "config/progression/ConfigLevelUp.h"
#include "core/EventManager.h"
#include "core/GameDirector.h"
#include "core/definitions/TradeFeature.h"
#include "core/system/QSystem.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "data/economy/Money.h"
#include "data/quests/QuestTypes.h"
#include "engine/base/Log.h"
#include "engine/base/Numbers.h"
#include "engine/base/Random.h"
#include "engine/math/Vector3.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/routine/Routine.h"
#include "engine/routine/Timers.h"
#include "engine/session/Session.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/UiTweens.h"
#include "flow/map/ControlMapHelper.h"
#include "meta/lobby/BulletHoleCtrl.h"
#include "meta/profile/RankItemCtrl.h"
#include "meta/quests/AchievementV2Manager.h"
#include "meta/quests/DailyQuestManager.h"
#include "services/analytics/TrackingManager.h"
#include "ui/dialogs/GuiManager.h"
#include "ui/navigation/GUIActionEvent.h"
#include "ui/navigation/GUIManager.h"
#include "ui/navigation/UIState.h"
#include "ui/navigation/View.h"
#include "ui/navigation/state/LevelUpData.h"

namespace QProject {

void LevelUpView::created() {
    View::created();
    GameDirector::Events().AddEventHandler<&LevelUpView::Dispatch>(this);
}

void LevelUpView::destroyed() {
    // The director may be gone before this view is; then there is no bus left to leave.
    if (GameDirector::IsValid()) GameDirector::Events().RemoveEventHandler<&LevelUpView::Dispatch>(this);
}

/// The level that the player came with is no news.
void LevelUpView::Dispatch(const GUIActionEvent& action) {
    // Once curLevel is set, updates leave it alone. It then lags behind a newly reached level, and
    // this difference is what OnLevelChange looks for.
    if (action.UIActionType == UIAction::UpdateWMData && curLevel == 0)
        curLevel = GetState()->LevelData->PlayerLevel;
}

void LevelUpView::PreRender() {
    PlayerLevel = GetState()->LevelData->PlayerLevel;
}

void LevelUpView::Show() {
    View::Show();
    OnLevelChange();
}

Shared<LevelUpConfig> LevelUpView::RowOfLevel() {
    return Tables().configLevelUp()->GetConfigByLevel(toByte(User().level));
}

void LevelUpView::OnLevelChange() {
    const Shared<LevelUpConfig> row = RowOfLevel();
    // Level 1 is where the player starts and gets no show. Without a row curLevel stays as it was,
    // so the next Show tries again.
    if (PlayerLevel == 1 || PlayerLevel == curLevel || !row) return;
    curLevel = User().level;
    Grant(*row);  // now: the popup may be closed before its show begins
    backAll->setActiveOfAll(true);
    start(ShowMeDelay());
    DailyQuestManager::Counter(DailyQuestType::UpRank, curLevel);
    AchievementV2Manager::UpdateCounter(Achievement2Type::ReachRank, curLevel);
    AchievementV2Manager::CheckUnlock(Achievement2UnlockCond::Rank, curLevel, 0);
}

void LevelUpView::Grant(const LevelUpConfig& row) {
    // The exchange stores the level and returns the former one. At level 7 the first call finds 0
    // and pays; the second finds 7 and returns, which lets ShowMe call this again after
    // OnLevelChange.
    if (std::exchange(levelCheck, User().level) == User().level) return;
    QSystem& system = *QSystem::instance();
    if (row.gameMoney > 0) system.money.AddGameMoney(row.gameMoney, TradeFeature::LevelUp);
    if (row.payMoney > 0) system.money.AddPayMoney(row.payMoney, TradeFeature::LevelUp);
    if (row.boostNum > 0) QSystem::AddBoostItems(row.boostID, row.boostNum, false);
    system.SaveGameLocal();
}

Routine LevelUpView::ShowMeDelay() {
    co_await seconds(timeDelay);
    CheckNewItem();
    ShowMe();
}

void LevelUpView::CheckNewItem() {
    Promoted& promoted = sessionState<Promoted>();
    // One index walks both lists, and 0 stands for nothing to promote. With a single gun 12 and no
    // achievement, the first show sets idGun to 12. The second finds neither, empties the lists
    // and puts the index back to -1, so that promotions added later begin at the front again.
    ++indexShow;
    idGun = indexShow < promoted.listIDGun.size() ? promoted.listIDGun[indexShow] : 0;
    idAch = indexShow < promoted.listIDAch.size() ? promoted.listIDAch[indexShow] : 0;
    if (idGun != 0 || idAch != 0) return;
    promoted = {};
    indexShow = -1;
}

void LevelUpView::ShowMe() {
    const Shared<LevelUpConfig> row = RowOfLevel();
    if (!row) return;
    numlb1->setText(std::to_string(row->gameMoney));
    numlb2->setText(std::to_string(row->payMoney));
    numlb3->setText(std::to_string(row->boostNum));
    if (!row->iconName.empty()) GUIManager::GetCDNImage(picsp3, "AllUI1", row->iconName, true);
    Grant(*row);
    rankControl->ShowRank(User().level);
    TweenRankIcon();
    TweenBulet();
    TweenReward();
    TweenRankupBg();
    // Off while the popup is up; OnCloseClick turns it on again.
    ControlMapHelper::ToggleCashEffect(false);
    after(this, seconds(1), [] { PlayerAutoPlay::CheckNewAction(); });
}

// --- The show. All numbers but scales are seconds ---------------------------------------------------------

/// It falls onto the screen, and later makes room for the rewards.
void LevelUpView::TweenRankIcon() {
    // The badge shrinks from 10 to 1 between 0.5 and 1.5, rests, and from 3 to 4 shrinks on to 0.2
    // while it moves to finalRankPos.
    constexpr float kFirstScale = 10, kLastScale = 0.2f, kComesAt = 0.5f, kLeavesAt = 3;
    const Handle<SceneObject> badge = rankControl->object();
    rankControlCanvas->alpha = 0;
    badge->setLocalScale(Vector3::one() * kFirstScale);
    tweenAlpha(rankControlCanvas, 1, 1).delay(kComesAt);
    tweenScale(badge, 1, 1).delay(kComesAt);
    tweenScale(badge, kLastScale, 1).delay(kLeavesAt);
    tweenPosition(badge, finalRankPos->position(), 1).delay(kLeavesAt);
}

void LevelUpView::TweenBulet() {
    constexpr float kBetween = 0.1f, kMostExtra = 0.2f;
    // Hole 3 comes between 0.3 and 0.5. The random part can be longer than the step of 0.1, so
    // neighbours may swap their order.
    for (int i = 0; i < holes.size(); ++i)
        holes[i]->Show(float(i) * kBetween + sharedRandom().range(0.0f, kMostExtra));
}

void LevelUpView::TweenReward() {
    // Starts a quarter of a second after the badge begins to leave and arrives at 3.75, while the
    // badge still moves until 4.
    constexpr float kComesAt = 3.25f, kTakes = 0.5f;
    tweenPosition(rewardsAllOB, rewardFinalPos->position(), kTakes).delay(kComesAt);
}

void LevelUpView::TweenRankupBg() {
    constexpr float kWidest = 1.5f, kPulse = 0.5f;
    for (const Handle<Image>& stripe : rankupBg) {
        const Handle<SceneObject> shape = stripe->object();
        // The pulse below has no end, so one from an earlier show could still be running and would
        // work against the new one.
        tweensOf(shape).stop();
        tweenScale(shape, {kWidest, kSame, kSame}, kPulse)
            .from(Vector3::one())
            .delay(kPulse)
            .loops(-1, Loop::BackAndForth);
    }
}

// Five places serve all three counts: 3 - count + 2 * i gives place 2 for one object, 1 and 3 for
// two, and 0, 2 and 4 for three. A count above 3 would start below 0, so callers must not pass
// more.
void LevelUpView::LineUp(int count, const List<Handle<SceneObject>>& objects, bool isAcross) {
    constexpr int kMost = 3;
    for (int i = 0; i < objects.size(); ++i) {
        // Surplus objects are scaled to nothing and not switched off, so a later call with a
        // higher count brings them back by scale alone.
        objects[i]->setLocalScale(i < count ? Vector3::one() : Vector3());
        if (i >= count) continue;
        Vector3 position = objects[i]->localPosition();
        (isAcross ? position.x : position.y) = (isAcross ? posShowRe : posShowInfo)[kMost - count + 2 * i];
        objects[i]->setLocalPosition(position);
    }
}

// --- Closing ----------------------------------------------------------------------------------------------

void LevelUpView::OnCloseClick() {
    log::info("OnCloseClick ");
    // A show that is still waiting must not start after closing: with levelCheck cleared below,
    // its Grant would pay the same level again.
    stopRoutines();
    levelCheck = 0;
    GUIManager::BackHandle(ViewLayerType::Topmost);
    ControlMapHelper::ToggleCashEffect(true);
}

void LevelUpView::OnShopClick() {
    // Closing does not touch idGun, so the lines below can still use it.
    OnCloseClick();
    GuiManager::ShowWeaponShop(idGun, false);
    TrackingManager::RecommendationFollowed("BuyWeapon", std::to_string(idGun), "UnlockWeaponUI");
}

DESCRIBE(LevelUpView, View) {
    FIELDS(backAll, rewardsAllOB, numlb1, numlb2, numlb3, picsp3, holes, rankControl, rankControlCanvas);
    FIELDS(finalRankPos, rewardFinalPos, rankupBg, posShowRe, posShowInfo, timeDelay);
    OPERATIONS(OnCloseClick, OnShopClick);
}

}  // namespace QProject
