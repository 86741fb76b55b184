#pragma once

namespace QProject {

class QSystem;
class UserData;
struct ChangeEvents;
struct FeatureState;
struct SystemState;

/// The records that all themes of the game system read and change.
struct SystemRecords {
    QSystem& system;
    UserData& userData;
    SystemState& state;
    FeatureState& features;
    ChangeEvents& changes;
};

/// A theme of the game system: operations that belong together, in a header of their own. QSystem only names
/// it, so a new operation rebuilds the sources that use its theme.
class SystemTheme : protected SystemRecords {
public:
    explicit SystemTheme(const SystemRecords& records) : SystemRecords(records) {}
    SystemTheme(const SystemTheme&) = delete;
};

}  // namespace QProject
