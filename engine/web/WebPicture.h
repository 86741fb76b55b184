#pragma once

#include <functional>
#include <string>

#include "engine/object/Component.h"
#include "engine/web/WebRequest.h"

namespace engine {

class Sprite;

/// Fetches what the image or picture on its object shows:
/// `image->object().getOrAdd<WebPicture>()->show(address)`.
class WebPicture : public Component {
public:
    /// The old picture stays until the new one is there, and for good when that fails. A later wish, another
    /// picture set meanwhile, and the object's end all cancel this one.
    void show(const std::string& address, bool clearsFirst = false,
              std::function<void(bool isShown)> answer = {});

    void destroyed() override;

private:
    WebCall call_;
    Handle<Texture> texture_;  ///< its own, as no other widget shows it
    Handle<Sprite> sprite_;
};

}  // namespace engine
