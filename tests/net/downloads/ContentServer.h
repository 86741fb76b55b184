/*
 * Serves files from memory over HTTP and can spoil the answer for a chosen file. Tests fill it
 * with Put or Publish, point the running game at it with Connect, choose a Fault with Spoil and
 * read the request counts with Asked. LocalServer hands each request to Answer, which looks up the
 * file and its fault. A mutex guards the maps that the tests and Answer share.
 */
#pragma once

#include <chrono>
#include <map>
#include <mutex>
#include <thread>

#include "engine/assets/Bundle.h"
#include "engine/assets/FileStore.h"
#include "engine/base/Format.h"
#include "engine/drawing/Texture.h"
#include "net/NetworkInfos.h"
#include "tests/assets/ContentFolder.h"
#include "tests/support/LocalServer.h"

namespace QProject {

using namespace engine;

/// A content server that speaks real HTTP on this machine. Files are known by the last part of their path.
class ContentServer {
public:
    enum class Fault { None, Late, Silent, Cut, Empty, Garbage, Broken };
    using Files = std::map<std::string, std::string>;

    static RunProfile Online(const std::string& saveFolder = "") {
        RunProfile profile;
        profile.network.isReal = true;
        profile.network.isReachable = true;
        profile.network.silenceLimit = 1;
        profile.saveFolder = saveFolder;
        return profile;
    }
    /// From now on the running game asks here.
    void Connect() const { NetworkInfos::Settings().contentServer = "http://" + server.address(); }

    void Put(const std::string& file, const std::string& bytes) {
        const std::lock_guard lock(mutex);
        files[file] = bytes;
    }
    /// Into the list, and onto the server unless it has no files.
    void Publish(const std::string& name, const Files& content, int version = 1) {
        // Empty content leaves an earlier file in place and changes just the version; a name that
        // never had content is listed but answered with 404.
        if (!content.empty()) Put(name + ".qvobj", Packed(content));
        versions[name] = version;
        std::string builds, names;
        // The list is rebuilt from every bundle published so far, so one call never drops
        // another's entry. Each entry states 2,000,000 bytes whatever its real size, which is why
        // the panels count 2.00MB for a bundle.
        for (const auto& [bundle, number] : versions) {
            const std::string comma = builds.empty() ? "" : ",";
            builds += comma + R"({"size": 2000000, "bundleName": ")" + bundle + R"(", "version": )" +
                      toText(number) + "}";
            names += comma + R"({"name": ")" + bundle + R"("})";
        }
        // Put takes the mutex itself. Publish must not hold it here, since a std::mutex can't be
        // locked twice by one thread.
        Put("BM.data", Packed({{"BuildStates.json", "[" + builds + "]"},
                               {"BundleData.json", "[" + names + "]"},
                               {"BMConfiger.json", R"({"downloadRetryTime": 0})"}}));
    }
    // A fault stays until it is set back to None. It has no effect on a file that was never put,
    // because the 404 comes first.
    void Spoil(const std::string& file, Fault fault) {
        const std::lock_guard lock(mutex);
        faults[file] = fault;
    }
    // Counts requests that ended in a 404 or a fault too; a name nobody asked for gives 0.
    int Asked(const std::string& file) {
        const std::lock_guard lock(mutex);
        return requests[file];
    }

    static std::string Png(int width = 2) {
        const std::vector<Color32> pixels(static_cast<std::size_t>(width));
        const auto bytes = packPng(width, 1, pixels.data());
        return {bytes.begin(), bytes.end()};
    }

private:
    static std::string Packed(const Files& content) {
        ContentFolder folder;
        for (const auto& [file, bytes] : content) folder.write(file, bytes);
        const auto bytes = packBundle(FolderFiles(folder.path()));
        return {bytes.begin(), bytes.end()};
    }

    void Answer(const std::string& request, const LocalServer::Send& send) {
        using namespace std::chrono_literals;
        // For "GET /a/b.png?x HTTP/1.1" the path ends before the question mark, and what follows
        // its last slash is "b.png".
        const std::string path = request.substr(0, request.find_first_of(" ?", request.find('/')));
        const std::string file = path.substr(path.rfind('/') + 1);
        std::unique_lock lock(mutex);
        requests[file] += 1;
        if (!files.contains(file)) return send(LocalServer::reply("", "404 Not Found"));
        const std::string body = files[file];
        const Fault fault = faults[file];
        // Body and fault are copied by now. Keeping the lock through the sleeps below would hold
        // up Put, Spoil and Asked.
        lock.unlock();
        switch (fault) {
            case Fault::Late:
                std::this_thread::sleep_for(200ms);
                [[fallthrough]];
            case Fault::None:
                return send(LocalServer::reply(body));
            case Fault::Silent:
                // Returns without sending anything, so the client has to give up by itself.
                return std::this_thread::sleep_for(2500ms);
            case Fault::Cut:
                // The head announces the full size and half of it follows: of 100 bytes, 50.
                return send(LocalServer::head(body.size()) + body.substr(0, body.size() / 2));
            case Fault::Empty:
                return send(LocalServer::reply(""));
            case Fault::Garbage:
                return send(LocalServer::reply("QVB1\xff\xff\xff\x7f{{{{"));
            case Fault::Broken:
                // The body is the complete file, so the status alone tells the client to refuse
                // it.
                return send(LocalServer::reply(body, "500 Internal Server Error"));
        }
    }

    std::mutex mutex;
    Files files = {{"qvstatus.qvobj", "alive"}};
    std::map<std::string, Fault> faults;
    std::map<std::string, int> requests, versions;
    // Declared last, so that the maps and the mutex exist before the first request and the server
    // goes before they do.
    LocalServer server{
        [this](const std::string& request, const LocalServer::Send& send) { Answer(request, send); }};
};

}  // namespace QProject
