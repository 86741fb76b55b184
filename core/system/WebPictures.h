#pragma once

#include "core/Game.h"
#include "core/system/SystemTheme.h"
#include "engine/routine/Routine.h"

namespace engine {
class Image;
class Sprite;
class Texture;
}  // namespace engine

namespace QProject {

namespace theme {

/// Pictures from web addresses.
class WebPictures : public SystemTheme {
public:
    using SystemTheme::SystemTheme;

    /// For addresses out of other players' records: only HTTPS is followed. Each is fetched once in a run.
    void LoadImageFromUrlToImage(const std::string& address, const Handle<Image>& image);
    static Handle<Sprite> ConvertTextureToSprite(const Handle<Texture>& texture);
    /// The event's icon, for the world map.
    void DownloadResourceForEvent(const std::string& mapIcon, const std::string& eventItemIcon);
    void DownloadPopup(const std::string& popupImageURL);  ///< shown as soon as the world map is there

private:
    Routine DelayShowPopup(float delayTime);
};

}  // namespace theme
}  // namespace QProject
