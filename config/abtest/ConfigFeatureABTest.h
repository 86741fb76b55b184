#pragma once

#include "config/GConfigDataTable.h"

namespace QProject {

/// The variant that a feature is shown in.
struct ConfigFeatureABTestRecord {
    std::string FeatureName;
    std::string Variant;
};

class ConfigFeatureABTest : public KeyedTable<ConfigFeatureABTestRecord, std::string> {
public:
    ConfigFeatureABTest() : KeyedTable("ConfigFeatureABTest", "FeatureName") {}
    std::string GetABTestVariant(std::string_view featureName) const {  ///< empty for other features
        const Shared<Row> feature = FindByKey(featureName);
        return feature ? feature->Variant : "";
    }
};

}  // namespace QProject
