/*
 * Remembers which payments were granted, in two places: a map from receipt id to grant time in the
 * save, and a journal in its own file in the save folder. A grant runs Add together with the
 * goods, then WriteDown, which copies the time and the piggy gold out of the save into the
 * journal. Lost is the difference between the two: what the journal holds and Has doesn't know.
 */
#include "data/GrantedReceipts.h"

#include "data/Player.h"
#include "data/Stored.h"
#include "data/UserData.h"
#include "engine/base/KeptFile.h"
#include "engine/device/Device.h"
#include "engine/object/Describe.h"
#include "engine/services/Purchases.h"
#include "engine/time/Clock.h"

namespace QProject {

namespace {

struct JournalEntry {
    std::string id, product;
    std::int64_t time = 0;  ///< of its first grant, and no two have the same: a save tells by it which it has
    int piggyGold = 0;
};
DESCRIBE(JournalEntry) {
    FIELDS(id, product, time, piggyGold);
}

using Times = OrderedMap<std::string, std::int64_t>;
constexpr StoredRecord<Times> kInSave{GrantedReceipts::kStoreKey};
constexpr StoredRecord<OrderedMap<std::string, int>> kPiggyGold{"granted_piggy_gold"};  ///< by receipts
constexpr Stored<std::string> kLastOfEarlierVersions{"last_granted_receipt"};

KeptFile JournalFile() {
    return KeptFile(device().saveFolder() + "/store-granted.json");
}

List<JournalEntry> Journal() {
    // Reads as an empty list when there is no text or the text doesn't parse.
    return fromJsonText<List<JournalEntry>>(JournalFile().read().value_or("")).value_or(List<JournalEntry>());
}

}  // namespace

bool GrantedReceipts::Has(const std::string& receipt) {
    return kInSave->contains(receipt) || receipt == kLastOfEarlierVersions.Get();
}

void GrantedReceipts::Add(const Receipt& receipt) {
    const List<JournalEntry> journal = Journal();
    const JournalEntry* before = journal.find([&](const JournalEntry& one) { return one.id == receipt.id; });
    std::int64_t& last = User().lasttime_purchased;
    // A payment that is granted again keeps the time of its first grant. A new one gets a time
    // above the last, even if the clock was set back: with last at 100 and the clock at 90 it gets
    // 101.
    const std::int64_t time = before ? before->time : std::max(clock().now().ticks(), last + 1);
    last = std::max(last, time);
    kInSave->set(receipt.id, time);
    kInSave.Save();
}

void GrantedReceipts::WriteDown(const Receipt& receipt) {
    List<JournalEntry> journal = Journal();
    // The first entry stays as it is, so a second grant can't change its time or gold.
    if (journal.find([&](const JournalEntry& one) { return one.id == receipt.id; })) return;
    // Add must have run before, since the time is taken from the save's map.
    journal.add({receipt.id, receipt.product, kInSave->get(receipt.id), kPiggyGold->get(receipt.id)});
    JournalFile().write(toJsonText(journal));
}

List<Receipt> GrantedReceipts::Lost() {
    List<Receipt> lost;
    for (const JournalEntry& one : Journal()) {
        if (!Has(one.id)) lost.add({one.id, one.product});
    }
    return lost;
}

int GrantedReceipts::PiggyGold(const std::string& receipt, int now) {
    const List<JournalEntry> journal = Journal();
    const JournalEntry* before = journal.find([&](const JournalEntry& one) { return one.id == receipt; });
    // Without an amount in the journal, today's is put into the save, where WriteDown finds it
    // later.
    if (before && before->piggyGold > 0) return before->piggyGold;
    kPiggyGold->set(receipt, now);
    kPiggyGold.Save();
    return now;
}

std::string GrantedReceipts::StoredUntil(std::int64_t lastPurchase) {
    // Works on a copy, so the running save keeps all its receipts. With times 100, 200 and 300 and
    // a last purchase at 200, only the one of 300 goes; Lost can then report it once that older
    // save is in use.
    Times times = *kInSave;
    for (const std::string& id : times.keys()) {
        if (times.at(id) > lastPurchase) times.remove(id);
    }
    return toJsonText(times);
}

void GrantedReceipts::ForgetJournal() {
    JournalFile().remove();
}

}  // namespace QProject
