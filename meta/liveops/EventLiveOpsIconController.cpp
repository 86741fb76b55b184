/*
 * Shows the state of the live events on the world map and turns a tap into a download or a visit
 * to them. Once created, the icon registers itself with the controller, which can reach it from
 * then on. Each time it is enabled it takes over the controller's current state and starts a loop
 * that looks once a second for events to announce.
 */
#include "meta/liveops/EventLiveOpsIconController.h"

#include "config/events/LiveOpsTables.h"
#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "engine/object/Describe.h"
#include "net/bundles/Download.h"

namespace QProject {

DESCRIBE(EventLiveOpsIconController, Component) {
    FIELDS(icon, download, IconDownload, news);
    OPERATIONS(OnClickMe);
}

void EventLiveOpsIconController::created() {
    EventLiveOpsController::EventIcon() = this;
}

void EventLiveOpsIconController::SetData(EventLiveOpsController::MyState state) {
    using enum EventLiveOpsController::MyState;
    icon->setActive(state == WaitingDownloadBundle || state == Activated);
    // The sign stays hidden while a download runs, even if the same state is set again in the
    // middle of it.
    IconDownload->setActive(state == WaitingDownloadBundle && !download->IsDownloading());
}

void EventLiveOpsIconController::enabled() {
    SetData(EventLiveOpsController::CurMyState());
    start(WatchForNews());
}

Routine EventLiveOpsIconController::WatchForNews() {
    for (;;) {
        ShowNews();
        co_await seconds(1);
    }
}

void EventLiveOpsIconController::ShowNews() {
    using Controller = EventLiveOpsController;
    const auto isNew = [](const Controller::Event& event) {
        const auto data = Controller::GetEventLiveOpsSingleData(event->EventName);
        // An event whose record isn't there yet doesn't count as new.
        return data && !data->IsShowed;
    };
    news->setActive(Controller::IsActivated() &&
                    Controller::ListEventLiveOpsActivated().find(isNew) != nullptr);
}

void EventLiveOpsIconController::DownloadBundle(List<std::string> names) {
    download->DownloadBundle(names, {});
    download->OnDownloadClick(false);
    IconDownload->setActive(false);
}

void EventLiveOpsIconController::OnClickMe() {
    // A tap that the download takes ends here, without the click sound or a call to the
    // controller.
    if (download->OnDownloadClick(true)) return;
    SoundManager::PlayAudio2D(EffectID::ClickNormal);
    EventLiveOpsController::OnEventIconClick();
}

}  // namespace QProject
