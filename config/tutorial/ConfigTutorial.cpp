#include "config/tutorial/ConfigTutorial.h"

#include "config/TableClass.h"

namespace QProject {

static const RegisterTable<ConfigTutorial> kConfigTutorial("ConfigTutorial");

}  // namespace QProject
