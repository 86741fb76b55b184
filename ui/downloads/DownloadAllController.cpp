/*
 * Fetches one of two file lists ahead of time and draws the panel for it. The lists, the missing
 * files and the running flag are session state, so a download goes on when the panel is closed,
 * and another panel can pick it up. A panel first finds out what is missing; a click then leads
 * through Begin to Ask. While it runs, frame() shows the progress and has the network checked, and
 * a passed check asks for the same set again. EndDownloadAhead lowers the flag, and callbacks that
 * come later find it down and do nothing.
 */
#include "ui/downloads/DownloadAllController.h"

#include <optional>

#include "battle/hud/Shown.h"
#include "core/GameDirector.h"
#include "core/TimeScaleManager.h"
#include "core/system/BattleDownloads.h"
#include "core/system/QSystem.h"
#include "core/system/ServerLogin.h"
#include "core/system/SystemState.h"
#include "core/texts/ResourceStringController.h"
#include "engine/assets/Assets.h"
#include "engine/assets/Bundle.h"
#include "engine/assets/TextAsset.h"
#include "engine/base/Format.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"
#include "engine/session/Session.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Control.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "net/bundles/BundleUtil.h"
#include "net/bundles/DownloadManager.h"
#include "ui/dialogs/QMessageBox.h"
#include "ui/framework/View.h"
#include "ui/framework/ViewManager.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

namespace {

constexpr int kTextNothingMissing = 102756;

/// The files of the two choices.
struct TwoLists {
    List<std::string> lite, all;
    const List<std::string>& Of(bool isAll) const { return isAll ? all : lite; }
};

struct AheadOfTime {
    std::optional<TwoLists> listed;   ///< read once
    // No value means that it was not worked out yet; two empty lists mean that nothing is missing.
    std::optional<TwoLists> missing;  ///< those of them that are not on the device
    bool isDownloading = false;
    bool isAll = false;  ///< which of the two runs
    List<std::string> BundleDownloading;
};

AheadOfTime& Ahead() {
    return sessionState<AheadOfTime>();
}

// The first bundle is tried before the Config folder. Both line-break characters split and empty
// pieces are dropped, so "a\r\nb\r\n" gives a and b. Without an asset the list is empty.
List<std::string> ReadFileNames(const std::string& list) {
    const Handle<Bundle> first = BundleUtil::firstBundle();
    Handle<TextAsset> text = first ? first->load<TextAsset>(list) : nullptr;
    if (!text) text = load<TextAsset>("Config/" + list);
    return splitAny(text ? text->text() : "", "\r\n", EmptyPieces::Drop);
}

std::string PanelText(int id) {
    return ResourceStringController::GetLocalizedString(id);
}

/// While it downloads, the screen is put aside when it is closed, and not destroyed.
void KeepSettingsScreen(bool keeps) {
    const auto views = Wrenkit::UI::ViewManager::GetInstance();
    const auto screen = views ? views->GetView("Screen_SettingOutGameView", ViewLayerType::Main) : nullptr;
    if (screen) screen->CacheTime = keeps ? -1 : 0;
}

void EndDownloadAhead() {
    Ahead().isDownloading = false;
    // Files may have arrived since the comparison, so the next panel to open has to make it again.
    Ahead().missing.reset();
    KeepSettingsScreen(false);
}

}  // namespace

bool DownloadAllController::IsDownloading() {
    return Ahead().isDownloading;
}

void DownloadAllController::ClearCache() {
    Ahead().missing.reset();
}

void DownloadAllController::SetConfigListBundles() {
    Ahead().listed = {ReadFileNames("ListBundleToDownload100Missions"),
                      ReadFileNames("ListBundleToDownloadAll")};
}

// --- What is missing --------------------------------------------------------------------------------------

DownloadAllController::Choice DownloadAllController::Lite() const {
    return {false,
            btnDownloadLite,
            imgButtonDownloadLite,
            imgLoadingLite,
            txtDownloadLiteDesc,
            txtDownloadLiteSizeValue,
            102687,
            102689};
}

DownloadAllController::Choice DownloadAllController::All() const {
    return {true,
            btnDownloadAll,
            imgButtonDownloadAll,
            imgLoadingAll,
            txtDownloadAllDesc,
            txtDownloadAllSizeValue,
            102686,
            102688};
}

void DownloadAllController::Choice::SetAvailable(bool isAvailable) const {
    button->interactable = isAvailable;
    background->setSprite(GUIManager::GetSpriteBase(isAvailable ? "btn_blue" : "btn_gray"));
}

void DownloadAllController::enabled() {
    // Each panel has its own watch, and the running download may have been started from another
    // one.
    if (IsDownloading()) watch.Start(TimeScaleManager::ScaledTime());
    if (Ahead().missing || IsDownloading()) return Refresh();
    loading->setActive(true);
    content->setActive(false);
    start(FindMissing());
}

/// Between two rounds only the panel would ask again.
void DownloadAllController::disabled() {
    // While a set still runs, nothing is ended here: the callback in Ask does it when the set is
    // over.
    if (IsDownloading() && QSystem::instance() &&
        !QSystem::instance()->battleDownloads.IsDownloadingBundles())
        EndDownloadAhead();
}

Routine DownloadAllController::FindMissing() {
    constexpr float kForTheScreenToOpen = 0.5f;
    if (!Ahead().listed) SetConfigListBundles();
    co_await seconds(kForTheScreenToOpen);
    const TwoLists& listed = *Ahead().listed;
    Ahead().missing = {DownloadWatch::NotCached(listed.lite), DownloadWatch::NotCached(listed.all)};
    Refresh();
}

