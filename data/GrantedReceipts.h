#pragma once

#include "core/Game.h"

namespace engine {
struct Receipt;
}

namespace QProject {

/// Which payments have brought their goods. The save notes them together with the goods, and so does a
/// journal in a file of its own, which stays when the save is repaired or replaced by an older one. What only
/// the journal knows was lost with the save, and is to be granted again.
class GrantedReceipts {
public:
    static constexpr std::string_view kStoreKey = "granted_receipts";

    static bool Has(const std::string& receipt);
    /// Belongs into the batch that stores the goods.
    static void Add(const Receipt& receipt);
    /// Notes one in the journal once its goods are on the disk. Throws FileError.
    static void WriteDown(const Receipt& receipt);
    static List<Receipt> Lost();  ///< oldest first
    /// The gold that a payment brings for its piggy bank: what that holds now, and if it is granted again,
    /// what it held the first time.
    static int PiggyGold(const std::string& receipt, int now);

    /// The text under `kStoreKey` for an older save, whose last purchase was then.
    static std::string StoredUntil(std::int64_t lastPurchase);
    static void ForgetJournal();  ///< for a player who deletes all he has
};

}  // namespace QProject
