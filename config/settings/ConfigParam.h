#pragma once

#include "config/GConfigDataTable.h"

namespace QProject {

/// A key of an outside service.
struct KeyParam {
    std::uint8_t paramId = 0;
    std::string name;
    std::string key;
};

class ConfigKey : public KeyedTable<KeyParam, std::uint8_t> {
public:
    ConfigKey() : KeyedTable("ConfigKey", "paramId") {}
    std::string GetValue(std::uint8_t paramId) const {  ///< empty without its row
        const Shared<KeyParam> row = FindByKey(paramId);
        return row ? row->key : "";
    }

private:
    void OnDataLoaded() override;  ///< hands the keys to their service
};

/// A number that can be changed without a new version.
struct Param {
    int paramId = 0;
    std::string name;
    float value = 0;
};

class ConfigParam : public KeyedTable<Param, int> {
public:
    ConfigParam() : KeyedTable("ConfigParam", "paramId") {}
    float GetValue(int paramId) const { return FindByKey(paramId)->value; }
};

enum class PerformanceType : std::int32_t { LOW = 0, MEDIUM = 1, HIGH = 2 };

/// How fast a graphics chip is.
struct ConfigGPURankingRecord {
    std::string GPUName;  ///< in small letters
    std::string strPerformance;

    PerformanceType Performance = PerformanceType::LOW;
    void ParseData();
};

class ConfigGPURanking : public KeyedTable<ConfigGPURankingRecord, std::string> {
public:
    ConfigGPURanking() : KeyedTable("ConfigGPURanking", "GPUName") {}
    Shared<ConfigGPURankingRecord> GetConfigById(std::string_view id) const { return FindByKey(id); }
};

/// Layout of the rating popup in one country.
struct RatingPopupRecord {
    int id = 0;
    std::string country;
    int sizeX = 0, sizeY = 0;
    float posX = 0, posY = 0;
    float rateBtnPosX = 0, rateBtnPosY = 0;
    float titlePosX = 0, titlePosY = 0;
    int titleSizeX = 0, titleSizeY = 0;
    std::string titleGradientBottom, titleGradientTop;  ///< colours
    float descPosX = 0, descPosY = 0;
    int descSizeX = 0, descSizeY = 0;
};

class ConfigRatingPopup : public KeyedTable<RatingPopupRecord, int> {
public:
    ConfigRatingPopup() : KeyedTable("ConfigRatingPopup", "id") {}
    Shared<RatingPopupRecord> GetCountry(std::string_view country) const {
        return FirstWith(&Row::country, country);
    }
};

}  // namespace QProject
