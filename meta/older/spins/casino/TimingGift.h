#pragma once

#include <array>
#include <span>

#include "config/rewards/ConfigTimingGift.h"
#include "core/Game.h"

namespace QProject {

class ControlTimingGiftItem;

/// The reels; also their places in all lists.
enum class TGItemPanel : std::int32_t { TimingGiftCash, TimingGiftGold, TimingGiftConsumable, Count };

enum class TGSpinType : std::int32_t { Free, Ads, Gold };

enum class SpinState : std::int32_t {
    None,
    Start,  ///< gathers speed
    Up,     ///< at full speed
    Down,   ///< slows down towards its goal
    End     ///< settles
};

/// Fixed values of the timing gift. Lists have an entry for each reel.
struct TGConst {
    static constexpr std::array timeToReSpin_cheat = {30, 30, 30, 30, 30, 30, 30};
    static constexpr std::array timeToReSpin_normal = {120, 120, 300, 300, 600, 600, 1200};
    /// Seconds until the next free spin, after the first one of the day, the second and so on.
    static std::span<const int> TimeToReSpin();

    static constexpr std::array cost = {3, 3, 3};  ///< gold for a spin
    static constexpr std::array maxFreeSpin = {1, 1, 1};
    static constexpr float maxSpeed = 2000;               ///< units a second
    static constexpr int scrollMin = 22, scrollMax = 30;  ///< cells that a spin passes
    static constexpr int scrollLimit = 18;                ///< a reel slows down when so many are left
};

/// One reel.
struct SpinItem {
    bool isActive = false;  ///< it turns
    int nOfItems = 0;
    float maxSpeed = 0, curSpeed = 0;
    List<Shared<ConfigTGItemData>> configItems;
    List<Handle<ControlTimingGiftItem>> giftItems;  ///< all rows, and the first three again
    SpinState curstate = SpinState::None;
    int curItemID = 1;      ///< row under the pointer
    int targetItemID = -1;  ///< and the one that it shall stop on
    int loopCount = 0;      ///< cells that are left until then
    float curStartTime = 0, curEndTime = 0;
};

}  // namespace QProject
