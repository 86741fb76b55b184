#pragma once

#include <span>
#include <string_view>

namespace QProject {

class QSystem;

/// One value of the local save: a field of the player's data or of the game system, and its key in the store.
struct SavedValue {
    std::string_view key;
    void (*write)(std::string_view key, const QSystem& system);  ///< null: only earlier versions wrote it
    /// A missing or damaged value leaves the field as it is.
    void (*read)(std::string_view key, QSystem& system);
};

std::span<const SavedValue> SavedValues();

/// False in the first battles and in tutorials: who leaves there begins anew. And while nothing was loaded.
bool IsProgressSaved(const QSystem& system);

/// Saves the game, and in the first battles the player's options alone: he needn't choose them again.
void SaveOptions(QSystem& system);

}  // namespace QProject
