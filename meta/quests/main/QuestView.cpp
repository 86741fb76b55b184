/*
 * Runs a quest screen made of the player's rank, its skulls and a row of tabs. PreRender sets
 * things up once and subscribes to changes of the skull count, while ShowQuest refreshes the
 * contents at each opening. A change of the count reaches UpdateNumSkullDelay, which moves the bar
 * and then calls CheckLevelUp, and that starts the flight of skulls when a new rank is due. The
 * values of QuestViewSubTab index both tab lists, and cacheOpenTab keeps the tab opened last.
 */
#include "meta/quests/main/QuestView.h"

#include <algorithm>
#include <utility>

#include "config/ConfigManager.h"
#include "config/offers/ConfigBasicGamePack.h"
#include "config/progression/ConfigLevelUp.h"
#include "core/definitions/GameState.h"
#include "core/system/ChangeEvents.h"
#include "core/system/FeatureState.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "core/texts/Capitals.h"
#include "core/util/QUtil.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "data/economy/Properties.h"
#include "engine/base/Format.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/tween/Tween.h"
#include "engine/ui/UiTweens.h"
#include "flow/map/ControlMapHelper.h"
#include "meta/quests/DailyQuestManager.h"
#include "meta/quests/main/QuestItem.h"
#include "meta/quests/main/UnlockNotices.h"
#include "meta/quests/tasks/DailyLoginPanel.h"
#include "meta/quests/tasks/DailyTaskEventPanel.h"
#include "meta/quests/tasks/EventTasks.h"
#include "services/analytics/TrackingManager.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

namespace {

/// What helps with a kind of quest: a picture with its title, or a hint.
struct QuestTip {
    QuestType type;
    const char* text;
    // Null makes the text a hint shown in full; otherwise the text is the title above the picture.
    const char* picture = nullptr;
};

// Searched from the top by InitInfoTip. A kind that isn't listed has no tip, and its cell then
// hides its tipGO.
constexpr QuestTip kQuestTips[] = {
    {QuestType::KillingFree_Boss_Grenades, "Rocky The Boss", "ROCKY"},
    {QuestType::BossKiller, "Rocky The Boss", "ROCKY"},
    {QuestType::KillRovivuByDrumExplosed, "Barrel", "fueltank"},
    {QuestType::KillRovivuConcByDrumExplosed, "Barrel", "fueltank"},
    {QuestType::FreezeRovivu, "Nitro tank", "nitrotank"},
    {QuestType::FreezeRovivuConc, "Nitro tank", "nitrotank"},
    {QuestType::MultiKillCount,
     "Kill 2 or more zombies at the same time. Tip: use shotgun, magnum with boost or use grenade."},
    {QuestType::WinWithXXBullet, "After using gun, throw grenade to kill all remaining zombies"},
    {QuestType::ShotOffHat, "Shoot the hat off before killing them"},
    {QuestType::ShotOffShield, "Don't use Magnum, it can pierce through shields"},
    {QuestType::FreeGold, "FreeGold"},
};

}  // namespace

void OnOffComponent::SetActive(bool isOn) {
    for (const Handle<Graphic>& graphic : graphics) graphic->color = isOn ? activeColor : deactiveColor;
}

// --- Opening and closing ----------------------------------------------------------------------------------

void QuestView::created() {
    View::created();
    // A payment in one cell refreshes the reward shown in all of them.
    for (const Handle<QuestItem>& cell : questItems) cell->OnUpdate.add(this, &QuestView::OnQuestUpdate);
}

void QuestView::PreRender() {
    // The exchange returns the old value, so only the first call passes; a second one would
    // subscribe to the skull changes twice.
    if (std::exchange(isPrepared, true)) return;
    ControlMapHelper::InitIcon(User().level);
    QSystem::instance()->changes.CurrSkullChange.add(this, &QuestView::UpdateNumSkullDelay);
    dailytask->Init();
    eventtask->Init();
    UpdateTitleEventQuest();
    // Until a tab has been opened cacheOpenTab is None, which closes all pages and gives the tabs
    // their inactive colour.
    SetEnableTab(cacheOpenTab, false);
}

