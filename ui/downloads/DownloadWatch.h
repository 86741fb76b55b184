#pragma once

#include <functional>
#include <optional>

#include "core/Game.h"

namespace engine {
class Label;
}  // namespace engine

namespace QProject {

/// What all screens that download a set of bundles have in common: they look at the network every five
/// seconds, and tell the player the same things.
class DownloadWatch {
public:
    void Start(float now);
    /// True once in five seconds after `Start`.
    bool IsCheckDue(float now);
    void CheckPassed() { failedChecks = 0; }
    bool CheckFailed();  ///< true from the fifth in a row on
    /// The set has ended without all its bundles. True when that was the third time without any headway.
    bool RoundFailed(float progress);

    /// Else the player is told why not.
    static bool MayStart(bool isDownloading);
    // At once, unless a tutorial runs.
    static void TellNoNetwork(const std::function<void()>& onOk = {});
    static void TellFailed();

    /// Notes the scenes among files that have arrived, and takes the pictures and materials of skins.
    static void Register(const List<std::string>& files);
    static void MarkScenes(const List<std::string>& files);
    static List<std::string> WithEndings(const List<std::string>& names);
    static List<std::string> NotCached(const List<std::string>& files);
    /// "Loading... 37%" and "( 1.50MB/4.00MB )".
    static void ShowProgress(const List<std::string>& files, const std::string& prefix, Label& value,
                             Label& detail);

private:
    std::optional<float> lastCheck;
    int failedChecks = 0;
    int failedRounds = 0;
    float bestProgress = 0;
};

}  // namespace QProject
