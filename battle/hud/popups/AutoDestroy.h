#pragma once

#include "battle/gifts/Gift.h"
#include "battle/hud/feedback/PlayerBehit.h"
#include "battle/weapons/ammunition/HandleKey.h"
#include "core/Game.h"
#include "engine/math/Color.h"
#include "engine/math/Vector3.h"
#include "engine/object/Component.h"

namespace engine {
class Graphic;
class Image;
class Label;
}  // namespace engine

namespace QProject {

struct ConfigGiftRewardRecord;

/// Fades a popup of the HUD out while it drifts away.
class AutoDestroy : public Component {
public:
    enum class eType : std::int32_t { PlayerBehit, Skull, Gift, GameMoney, Fatal, Multi };

    // Authored; either widget may be missing.
    Handle<Image> sprite;
    Handle<Label> label;
    eType etype = eType::PlayerBehit;
    bool enable = false;  ///< it runs

    Vector3 posWorld;                                 ///< where in the scene it came from
    Shared<ConfigGiftRewardRecord> GiftRewardRecord;  ///< what it stands for, as a gift

    void Enable(const Vector3& worldPosition);
    void DespawnThis();  ///< into the pool of ShotPopup; blinks and gifts are not from there

    void created() override;
    void enabled() override;
    void frame() override;

private:
    /// One step of a widget, which moves by `way` in a second. True when the life is over and starts anew.
    bool Fade(Graphic& widget, const Vector3& way);
    void Restore();

    Color spriteColor, labelColor;  ///< as authored
    Vector3 spritePlace, labelPlace, localScaleLabel;
    float t = 1;  ///< the life that is left, and its alpha
};

}  // namespace QProject
