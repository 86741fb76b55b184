/*
 * Builds the quest screens and widgets over made-up progress. playDailyQuests writes that progress
 * into User() first; an open function then shows a screen through GUIManager, copies prefabs
 * itself or takes the map as it stands, and returns the object to look at. The close function has
 * to match the way of opening: back through GUIManager, by the name of the sheet, or data alone
 * for the map. User() and the sheet's name are shared, so one exhibit must be closed before the
 * next is opened.
 */
#include "app/QuestExhibits.h"

#include "core/util/QUtil.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/assets/Assets.h"
#include "engine/object/World.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Canvas.h"
#include "flow/map/ControlMapHelper.h"
#include "flow/map/ControlMapView.h"
#include "flow/unlock/QuestFlow.h"
#include "meta/gifts/DailyBonusManager.h"
#include "meta/quests/DailyQuestManager.h"
#include "meta/quests/QNofitication.h"
#include "meta/quests/QuestManager.h"
#include "meta/quests/main/GuiQuestItem.h"
#include "meta/quests/main/GuiQuestItemSimple.h"
#include "meta/quests/main/QuestView.h"
#include "meta/quests/main/SkullLevel.h"
#include "meta/quests/main/UnlockNotices.h"
#include "meta/quests/screen/QuestInfoView.h"
#include "ui/navigation/GUIManager.h"

using namespace QProject;

