#pragma once

#include "config/GConfigDataTable.h"

namespace QProject {

struct ConfigLoadingTipRecord {
    std::uint8_t ID = 0;
    std::uint8_t Percent = 0;  ///< weight; 0: not among the tips that are shown in order
    std::uint8_t GunId = 0;
};

/// The tips of the loading screen. Each is shown once, in order, before any comes again.
class ConfigLoadingTip : public KeyedTable<ConfigLoadingTipRecord, std::uint8_t> {
public:
    static constexpr int NewMapTipId = 15;
    static constexpr int BossTipId = 16;
    static constexpr int SEARCH_TIP_RANGE = 3;  ///< missions before a boss that speak of it

    ConfigLoadingTip() : KeyedTable("ConfigLoadingTip", "ID") {}

    int sumPercent = 0;
    List<std::uint8_t> view;     ///< already shown
    RowList ignoreAtNormalMode;  ///< of other modes only

    Shared<Row> GetConfigLoadingTipByID(std::uint8_t ID) const { return FindByKey(ID); }
    /// The tip for the next loading screen.
    Shared<Row> GetRecord();
    Shared<Row> GetRecordForGunTrial() const { return nullptr; }

protected:
    void OnDataLoaded() override;

private:
    Shared<Row> NextInOrder();
    Shared<Row> ByWeight(int drawn) const;
};

}  // namespace QProject
