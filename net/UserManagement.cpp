/*
 * Raises the stored version number of the player's local records by one per call.
 */
#include "net/UserManagement.h"

#include "data/Stored.h"

namespace QProject {

static constexpr Stored<int> kLocalVersion("User_Data_Local_Version");

void UserManagement::IncreaseLocalVersion() {
    kLocalVersion.Set(kLocalVersion + 1);
}

}  // namespace QProject
