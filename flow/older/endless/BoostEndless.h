#pragma once

#include <functional>

#include "core/EventManager.h"
#include "core/Game.h"
#include "engine/object/Component.h"
#include "engine/tween/Tween.h"
#include "ui/navigation/View.h"

namespace engine {
class Box;
class Button;
class Label;
}  // namespace engine

namespace QProject {

class QImage;

/// What the endless mode could offer between its waves. The icons bear these names.
enum class BoostEndlessType : std::int32_t {
    Undefined = -1,
    NoReload,
    X2AllRewards,
    AddDamage100,
    AddFireRate60,
    TripleCrit,
    RefillHpAndArmor,
    AddDamage50,
    AddFireRate30,
    DoubleCrit,
    X2Cash,
    InfiniteBullet,
    Unbreakable,
    RefillHp,
    RefillArmor,
    RefillRage
};

/// How likely a boost is.
struct BoostEndlessItemConfig {
    BoostEndlessType boostEndlessType;
    int percent;
};

/// How the player stands when boosts are offered.
struct BoostEndlessConditionData {
    int wave = 0;
    bool isHasNoReload = false, isHasInfiniteBullet = false, isHasUnbreakable = false;
    bool isFullHp = false, isFullArmor = false, isFullRage = false, isLowHp = false;

    auto& SetWave(int value) { return wave = value, *this; }
    auto& SetHasNoReload(bool value) { return isHasNoReload = value, *this; }
    auto& SetHasInfiniteBullet(bool value) { return isHasInfiniteBullet = value, *this; }
    auto& SetHasUnbreakable(bool value) { return isHasUnbreakable = value, *this; }
    auto& SetIsFullHp(bool value) { return isFullHp = value, *this; }
    auto& SetIsFullArmor(bool value) { return isFullArmor = value, *this; }
    auto& SetIsFullRage(bool value) { return isFullRage = value, *this; }
    auto& SetIsLowHp(bool value) { return isLowHp = value, *this; }
};

/// Boosts shall be offered.
struct BoostEndlessPopupEvent : IEvent {
    explicit BoostEndlessPopupEvent(const BoostEndlessConditionData& data) : conditionData(data) {}
    BoostEndlessConditionData conditionData;
};

/// The popup that the reels stand on.
class BoostEndlessPopup : public View {};

/// An icon of a reel.
class BoostEndlessItem : public Component {
public:
    Handle<QImage> _imgIcon;  ///< set in the template, with the atlas of the icons
    BoostEndlessType model = BoostEndlessType::Undefined;

    void Init(BoostEndlessType boost);
    void UpdateUI();
};

/// A reel that spins to one boost, and the button that takes it.
class BoostEndlessElement : public Component {
public:
    // Set in the template.
    Handle<Button> _btnGet, _btnItem;
    List<Handle<BoostEndlessItem>> _spinBoosts;  ///< from top to bottom; 16 at most
    Handle<Box> _rtfSpin;                        ///< the strip that moves
    Handle<Label> _txtButtonGet;

    BoostEndlessType model = BoostEndlessType::Undefined;  ///< where it lands
    std::function<void(BoostEndlessType, const Handle<Box>&)> OnClickItem;
    std::function<void(BoostEndlessType)> OnSelect;  ///< for the owner

    void InitReward(BoostEndlessType boost);
    void StartSpin(bool isAdAvailable);
    void UpdateButtonStatus(bool isAdAvailable);  ///< an ad pays for the boost
    void OnBtnItem();

private:
    Tween spin;
};

}  // namespace QProject
