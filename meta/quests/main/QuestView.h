#pragma once

#include <cstdint>

#include "core/Game.h"
#include "engine/object/Component.h"
#include "engine/ui/Bar.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "meta/quests/screen/QuestScreen.h"

namespace QProject {

class DailyLoginPanel;
class DailyTaskEventPanel;
class EventTaskPanel;
class QuestItem;
class QuestUnlockItem;
struct QuestRecord;

enum class QuestViewSubTab : std::int32_t { None = -1, Main, Daily, Event, LoginAttendance };

/// Colours a tab by whether it is open.
class OnOffComponent : public Component {
public:
    List<Handle<Graphic>> graphics;
    Color activeColor, deactiveColor;

    void SetActive(bool isOn);
};

/// The newer quest screen, which nothing opens yet: the player's rank with its skulls and next unlocks, and
/// tabs for main, daily and event quests and the login days.
class QuestView : public QuestScreen {
public:
    static constexpr int MAX_SKULL_ANIM_NUM = 30;  ///< that fly at a new rank

    // Set in the template. Tabs and pages are in the order of QuestViewSubTab.
    List<Handle<SceneObject>> goQuestTabs, goQuestTabsContent;
    Handle<Label> lblTabEvent, lbNotify_Daily, lbNotify_Event;
    List<Handle<QuestItem>> questItems;
    Handle<DailyTaskEventPanel> dailytask;
    Handle<EventTaskPanel> eventtask;
    Handle<DailyLoginPanel> dailyBonusGui;
    // The rank.
    Handle<Label> lbNumRank, lbNameRank, lbNumNeed;
    Handle<ProgressBar> progressBarSkull;
    Handle<SceneObject> goLockNextRank;  ///< there is none
    List<Handle<QuestUnlockItem>> listQuestUnlockItem;
    Handle<SceneObject> step3, step3Icon1,
        step3Back1;  ///< below the first, copies of the second fly to the third
    Handle<SceneObject> goCheatRank, inputCheat;
    // The tip to a main quest.
    Handle<SceneObject> tipGO;
    Handle<Label> lbNameZBTip, lbTip;
    Handle<Image> spPic;

    void ShowQuest(QuestViewSubTab tab);
    void Hide(bool goesToEvent);
    using View::Hide;
    void OnBtnExitClick();

    // --- Tabs ---------------------------------------------------------------------------------------------

    void QuestClick();
    void DailyClick();
    void EventClick();
    void LoginAttendanceClick();
    void SetEnableTab(QuestViewSubTab tab, bool value);
    void SetActiveGroupBtn(QuestViewSubTab tab, bool isShown);
    void SetActiveBtnBack(bool isShown) { btnBackGO->setActiveOfAll(isShown); }
    void DailyQuestShow();  ///< its tab, from the first level on
    void RefreshTabAttendance();
    void UpdateDailyQuestNotify();
    void UpdateTitleEventQuest();
    bool IsDailyQuestActive() const { return goQuestTabs[int(QuestViewSubTab::Daily)]->isActiveSelf(); }

    // --- Main quests and the rank -------------------------------------------------------------------------

    bool _LoadItem();  ///< false for a rank without quests
    void OnQuestUpdate();
    void RefreshInfo(int level);
    void CurrSkullChange();
    void UpdateNumSkull() { CurrSkullChange(); }
    void UpdateNumSkullDelay();
    void CheckLevelUp();
    void StartLevelUp();

    bool InitInfoTip(const QuestRecord& quest);  ///< false for a quest without one
    void ShowTip(const QuestRecord& quest);
    void HideTip() { tipGO->setActive(false); }

    void PreRender() override;
    void created() override;

private:
    void OpenTab(QuestViewSubTab tab);
    void ShowUnlocks(int level);
    static float SkullShare();

    QuestViewSubTab cacheOpenTab = QuestViewSubTab::None;
    bool isPrepared = false;
};

}  // namespace QProject
