#pragma once

#include <string>

#include "core/Game.h"
#include "engine/ui/AtlasImage.h"

namespace QProject {

/// An image that takes its sprite out of an atlas, and keeps it when the atlas is taken away.
class QImage : public AtlasImage {
public:
    void SetAtlas(const Handle<SpriteAtlas>& value);
    void SetSpriteName(const std::string& value);
    void ApplyChange();  ///< a name that the atlas lacks shows nothing

    void started() override;
};

}  // namespace QProject
