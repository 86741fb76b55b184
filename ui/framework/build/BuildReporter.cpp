/*
 * Sends build messages to the engine log in the form its reader expects. Log drops what is below
 * the minimum and passes the rest to the LogInternal of the concrete reporter; the two server
 * reporters build on VantorReporter for the actual writing. The reporter in use is kept in the
 * session state and is made on first demand.
 */
#include "ui/framework/build/BuildReporter.h"

#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "engine/session/Session.h"

namespace Wrenkit::Build::Reporters {

namespace {

using Severity = BuildReporter::MessageSeverity;

constexpr const char* kSuccess = "Successful build ~0xDEADBEEF";  ///< what build servers look for

std::string NameOf(Severity severity) {
    switch (severity) {
        case Severity::Debug:
            return "debug";
        case Severity::Info:
            return "info";
        case Severity::Warning:
            return "warning";
        case Severity::Error:
            return "error";
    }
    throw engine::ArgumentError("Severity out of bounds (severity)");
}

struct InUse {
    std::unique_ptr<BuildReporter> reporter;
};

}  // namespace

void BuildReporter::Log(const std::string& message, MessageSeverity severity) {
    // Relies on the order of the enum: with a minimum of Warning (2), Info (1) is dropped and
    // Error (3) passes.
    if (severity >= MinimumSeverity) LogInternal(message, severity);
}

BuildReporter& BuildReporter::Current() {
    std::unique_ptr<BuildReporter>& reporter = engine::sessionState<InUse>().reporter;
    if (!reporter) reporter = std::make_unique<VantorReporter>();
    return *reporter;
}

void BuildReporter::SetCurrent(std::unique_ptr<BuildReporter> reporter) {
    // Destroys the former reporter, so references from Current() end here. After a null, the next
    // Current() makes a VantorReporter.
    engine::sessionState<InUse>().reporter = std::move(reporter);
}

std::unique_ptr<BuildReporter> BuildReporter::CreateReporterByName(std::string_view name) {
    if (name == "Vantor") return std::make_unique<VantorReporter>();
    if (name == "TeamCity") return std::make_unique<TeamCityReporter>();
    if (name == "VisualStudio") return std::make_unique<VisualStudioReporter>();
    return nullptr;
}

void VantorReporter::LogInternal(const std::string& message, MessageSeverity severity) {
    const std::string line = "[wrenkit] " + message;
    switch (severity) {
        case Severity::Debug:
        case Severity::Info:
            return engine::log::info(line);
        case Severity::Warning:
            return engine::log::warning(line);
        case Severity::Error:
            return engine::log::error(line);
    }
    // Only a value outside the enum gets here, and for that NameOf throws.
    NameOf(severity);  // there is none
}

void TeamCityReporter::LogInternal(const std::string& message, MessageSeverity severity) {
    VantorReporter::LogInternal(message, severity);
    if (severity != Severity::Error) return;
    engine::log::info("##teamcity[message text='" + message + "'status='ERROR']");
}

void TeamCityReporter::IndicateSuccessfulBuild() {
    // Goes to the log directly, so neither the prefix nor MinimumSeverity applies.
    engine::log::info(kSuccess);
}

void VisualStudioReporter::LogInternal(const std::string& message, MessageSeverity severity) {
    const std::string name = NameOf(severity);
    // Written at Debug whatever the severity, as the tag already names it. A Warning thus gives an
    // info line tagged "##[warning]", then the issue command as a log warning.
    VantorReporter::LogInternal("##[" + name + "]" + message, Severity::Debug);
    if (severity < Severity::Warning) return;
    VantorReporter::LogInternal("##vso[task.logissue type=" + name + "]" + message, severity);
}

void VisualStudioReporter::IndicateSuccessfulBuild() {
    LogInternal(kSuccess, Severity::Info);
}

}  // namespace Wrenkit::Build::Reporters
