#pragma once

#include "config/offers/ConfigRecommend.h"

namespace QProject {

/// A promotion of the diamond dealer. The kind of players is a text here.
struct ConfigDiamondDealerRecord : RecommendRecord {
    std::string curUserType;
};

class ConfigDiamondDealer : public KeyedTable<ConfigDiamondDealerRecord, int> {
public:
    ConfigDiamondDealer() : KeyedTable("ConfigDiamondDealer", "id") {}
};

/// The packs that players of one spending tier see.
struct ConfigDiamondDealerEventPack {
    std::string sLtvType;  ///< the tier
    List<int> packIds;
    List<std::string> extraValues;
};

/// The dealer's rules, which come as JSON.
class ConfigDiamondDealerRules {
public:
    /// An empty text gives no rules; throws when the text isn't JSON or a pack's id no number.
    explicit ConfigDiamondDealerRules(std::string_view rawConfig);

    const std::string& sEvenTitle() const { return sEventTitle_; }
    const List<ConfigDiamondDealerEventPack>& GetListDiamondDealerEventPack() const { return packs_; }

private:
    std::string sEventTitle_;
    List<ConfigDiamondDealerEventPack> packs_;
};

}  // namespace QProject