void DownloadAllController::Refresh() {
    loading->setActive(false);
    content->setActive(true);
    for (const Choice& choice : {Lite(), All()}) {
        // This has to be a copy: Of returns a reference into the temporary that value_or makes,
        // which is gone after this line.
        const List<std::string> missing = Ahead().missing.value_or(TwoLists()).Of(choice.isAll);
        // While a download runs neither choice is offered, and both rows say that nothing is
        // missing until frame() writes its own texts over them.
        const bool isOffered = !missing.empty() && !IsDownloading();
        const std::string size = isOffered ? format(" ({0})", DownloadManager::GetTotalSize(missing)) : "";
        choice.description->setText(PanelText(choice.descriptionText) + size);
        choice.size->setText(PanelText(isOffered ? choice.sizeText : kTextNothingMissing));
        choice.SetAvailable(isOffered);
        SetShown(choice.spinner, false);
    }
}

// --- The download -----------------------------------------------------------------------------------------

void DownloadAllController::OnClick(const Choice& choice) {
    constexpr float kRealSecondsUntilStart = 1;
    GameDirector::PlayBtnSound();
    if (!DownloadWatch::MayStart(IsDownloading())) return;
    SetShown(choice.spinner, true);
    Lite().SetAvailable(false);
    All().SetAvailable(false);
    KeepSettingsScreen(true);
    // IsDownloading() stays false until Begin runs, so the buttons are made unavailable before the
    // wait. The flag isAll is copied because the choice is a temporary of the click handler.
    callAfter(Handle<Object>(this), kRealSecondsUntilStart, [this, isAll = choice.isAll] {
        Begin(isAll);
    }).realTime();
}

void DownloadAllController::Begin(bool isAll) {
    AheadOfTime& ahead = Ahead();
    // The cache is asked again instead of using the missing list, which dates from when a panel
    // opened. If the lists were never read, the set is empty.
    ahead.BundleDownloading = DownloadWatch::NotCached(ahead.listed.value_or(TwoLists()).Of(isAll));
    ahead.isDownloading = true;
    ahead.isAll = isAll;
    watch.Start(TimeScaleManager::ScaledTime());
    QSystem::instance()->state.downloadCDNCurrentProcess = 0;
    Ask();
}

/// The game system owns the set, so that its end clears the shared flag when the panel is gone.
void DownloadAllController::Ask() {
    QSystem& system = *QSystem::instance();
    const Handle<DownloadAllController> self(this);
    system.battleDownloads.DownloadBundles(
        system.object(), Ahead().BundleDownloading, [self](bool isComplete) {
            // The download may have been given up while this round was still under way.
            if (!IsDownloading()) return;
            if (isComplete) DownloadWatch::Register(Ahead().BundleDownloading);
            // A panel that is gone or hidden gets no frame() and would not ask again, so there the
            // download ends even after a failed round.
            self && self->object().isActive() ? self->OnEnded(isComplete) : EndDownloadAhead();
        });
}

void DownloadAllController::OnEnded(bool isComplete) {
    if (!isComplete) {
        // The next check of the network asks again, but not for ever.
        if (!QSystem::instance()->isNetworkAvailable()) return;
        // Only rounds that fail with a network present reach this count. As long as RoundFailed
        // returns false, the flag stays up and a later check starts the next round.
        if (!watch.RoundFailed(DownloadManager::ProgressOfBundles(Ahead().BundleDownloading))) return;
        DownloadWatch::TellFailed();
    }
    EndDownloadAhead();
    // The flag and the missing list were both cleared just before, so this takes the path through
    // FindMissing and shows what is left.
    enabled();
}

void DownloadAllController::frame() {
    if (!IsDownloading()) return;
    const AheadOfTime& ahead = Ahead();
    DownloadManager::ProgressOfBundles(ahead.BundleDownloading);
    for (const Choice& choice : {Lite(), All()}) {
        const bool isRunning = choice.isAll == ahead.isAll;
        // The row of the full list always counts as missing something during a run. The lite row
        // is looked up: if all is running and no lite file was missing, it says so.
        const bool isMissing = choice.isAll || (ahead.missing && !ahead.missing->lite.empty());
        choice.description->setText(PanelText(choice.descriptionText));
        choice.size->setText(isRunning ? DownloadManager::bundleDownloadDetail()
                                       : PanelText(isMissing ? choice.sizeText : kTextNothingMissing));
        choice.SetAvailable(false);
        SetShown(choice.spinner, isRunning);
    }
    if (watch.IsCheckDue(TimeScaleManager::ScaledTime()))
        QSystem::instance()->login.QuickCheckNetworkShell(object(),
                                                          [this](bool isUp) { OnNetworkChecked(isUp); });
}

void DownloadAllController::OnNetworkChecked(bool isUp) {
    if (!IsDownloading()) return;
    if (isUp) {
        watch.CheckPassed();
        QMessageBox::Hide();
        Ask();
    } else if (watch.CheckFailed()) {
        // The flag goes down before the set is given up, so a callback that this may set off
        // returns at its first line.
        EndDownloadAhead();
        QSystem::instance()->battleDownloads.GiveUpDownloadBundles();
        DownloadWatch::TellNoNetwork();
    }
}

DESCRIBE(DownloadAllController, Component) {
    FIELDS(content, loading, btnDownloadLite, imgButtonDownloadLite, txtDownloadLiteDesc,
           txtDownloadLiteSizeValue, imgLoadingLite);
    FIELDS(btnDownloadAll, imgButtonDownloadAll, txtDownloadAllDesc, txtDownloadAllSizeValue, imgLoadingAll);
    OPERATIONS(OnDownloadLiteClick, OnDownloadAllClick);
}

}  // namespace QProject
