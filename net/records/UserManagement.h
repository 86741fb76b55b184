#pragma once

#include "net/records/UserRecord.h"

namespace QProject {

/// Gathers bundles of the player's records, writes them with their version, and reads them back.
class UserManagement {
public:
    // Keys in what is written.
    static constexpr int UserKeyData = 9999;
    static constexpr int UserKeyDataLengh = 9998;
    static constexpr int UserKeyDataVersion = 9997;
    static constexpr std::string_view LocalVersionDataKey = "User_Data_Local_Version";

    static int GetLocalVersion();        ///< from 1
    static void IncreaseLocalVersion();  ///< after each backup

    /// Replaces the elements of a bundle of that name. Always true.
    static bool AddUserRecord(std::string key, List<Shared<UserEncodableData>> elements);
    /// Writes the bundles, with the version that they will have once they are backed up, and forgets them.
    static void SaveAndSynchonizeData(FBEncode& encode);
    /// Announces the records when they are newer than those here.
    static void LoadAndSynchonizeData(const FBDecode& decode);

    /// The elements of the first bundle of that name; empty without one.
    template <class T>
    static List<Shared<T>> LoadUserRecord(const FBDecode& decode, std::string_view key) {
        const auto* stored = decode.getArrayFBDecode(UserKeyData);
        const int count = std::min(decode.getInt(UserKeyDataLengh, -1), stored ? stored->size() : 0);
        for (int i = 0; i < count; ++i) {
            UserRecord<T> bundle;
            bundle.decodeFrom(*(*stored)[i]);
            if (bundle.Key == key) return bundle.FBEncodedData;
        }
        return {};
    }

private:
    using Bundle = UserRecord<UserEncodableData>;
    static List<Shared<Bundle>>& _records();
};

}  // namespace QProject
