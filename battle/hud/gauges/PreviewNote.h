#pragma once

#include <string>

#include "config/zombies/ConfigRovivuPreview.h"
#include "core/Game.h"
#include "engine/base/Log.h"
#include "engine/object/Component.h"

namespace QProject {

/// A note beside the zombie in the gallery, with a line to the part of the body that it tells of.
class PreviewNote : public Component {
public:
    enum class NoteType : std::int32_t { DANGER = 0, WEAK = 1 };
    enum class PreviewSide : std::int32_t { left = 0, right = 1 };

    void Init(const RovivuPreviewRecord& /*mainRecord*/, NoteType /*type*/, const std::string& /*content*/,
              PreviewSide /*side*/, const Handle<SceneObject>& /*part*/) {
        UNBUILT("PreviewNote.Init");
    }
    void OnDrag() { UNBUILT("PreviewNote.OnDrag"); }  ///< the model turns: the line hides for a moment
};

}  // namespace QProject