void QuestView::ShowQuest(QuestViewSubTab tab) {
    View::Show();
    Enter();
    UpdateDailyQuestNotify();
    goCheatRank->setActive(QSystem::instance()->state.isUseCheat);
    inputCheat->setActive(QSystem::instance()->state.isUseCheat);
    _LoadItem();
    RefreshInfo(User().level);
    PlayIntro();
    // None and LoginAttendance lead to the main tab as well. The login page needs its items shown
    // first, which LoginAttendanceClick does.
    OpenTab(tab == QuestViewSubTab::Daily || tab == QuestViewSubTab::Event ? tab : QuestViewSubTab::Main);
    DailyQuestShow();
    RefreshTabAttendance();
    // StartLevelUp needs only the places of these two, and it activates the copies it makes.
    step3Back1->setActive(false);
    step3Icon1->setActive(false);
}

void QuestView::OnBtnExitClick() {
    Leave([this] { Hide(false); });
}

void QuestView::Hide(bool goesToEvent) {
    // On the way to the event only the map's sub-state is set here; isShowRate and the view itself
    // are left as they are.
    if (goesToEvent) return QSystem::instance()->SetSubMapState(SubMapState::MAP_STATE_EVENT);
    LeaveSubMapState();
    QSystem::instance()->features.isShowRate = false;
    View::Hide();
}

// --- Tabs -------------------------------------------------------------------------------------------------

void QuestView::SetEnableTab(QuestViewSubTab tab, bool value) {
    // None stands for all tabs and applies the value to each. For a single tab the value affects
    // only the colour: with Daily, page 1 is shown and the others are hidden whether it is true or
    // false. goQuestTabsContent must be at least as long as goQuestTabs, as one index serves both.
    const bool isAll = tab == QuestViewSubTab::None;
    for (int i = 0; i < goQuestTabs.size(); ++i) {
        goQuestTabsContent[i]->setActive(isAll ? value : i == int(tab));
        // A tab without this component simply keeps its colours.
        if (const auto colors = goQuestTabs[i]->component<OnOffComponent>())
            colors->SetActive(value && (isAll || i == int(tab)));
    }
    // None is not remembered, so closing everything keeps the last tab.
    if (!isAll) cacheOpenTab = tab;
}

void QuestView::OpenTab(QuestViewSubTab tab) {
    SetEnableTab(tab, true);
    // A rank that is due gets its flight when the main tab opens, not only when the skull count
    // changes.
    if (tab == QuestViewSubTab::Main) CheckLevelUp();
    if (tab != QuestViewSubTab::Daily) return;
    dailytask->Show();
    UpdateDailyQuestNotify();
}

void QuestView::QuestClick() {
    OpenTab(QuestViewSubTab::Main);
    TrackingManager::LogFBUIQuestClick("QuestArea", true);
}

void QuestView::DailyClick() {
    OpenTab(QuestViewSubTab::Daily);
    TrackingManager::LogFBUIQuestClick("QuestArea", false);
}

void QuestView::EventClick() {
    OpenTab(QuestViewSubTab::Event);
    TrackingManager::LogFBUIQuestClick("EventArea", false);
}

void QuestView::LoginAttendanceClick() {
    // The items are prepared before their page becomes visible.
    dailyBonusGui->ShowItems();
    OpenTab(QuestViewSubTab::LoginAttendance);
}

void QuestView::SetActiveGroupBtn(QuestViewSubTab tab, bool isShown) {
    // None is -1 and can't index the list.
    if (tab == QuestViewSubTab::None) return;
    goQuestTabs[int(tab)]->setActive(isShown);
    if (tab == QuestViewSubTab::Daily) lbNotify_Daily->object().setActive(isShown);
    if (tab == QuestViewSubTab::Event) lbNotify_Event->object().setActive(isShown);
}

void QuestView::DailyQuestShow() {
    SetActiveGroupBtn(QuestViewSubTab::Daily, User().level >= 1);
}

void QuestView::RefreshTabAttendance() {
    constexpr float kFourth = 560, kThird = 400, kHeight = 219.5f;
    // The login tab closes the gap: x 560 as the fourth tab, 400 as the third when the event tab
    // is hidden. SetActiveGroupBtn doesn't move it, so this has to be called after the event tab
    // is shown or hidden.
    const bool hasEvent = goQuestTabs[int(QuestViewSubTab::Event)]->isActiveSelf();
    goQuestTabs[int(QuestViewSubTab::LoginAttendance)]->setLocalPosition(
        {hasEvent ? kFourth : kThird, kHeight, 0});
}