namespace {

constexpr const char* kQuestSheet = "QuestSheet";

/// So many are finished, two of them claimed; the others are on their way.
void playDailyQuests(int finished) {
    // Init comes before the loops, which change the quests that are in the list at that moment.
    // The close functions call it again to end the made-up progress.
    DailyQuestManager::Init(true);
    int place = 0;
    for (const Shared<DailyQuestData>& quest : User().dailyQuestData()) {
        quest->curCounter = place < finished ? quest->counterObjective : quest->counterObjective / 2;
        // The status falls with the place and stops at 1: with five finished, the places 0 to 4
        // get 3, 2, 1, 1, 1. Quests after those keep the status they had.
        if (place < finished) quest->status = DailyQuestStatus(std::max(3 - place, 1));
        ++place;
    }
    for (const auto& quest : User().mainQuestList.values()) quest->SetObjCounter(quest->GetGoalCounter() / 2);
    User().currSkull = 1;
}

// Progress and the prize flag are set before ShowView, so the screen finds them when it opens.
// What is returned is the parent of the object that carries QuestInfoView.
Handle<SceneObject> openDailyQuests(int finished, bool isPrizeTaken) {
    playDailyQuests(finished);
    User().dailyQuestClaimedBigReward() = isPrizeTaken;
    GUIManager::ShowView("Screen_DailyQuestView");
    return QuestInfoView::Instance()->object().parent();
}

Handle<SceneObject> openLoginGifts() {
    constexpr int kDaysBefore = 4;
    constexpr float kAfterItsStart = 0.1f;
    User().countLastDayGift =
        QUtil::GetNumberOfDayFromMilestoneFMaster(DailyBonusManager::Instance().realDateTime);
    // Puts the first gift four days before the present one: if today is day 100, the first was on
    // day 96. Both numbers must be set before the screen opens.
    User().dayFirstGetGift = User().countLastDayGift - kDaysBefore;
    const Handle<SceneObject> screen = openDailyQuests(3, false);
    // The click is put off a little, until the new screen has had time to start. The timer hangs
    // on the screen itself.
    callAfter(screen, kAfterItsStart, [] { QuestInfoView::Instance()->LoginAttendanceClick(); });
    return screen;
}

void closeDailyQuests() {
    GUIManager::BackHandle(ViewLayerType::Main);
    DailyQuestManager::Init(true);
}

/// With its red dot and its countdown.
Handle<SceneObject> openQuestPoint() {
    playDailyQuests(5);
    QuestFlow::FirstShow = false;
    User().dailyQuestClaimedBigReward() = true;
    // Takes the mission that unlocks quests as the highest one won, so the id follows the map's
    // own table. No screen is opened here: the point is part of the map, and closeQuestPoint has
    // just data to set back.
    User().HighestMissionWonId() = ControlMapHelper::GetMissionUnlockByFunctionName("Quest");
    return ControlMapView::instance()->object();
}

void closeQuestPoint() {
    User().HighestMissionWonId() = 0;
    DailyQuestManager::Init(true);
}

Handle<SceneObject> openQuestView(QuestViewSubTab tab) {
    playDailyQuests(4);
    const Handle<SceneObject> screen = world().copy(load<SceneObject>("Prefab/UI/Quest/QuestView"));
    // The copy gets the sheet's name because closeQuestSheet has no handle and looks it up by that
    // name.
    screen->setName(kQuestSheet);
    screen->component<QuestView>()->ShowQuest(tab);
    // The login tab needs this click in addition to ShowQuest; the other tabs do without it.
    if (tab == QuestViewSubTab::LoginAttendance) screen->component<QuestView>()->LoginAttendanceClick();
    return screen;
}

void closeQuestSheet() {
    const Handle<SceneObject> sheet = world().find(kQuestSheet);
    // Serves two kinds of sheet. A copied QuestView is hidden before it is destroyed, while the
    // sheet of openQuestWidgets has no such component and goes straight to destroy.
    if (const Handle<QuestView> screen = sheet->component<QuestView>()) screen->Hide(false);
    destroy(sheet);
    DailyQuestManager::Init(true);
}

Handle<SceneObject> openQuestWidgets() {
    playDailyQuests(0);
    const Handle<SceneObject> sheet = create(kQuestSheet);
    sheet->add<Canvas>()->order = 700;  // over the map
    const Handle<Image> back = create("Back", sheet)->add<Image>();
    back->shape = "screen";
    back->box().stretch();
    const auto put = [&](std::string name, Vector2 place) {
        // The name is taken by value, so the folder can be put in front of it in place:
        // "QuestNotice" becomes "Prefab/UI/Quest/QuestNotice".
        const auto made = world().copy(load<SceneObject>(name.insert(0, "Prefab/UI/Quest/")), sheet);
        made->box()->setAnchor(Anchor::Middle, place);
        return made;
    };
    // The two quest items below read entries 0 and 1, so the list must hold at least two quests.
    const List<int>& shown = User().mainQuestDisplay;
    put("GuiQuestItem", {-350, 150})->component<GuiQuestItem>()->RefreshInfo(shown[0]);
    put("GuiQuestItemSimple", {350, 150})->component<GuiQuestItemSimple>()->SetInfo(shown[1]);
    put("UnlockItemControl", {-500, -150})->component<UnlockItemControl>()->ShowpArmor();
    put("UnlockItemControl", {-200, -150})->component<UnlockItemControl>()->ShowBoost("Rank2", 3, "Badge");

    const Handle<SkullLevel> skulls = create("Skulls", sheet)->add<SkullLevel>();
    skulls->object().setLocalPosition({150, -150, 0});
    // This one is made in code and not from a prefab, so its count and spacing are set here,
    // before Init. Show(4) then follows with four of the six.
    skulls->maxLevel = 6;
    skulls->distance = 72;
    skulls->Init();
    skulls->Show(4);

    const Handle<QNofitication> notice = put("QuestNotice", {})->component<QNofitication>();
    notice->lbTitle->setText("Quest finished");
    notice->lbCaption->setText("WIN 2 BATTLES");
    notice->MoveIn();
    return sheet;
}

}  // namespace

std::vector<WidgetExhibit> questExhibits() {
    using enum QuestViewSubTab;
    return {{"DailyQuests", [] { return openDailyQuests(5, false); }, closeDailyQuests},
            {"DailyQuestsPrizeTaken", [] { return openDailyQuests(7, true); }, closeDailyQuests},
            {"DailyQuestsLoginGifts", openLoginGifts, closeDailyQuests},
            {"QuestViewMain", [] { return openQuestView(Main); }, closeQuestSheet},
            {"QuestViewDaily", [] { return openQuestView(Daily); }, closeQuestSheet},
            {"QuestViewLogin", [] { return openQuestView(LoginAttendance); }, closeQuestSheet},
            {"QuestPoint", openQuestPoint, closeQuestPoint},
            {"QuestWidgets", openQuestWidgets, closeQuestSheet}};
}
