#pragma once

#include <cstdint>

#include "engine/ui/ScrollView.h"
#include "meta/quests/screen/QuestScreen.h"

namespace QProject {

class DailyBonusGui;
class DailyQuestPanel;
class NotificationDot;
class TutorialHand;

enum class QuestSubTab : std::int32_t { Daily, LoginAttendance, Main, Event };

/// The quest screen of the world map: the daily quests, and the gifts of the login days. Its tabs for main
/// and event quests have nothing to show, so it opens on the daily ones.
class QuestInfoView : public QuestScreen {
public:
    static Handle<QuestInfoView> Instance();  ///< none before the screen was shown

    // Set in the template. Tabs and their marks are in the order of QuestSubTab.
    List<Handle<SceneObject>> goQuestTabs, lst_ImgSelected;
    List<Handle<NotificationDot>> notiDot;                ///< of the daily tab, the big reward and the pass
    Handle<SceneObject> _goTabs, _goShortTimeEventQuest;  ///< the second stands for the first in the event
    Handle<SceneObject> goDailyPanel, dailyQuestReward, dailyQuestTemp;
    Handle<DailyQuestPanel> dailytask;
    Handle<ScrollView> DailyTaskPanel;
    Handle<DailyBonusGui> dailyBonusGui;
    Handle<SceneObject> gridContainer;  ///< for cells of main quests
    List<Handle<SceneObject>> cutoffGo;
    float progressBarDur = 1;  ///< seconds of the skull bar; 0: those of its tween

    void ShowQuest(QuestSubTab tab);
    bool IsDailyQuestActive() const { return goQuestTabs.first()->isActive(); }
    void SetActiveGroupBtn(QuestSubTab tab, bool isShown);
    Handle<QProject::TutorialHand> TutorialHand();  ///< made on first use

    // The buttons.
    void DailyClick();
    void LoginAttendanceClick();
    void QuestClick();
    void EventClick();
    void OnBtnExitClick();

    // For the main quests.
    void UpdateNumSkull() { CurrSkullChange(); }
    void QuestPanelUpdateReward();
    void GuiSkipQuest_OnClosed(int questId);
    void AutoHideSlider();  ///< an empty bar shows no stub of its filling

    void Show() override;
    void Hide() override;
    void created() override;

private:
    struct Run {
        Handle<QuestInfoView> instance;
        bool warningInternet = false;  ///< was given
    };

    void SetEnableTab(QuestSubTab tab, bool isOn);
    void DailyClickDetail();
    void QuestClickDetail();
    void EventClickDetail();
    void ShowPages(bool daily, bool attendance);
    static void WarnWithoutNetwork();
    bool _LoadItem();
    void RefreshInfo(int level);
    void CurrSkullChange();
    void UpdateNumSkullDelay();

    Handle<QProject::TutorialHand> tutorialHand;
};

}  // namespace QProject