void QuestView::UpdateDailyQuestNotify() {
    const int waiting = DailyQuestManager::CountFinishedQuestButNotClaimed();
    // Nothing waiting gives an empty label instead of a zero.
    lbNotify_Daily->setText(waiting < 1 ? "" : toText(waiting));
}

void QuestView::UpdateTitleEventQuest() {
    constexpr int kTextEvent = 100007;
    lblTabEvent->setText(QUtil::GetString(kTextEvent));
}

// --- Main quests ------------------------------------------------------------------------------------------

bool QuestView::_LoadItem() {
    if (!RankRow()) return false;
    const List<int>& shown = User().mainQuestDisplay;
    // With two quests and three cells, the third cell is hidden; quests beyond the number of cells
    // are not shown.
    for (int i = 0; i < questItems.size(); ++i) {
        QuestItem& cell = *questItems[i];
        cell.object().setActive(i < shown.size());
        if (i >= shown.size()) continue;
        // Clears a shorter delay that was set but not used by a slide.
        cell.useDelay = QuestItem::OutTimeDelay1;
        cell.ItemQShow(shown[i], this);
        cell.OnShowTip = [this](const QuestRecord& quest) { ShowTip(quest); };
        cell.OnHideTip = [this] { HideTip(); };
    }
    return true;
}

void QuestView::OnQuestUpdate() {
    for (const Handle<QuestItem>& cell : questItems) cell->ItemQuestUpdateReward();
}

// Fills the tip panel without opening it. The cells also call this on refresh to learn whether
// they have a tip, so the panel may hold another quest's text, and ShowTip has to fill it again.
// FreezeRovivu gives the title "NITRO TANK" with a picture and no text; ShotOffHat gives "HINT"
// with its sentence and no picture.
bool QuestView::InitInfoTip(const QuestRecord& quest) {
    const QuestTip* tip = std::ranges::find(kQuestTips, QuestType(quest.questType), &QuestTip::type);
    if (tip == std::end(kQuestTips)) return false;
    lbNameZBTip->setText(toUpper(tip->picture ? tip->text : "Hint"));
    lbTip->setText(tip->picture ? "" : tip->text);
    spPic->object().setLocalScale(tip->picture ? Vector3::one() : Vector3());
    if (tip->picture) GUIManager::GetCDNImage(spPic, "AtlasRovivus", tip->picture, false);
    return true;
}

void QuestView::ShowTip(const QuestRecord& quest) {
    if (InitInfoTip(quest)) tipGO->setActive(true);
}

// --- The rank ---------------------------------------------------------------------------------------------

void QuestView::RefreshInfo(int level) {
    ShowRank(level);
    lbNumRank->setText(toText(level));
    goLockNextRank->setActive(!RankRow(1));
    HideTip();
    CurrSkullChange();
    ShowUnlocks(level);

    const auto ranks = Tables().configLevelUp();
    const auto next = ranks->GetConfigByLevel(std::uint8_t(level + 1));
    // Levels past the table's maximum get a number after the name. With a maximum of 50, level 49
    // shows the name for 50 alone, and level 50 looks up 51 and appends 1. The lookup takes a
    // byte, so level + 1 must not exceed 255.
    const int beyond = level + 1 - ranks->maxLevelConfig();
    lbNameRank->setText(!next ? "" : Capitals(next->idNameRank) + (beyond > 0 ? toText(beyond) : ""));
}

void QuestView::ShowUnlocks(int level) {
    const Unlocks unlocks = UnlocksAfter(level);
    indexRewardControl = 0;
    // Hands out the slots in order, counting in indexRewardControl. Gun, armor, boost, gold and
    // cash may all come at once, so the template needs a slot for each that can occur together.
    // With only a gun and gold, slots 0 and 1 are filled, the counter ends at 2, and the loop
    // below hides the rest.
    const auto next = [this] { return listQuestUnlockItem[indexRewardControl++]; };
    if (!unlocks.gun.empty()) next()->ShowGun(unlocks.gun);
    if (unlocks.armor) next()->ShowpArmor();
    if (unlocks.HasBoost()) {
        const auto pack = Tables().configBasicGamePack()->GetConfigByTypeA(unlocks.gifts->boostID);
        next()->ShowBoost(unlocks.gifts->iconName, unlocks.gifts->boostNum,
                          pack ? QUtil::GetString(pack->idText) : "unlock");
    }
    if (unlocks.Gold() != 0) next()->ShowpMoney("Icon_Gold3", unlocks.Gold());
    if (unlocks.Cash() != 0) next()->ShowpMoney("Icon_Money3", unlocks.Cash());
    for (int i = 0; i < listQuestUnlockItem.size(); ++i)
        listQuestUnlockItem[i]->object().setActive(i < indexRewardControl);
    ShowUnlockArmor();
}

