/*
 * Gathers the facts about device and application once, in the constructor, and afterwards serves
 * requests that take effect at the end of a frame. Values from the run's profile come first; a
 * played run fills the gaps from the Linux system files and the environment, a headless one gets
 * fixed defaults for a few of them. Pages to open wait in toOpen_ until endFrame, which also
 * checks the memory and clears up finished child processes, so it has to run every frame.
 */
#include "engine/device/Device.h"

#include <spawn.h>
#include <sys/sysinfo.h>
#include <sys/utsname.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <cstdlib>
#include <random>

#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/device/Deliveries.h"
#include "engine/input/Input.h"
#include "engine/object/Describe.h"
#include "engine/session/Session.h"

namespace engine {

namespace {

constexpr std::int64_t kMegabyte = 1024 * 1024;

/// The value behind "name:" or "name=" in a file of such lines, as the system keeps them; empty when missing.
std::string systemValue(const char* file, std::string_view name) {
    const std::string text = tryReadText(file).value_or("");
    for (const std::string& line : splitLines(text)) {
        // Cuts at the first of either mark, so a value may hold further ones. The first matching
        // line wins, which in /proc/cpuinfo is that of the first processor.
        const std::size_t mark = line.find_first_of(":=");
        if (mark == line.npos || trimmed(std::string_view(line).substr(0, mark)) != name) continue;
        return std::string(stripped(trimmed(std::string_view(line).substr(mark + 1)), "\""));
    }
    return {};
}

std::string systemText(const char* file) {
    // The copy is made before the temporary that trimmed points into goes away.
    return std::string(trimmed(tryReadText(file).value_or("")));
}

/// The locale of texts, by the usual order of precedence.
std::string systemLocale() {
    for (const char* name : {"LC_ALL", "LC_MESSAGES", "LANG"}) {
        const char* value = std::getenv(name);
        if (value && *value) return value;
    }
    return {};
}

// Both versions write only where nothing is known yet. That lets the profile win over the machine,
// and an earlier source over a later one.
void fill(std::string& text, std::string found) {
    if (text.empty()) text = std::move(found);
}
void fill(int& number, std::int64_t found) {
    if (number == 0) number = static_cast<int>(found);
}

bool mayBeOpened(std::string_view address) {
    // Without a colon the whole address counts as the scheme. Lower case lets "HTTPS:" pass like
    // "https:".
    const std::string scheme = toLower(address.substr(0, std::min(address.find(':'), address.size())));
    return scheme == "http" || scheme == "https" || scheme == "mailto" || scheme == "market" ||
           scheme == "fb";  // the social network's application
}

}  // namespace

DESCRIBE(Application) {
    FIELDS(version, id);
}

// The order matters: readMachine may supply the language, so English is only the fallback after
// it. A headless run gets a fixed user id and never calls readUserId, which keeps it the same each
// time.
Device::Device()
    : headless_(Session::current().profile().headless), facts_(Session::current().profile().device) {
    if (!headless_) readMachine();
    if (headless_ && !facts_.performanceLevel) facts_.performanceLevel = 2;
    if (!facts_.language) facts_.language = SystemLanguage::English;
    if (facts_.userId.empty()) facts_.userId = headless_ ? "0123456789abcdef0123456789abcdef" : readUserId();
    readApplication();
}

Device::~Device() {
    if (saveFolderIsTemporary_) guarded("removing the temporary folder", [&] { removePath(saveFolder_); });
}

// The folder is made at the first call and remembered. Only one that was made here, for want of a
// given path, is marked for removal by the destructor.
const std::string& Device::saveFolder() {
    if (!saveFolder_.empty()) return saveFolder_;
    const std::string& given = Session::current().profile().saveFolder;
    saveFolderIsTemporary_ = given.empty();
    if (!given.empty()) createFolder(given);
    return saveFolder_ = given.empty() ? createTemporaryFolder() : given;
}

void Device::readMachine() {
    utsname system{};
    uname(&system);
    struct sysinfo memory {};
    sysinfo(&memory);
    fill(facts_.model, systemText("/sys/class/dmi/id/product_name"));
    fill(facts_.name, system.nodename);
    fill(facts_.system, systemValue("/etc/os-release", "PRETTY_NAME"));
    fill(facts_.processor, systemValue("/proc/cpuinfo", "model name"));
    fill(facts_.processorCount, sysconf(_SC_NPROCESSORS_ONLN));
    // The processor's own clock, in kHz; the other is that of the moment, and missing on some machines.
    fill(facts_.processorMhz,
         parseOr(systemText("/sys/devices/system/cpu/cpu0/cpufreq/cpuinfo_max_freq"), 0) / 1000);
    // Takes effect only if the line before left 0. A reading such as 2400.5 is cut to 2400.
    fill(facts_.processorMhz, parseOr(systemValue("/proc/cpuinfo", "cpu MHz"), 0.0f));
    // totalram counts units of mem_unit bytes; widening it first keeps the product in 64 bits.
    fill(facts_.memoryMb, std::int64_t(memory.totalram) * memory.mem_unit / kMegabyte);
    const std::string locale = systemLocale();
    if (!facts_.language) facts_.language = languageOfLocale(locale);
    fill(facts_.region, regionOfLocale(locale));
}

void Device::readApplication() {
    const std::string path = Session::current().profile().contentFolder + "/application.json";
    guarded(path, [&] {
        // Without a readable value the defaults of Application stay.
        application_ = fromJsonText<Application>(tryReadText(path).value_or("")).value_or(Application());
    });
}

// Answers the stored id if it is exactly 32 lower-case hexadecimal digits; otherwise makes a new
// one and stores it. The id lasts as long as the save folder, so with a temporary folder it is new
// in each run.
std::string Device::readUserId() {
    constexpr std::size_t kDigits = 32;
    const std::string path = saveFolder() + "/device-id";
    std::string id;
    guarded(path, [&] { id = trimmed(tryReadText(path).value_or("")); });
    if (id.size() == kDigits && id.find_first_not_of("0123456789abcdef") == id.npos) return id;

    std::random_device random;
    id.clear();
    while (id.size() < kDigits) id += "0123456789abcdef"[random() % 16];
    guarded(path, [&] { writeFile(path, id); });
    return id;
}

std::int64_t Device::freeMemory() const {
    if (headless_ || facts_.freeMemory != 0) return facts_.freeMemory;
    // "12345 kB"
    const std::string free = systemValue("/proc/meminfo", "MemAvailable");
    // The system counts in units of 1024 bytes: "12345 kB" gives 12,641,280. A missing line leaves
    // an empty text, which parseOr turns into 0.
    return parseOr(free.substr(0, free.find(' ')), std::int64_t(0)) * 1024;
}

void Device::askCountry(Handle<Object> owner, std::function<void(const std::string&)> answer) {
    // Has no owner, so the country is set even if the asker is destroyed meanwhile. It is asked
    // for first and therefore runs before the caller's answer, which reads country_.
    deliveries().answer(nullptr, [this] { country_ = facts_.country; });
    if (answer) deliveries().answer(owner, [this, answer = std::move(answer)] { answer(country_); });
}

int Device::screenWidth() const {
    return static_cast<int>(input().screenSize().x);
}
int Device::screenHeight() const {
    return static_cast<int>(input().screenSize().y);
}
Rect Device::safeArea() const {
    const Vector2 size = input().screenSize();
    // On a screen of 1920 by 1080 with 80 pixels cut out at the left, this gives x 80 and width
    // 1840.
    return {pose.left, pose.bottom, size.x - pose.left - pose.right, size.y - pose.bottom - pose.top};
}
float Device::dotsPerInch() const {
    return input().dotsPerInch();
}

// Fills gaps only: what the profile or an earlier call has set stays.
void Device::setGraphics(std::string name, int memoryMb) {
    fill(facts_.graphics, std::move(name));
    fill(facts_.graphicsMemoryMb, memoryMb);
}

void Device::copy(std::string text) {
    copiedText_ = std::move(text);
    copied.raise(copiedText_);
}

void Device::open(std::string address) {
    if (mayBeOpened(address)) {
        toOpen_.add(std::move(address));
    } else {
        log::warning("This kind of address is not opened: " + address);
    }
}

void Device::watchMemory() {
    constexpr int kFramesBetween = 600;
    constexpr std::int64_t kLow = 128LL * 1024 * 1024;
    // The counter starts at 0, so the first frame checks at once, and after that every 600th does.
    if (--framesToMemoryCheck_ > 0) return;
    framesToMemoryCheck_ = kFramesBetween;
    const std::int64_t free = freeMemory();
    const bool isLow = free > 0 && free < kLow;  // 0: unknown
    // Raised only on the change from enough to low, not at each check while memory stays low.
    if (isLow && !isMemoryLow_) memoryLow.raise();
    isMemoryLow_ = isLow;
}

void Device::endFrame() {
    if (!headless_) watchMemory();
    // waitpid answers 0 while the process still runs. Anything else means it has ended and been
    // collected, or can't be waited for, so its number is dropped.
    std::erase_if(openers_, [](int process) { return waitpid(process, nullptr, WNOHANG) != 0; });
    if (toOpen_.empty()) return;
    for (std::string& address : toOpen_) {
        if (!headless_) {
            // No shell in between: an address may hold anything.
            std::string program = "xdg-open";
            // The list of arguments must end with a null pointer, and the address goes in as one
            // argument of its own.
            char* arguments[] = {program.data(), address.data(), nullptr};
            pid_t process = 0;
            if (posix_spawnp(&process, program.c_str(), nullptr, nullptr, arguments, environ) == 0) {
                openers_.push_back(process);
            } else {
                log::warning("No program opens pages here: " + address);
            }
        }
        // Headless runs get here without starting anything, so tests can look up what was asked
        // for.
        opened_.add(std::move(address));
    }
    toOpen_.clear();
}

}  // namespace engine
