#pragma once

#include "config/zombies/ConfigRovivuPreview.h"
#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Box;
class Label;
}  // namespace engine

namespace QProject {

class ModelPicture;

/// A note beside the zombie in the gallery, with a line to the part of the body that it tells of.
class PreviewNote : public Component {
public:
    enum class NoteType : std::int32_t { DANGER = 0, WEAK = 1 };
    enum class PreviewSide : std::int32_t { left = 0, right = 1 };

    // Set in the template.
    float SHOW_TIME = 3;           ///< seconds for which the part is marked
    float DELAY_SHOW_LINE = 0.5f;  ///< seconds without the line after a drag
    Handle<Label> title, content;
    Handle<SceneObject> leftPoint, RightPoint;            ///< the edge of a note on that side
    Handle<SceneObject> leftBeginPoint, rightBeginPoint;  ///< where its line begins
    Handle<SceneObject> dangerPoint, weapoint;            ///< marks on the part
    Handle<Box> line;

    Handle<ModelPicture> picture;  ///< in which the part is seen; set before `Init`

    void Init(const RovivuPreviewRecord& mainRecord, NoteType type, const std::string& text, PreviewSide side,
              const Handle<SceneObject>& followed);
    void UpdatePosition();
    void OnDrag();  ///< the model turns: the line hides for a moment
    void frame() override;

private:
    Handle<SceneObject> begin, part, mark;
    float countTime = 0, countDelayLine = 0;  ///< left of the two times
};

}  // namespace QProject
