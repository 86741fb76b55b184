#pragma once

#include <cstdint>

#include "core/Game.h"
#include "engine/base/Event.h"
#include "engine/math/Vector2.h"
#include "engine/object/Component.h"

namespace QProject {

/// What a step can point at.
enum class TutorialNodeType : std::int32_t {
    Mission2,
    Mission3,
    GunShop,
    TabGun2,
    Upgrade,
    BuyGun,
    YesBuy,
    Back,
    StartBattle,
    Undefined,  ///< unknown to the step tutorial
    SelectSkin,
    BuySkin,
    EquipGun,
    Boost
};

/// Marks a widget that the step tutorial or a quick tutorial can point at.
class QV2TutorialNode : public Component {
public:
    /// That of a widget; one that has to be added is `Undefined`.
    static Handle<QV2TutorialNode> On(SceneObject& widget);

    TutorialNodeType nodeType = TutorialNodeType::Mission2;
    Handle<Box> rectTransform;       ///< for the screens
    Event<> onClick;                 ///< after the step tutorial has counted the click
    Vector3 offsetRectHandPosition;  ///< of the hand, from its side of the hole
    Vector3 offsetMaskPosition;      ///< of the hole, from the widget
    Vector2 offsetMaskSize;          ///< what is left bright is so much larger than the hole
    Vector2 offsetBorder;            ///< and the frame so much

    void Init();  ///< makes it the step tutorial's target of its type
    void Click();

    void started() override { Init(); }
};

}  // namespace QProject
