#include "config/ConfigManager.h"
#include "config/boxes/ConfigBoxDetail.h"
#include "core/system/QSystem.h"
#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "engine/routine/Routine.h"
#include "meta/gifts/BoxGachaManager.h"
#include "tools/console/ConsoleCommand.h"
#include "ui/older/GuiManager.h"

namespace QProject {

namespace {

std::string SetBoxLevel(const ConsoleWords& words) {
    BoxGachaManager::SetPlayerGachaLevel(Lenient(words, 1));
    return format("Gacha Level Now: {0}", BoxGachaManager::PlayerGachaLevel());
}

std::string TellCertainCards(const ConsoleWords&) {
    std::string reply;
    for (const auto& first : Tables().configBoxGuaranteeCardFirstOpenTimes()->records) {
        const int id = Tables().ConfigBoxDetail()->GetRecordByBoxType(first->BoxType)->id;
        const auto usual = BoxGachaManager::GenerateNewBoxData(id, BoxEarnLocation::SHOP,
                                                               BoxGachaManager::PlayerGachaLevel());
        const BoxItemData box = BoxGachaManager::WithFirstOpenGuarantees(*usual);
        reply += format("{0}: {1}, {2}, {3}\n", box.boxType, box.guaranteeUncommon, box.guaranteeRare,
                        box.guaranteeLegendary);
    }
    return reply;
}

void OpenShopBox(int id) {
    BoxGachaManager::OnShowBoxGachaPopUp(BoxGachaManager::GenerateNewBoxData(id, BoxEarnLocation::SHOP));
}

Routine OpenBoxesOnBareMap(int id, int count) {
    constexpr float kBetweenTries = 0.5f;
    while (count > 0) {
        co_await seconds(kBetweenTries);
        if (!GuiManager::CheckOnWorldMap()) continue;
        OpenShopBox(id);
        --count;
    }
}

std::string GetBox(const ConsoleWords& words) {
    if (words.size() != 2 && words.size() != 3) return {};
    const int id = Lenient(words, 1);
    if (id <= 0) return {};
    if (words.size() == 2) {
        OpenShopBox(id);
    } else if (const std::optional<int> count = Required(words, 2)) {
        QSystem::instance()->start(OpenBoxesOnBareMap(id, *count));
    } else {
        return {};
    }
    return "Get box ";
}

std::string ResetOpenedBoxes(const ConsoleWords&) {
    BoxGachaManager::ResetBoxOpenCount();
    return "Reset box open count";
}

const RegisterCommands kBoxCommands = {{"-gachalv", SetBoxLevel},
                                       {"-boxguarantee", TellCertainCards},
                                       {"-getbox", GetBox},
                                       {"-resetboxopencount", ResetOpenedBoxes}};

}  // namespace

}  // namespace QProject
