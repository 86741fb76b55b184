#pragma once

#include "core/util/QUtil.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Label.h"

namespace QProject {

// Where a row of the older packs wants a part of its card. One that says nothing leaves that of the template.

inline void PlaceByRow(SceneObject& part, float x, float y) {
    if (x != 0 || y != 0) part.setLocalPosition({x, y, 0});
}

inline void PlaceByRow(Label& label, float x, float y, const std::string& color, int size) {
    PlaceByRow(label.object(), x, y);
    if (!color.empty()) label.color = QUtil::HexToColor(color);
    if (size > 0) label.setFontSize(size);
}

}  // namespace QProject
