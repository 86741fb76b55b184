/*
 * Keeps a player's progress with the vendor's event and turns it into one string for PlayerPrefs
 * and back. Starting a new event or noting a purchase changes only the memory, so SaveDataLocal
 * has to follow.
 */
#include "meta/offers/vendor/StreetVendorUserData.h"

#include "core/system/QSystem.h"
#include "core/system/ServiceHooks.h"
#include "data/PlayerPrefs.h"
#include "engine/base/Format.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"

namespace QProject {

DESCRIBE_ENUM(User_LTVType, free, cpi3, minor5, dolphin10, dolphin15, dolphin20, whale30, whale40, whale50,
              whaleMax);

void StreetVendorUserData::LoadDataLocal() {
    LoadData(PlayerPrefs::GetString(streetvendor_key_userdata));
}

void StreetVendorUserData::LoadData(const std::string& rawData) {
    // Defaults come first, so text with fewer than three parts leaves no event (-1). "7|3|12,15,"
    // gives event 7, dolphin10 and "12,15,".
    InitDefault();
    const List<std::string> parts = split(rawData, streetvendor_split_char);
    if (parts.size() < 3) return;
    iCurrentEventCode = parseOr(parts[0], -1);
    eUserLtvType = User_LTVType(parseOr(parts[1], 0));
    sLogPurchaseIdBought = parts[2];
}

std::string StreetVendorUserData::ToRawData() const {
    return format("{0}|{1}|{2}", iCurrentEventCode, int(eUserLtvType), sLogPurchaseIdBought);
}

void StreetVendorUserData::SaveDataLocal() const {
    PlayerPrefs::SetString(streetvendor_key_userdata, ToRawData());
}

void StreetVendorUserData::CheckToInitNewEvent(int currentEventCode) {
    if (currentEventCode != iCurrentEventCode)
        *this = {currentEventCode, User_LTVType(QSystem::instance()->services.GetUserTypeLTV()), {}};
}

bool StreetVendorUserData::IsPurchaseIdxBought(int purchaseidx) const {
    // The added comma lets the first number match too: ",12,15," contains ",12," but not ",2,".
    return contains("," + sLogPurchaseIdBought, format(",{0},", purchaseidx));
}

void StreetVendorUserData::PushPurchaseIdxToListBought(int purchaseIdx) {
    sLogPurchaseIdBought += std::to_string(purchaseIdx) + std::string(streetvendor_comma);
}

}  // namespace QProject
