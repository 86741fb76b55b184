/*
 * Answers questions about memory and language by method name. The megabyte helpers build on
 * getNativeDouble, and the low-memory test builds on them, so an unknown amount travels up as -1.
 */
#include "services/platform/TLWUtilities.h"

#include <malloc.h>

#include "core/Game.h"
#include "engine/base/Log.h"
#include "engine/device/Device.h"

namespace QProject {

namespace {
constexpr double kBytesPerMb = 1 << 20;
}

void TLWUtilities::Init() {
    log::info("Init TLWUltilities success!");  // the layer's device is always there
}

double TLWUtilities::getNativeDouble(std::string_view method) {
    if (method == "getFreeMemory") return double(device().freeMemory());
    // Blocks mapped on their own count as used. With 1000 MB of device memory, 200 used and 50
    // reserved, the total is 250 and the total free 800.
    const struct mallinfo2 heap = mallinfo2();
    const double most = device().facts().memoryMb * kBytesPerMb;
    const auto used = double(heap.uordblks + heap.hblkhd), reserved = double(heap.fordblks);
    if (method == "getMaxHeapMemory") return most;
    if (method == "getTotalHeapMemory") return used + reserved;
    if (method == "getReservedHeapFreeMemory") return reserved;
    if (method == "getUsedHeapMemory") return used;
    if (method == "getTotalHeapFreeMemory") return most - used;
    return -1;
}

bool TLWUtilities::getNativeBoolean(std::string_view method) {
    constexpr int kLowMb = 64;
    const int free = getDeviceFreeMemoryInMb();
    // Unknown memory isn't low: -1 fails the first test. 63 is low, 64 isn't.
    return method == "isLowMemory" && free >= 0 && free < kLowMb;
}

std::string TLWUtilities::getNativeString(std::string_view method) {
    return method == "getCurrentLanguage" ? wordFor(device().language()) : "";
}

int TLWUtilities::getDeviceFreeMemoryInMb() {
    const double bytes = getNativeDouble("getFreeMemory");
    return bytes <= 0 ? -1 : int(bytes / kBytesPerMb);
}

bool TLWUtilities::isDeviceEnoughMemCapacity(int threshold) {
    // With free memory unknown, a threshold of -1 passes, while 100 fails because 100 < -1 is
    // false.
    return !isDeviceLowMemory() && (threshold == -1 || threshold < getDeviceFreeMemoryInMb());
}

}  // namespace QProject
