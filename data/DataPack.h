#pragma once

namespace engine {
class Json;
}

namespace QProject {

/// The player's progress as the cloud keeps it: one JSON object with a member for every value. Made by
/// `UserData::Pack`, taken back by `UserData::UnPack`; the members are listed in data/cloud/CloudMembers.cpp.
///
///     std::string text = userData.Pack().write();
///     std::int64_t gold = pack["PayMoney"].asInteger();
using DataPack = engine::Json;

}  // namespace QProject
