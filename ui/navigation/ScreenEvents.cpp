/*
 * Turns query strings into typed events. Each constructor keeps the string and reads the action
 * from it once, so that a receiver can choose by enum instead of comparing text.
 */
#include "core/Query.h"
#include "engine/object/Describe.h"
#include "ui/navigation/GUIActionEvent.h"
#include "ui/navigation/SettingViewActionEvent.h"

namespace QProject {

GUIActionEvent::GUIActionEvent(std::string query)
    : QueryStr(std::move(query)), UIActionType(Query::GetQueryTypeEnum<UIAction>(QueryStr)) {}

// The action is read from the member, as the parameter has been moved from by then. This needs
// QueryStr declared before ActionType.
SettingViewActionEvent::SettingViewActionEvent(std::string query, SettingViewData data)
    : QueryStr(std::move(query)),
      ActionType(Query::GetQueryTypeEnum<SettingAction>(QueryStr)),
      Data(std::move(data)) {}

DESCRIBE_ENUM(UIAction, ShowView, QuickPlay, Loading, LoadingDone, ShowHUD, ShowPopup, ShowLoadingTip,
              HideLoading, NewMail, UpdateWMData, UpdateUserData, Back, ChangeEquipment, SuggestBuyIAP,
              OpenWeaponSkinView, OpenOrRefreshWeaponSkinView, OpenGloveView, OpenConfirmDailyPopup,
              CloseLast, OpenPiggyBank, OpenProgressionPackPopup, LevelUp, RefreshView, CloseAllHistory);
DESCRIBE_ENUM(SettingAction, Cancel, Accept, Notification, SyncData, CustomerSupport, GiftCode, DeleteAccount,
              CopyId, GameService);

}  // namespace QProject
