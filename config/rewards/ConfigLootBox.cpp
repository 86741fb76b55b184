/*
 * Registers the loot box and supply station tables and unpacks the reward cells of a loot box.
 * Such a cell holds several numbers split by semicolons, which ParseData spreads over separate
 * fields. Those fields keep their defaults until it has run, so PrintDebug is useful only
 * afterwards.
 */
#include "config/rewards/ConfigLootBox.h"

#include <utility>

#include "config/TableClass.h"
#include "core/CDebug.h"
#include "engine/base/Format.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"

namespace QProject {

DESCRIBE(ConfigLootBoxRecord) {
    FIELDS(Type, DropRate, TimeOpen, SkipMinsPerGold, RewardCash, RewardGold, RewardBoost, RewardConsumable,
           RewardSkinPart);
}
DESCRIBE(SupplyStaionRewardRecord) {
    FIELDS(id, item, min, max, rate);
}
DESCRIBE(SupplyStaionRewardLoopRecord) {
    FIELDS(id, item, rollfrom, rollto, min, max);
}
static const RegisterTable<ConfigLootBox> kConfigLootBox("ConfigLootBox");
static const RegisterTable<ConfigSupplyStationRewards> kRewards("ConfigSupplyStationRewards");
static const RegisterTable<ConfigSupplyStationRewardsLoop> kRewardsLoop("ConfigSupplyStationRewardsLoop");

void ConfigLootBoxRecord::ParseData() {
    // The order of the pointers is the order of the numbers in the cell: "5;10" in RewardCash
    // gives MinCash 5 and MaxCash 10. A filled cell needs at least as many numbers as there are
    // fields; further ones are ignored.
    const auto move = [](std::string& text, std::initializer_list<int*> fields) {
        // A blank cell leaves its fields as they are. As the text is cleared after reading, a
        // second ParseData stops here and keeps the numbers of the first.
        if (text.empty()) return;
        const List<std::string> numbers = split(text, ';');
        int i = 0;
        for (int* field : fields) *field = parse<int>(numbers[i++]);
        text.clear();
    };
    move(RewardCash, {&MinCash, &MaxCash});
    move(RewardGold, {&MinGold, &MaxGold});
    // Here the rate comes before the range, so "20;1;3" means rate 20, at least 1 and at most 3.
    move(RewardBoost, {&RateBoost, &MinBoost, &MaxBoost});
    move(RewardConsumable, {&RateConsumable, &MinConsumable, &MaxConsumable});
    move(RewardSkinPart, {&NumofTypeSkinPart, &MinNumofSkinPart, &MaxNumofSkinPart});
}

void ConfigLootBoxRecord::PrintDebug() const {
    // The raw reward texts are left out because ParseData empties them. GoldSkip is the printed
    // name of SkipMinsPerGold; the other names match their fields.
    const std::pair<const char*, int> values[] = {{"Type", Type},
                                                  {"DropRate", DropRate},
                                                  {"TimeOpen", TimeOpen},
                                                  {"GoldSkip", SkipMinsPerGold},
                                                  {"MinCash", MinCash},
                                                  {"MaxCash", MaxCash},
                                                  {"MinGold", MinGold},
                                                  {"MaxGold", MaxGold},
                                                  {"RateBoost", RateBoost},
                                                  {"MinBoost", MinBoost},
                                                  {"MaxBoost", MaxBoost},
                                                  {"RateConsumable", RateConsumable},
                                                  {"MinConsumable", MinConsumable},
                                                  {"MaxConsumable", MaxConsumable},
                                                  {"NumofTypeSkinPart", NumofTypeSkinPart},
                                                  {"MinNumofSkinPart", MinNumofSkinPart},
                                                  {"MaxNumofSkinPart", MaxNumofSkinPart}};
    std::string text = "LootBoxConfig:\n";
    // The lines are gathered into one text so that a box makes a single log message.
    for (const auto& [name, value] : values) text += format("--- {0}:{1}\n", name, value);
    CDebug::Log(text);
}

}  // namespace QProject
