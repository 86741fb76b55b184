#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"
#include "ui/downloads/DownloadWatch.h"

namespace engine {
class Button;
class Image;
class Label;
}  // namespace engine

namespace QProject {

/// The panel of the settings where the player fetches bundles ahead of time: those of the first hundred
/// missions ("lite"), or all.
class DownloadAllController : public Component {
public:
    // Set in the template.
    Handle<SceneObject> content, loading;
    Handle<Button> btnDownloadLite, btnDownloadAll;
    Handle<Image> imgButtonDownloadLite, imgButtonDownloadAll;
    Handle<Label> txtDownloadLiteDesc, txtDownloadLiteSizeValue, txtDownloadAllDesc, txtDownloadAllSizeValue;
    Handle<Image> imgLoadingLite, imgLoadingAll;

    static bool IsDownloading();  ///< for any panel; the player's data is not synced meanwhile
    static void ClearCache();     ///< what is missing is worked out anew when a panel opens
    static void SetConfigListBundles();

    void OnDownloadLiteClick() { OnClick(Lite()); }
    void OnDownloadAllClick() { OnClick(All()); }
    void Refresh();  ///< the look without a download

    void enabled() override;
    void disabled() override;
    void frame() override;

private:
    /// One of the two, with its widgets and the numbers of its texts.
    struct Choice {
        bool isAll;
        Handle<Button> button;
        Handle<Image> background, spinner;
        Handle<Label> description, size;
        int descriptionText, sizeText;

        void SetAvailable(bool isAvailable) const;
    };
    Choice Lite() const;
    Choice All() const;

    Routine FindMissing();
    void OnClick(const Choice& choice);
    void Begin(bool isAll);
    void Ask();
    void OnEnded(bool isComplete);
    void OnNetworkChecked(bool isUp);

    DownloadWatch watch;
};

}  // namespace QProject
