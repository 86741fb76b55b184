#pragma once

#include "core/Game.h"
#include "core/system/CloudSync.h"
#include "engine/object/Component.h"

namespace engine {
class Button;
class Label;
}  // namespace engine

namespace QProject {

/// Shows the progress on this device beside that on the server, and lets one replace the other. It is opened
/// by `theme::CloudSync::QuickRemindUserSyncData`, which has asked the server before.
class SyncDataGui : public Component {
public:
    enum class SyncType : std::int32_t { None = 0, Upload = 1, Download = 2 };
    enum class SyncInfo : std::int32_t { Level = 0, Gold = 1, Cash = 2 };  ///< what is compared
    static constexpr float POPUP_WAITING_TIMEOUT = 17;                     ///< seconds; requests end sooner

    // Set in the template.
    Handle<Label> txtLocalPower, txtLocalGolds, txtLocalCashes, txtCloudPower, txtCloudGolds, txtCloudCashes;
    Handle<SceneObject> cloudGroupInfo, cloudNoDataInfo, localWaiting, cloudWaiting;
    Handle<Button> btnLocalAction, btnCloudAction, btnCancel;

    void ShowMe();
    void HideMe();
    void SetButtonStatus(SyncType type);
    void BeginWaiting(SyncType type);  ///< for the server; nothing can be pressed meanwhile
    void OnButtonUploadDataClick();
    void OnButtonDownloadDataClick();
    void OnButtonCancelClick();

    void started() override { ShowMe(); }
    void frame() override;

private:
    static constexpr float kNever = -1;

    SyncType currentSyncType = SyncType::None;
    float waitingTimeout = kNever;  ///< the real time at which it gives up
};

}  // namespace QProject
