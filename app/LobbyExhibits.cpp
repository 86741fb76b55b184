/*
 * Makes exhibits of the lobby's popups and panels, in two ways. Mail, daily login and idle rewards
 * are opened by the GUIManager as in play and closed by going back. The others are templates
 * copied onto a sheet of their own above the map, filled by a small function, and removed together
 * with that sheet. Before a view shows, the player's data or the shared UI state is set so that it
 * has something to tell.
 */
#include "app/LobbyExhibits.h"

#include <vector>

#include "app/WidgetExhibits.h"
#include "config/ConfigManager.h"
#include "config/quests/ConfigQuest.h"
#include "core/definitions/GUNID.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/assets/Assets.h"
#include "engine/base/Date.h"
#include "engine/object/SceneObject.h"
#include "engine/object/World.h"
#include "engine/routine/Timers.h"
#include "engine/ui/Box.h"
#include "engine/ui/Canvas.h"
#include "meta/daily/DailyBonusGui.h"
#include "meta/gifts/DailyBonusManager.h"
#include "meta/inventory/GunStarItem.h"
#include "meta/lobby/LevelUpView.h"
#include "meta/lobby/PopupAFKRewards.h"
#include "meta/mail/MailBoxController.h"
#include "meta/mail/MailBoxItemUGUI.h"
#include "meta/mail/MailBoxView.h"
#include "meta/offers/ServerConfigManager.h"
#include "meta/settings/NotificationGuiEvent.h"
#include "net/functions/ServiceRecords.h"
#include "services/social/GuiFreeGoldFB.h"
#include "services/social/RemindLoginFB.h"
#include "tools/GuiPlayerSettingEvent.h"
#include "ui/framework/View.h"
#include "ui/framework/ViewManager.h"
#include "ui/navigation/GUIManager.h"
#include "ui/navigation/UIState.h"
#include "ui/navigation/View.h"
#include "ui/navigation/state/PopupConfirmReceiveGiftData.h"
#include "ui/navigation/state/PopupRewardReceivedData.h"

using namespace QProject;

namespace {

constexpr const char* kLobbySheet = "Lobby sheet";

Handle<SceneObject> putOnLobbySheet(const std::string& path) {
    const Handle<SceneObject> sheet = create(kLobbySheet);
    sheet->add<Canvas>()->order = 900;  // above the map
    const Handle<SceneObject> made = world().copy(load<SceneObject>(path), sheet);
    // Only a template with its own canvas is stretched over the sheet; a smaller part such as a
    // single item keeps its size.
    if (made->component<Canvas>()) made->box()->stretch();
    return made;
}

void removeLobbySheet() {
    // The opener returned the copy, not the sheet, so the sheet is found by name. The copy hangs
    // below it and goes with it.
    destroy(world().find(kLobbySheet));
}

/// A template of the lobby; `fill` gets its component of that class.
template <class Kind, class Fill>
WidgetExhibit lobbyPanel(const std::string& name, Fill fill, const std::string& folder = "Prefab/UI/Lobby/") {
    // Copies `fill`, the name and the folder, since the exhibit is opened only after this function
    // has returned.
    const auto open = [=] {
        const Handle<SceneObject> made = putOnLobbySheet(folder + name);
        // Inactive objects are searched as well, because a template may have its panel switched
        // off. The result is used unchecked, so the template must contain a component of this
        // class.
        fill(*made->componentBelow<Kind>(Include::Inactive));
        return made;
    };
    return {name, open, removeLobbySheet};
}

/// `prepare` fills the record that the view shows.
template <class Prepare>
WidgetExhibit lobbyView(const std::string& name, Prepare prepare) {
    return lobbyPanel<View>(name, [prepare](View& view) {
        const Shared<UIState> state = GUIManager::UIState();
        // The state is shared by all views, so it has to be filled before Show reads it.
        prepare(*state);
        view.Show();
    });
}

WidgetExhibit infoPage(const std::string& name, int page, const std::string& title) {
    WidgetExhibit exhibit =
        lobbyView("PopupInfo", [=](UIState& state) { state.UpdatePopupInfoData(page, title, {}); });
    // The name passed to lobbyView is also that of the template, so the addition comes only
    // afterwards. "Medals" gives the exhibit "PopupInfoMedals", which still loads "PopupInfo".
    exhibit.name += name;
    return exhibit;
}

Handle<SceneObject> openMail() {
    MailBoxController::FirstInitMailData();
    Timestamp yesterday = Timestamp::Now();
    // 30 hours are 108,000 seconds, more than a full day, so the mail never bears today's date.
    yesterday._seconds -= 30 * 3600;
    MailBoxController::PushToMailbox(MailBoxController::CreateMail(
        1, "curfew", "Readed", "Curfew at the docks", "Stay in the light.", "", {}, {}, yesterday, {}));
    GUIManager::ShowView("Screen_MailBoxView");
    const Handle<MailBoxView> box = MailBoxView::Instance();
    // Selecting needs a first entry in the view's list, so it waits two frames after opening. The
    // mail pushed above makes sure that there is one to list.
    after(box, frames(2), [box] { box->MailSelectChange(box->mailitems.first()); });
    return box->object().parent();
}

/// So many gifts were taken, the last one yesterday.
void beginStreak(int days) {
    // Both ends of the streak count. If today is day 100 and `days` is 6, the last gift was on day
    // 99 and the first on 94, which makes six days with today's still to take.
    User().countLastDayGift = DailyBonusManager::Instance().dayGetRealTime - 1;
    User().dayFirstGetGift = User().countLastDayGift + 1 - days;
}

Handle<SceneObject> openReceivedGift() {
    beginStreak(6);
    GUIManager::ShowView("Popup_DailyLoginView");
    const Handle<DailyBonusGui> dialog = DailyBonusGui::Instance();
    // The claim is a click on the open dialog, made two frames later, so the exhibit shows what
    // follows it and not the dialog as it opens.
    after(dialog, frames(2), [dialog] { dialog->BtnClaimClick(); });
    return dialog->object().parent();
}

Handle<SceneObject> openIdleRewards() {
    // The start is set 30 hours back, in server time, before the popup opens, so that rewards have
    // gathered by then.
    User().SetAFKStartTime(ServerConfigManager::lServerTime() - 30 * Span::kPerHour);
    GUIManager::ShowView("Popup_AFKRewardView");
    return PopupAFKRewards::instance()->object().parent();
}

void closeLobbyPopup() {
    // Fits only the exhibits opened through ShowView; those on the lobby sheet are taken away by
    // removeLobbySheet.
    GUIManager::BackHandle(ViewLayerType::Topmost);
}

/// Its show takes four seconds.
void showLevelUp(LevelUpView& view) {
    // The level must be set before UpdateLevelData, which brings the shared state up to date for
    // the view.
    User().level = 12;
    GUIManager::UIState()->UpdateLevelData();
    view.timeDelay = 0;
    view.Show();
    after(&view, frames(5), [&view] {
        // With the delay at zero the parts start moving at once, and five frames later the tweens
        // of each direct child are brought to their end. The picture then needn't wait for the
        // whole show.
        for (const Handle<SceneObject>& part : view.object().children()) tweensOf(part).finish();
    });
}

}  // namespace

