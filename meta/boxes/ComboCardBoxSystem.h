#pragma once

#include <string>

#include "core/Game.h"
#include "data/Stored.h"
#include "meta/gifts/BoxItemData.h"

namespace QProject {

/// How the days have ended on which a pack was on offer.
struct PackBoughtByDayData {
    std::string sku;
    int boughtDayCount = 0, notBoughtDayCount = 0;
};

/// The day's pack of card boxes, on offer once the player has opened a box in the shop. It is a dearer one
/// after a day on which it was bought, and a cheaper one after any other. The promotion system sells it.
class ComboCardBoxSystem {
public:
    static constexpr Stored<bool> OpenedBoxInBankToday{"opened_box_in_bank_today"};
    static constexpr Stored<bool> InitedComboCardBoxToday{"inited_combo_card_box_today"};  ///< it is chosen
    static constexpr Stored<bool> BoughtComboCardBoxPackToday{"bought_combo_card_box_pack_today"};
    static constexpr Stored<bool> BoughtComboCardBoxPackLastTime{"bought_combo_card_box_pack_last_time"};
    static constexpr Stored<std::string> TodayComboCardBoxPack{"today_combo_card_box_pack"};  ///< or the last
    static constexpr Stored<std::string> LastTimeComboCardBoxPack{"last_time_combo_card_box_pack"};

    static bool IsComboCardBoxSku(std::string_view sku) { return sku.starts_with(kSkuStem); }
    static List<PackBoughtByDayData>& PackBoughtByDayDatas();
    static void SavePackBoughtByDayDatas();

    // --- The choice ---------------------------------------------------------------------------------------

    static void CheckActivatePack();       ///< chooses today's, when that is due
    static std::string GetPackFromPool();  ///< the first, by what the player has paid lately
    static std::string GetNextPackInPool(const std::string& sku);
    static std::string GetPreviousPackInPool(const std::string& sku);
    static void ResetNewDay();

    // --- The boxes of a bought pack, by their ids ---------------------------------------------------------

    static const List<int>& OpeningBoxes();
    static void SetOpeningBoxes(const List<int>& boxIds);  ///< stores them
    static void SetOpenedBox(int boxId);
    /// They are opened in turn, once the pack's popup has gone.
    static void OpenComboBox(const List<int>& boxIds, BoxEarnLocation location);
    static void CheckOpeningBoxesOnStartGame();  ///< those that the last run has left; once in a run

private:
    static constexpr std::string_view kSkuStem = "com.tessaline.promo.box.combo";
    static constexpr std::array comboCardBoxPool = {99, 249, 499, 749, 999, 1499, 1999};  ///< cents
    static constexpr int PAID_USER_LOWEST_PACK_INDEX = 2;
    struct Run {
        bool CheckedOpeningBoxesOnStartGame = false;
    };

    static std::string SkuAt(int position);
    static int PositionOf(std::string_view sku);  ///< -1 for a stranger
    static PackBoughtByDayData& RecordOf(const std::string& sku);
    static void HandOverBoxes(BoxEarnLocation location);
};

}  // namespace QProject
