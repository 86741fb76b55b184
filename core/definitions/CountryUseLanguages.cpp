/*
 * Names the language values for the engine, with None among them.
 */
#include "core/definitions/CountryUseLanguages.h"

#include "engine/object/Describe.h"

namespace QProject {

DESCRIBE_ENUM(CountryUseLanguages, None, US, DE, FR, IT, ES, RU, KR, JP, TH, VN, CNS, CNT, BRA_POR, TUR, ID);

}  // namespace QProject
