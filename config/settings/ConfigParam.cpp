/*
 * Maps and registers the tables of service keys, tunable numbers, graphics chip ranks and rating
 * popup layouts. Two of them need a step after reading: the keys are passed on to TapjoyKey, and
 * the rank of a chip is turned from text into an enum.
 */
#include "config/settings/ConfigParam.h"

#include "config/TableClass.h"
#include "core/Query.h"
#include "engine/object/Describe.h"
#include "services/platform/TapjoyKey.h"

namespace QProject {

void ConfigKey::OnDataLoaded() {
    KeyedTable::OnDataLoaded();
    // Comes after the base class has finished, because the whole table is handed over and its
    // values are found by paramId.
    TapjoyKey::LoadParam(*this);
}

DESCRIBE(KeyParam) {
    FIELDS(paramId, name, key);
    hasComments();
}
DESCRIBE(Param) {
    FIELDS(paramId, name, value);
    hasComments();
}
DESCRIBE_ENUM(PerformanceType, LOW, MEDIUM, HIGH);
DESCRIBE(ConfigGPURankingRecord) {
    FIELDS(GPUName, strPerformance);
}
DESCRIBE(RatingPopupRecord) {
    FIELDS(id, country, sizeX, sizeY, posX, posY, rateBtnPosX, rateBtnPosY, titlePosX, titlePosY, titleSizeX,
           titleSizeY, titleGradientBottom, titleGradientTop, descPosX, descPosY, descSizeX, descSizeY);
}
static const RegisterTable<ConfigKey> kConfigKey("ConfigKey");
static const RegisterTable<ConfigParam> kConfigParam("ConfigParam");
static const RegisterTable<ConfigGPURanking> kConfigGPURanking("ConfigGPURanking");
static const RegisterTable<ConfigRatingPopup> kConfigRatingPopup("ConfigRatingPopup");

void ConfigGPURankingRecord::ParseData() {
    // Until this has run, the row reports LOW whatever its text says.
    Performance = Query::ToEnum<PerformanceType>(strPerformance);
}

}  // namespace QProject
