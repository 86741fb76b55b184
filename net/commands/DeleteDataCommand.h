#pragma once

#include "net/commands/HttpCommands.h"

namespace QProject {

struct DeleteDataResponse {
    int retCode = 0;
};

/// Has the server forget the copy of a player's progress.
struct DeleteDataCommand : ServerCommand<DeleteDataResponse> {
    explicit DeleteDataCommand(const std::string& userId);
};

}  // namespace QProject
