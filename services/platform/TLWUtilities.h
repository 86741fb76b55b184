#pragma once

#include <string>
#include <string_view>

namespace QProject {

/// What only the device itself can tell, asked by the names of the methods that tell it.
class TLWUtilities {
public:
    static void Init();

    // -1, false and the empty text for what the device doesn't know.
    static double getNativeDouble(std::string_view method);
    static bool getNativeBoolean(std::string_view method);
    static std::string getNativeString(std::string_view method);

    // Of the process, in bytes.
    static double getMaxHeapMemory() { return getNativeDouble("getMaxHeapMemory"); }
    static double getTotalHeapMemory() { return getNativeDouble("getTotalHeapMemory"); }
    static double getReservedHeapFreeMemory() { return getNativeDouble("getReservedHeapFreeMemory"); }
    static double getUsedHeapMemory() { return getNativeDouble("getUsedHeapMemory"); }
    static double getTotalHeapFreeMemory() { return getNativeDouble("getTotalHeapFreeMemory"); }

    static bool isDeviceLowMemory() { return getNativeBoolean("isLowMemory"); }
    static int getDeviceFreeMemoryInMb();  ///< -1: not known
    /// More than so many megabytes are free; -1 only asks that memory isn't low.
    static bool isDeviceEnoughMemCapacity(int threshold);

    static std::string getSystemLanguage() { return getNativeString("getCurrentLanguage"); }  ///< "German"
};

}  // namespace QProject
