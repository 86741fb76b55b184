/*
 * Drives GConfigDataTable through a small table of its own, loaded from tab-separated text under a
 * header line. A completed load calls OnDataLoaded, which rebuilds the indexes, and lookups then
 * go through those by field name and key. Loads between BeginLoadAppend and EndLoadAppend gather
 * into one table, while a load outside such a pair replaces the rows.
 */
#include "config/GConfigDataTable.h"

#include <gtest/gtest.h>

#include "engine/base/Error.h"
#include "engine/object/Describe.h"

namespace {

using namespace engine;
using GFramework::GConfigDataTable;

struct PriceRecord {
    int id = 0;
    std::string kind;
    int price = 0;
};
// The order of the fields is the order of the columns: "2, gun, 20" reads as id 2, kind gun, price
// 20.
DESCRIBE(PriceRecord) {
    FIELDS(id, kind, price);
}

class Prices : public GConfigDataTable<PriceRecord> {
public:
    Prices() : GConfigDataTable("Prices") {}
    int loads = 0;

protected:
    void OnDataLoaded() override {
        ++loads;
        RebuildIndexField<int>("id");
        RebuildIndexField<std::string>("kind");
    }
};

TEST(GConfigDataTable, findsRowsByIndexedFields) {
    Prices prices;
    prices.LoadFromString("header\n1\tgun\t10\n2\tgun\t20\n3\tcard\t30\n");
    EXPECT_EQ(prices.FindRecordByIndex("id", 2)->price, 20);
    EXPECT_FALSE(prices.FindRecordByIndex("id", 9));
    EXPECT_EQ(prices.FindRecordByIndex("kind", "gun")->id, 1);
    const auto guns = prices.FindRecordsByIndex("kind", "gun");
    ASSERT_EQ(guns->size(), 2);
    EXPECT_EQ((*guns)[1]->id, 2);
    EXPECT_EQ(prices.FindRecordsByIndex("kind", "gun"), guns);
    EXPECT_FALSE(prices.FindRecordsByIndex("kind", "x"));
    // A key of the wrong type throws, whereas an unknown key or field just finds nothing.
    EXPECT_THROW(prices.FindRecordByIndex("id", "x"), ArgumentError);
    EXPECT_THROW(prices.RebuildIndexField<int>("nothing"), ArgumentError);
    EXPECT_FALSE(prices.FindRecordByIndex("price", 10));  // no such index
}

TEST(GConfigDataTable, loadsWholeTextsOnly) {
    Prices prices;
    prices.BeginLoadAppend();
    prices.LoadFromString("header\n1\ta\t1\n");
    // Row 3 has no price, so the whole text is refused, its good row 2 included; ids 1 and 4 make
    // up the count of 2.
    EXPECT_THROW(prices.LoadFromString("header\n2\tb\t2\n3\tc\n"), FormatError);
    EXPECT_FALSE(prices.isLoaded);
    prices.LoadFromString("header\n4\td\t4\n");
    prices.EndLoadAppend();
    EXPECT_EQ(prices.count(), 2);
    EXPECT_EQ(prices.loads, 1);

    // The record stays readable after the reload has dropped it from the table.
    const auto kept = prices.FindRecordByIndex("id", 4);
    prices.LoadFromString("header\n5\te\t5\n");
    EXPECT_EQ(prices.count(), 1);
    EXPECT_EQ(kept->price, 4);
    EXPECT_THROW(prices.LoadFromString(""), FormatError);
}

}  // namespace
