#pragma once

#include "core/Game.h"
#include "engine/assets/DataAsset.h"
#include "engine/math/Color.h"
#include "engine/math/Vector2.h"
#include "engine/math/Vector3.h"

namespace QProject {

/// The colours of a lucky wheel's introduction, in its bundle as "Data".
class PopUp_ELO_LuckyWheelIntroObject : public DataAsset {
public:
    std::string BGSprite;  ///< by its name among the events' large pictures
    Color TitleColorUp = Color::white(), TitleColorDown = Color::white(), DesColor = Color::white();
    Color BGGunNameColor = Color::white(), TextGunNameColor = Color::white();
};

/// Where a skin stands in the introduction.
struct ItemPositionData {
    Vector2 BGPosition;    ///< its name
    Vector2 SkinPosition;  ///< its picture
    Vector3 SkinEulerRotation;
    float SkinScale = 0;  ///< 0 or less: as authored
};

/// The same for all places, in the bundle as "PositionData".
class PopUp_ELO_LuckyWheelIntroObjectPosition : public DataAsset {
public:
    Vector2 BGSize, BGPosition, TitlePosition, DesPosition, ButtonMainSize, ButtonMainPosition;
    List<ItemPositionData> TwoItemPositions, ThreeItemPositions;
};

}  // namespace QProject
