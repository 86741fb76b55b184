/*
 * Checks how past purchases are read from one text with semicolons, and when a recommended pack is
 * no longer worth showing. Both go through system->purchases, which looks at the features' text in
 * the first case, and at the player's guns and skins in the second.
 */
#include "config/offers/ConfigRecommend.h"
#include "data/economy/Purchases.h"
#include "tests/data/PlayerTest.h"

namespace {

using namespace QProject;

using Purchases = PlayerTest;

TEST_F(Purchases, areReadWithAndWithoutAClosingSeparator) {
    const List<std::string> all{"a", "b", "c"};
    for (const char* text : {"a;b;c;", "a;b;c"}) {
        system->features.prevPurchased = text;
        EXPECT_EQ(system->purchases.GetPrevPurchasedArr(), all) << text;
        // Keeps the last purchases, here two of three; a limit above their number, such as 9,
        // keeps them all.
        EXPECT_EQ(system->purchases.GetTrimmedPrevPurchase(2), "b;c") << text;
        EXPECT_EQ(system->purchases.GetTrimmedPrevPurchase(9), "a;b;c") << text;
        EXPECT_TRUE(system->purchases.UserBoughThisSKU("c")) << text;
    }
    system->features.prevPurchased = "";
    // An empty text holds no purchase, rather than one with an empty name.
    EXPECT_TRUE(system->purchases.GetPrevPurchasedArr().empty());
    EXPECT_FALSE(system->purchases.UserBoughThisSKU(""));
}

TEST_F(Purchases, aPackIsSkippedOnceThePlayerOwnsItsGunsAndSkins) {
    RecommendPackRecord pack;
    pack.index = 1;
    const auto item = [](const char* gun, const char* type, const char* icon) {
        RecommendPackItemRecord row;
        row.packID = 1;
        row.item = gun;
        row.type = type;
        row.icon = icon;
        return row;
    };
    const auto gun = item("AK47", "GUN", "");
    const auto skin = item("AK47", "SKIN", "skin_ak_3");
    const auto unnamed = item("AK47", "SKIN", "skin_ak");
    const auto armour = item("", "EQUIPMENT", "");
    const auto nothing = item("", "NONE", "");
    User().inventory.set(12, 1);
    // Skin 3 has all five of its parts, so it counts as owned.
    User().gunSkinData.set("AK47", SkinData::Parse("12;0;3:5:"));

    const auto canSkip = [&](std::initializer_list<RecommendPackItemRecord> items) {
        const auto table = Shared<ConfigRecommendPackItem>::make();
        Fill(table, items);
        return system->purchases.canSkipPromoPack(pack, *table);
    };
    // A row of type NONE neither helps nor hinders, but a pack needs something owned besides it. A
    // skin is found by the number that ends its icon, so "skin_ak" can't be matched.
    EXPECT_TRUE(canSkip({gun, skin, nothing}));
    EXPECT_FALSE(canSkip({gun, skin, armour}));
    EXPECT_FALSE(canSkip({gun, unnamed}));
    EXPECT_FALSE(canSkip({nothing}));
    EXPECT_FALSE(canSkip({}));
    // Four parts of five are not the whole skin.
    User().gunSkinData.at("AK47").SetPart(3, 4);
    EXPECT_FALSE(canSkip({gun, skin}));
}

}  // namespace
