#pragma once

namespace QProject {

/// A clock that was ahead once must not switch features off until the time that it showed. A stored moment
/// that has passed, but lies ahead now, counts as now; an end lies at most its full length ahead. Every
/// feature that stores a time has its line in TimesAhead.cpp. Called once the server's time is known.
void MendTimesAhead();

}  // namespace QProject
