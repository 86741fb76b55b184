#pragma once

#include "core/Game.h"

namespace QProject {

/// What a player has spent so far, by classes.
enum class User_LTVType : std::int32_t {
    free,
    cpi3,
    minor5,
    dolphin10,
    dolphin15,
    dolphin20,
    whale30,
    whale40,
    whale50,
    whaleMax
};

/// How far the player is with the vendor's event. Stored as "7|3|12,15,".
struct StreetVendorUserData {
    static constexpr std::string_view streetvendor_key_userdata = "streetvendorudata";
    static constexpr char streetvendor_split_char = '|';
    static constexpr std::string_view streetvendor_comma = ",";

    int iCurrentEventCode = -1;                      ///< -1: none
    User_LTVType eUserLtvType = User_LTVType::free;  ///< as the event began
    std::string sLogPurchaseIdBought;                ///< numbers of products, each followed by a comma

    void InitDefault() { *this = {}; }
    void LoadDataLocal();
    void LoadData(const std::string& rawData);
    std::string ToRawData() const;
    void SaveDataLocal() const;
    void CheckToInitNewEvent(int currentEventCode);  ///< another event begins anew
    bool IsPurchaseIdxBought(int purchaseidx) const;
    void PushPurchaseIdxToListBought(int purchaseIdx);
};

}  // namespace QProject
