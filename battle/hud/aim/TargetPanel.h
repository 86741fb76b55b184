#pragma once

#include <array>

#include "config/weapons/UpgradeWeaponRecord.h"
#include "core/EventManager.h"
#include "engine/math/Color.h"
#include "engine/object/Component.h"
#include "engine/tween/Tween.h"

namespace engine {
class Image;
}  // namespace engine

namespace QProject {

/// The crosshair: a middle and eight arms, of which each gun shows its own. The arms stand the farther apart
/// the wider the gun's shots spread.
class TargetPanel : public Component {
public:
    Handle<SceneObject> Center, Up, Right, Down, Left, UpRight, DownRight, UpLeft, DownLeft;  ///< authored
    List<std::string> listSprite;       ///< of the atlas of sights; the guns' rows choose from them
    Handle<SceneObject> SpecialBorder;  ///< around it, for guns that charge up

    eTypeTarget currentTypeTarget = eTypeTarget::FiveUp;

    /// As the gun's row has it, or another one instead.
    void SetTypeTarget(const Shared<UpgradeWeaponRecord>& gun, bool forceType, eTypeTarget type);
    void ChangeTypeTarget(eTypeTarget type);
    void DisableAll();
    void UpdateAccuracy(float spread);  ///< how far the arms stand beyond their places; below 0: nearer
    void UpdateAlpha(float value);
    void UpdateColorHitZb(const Color& color);
    void ActiveSpecialBorder(bool isActive);

    void created() override;

private:
    static constexpr int kParts = 9;
    struct Part {
        Handle<SceneObject> object;
        Handle<Image> image;
        Tween fade;
    };
    void Fade(Part& part, bool isShown);
    void SetSprite(Part& part, int index);

    std::array<Part, kParts> parts;
    float straight = 15;                   ///< rest distance of the arms up, down and aside
    float diagonalX = 15, diagonalY = 15;  ///< and of those between them
};

/// The crosshair of another gun is there. Travels on the bus of QSystem.
struct OnTargetPanelSetupDoneEvent : IEvent {};

}  // namespace QProject
