/*
 * Runs a scripted test of the download manager and logs a line for each check. One routine waits
 * for the manager's list, tries the authored bundles one after another, then an unknown name, and
 * lastly stopping everything at once. The checks share two counters, which the closing line
 * reports; `isOver` is set after that, so the number of failures is final once it is true.
 */
#include "tools/TestDownloadManager.h"

#include "engine/assets/Bundle.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/object/Describe.h"
#include "engine/routine/Timers.h"
#include "net/bundles/DownloadManager.h"

namespace QProject {

void TestDownloadManager::started() {
    start(Run());
}

void TestDownloadManager::Check(std::string_view subject, std::string_view what, bool holds) {
    const std::string line = format("Test of downloads: {0} {1}: {2}", subject, what, holds ? "yes" : "NO");
    holds ? log::info(line) : log::error(line);
    ++checks;
    failures += !holds;
}

Routine TestDownloadManager::Run() {
    constexpr const char* kUnknown = "NoSuchBundle";
    const auto hasAnswered = std::make_shared<bool>(false);  // the answer may come when this test is gone
    DownloadManager::Init([hasAnswered] { *hasAnswered = true; });
    const std::function<bool()> isAnswered = [hasAnswered] { return *hasAnswered; };
    co_await until(isAnswered);
    Check("the list", "is loaded", DownloadManager::ConfigLoaded());
    // Walks a copy, since the routine is suspended inside the loop and `bundles` could change
    // meanwhile.
    for (const std::string& bundle : List(bundles)) co_await start(Try(bundle));

    co_await DownloadManager::WaitDownload(kUnknown);
    Check(kUnknown, "is refused", !DownloadManager::GetWWW(kUnknown));
    // Nothing is awaited from here to the check, so the routine does not give way between starting
    // the downloads, stopping them and counting.
    for (const std::string& bundle : bundles) DownloadManager::StartDownload(bundle);
    DownloadManager::StopAll();
    Check("everything", "can be stopped", DownloadManager::ProcessingCount() == 0);
    log::info(format("Test of downloads: {0} of {1} checks have failed", failures, checks));
    isOver = true;
}

// Takes the name by value: the routine needs its own copy across the wait.
Routine TestDownloadManager::Try(std::string bundle) {
    // Forgets what an earlier run left, so that the download below starts anew.
    DownloadManager::DisposeWWW(bundle);
    Check(bundle, "is listed", DownloadManager::IsBundleValid(bundle));
    Check(bundle, "can be forgotten", !DownloadManager::IsUrlRequested(bundle));
    DownloadManager::StartDownload(bundle);
    Check(bundle, "is on its way", DownloadManager::IsDownloadBundle(bundle));
    co_await DownloadManager::WaitDownload(bundle);
    const std::string error = DownloadManager::GetError(bundle);
    // An error only adds its text to the line; whether the check holds depends on the bundle being
    // there.
    Check(bundle, error.empty() ? "has come" : "has come (" + error + ")",
          bool(DownloadManager::GetWWW(bundle)));
    Check(bundle, "is kept on the device", DownloadManager::IsBundleCached(bundle));
    Check(bundle, "counts as whole", DownloadManager::ProgressOfBundles({bundle}) == 1);
    DownloadManager::FreeMemory(bundle);
    Check(bundle, "can be closed", !DownloadManager::GetWWW(bundle));
}

DESCRIBE(TestDownloadManager, Component) {
    FIELDS(bundles);
}

}  // namespace QProject
