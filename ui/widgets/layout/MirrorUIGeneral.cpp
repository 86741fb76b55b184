/*
 * Mirrors each listed widget left to right when the requested side differs from the current one.
 * No original layout is kept: turning back runs the same flip again, so a step added to it should
 * be its own inverse.
 */
#include "ui/widgets/layout/MirrorUIGeneral.h"

#include "engine/object/Describe.h"
#include "engine/ui/Box.h"
#include "engine/ui/Label.h"

namespace QProject {

namespace {

/// Places of texts run row by row, from left to right in each.
TextAlignment Mirrored(TextAlignment alignment) {
    const int column = int(alignment) % 3;
    // Only the column changes: place 3 has column 0 and becomes 5, 5 becomes 3, and 4 stays.
    return TextAlignment(int(alignment) - column + (2 - column));
}

void Flip(const MirrorUIData& data) {
    constexpr float kMiddle = 0.5f;
    Box& box = *data.RectTransform;
    SceneObject& object = box.object();

    const float anchor = box.anchorMin().x;
    // Widgets stretched between two different anchors, or anchored in the middle, keep their
    // anchors.
    if (anchor == box.anchorMax().x && anchor != kMiddle) {
        const float otherSide = anchor >= 1 ? 0.0f : 1.0f;
        box.setAnchorMin({otherSide, box.anchorMin().y});
        box.setAnchorMax({otherSide, box.anchorMax().y});
    }
    if (data.SymmetryScale) {
        const Vector3 scale = object.localScale(), turn = object.localEulerAngles();
        object.setLocalScale({-scale.x, scale.y, scale.z});
        // A mirrored picture leans the other way, so a turn of 30 about z becomes -30.
        object.setLocalEulerAngles({turn.x, turn.y, -turn.z});
    }
    if (box.pivot().x != kMiddle) box.setPivot({1 - box.pivot().x, box.pivot().y});
    if (data.SymmetryPosition) box.setAnchoredX(-box.anchoredPosition().x);
    if (const Handle<Label> text = object.component<Label>()) text->alignment = Mirrored(text->alignment);
}

}  // namespace

void MirrorUIGeneral::Mirror(bool mirror) {
    // Without this check a repeated call with the same value would turn everything back.
    if (mirror == _isMirror) return;
    _isMirror = mirror;
    for (const MirrorUIData& data : Data) Flip(data);
}

DESCRIBE(MirrorUIData) {
    FIELDS(RectTransform, SymmetryPosition, SymmetryScale);
}
DESCRIBE(MirrorUIGeneral, Component) {
    FIELDS(Data);
    OPERATIONS(Mirror);
}

}  // namespace QProject
