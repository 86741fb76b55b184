/*
 * Describes the fields of the feature variant rows and registers their table under the name
 * ConfigFeatureABTest.
 */
#include "config/abtest/ConfigFeatureABTest.h"

#include "config/TableClass.h"
#include "engine/object/Describe.h"

namespace QProject {

DESCRIBE(ConfigFeatureABTestRecord) {
    FIELDS(FeatureName, Variant);
}
static const RegisterTable<ConfigFeatureABTest> kConfigFeatureABTest("ConfigFeatureABTest");

}  // namespace QProject
