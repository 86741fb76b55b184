#pragma once

#include "core/EventManager.h"
#include "core/Game.h"
#include "engine/object/Component.h"
#include "ui/downloads/DownloadWatch.h"

namespace engine {
class Button;
class Label;
}  // namespace engine

namespace QProject {

enum class DownloadSceneAction : std::int32_t { DownloadDone = 0 };

/// From the panel below to the screen that it stands on. Travels on the bus of GameDirector.
struct DownloadSceneActionEvent : IEvent {
    explicit DownloadSceneActionEvent(std::string query);
    bool IsDoneFor(std::string_view view) const;  ///< all that this screen has asked for is here

    std::string QueryStr;  ///< "currentView" names the screen; see Query
    DownloadSceneAction ActionType;
};

/// Stands in the place of the start button on every screen before a battle while bundles are missing: shows
/// their size, fetches them on a click, and gives up when the network or the server does.
class DownloadSceneUGUICtrl : public Component {
public:
    using Names = List<std::string>;

    // Set in the template.
    Handle<SceneObject> _downloadDescription, _downloadingDescrition;
    Handle<Label> _progressDownloadValue, _progressDownloadSizeDetail;
    Handle<Button> _btnDownloadAll, _btnDownload;
    Handle<Label> CapacityAll, Capacity;
    Names _listGunsBundleDownloading;  ///< skins whose pictures are taken when a download ends

    // Of all panels.
    static bool& IsDownloading();
    static bool& IsDownloadingAll();    ///< stays set when that download has ended
    static Names& BundleDownloading();  ///< the files that were asked for in this run

    /// Shows the panel for a screen, named by its shell, unless all lists are empty. Names have no endings.
    void CheckDownloadScene(const Names& scenes, std::string_view viewType, const Names& others,
                            const Names& guns);
    void OnDownloadClick();
    void OnDownloadAllClick();  ///< every bundle of the game
    void DownloadSceneAndBundles();
    void DownloadDone();

    void ShowDownload(const Names& files);
    void ShowDownloading() { ShowLook(true); }
    void Hide() { object().setActive(false); }

    static Names GenerateTempList(const Names& scenes, const Names& others, const Names& guns);
    static bool IsInDownloading(const Names& running, const Names& wanted);
    static bool IsCached(const Names& files) { return DownloadWatch::NotCached(files).empty(); }

    void enabled() override;
    void disabled() override;
    void frame() override;

private:
    void ShowLook(bool isDownloading);
    void Begin();
    void OnIncomplete();
    void OnNetworkChecked(bool isUp);
    void GiveUp();
    static void ForgetDownload();
    // What the analytics are told of the battle.
    int TrackedMission() const;
    const char* TrackedFeature() const;

    std::string _downloadViewType;
    Names bundleShow;  ///< the files that it shows
    Names _mainSceneDownloading;
    std::string _strDownloading;
    DownloadWatch watch;
};

}  // namespace QProject
