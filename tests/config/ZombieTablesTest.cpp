/*
 * Checks how rows of the zombie table become records, with equipment, scale and model path, and
 * which rows stop the load. A helper builds each row, so a test spells out just the cells it is
 * about. The preview's notes are split in a test of their own, which needs no table.
 */
#include <gtest/gtest.h>

#include "config/zombies/ConfigRovivu.h"
#include "config/zombies/ConfigRovivuPreview.h"
#include "engine/base/Error.h"

namespace {

using namespace QProject;

std::string Zombie(const char* id, const char* equipment, const char* scale, const char* bundle,
                   const char* path) {
    // The second cell, 12, is the type and is the same for each row built here; records are found
    // by id, but resource paths and bundles by type.
    std::string row = std::string(id) + "\t12\tWalker";
    for (int numbers = 0; numbers < 11; ++numbers) row += "\t1";
    for (const char* text : {equipment, scale, bundle, path}) row += std::string("\t") + text;
    return row + "\t0\t0\t0\t\ttrue\t0\t2\n";
}

TEST(ConfigRovivu, readsEquipmentScaleAndModel) {
    ConfigRovivu zombies;
    // The walker's path loses Assets/Resources/ and .template.json. The boss lies outside
    // Resources, so just its model name is kept.
    zombies.LoadFromString(
        "header\n" + Zombie("1", "3;7", "1;1.5;2", "", "Assets/Resources/Rovivus/Walker/Z01.template.json") +
        Zombie("2", "", "2", "boss", "Assets/Bundles/Boss/B01.template.json"));
    const auto walker = zombies.GetRovivuRecord(1);
    EXPECT_EQ(walker->EquipmentIDs, (List<std::uint16_t>{3, 7}));
    EXPECT_EQ(walker->scale, (Vector3{1, 1.5f, 2}));
    EXPECT_EQ(walker->rovivuSpeed, 1);
    EXPECT_EQ(zombies.GetResourcePath(12), "Rovivus/Walker/Z01");
    const auto boss = zombies.GetRovivuRecord(2);
    // A scale needs three numbers; a single 2 gives zero, not 2 on each axis.
    EXPECT_EQ(boss->scale, Vector3::zero());
    EXPECT_EQ(boss->modelName, "B01");
    EXPECT_EQ(boss->resourcesPath, "");
    // Lookups that find nothing answer -1 or an empty text and do not throw.
    EXPECT_EQ(zombies.GetRovivuType(3), -1);
    EXPECT_EQ(zombies.GetBundleName(13), "");
}

TEST(ConfigRovivu, refusesWhatNoBattleCouldLoad) {
    ConfigRovivu zombies;
    // The equipment list ends in an empty item after the semicolon.
    EXPECT_THROW(zombies.LoadFromString("header\n" + Zombie("1", "3;", "", "boss", "B01")), Error);
    // Neither a bundle nor the .template.json ending is given.
    EXPECT_THROW(zombies.LoadFromString("header\n" + Zombie("1", "", "", "", "Assets/Resources/Z01")), Error);
}

TEST(ConfigRovivuPreview, notesWithoutAKindAreLeftOut) {
    RovivuPreviewRecord row;
    EXPECT_TRUE(row.ListNotes().empty());
    row.notes = "1:Fast|Loud|2:Armoured";
    // "Loud" has no number before a colon and is dropped, while its neighbours keep their order.
    EXPECT_EQ(row.ListNotes(), (List<RovivuPreviewRecord::Note>{{1, "Fast"}, {2, "Armoured"}}));
}

}  // namespace
