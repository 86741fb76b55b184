/*
 * Activates both logo objects on creation; both handles must be set by then.
 */
#include "ui/screens/AchievementLogo.h"

#include "engine/object/Describe.h"

namespace QProject {

void AchievementLogo::created() {
    go_AchievementLogo1->setActive(true);
    go_AchievementLogo2->setActive(true);
}

DESCRIBE(AchievementLogo, Component) {
    FIELDS(go_AchievementLogo1, go_AchievementLogo2);
}

}  // namespace QProject
