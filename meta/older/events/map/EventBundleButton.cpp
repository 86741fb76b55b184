/*
 * Runs the button of an event whose bundle has to be fetched first, as a state machine driven by
 * frame. DownloadEvent goes from NeedDownload to Downloading, full progress leads to DownloadDone,
 * and there the subclass's UpdateDownloadDone has to move on to Ready, for instance through
 * EventReady. A failed network check or a stalled download leads back to NeedDownload. frame does
 * nothing until allowActive is set.
 */
#include "meta/older/events/map/EventBundleButton.h"

#include "core/system/QSystem.h"
#include "core/system/ServerLogin.h"
#include "core/util/QUtil.h"
#include "engine/object/Describe.h"
#include "engine/time/Clock.h"
#include "engine/ui/Control.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "meta/offers/ServerConfigManager.h"
#include "meta/older/EventTimeLeft.h"
#include "net/bundles/DownloadManager.h"
#include "ui/dialogs/PopupController.h"
#include "ui/dialogs/QMessageBox.h"

namespace QProject {

void EventBundleButton::started() {
    button->clicked.add(this, &EventBundleButton::OnClick);
}

void EventBundleButton::frame() {
    if (!allowActive) return;
    // Runs once, and not before the event is on, so a subclass can do work there that needs the
    // event.
    if (!isInit) InitFirstUpdate();
    isInit = true;
    switch (state) {
        case EventState::NeedDownload:
            return lbEventTime->setText("");
        case EventState::Downloading:
            return UpdateDownloadData();
        case EventState::DownloadDone:
            return UpdateDownloadDone();
        case EventState::Ready:
            return UpdateEventTime();
    }
}

void EventBundleButton::InitFirstUpdate() {
    lbEventTime->object().setLocalEulerAngles({});
}

// --- The download -----------------------------------------------------------------------------------------

void EventBundleButton::NeedDownloadEvent() {
    state = EventState::NeedDownload;
    lbPercent->object().setActive(false);
    lbDownload->setText("DOWNLOAD");
}

void EventBundleButton::DownloadEvent() {
    state = EventState::Downloading;
    lbPercent->object().setActive(true);
    lbPercent->setText("0%");
    lbDownload->setText("DOWNLOADING");
    QSystem::instance()->login.QuickCheckNetworkShell(object(), [this](bool isUp) {
        // The state was Downloading before the check answered, so frame may already have counted
        // idle time; the count starts afresh here.
        timewaiting = 0;
        if (isUp) return StartDownload();
        ShowPopupUnstableNetwork();
        NeedDownloadEvent();
    });
}

void EventBundleButton::UpdateDownloadData() {
    constexpr float kPatience = 45;     // seconds
    constexpr int kFramesToSettle = 5;  // with everything here
    const float share = DownloadManager::ProgressOfBundles({GetEvent().bundle});
    lbPercent->setText(std::to_string(int(share * 100)) + "%");
    // Time adds up while the share stands still, and the least change sets it back to 0: after 44
    // seconds of standstill and one step forward, the full 45 start again.
    timewaiting = share == lastpercent ? timewaiting + clock().realDeltaTime() : 0;
    lastpercent = share;
    if (share >= 1) {
        // The first four frames with a full share return here and the fifth moves on. The count
        // then goes back to 0 for a later download.
        if (++skipframe < kFramesToSettle) return;
        skipframe = 0;
        state = EventState::DownloadDone;
    } else if (timewaiting >= kPatience) {
        StopDownload();
    }
}

void EventBundleButton::StopDownload() {
    timewaiting = 0;
    DownloadManager::StopDownload(GetEvent().bundle);
    ShowPopupUnstableNetwork();
    NeedDownloadEvent();
}

void EventBundleButton::ShowPopupUnstableNetwork() {
    constexpr auto kName = POPUP_NAME::DOWNLOAD_CDN_FAILED;
    const auto queue = PopupController::Instance();
    // The flag covers a message on the screen, HavePopup one that still waits in the queue: the
    // flag is set when the message is shown, not when it is pushed.
    if (QMessageBox::isShowUnstableNetwork() || queue->HavePopup(kName)) return;
    const auto show = [] {
        constexpr int kTextNotice = 5178, kTextUnstable = 5579;
        QMessageBox::isShowUnstableNetwork() = true;
        const auto seen = [] {
            QMessageBox::isShowUnstableNetwork() = false;
            QMessageBox::Hide();
        };
        QMessageBox::Show(QMessageType::OKBtnOnlyNoExit, QUtil::GetString(kTextNotice),
                          QUtil::GetString(kTextUnstable), seen);
    };
    queue->Push(show, kName, PopupController::POPUP_TYPE::MESSAGEBOX,
                PopupController::DISPLAY_TYPE::WORLDMAP);
}

// --- The event --------------------------------------------------------------------------------------------

void EventBundleButton::EventReady() {
    state = EventState::Ready;
    goDownload->setActive(false);
    lbEventName->object().setActive(true);
    lbEventName->color = Color::green();
    lbEventName->setText(GetEvent().name);
}

void EventBundleButton::UpdateEventTime() {
    if (lbEventTime) ShowEventTimeLeft(*lbEventTime, GetEvent().end - ServerConfigManager::Now());
}

DESCRIBE(EventBundleButton, Component) {
    FIELDS(button, lbEventName, lbEventTime, goDownload, lbDownload, lbPercent, eventIcon, downloadIcon,
           state, allowActive);
}

}  // namespace QProject
