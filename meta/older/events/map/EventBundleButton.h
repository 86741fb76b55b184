#pragma once

#include "core/Game.h"
#include "engine/base/Date.h"
#include "engine/object/Component.h"

namespace engine {
class Button;
class Image;
class Label;
}  // namespace engine

namespace QProject {

/// An older event's button on the map. It fetches the event's bundle, shows how far that is, and then the
/// event's name and the time that is left.
class EventBundleButton : public Component {
public:
    enum class EventState : std::int32_t { NeedDownload, Downloading, DownloadDone, Ready };

    // Set in the template.
    Handle<Button> button;
    Handle<Label> lbEventName, lbEventTime;
    Handle<SceneObject> goDownload;  ///< with the widgets of the download
    Handle<Label> lbDownload, lbPercent;
    Handle<Image> eventIcon, downloadIcon;

    EventState state = EventState::NeedDownload;
    bool allowActive = false;  ///< the event is on

    virtual void OnClick() = 0;
    virtual void DownloadEvent();
    virtual void NeedDownloadEvent();
    virtual void EventReady();
    void StopDownload();
    void UpdateEventTime();
    static void ShowPopupUnstableNetwork();  ///< once at a time

    void started() override;
    void frame() override;

protected:
    /// What one event differs in.
    struct Event {
        std::string bundle, name;
        Date end;
    };
    virtual Event GetEvent() const = 0;
    virtual void StartDownload() = 0;
    virtual void InitFirstUpdate();         ///< on its first frame with the event on
    virtual void UpdateDownloadDone() = 0;  ///< the bundle is here

private:
    void UpdateDownloadData();

    bool isInit = false;
    int skipframe = 0;       ///< frames for which everything has been here
    float timewaiting = 0;   ///< seconds without progress
    float lastpercent = -1;  ///< share, in the last frame
};

}  // namespace QProject
