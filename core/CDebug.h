#pragma once

#include <string_view>

#include "core/Game.h"
#include "engine/math/Vector3.h"

namespace engine {
class SceneObject;
}

namespace QProject {

enum class PrimitiveType : std::int32_t { Sphere, Capsule, Cylinder, Cube, Plane, Quad };

/// The everyday log of the game's code. Its lines go to the developer channel, which is silent unless a
/// developer switches it on.
class CDebug {
public:
    static void Log(std::string_view message);
    static void LogWarning(std::string_view message) { Log(message); }
    static void LogError(std::string_view message) { Log(message); }

    // The letter was the line's colour.
    static void LogR(std::string_view message) { Log(message); }
    static void LogY(std::string_view message) { Log(message); }
    static void LogG(std::string_view message) { Log(message); }
    static void LogC(std::string_view message) { Log(message); }
    static void LogM(std::string_view message) { Log(message); }
    static void LogL(std::string_view message) { Log(message); }
    static void LogW(std::string_view message) { Log(message); }
    static void LogB(std::string_view message) { Log(message); }
    static void LogO(std::string_view message) { Log(message); }
    static void MLog(std::string_view message) { Log(message); }

    /// A real warning, in developer mode only.
    static void Warning(std::string_view message);

    /// Shows a place in the scene, until somebody destroys the marker.
    static Handle<SceneObject> DebugPoint(const Vector3& pos, PrimitiveType type = PrimitiveType::Sphere,
                                          float scale = 0.2f, const Handle<SceneObject>& parent = nullptr,
                                          const std::string& name = {});
};

/// The same for the older features.
class GameLog {
public:
    static void LogMessage(std::string_view message) { CDebug::Log(message); }
    static void LogWarning(std::string_view message) { CDebug::Log(message); }
    static void LogError(std::string_view message) { CDebug::Log(message); }
};

/// The boss zombies' own log, which writes whatever the filter of the game's log says.
class Logging {
public:
    /// From now on `Log` writes; the bosses that log say so when they are created.
    static void LoadLoggers();
    static void Log(std::string_view text);
};

}  // namespace QProject
