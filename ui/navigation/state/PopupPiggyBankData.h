#pragma once

#include "core/Game.h"

namespace QProject {

struct ConfigPiggyBankRecord;

/// The level of the piggy bank.
struct PopupPiggyBankData {
    Shared<ConfigPiggyBankRecord> Config;
};

}  // namespace QProject