std::vector<WidgetExhibit> lobbyExhibits() {
    // The first three name their own opener and closer. For the rest, the name is at the same time
    // that of the template in its folder, so renaming an exhibit here would make it load something
    // else.
    return {{"OpenMail", openMail, closeLobbyPopup},
            {"DailyLoginReceived", openReceivedGift, closeLobbyPopup},
            {"IdleRewardsDue", openIdleRewards, closeLobbyPopup},
            lobbyPanel<DailyBonusGui>(
                "DailyBonusTab",
                [](DailyBonusGui& tab) {
                    // Nine gifts up to yesterday. The streak comes first because the next line
                    // passes on the day number that it sets.
                    beginStreak(9);
                    tab.ShowItems(User().countLastDayGift, false);
                },
                "Prefab/UI/GuiOptimizeMemory/DailyBonus/"),
            lobbyView("PopupDailyRewards", [](UIState&) { beginStreak(18); }),
            lobbyPanel<LevelUpView>("LevelUp", showLevelUp),
            infoPage("", 1, "MEDALS"),
            infoPage("Medals", 2, "MEDALS"),
            infoPage("Techs", 3, "TECHS"),
            lobbyView("PopupUnlockGun",
                      [](UIState& state) { state.UpdatePopupUnlockGunData(GUNID::AK47, "GUN LOCKED!"); }),
            lobbyView("PopupRewardRecieved",
                      [](UIState& state) { state.popupRewardRecieveData->title = "REWARDS"; }),
            lobbyView("PopupConfirmReceiveGift",
                      [](UIState& state) {
                          // Shows the reward of the first day, taken from the daily bonus table.
                          state.PopupConfirmReceiveGiftData->Reward =
                              Tables().configDailyBonus()->GetConfigByDay(1);
                      }),
            lobbyView("PopupGachInfo", [](UIState&) {}),
            lobbyPanel<GunStarItem>("GunStarItem",
                                    [](GunStarItem& item) { item.SetWeapon(GUNID::AK47, 5, 0, 1); }),
            lobbyPanel<NotificationGuiEvent>("NotificationSettings",
                                             [](NotificationGuiEvent& panel) { panel.Show(); }),
            lobbyPanel<GuiPlayerSettingEvent>("PlayerSetting",
                                              [](GuiPlayerSettingEvent& panel) { panel.BtnImmortal(); }),
            lobbyPanel<GuiFreeGoldFB>("GuiFreeGoldFB",
                                      [](GuiFreeGoldFB& dialog) {
                                          dialog.Show(false, false, "Thank you",
                                                      "A friend has followed your invitation.", 20, 5000,
                                                      false);
                                      }),
            lobbyPanel<RemindLoginFB>("RemindLoginFB", [](RemindLoginFB& dialog) { dialog.Show(); })};
}