float QuestView::SkullShare() {
    const Shared<QuestMissionRecord> rank = RankRow();
    // Without a rank row, or with one that asks for no skulls, the share is 0, which also avoids a
    // division by zero. Otherwise 5 skulls of 10 give 0.5.
    return rank && rank->numberOfSkull > 0 ? float(User().currSkull) / float(rank->numberOfSkull) : 0;
}

void QuestView::CurrSkullChange() {
    // The count belongs to the player's own level, so nothing is drawn while the screen shows
    // another one.
    if (curLevelShow != User().level || !RankRow()) return;
    lbNumNeed->setText(format("{0}/{1}", User().currSkull, int(RankRow()->numberOfSkull)));
    progressBarSkull->setValue(SkullShare());
    ControlMapHelper::UpdateLevelProgessBar(SkullShare());
}

void QuestView::UpdateNumSkullDelay() {
    constexpr float kSeconds = 0.5f;
    // The rank is checked only when the tween has ended, one second after the change.
    tweenBar(progressBarSkull, SkullShare(), kSeconds).delay(kSeconds).onComplete([this] { CheckLevelUp(); });
    if (curLevelShow != User().level) RefreshInfo(User().level);  // the skulls went for a new rank
    CurrSkullChange();
}

void QuestView::CheckLevelUp() {
    // Without a row for the next level no flight starts, however many skulls there are.
    const auto next = Tables().configLevelUp()->GetConfigByLevel(std::uint8_t(User().levelQuestMission + 1));
    if (next && QSystem::instance()->properties.CanLevelUp()) StartLevelUp();
}

/// The first skull waits longest, and brings the rank.
void QuestView::StartLevelUp() {
    // Copies are known by the name they get below, so those left from an earlier flight are
    // removed before new ones are made.
    constexpr float kBetween = 0.125f, kFlight = 0.25f, kLastSize = 0.5f;
    constexpr const char* kCopy = "Icon1(Clone)";
    while (const Handle<SceneObject> old = step3->find(kCopy)) destroy(old);
    // A rank of 45 skulls sends 30 copies, one of 12 sends 12.
    const int count = std::min<int>(RankRow()->numberOfSkull, MAX_SKULL_ANIM_NUM);
    for (int i = 0; i < count; ++i) {
        const Handle<SceneObject> skull = world().copy(step3Icon1, step3);
        skull->setName(kCopy);
        skull->setLocalPlace(step3Icon1->localPosition(), {}, Vector3::one());
        skull->setActive(true);
        // The skull made last leaves first. With 30 of them, number 29 starts after 0.125 seconds
        // and number 0 after 3.75, landing at 4.
        const float delay = float(count - i) * kBetween;
        tweenScale(skull, kLastSize, kFlight).delay(delay);
        // True goes only with number 0, the last to land, so the final step comes once and after
        // all the others.
        tweenLocalPosition(skull, step3Back1->localPosition(), kFlight)
            .delay(delay)
            .onComplete([this, skull, i] { DestroyIcon1(skull, i == 0); });
    }
}

DESCRIBE(OnOffComponent, Component) {
    FIELDS(graphics, activeColor, deactiveColor);
}

DESCRIBE(QuestView, QuestScreen) {
    FIELDS(goQuestTabs, goQuestTabsContent, lblTabEvent, lbNotify_Daily, lbNotify_Event, questItems,
           dailytask, eventtask, dailyBonusGui, lbNumRank, lbNameRank, lbNumNeed, progressBarSkull,
           goLockNextRank);
    FIELDS(listQuestUnlockItem, step3, step3Icon1, step3Back1, goCheatRank, inputCheat, tipGO, lbNameZBTip,
           lbTip, spPic);
    OPERATIONS(QuestClick, DailyClick, EventClick, LoginAttendanceClick, OnBtnExitClick, HideTip,
               CheckLevelUp);
}

}  // namespace QProject
