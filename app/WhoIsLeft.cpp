/*
 * Lists the living zombies of the pool as text, one line each, with name, place and health; the
 * text is empty when none is left.
 */
#include "app/WhoIsLeft.h"

#include "core/system/QSystem.h"
#include "engine/base/Format.h"
#include "zombies/RovivuBase.h"
#include "zombies/pool/RovivuPoolManager.h"

using namespace QProject;

std::string whoIsLeft() {
    std::string lines;
    for (const Handle<RovivuBase>& zombie : QSystem::instance()->RovivuPool()->GetLivingRovivu()) {
        const Vector3 place = zombie->object().position();
        // Multiplies by 100 before dividing: 30 of 120 health gives 3000 / 120, which is 25%.
        lines += format("    {0} is left at {1:F1}, {2:F1}, {3:F1} with {4:F0}% of its health\n",
                        zombie->object().name(), place.x, place.y, place.z,
                        100 * zombie->curTotalHP() / zombie->totalHP);
    }
    return lines;
}
