#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"
#include "meta/shorttime/EventShortTimeController.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace QProject {

class Download;

/// The short-time event's icon on the world map: how the event stands, and the way in and out.
class EventShortTimeIconController : public Component {
public:
    enum class EffectType : std::int32_t {
        HalfRed = 0,  ///< locked
        Red = 1,
        While = 2,  ///< the way out of the special space
        Black = 3,  ///< as Red, pressed
        Gray = 4    ///< as While, pressed
    };

    // Set in the template.
    Handle<Image> Icon, IconGift;
    Handle<Label> Text, txtTimer;
    Handle<SceneObject> TextHide;       ///< stands where the text is hidden
    List<Handle<SceneObject>> effects;  ///< the look of each EffectType
    Handle<Download> download;
    Handle<SceneObject> IconDownload;

    void SetData(EventShortTimeController::MyState state);  ///< the event has changed its state
    void DownloadBundle(const List<std::string>& bundles);  ///< fetches them, and shows how far they are
    // The icon stands on the map only while that is there.
    void BackupParrent();
    void RevertParrent();

    void OnClickMe();
    void OnPointerDown();
    void OnPointerUp();

    void enabled() override;

private:
    void SetEffect(EffectType effect);
    void Press(bool isDown);
    static bool IsUnlocked();
    static std::string TextOf(EventShortTimeController::MyState state);

    EffectType currentEffect = EffectType::HalfRed;
    Handle<SceneObject> originParrent;
};

}  // namespace QProject
