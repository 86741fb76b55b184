#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"
#include "meta/events/fortune/GoldenFortuneData.h"

namespace QProject {

enum class ItemType : std::int32_t;
struct ConfigEventGoldenFortuneRecord;
struct ConfigGoldenFortuneDetailRecord;

/// The golden fortune: for a day or so the player can buy pulls on a board of prizes; after a pause the next
/// board follows. The component, in the world map's scene, begins that one.
class GoldenFortuneManager : public Component {
public:
    static Handle<GoldenFortuneManager> Instance();  ///< none outside of the map
    static ItemType& CUR_REWARD_TYPE();              ///< of the prize that a popup is handing over; else NONE
    static int MissionUnlock();

    /// An empty record while there is no event. The first one begins when it is asked for, as soon as the
    /// player has come far enough and the server allows it. Hold no reference across frames.
    static GoldenFortuneData& CurrentData();
    static void SetCurrentData(GoldenFortuneData data);  ///< and saves
    static void Save();

    static void CheckShowPopupIntro();  ///< invites the player, once to each
    /// Marks a slot as won; granting it is the caller's business.
    static void GetGoldenFortuneReward(const ConfigGoldenFortuneDetailRecord& slot);

    void created() override;
    void frame() override;

private:
    static bool MayBegin();
    static void Begin(const ConfigEventGoldenFortuneRecord& event);
};

}  // namespace QProject
