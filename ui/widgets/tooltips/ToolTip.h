#pragma once

#include <optional>

#include "core/Game.h"
#include "engine/math/Vector2.h"
#include "engine/math/Vector3.h"
#include "engine/object/Component.h"

namespace QProject {

class BoostInfoToolTip;
class BoostItemBattleToolTip;
class BoxItemToolTip;
class GachaBoxToolTip;
class GunSkinToolTip;
enum class BoostType : std::int32_t;
enum class ConsumableType : std::int32_t;
struct BoostRecord;
struct RaidPassReward;

/// How far a bubble stands from what it explains, for each side on which it can open.
struct ToolTipOffset {
    float rightX = 0, leftX = 0, topY = 0, bottomY = 0;

    constexpr ToolTipOffset() = default;
    constexpr ToolTipOffset(float rightX, float leftX, float topY, float bottomY)
        : rightX(rightX), leftX(leftX), topY(topY), bottomY(bottomY) {}
    /// The same distance on opposite sides.
    constexpr ToolTipOffset(float rightX, float topY) : ToolTipOffset(rightX, -rightX, topY, -topY) {}
};

/// Marks where tooltips of a screen shall open, so that nothing cuts them off.
class ToolTipParent : public Component {};

/// The bubble that explains what the finger holds or the mouse rests on. There is one. It goes away when a
/// finger that held is lifted, and after a mere click with the next one or with the mouse.
///
/// It stands beside its target, on the side towards the middle of the screen, and follows it. `parent` is in
/// front of what it lies on: the screen or its list.
class ToolTip : public Component {
public:
    static constexpr ToolTipOffset GUN_SKIN_REWARD_OFFSET = {90, 50};
    static constexpr ToolTipOffset BOX_REWARD_OFFSET = {80, -75.5f, 103, -44.6f};
    static constexpr ToolTipOffset ITEMS_OFFSET = {0, 0, 45, -145};
    static constexpr ToolTipOffset BOOSTS_OFFSET = {0, 0, 45, -145};
    static constexpr ToolTipOffset BOOSTS_INFO_OFFSET = {0, 130};
    static constexpr ToolTipOffset BOOSTS_INFO_OFFSET_2 = {225, 130};  ///< for the ends of a row

    /// Made on first use, and anew when the screen that it was on is gone.
    static Handle<ToolTip> Instance();

    // `screenCenter` divides left from right and upper from lower, in pixels; zero: the middle.
    void ShowGunSkinToolTip(Handle<SceneObject> parent, Handle<SceneObject> target,
                            const ToolTipOffset& offset, int gunId, int skinId, Vector2 screenCenter = {});
    void ShowBoxToolTip(Handle<SceneObject> parent, Handle<SceneObject> target, const ToolTipOffset& offset,
                        int boxId, Vector2 screenCenter = {});
    void ShowItemsToolTip(Handle<SceneObject> parent, Handle<SceneObject> target, const ToolTipOffset& offset,
                          const List<RaidPassReward>& items, const Vector3& tooltipscale,
                          Vector2 screenCenter = {}, int fixedColumn = 4);
    void ShowBoostsToolTip(Handle<SceneObject> parent, Handle<SceneObject> target,
                           const ToolTipOffset& offset, int baseScore, bool isWin,
                           const List<BoostRecord>& boosts);
    void ShowBoostsInfoToolTip(Handle<SceneObject> parent, Handle<SceneObject> target, BoostType boostType,
                               bool isfirstorlast, bool alwayup = false);
    void ShowConsumableInfoToolTip(Handle<SceneObject> parent, Handle<SceneObject> target,
                                   ConsumableType consumableType, bool isfirstorlast);
    void Hide();

    /// Whose box the next ShowBoxToolTip means: the event's or the main missions'; not set: the player's
    /// present space.
    std::optional<bool> InEvent;

    // Set in the template.
    Handle<SceneObject> _pivot;  ///< carries the formats
    Handle<GunSkinToolTip> _gunSkinToolTip;
    Handle<GachaBoxToolTip> _gachaBoxToolTip;
    Handle<BoxItemToolTip> _itemsToolTip;
    Handle<BoostItemBattleToolTip> _boostsToolTip;
    Handle<BoostInfoToolTip> _boostInfoToolTip;

    void frame() override;

private:
    void Open(Handle<SceneObject> parent, Handle<SceneObject> target, const ToolTipOffset& offset,
              Vector2 screenCenter, const Component& format, const Vector3& scale = Vector3::one());
    void Place();
    void KeepOnScreen();

    Handle<SceneObject> followingRT;
    ToolTipOffset offset;
    Vector2 screenCenter;
    Vector2 openedAt;  ///< where the pointer was, in pixels
    float openedSince = 0;
    bool atRightSideOfScreen = false;  ///< the target
    bool atTopSideOfScreen = false;
};

}  // namespace QProject
