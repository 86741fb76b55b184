#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>

namespace Wrenkit::Build::Reporters {

/// Writes the messages of a build to the log in the form that somebody reads there: a person, or the server
/// that runs the build.
class BuildReporter {
public:
    enum class MessageSeverity : std::int32_t { Debug, Info, Warning, Error };

    virtual ~BuildReporter() = default;

    MessageSeverity MinimumSeverity = MessageSeverity::Debug;  ///< anything below is dropped

    virtual void Log(const std::string& message, MessageSeverity severity);
    virtual void IndicateSuccessfulBuild() = 0;

    static BuildReporter& Current();  ///< a VantorReporter unless another was set
    static void SetCurrent(std::unique_ptr<BuildReporter> reporter);
    /// For "Vantor", "TeamCity" or "VisualStudio"; null for any other name.
    static std::unique_ptr<BuildReporter> CreateReporterByName(std::string_view name);

protected:
    virtual void LogInternal(const std::string& message, MessageSeverity severity) = 0;
};

/// Plain lines, for people.
class VantorReporter : public BuildReporter {
public:
    void IndicateSuccessfulBuild() override {}

protected:
    /// Throws ArgumentError for a severity that is none.
    void LogInternal(const std::string& message, MessageSeverity severity) override;
};

/// Repeats errors as service messages.
class TeamCityReporter : public VantorReporter {
public:
    void IndicateSuccessfulBuild() override;

protected:
    void LogInternal(const std::string& message, MessageSeverity severity) override;
};

/// Writes logging commands, and those for issues besides.
class VisualStudioReporter : public VantorReporter {
public:
    void IndicateSuccessfulBuild() override;

protected:
    void LogInternal(const std::string& message, MessageSeverity severity) override;
};

}  // namespace Wrenkit::Build::Reporters
