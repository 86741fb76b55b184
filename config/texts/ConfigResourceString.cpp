/*
 * Describes the one row type that both text tables share, and registers each table under the name
 * its constructor passes.
 */
#include "config/texts/ConfigResourceString.h"

#include "config/TableClass.h"
#include "engine/object/Describe.h"

namespace QProject {

DESCRIBE(ResourceStringRecord) {
    FIELDS(id, Val);
}
static const RegisterTable<ConfigResourceString> kConfigResourceString("ConfigResourceString");
static const RegisterTable<ConfigLocalizeStatic> kConfigLocalizeStatic("ConfigLocalizeStatic");

}  // namespace QProject
