/*
 * Runs the overlay as a small state machine. DownloadBundle and DownloadGunSkin set what is
 * wanted, SetMyState switches the look, and frame() watches network and progress and moves the
 * state on. A set of bundles waits for a tap in NeedDownload, while a skin is requested at once;
 * both then share the same progress and standstill handling.
 */
#include "net/bundles/Download.h"

#include <utility>

#include "battle/hud/Shown.h"
#include "core/system/BattleDownloads.h"
#include "core/system/QSystem.h"
#include "core/system/SkinDownloads.h"
#include "core/system/SystemConstants.h"
#include "core/util/QUtil.h"
#include "engine/object/Describe.h"
#include "engine/time/Clock.h"
#include "engine/ui/Image.h"
#include "net/bundles/DownloadManager.h"
#include "ui/dialogs/QMessageBox.h"
#include "ui/downloads/DownloadProgress.h"
#include "ui/downloads/DownloadWatch.h"

namespace QProject {

namespace {

bool IsOnline() {
    return QSystem::instance()->isNetworkAvailable();
}

}  // namespace

void Download::SetMyState(MyState next) {
    // Setting the same state again does nothing, so frame() may ask freely. Checking has no look
    // of its own.
    if (std::exchange(state, next) == next || next == MyState::Checking) return;
    const bool isCutOff = next == MyState::NoConnection || next == MyState::Disconnect;
    // Forgetting the last progress makes the first reading after a reconnect count as a change,
    // which refills the counter.
    if (isCutOff) cacheMyProgressVal.reset();
    if (next == MyState::Done) DownloadWatch::MarkScenes(BundleNames);
    SetShown(TextDownload, next == MyState::NeedDownload);
    SetShown(downloadProgress, next == MyState::Downloading);
    SetShown(NoConnection, isCutOff);
    object().setActive(next != MyState::None && next != MyState::Done);
}

void Download::Disable() {
    state = MyState::Checking;
    // With the wish cleared, a late answer no longer matches its name and is ignored.
    skin = {};
    object().setActive(false);
}

// --- A set of bundles -------------------------------------------------------------------------------------

void Download::DownloadBundle(List<std::string>& bundleNames, const std::function<void()>& onDone) {
    // While busy, neither the names nor onDone are taken over.
    if (IsDownloading()) return;
    skin = {};
    onDownloadDone = onDone;
    BundleNames = bundleNames = DownloadWatch::WithEndings(bundleNames);
    // Written directly, so that SetMyState below sees a change and sets the look even if the state
    // was the same before.
    state = MyState::Checking;
    MyTypeVal = MyType::Bundle;
    // Nothing is missing, so the overlay hides; onDone is not called in this case.
    if (DownloadWatch::NotCached(BundleNames).empty()) return SetMyState(MyState::None);
    SetMyState(IsOnline() ? MyState::NeedDownload : MyState::NoConnection);
}

bool Download::OnDownloadClick(bool showPopupWhenOffline) {
    constexpr int kTextOffline = 5233;
    switch (state) {
        case MyState::NeedDownload:
            StartDownload();
            return true;
        case MyState::Downloading:
            return true;
        case MyState::NoConnection:
        case MyState::Disconnect:
            if (showPopupWhenOffline) {
                QMessageBox::Show(QMessageType::OKBtnOnly, QUtil::GetString(kTextNotice),
                                  QUtil::GetString(kTextOffline), QMessageBox::Hide);
            }
            // The tap counts as used even when no message is shown.
            return true;
        default:
            return false;
    }
}

/// A set that fails stands still, and so is asked for again.
void Download::StartDownload() {
    SetMyState(MyState::Downloading);
    QSystem::instance()->battleDownloads.DownloadBundles(
        object(), BundleNames, [self = Handle<Download>(this)](bool isComplete) {
            // An incomplete set changes nothing here; UpdateProgress notices the standstill and
            // asks again.
            if (!self || !isComplete) return;
            DownloadWatch::Register(self->BundleNames);
            // Called through a copy, since it may offer another set and so replace the member
            // while it runs.
            if (const std::function<void()> done = self->onDownloadDone) done();
        });
    // The request may already have changed the state. If not, the first progress shows at once
    // instead of in the next frame.
    if (IsDownloading()) UpdateProgress(0);
}

// --- The picture of a skin --------------------------------------------------------------------------------

void Download::DownloadGunSkin(const std::string& spriteName, const Handle<Image>& image,
                               const std::function<void()>& action) {
    skin = {spriteName, image, action};
    state = MyState::Checking;
    MyTypeVal = MyType::GunSkin;
    BundleNames = DownloadWatch::WithEndings({spriteName});
    RequestSkin();
}

void Download::RequestSkin() {
    const std::string name = skin.spriteName;
    const bool isCached = DownloadManager::IsBundleCached(name);
    // Disconnect, not NoConnection: from there frame() asks again by itself, whereas NoConnection
    // leads to NeedDownload, which waits for a tap.
    if (!isCached && !IsOnline()) return SetMyState(MyState::Disconnect);
    // A cached picture is still requested below to get its sprite, but with the overlay hidden.
    SetMyState(isCached ? MyState::None : MyState::Downloading);
    const Handle<Download> self(this);
    const auto arrived = [self](const std::string& arrivedName) {
        if (self) self->ShowSkin(arrivedName);
    };
    const auto failed = [self, name](int code) {
        if (self) self->OnSkinFailed(name, code);
    };
    QSystem::instance()->skinDownloads.RequestDownloadSkinFromCDN(name, arrived, failed, false);
}

/// Once, however often it was asked for.
void Download::ShowSkin(const std::string& name) {
    if (name != skin.spriteName) return;
    // Taken out before the action runs, so that the action may wish for another skin and a second
    // answer finds no match.
    const SkinWish wish = std::exchange(skin, {});
    if (state != MyState::None) SetMyState(MyState::Done);
    if (!wish.image) return;
    wish.image->setEnabled(true);
    wish.image->setSprite(theme::SkinDownloads::GetSpriteFromCDN(name));
    if (wish.action) wish.action();
}

void Download::OnSkinFailed(const std::string& name, int code) {
    if (name != skin.spriteName) return;
    // Nothing was started, but the sprite is there already, so this counts as an arrival.
    if (code == theme::SkinDownloads::kSkinNotStarted && theme::SkinDownloads::GetSpriteFromCDN(name))
        return ShowSkin(name);
    // The wish is kept, so while the state is Downloading the standstill handling requests it
    // again.
    if (skin.image) skin.image->setEnabled(false);
    // What no server lists would be asked for in vain.
    if (code == theme::SkinDownloads::kSkinMissing && !DownloadManager::IsBundleValid(name))
        SetMyState(MyState::None);
}

// --- Every frame ------------------------------------------------------------------------------------------

void Download::frame() {
    switch (state) {
        case MyState::NeedDownload:
            // The bundles may have arrived by another way while the offer stood.
            if (DownloadWatch::NotCached(BundleNames).empty()) return SetMyState(MyState::None);
            if (!IsOnline()) SetMyState(MyState::NoConnection);
            return;
        case MyState::Downloading:
            return IsOnline() ? UpdateProgress(clock().deltaTime()) : SetMyState(MyState::Disconnect);
        case MyState::NoConnection:
            if (IsOnline()) SetMyState(MyState::NeedDownload);
            return;
        case MyState::Disconnect:
            return Resume();
        default:
            return;
    }
}

void Download::Resume() {
    if (IsOnline()) MyTypeVal == MyType::GunSkin ? RequestSkin() : StartDownload();
}

void Download::UpdateProgress(float seconds) {
    constexpr float kPatience = 0.5f;
    const float progress = DownloadManager::ProgressOfBundles(BundleNames);
    if (downloadProgress) downloadProgress->Show(progress, DownloadManager::bundleDownloadDetail());
    if (progress >= 1) return SetMyState(MyState::Done);
    // Any change refills the counter. With progress stuck and frames of 0.25 s it goes 0.5, 0.25,
    // 0, and the download is asked for again. Passing through Disconnect clears the stored
    // progress, so the new attempt gets its full patience.
    if (std::exchange(cacheMyProgressVal, progress) != progress) {
        counter = kPatience;
    } else if ((counter -= seconds) <= 0) {
        SetMyState(MyState::Disconnect);
        Resume();
    }
}

DESCRIBE(Download, Component) {
    FIELDS(TextDownload, downloadProgress, NoConnection);
}

}  // namespace QProject
