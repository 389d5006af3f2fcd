/*
 * Gives the loader tests a service that works against a real HTTP server on this machine, with
 * files in a temporary folder and frames that pass only on request. A test puts answers under file
 * names, asks the service for them, and moves it on with ticks->tick(). The server's handler and
 * the test share the answers and the gate, both guarded by one mutex. Files can be held back at
 * the gate, so that a test can look at loads that are still under way.
 */
#pragma once

#include "game/core/app/GlobalAPI.h"
#include "game/core/clock/ITick.h"
#include "game/core/common/PerGame.h"
#include "game/core/loader/CacheManager.h"
#include "game/core/loader/LoaderManager.h"
#include "runtime/package/PackageWriter.h"
#include "support/HttpServer.h"
#include "support/TemporaryFolder.h"
#include "support/wait.h"

#include <condition_variable>
#include <gmock/gmock.h>
#include <gtest/gtest.h>

struct FakeTicks : ITickManager {
    void addTick(ITick* tick) override
    {
        // An object added twice is still updated once per tick.
        if (!inTick(tick)) ticks.push_back(tick);
    }
    void removeTick(ITick* tick) override { std::erase(ticks, tick); }
    bool inTick(const ITick* tick) const override { return std::find(ticks.begin(), ticks.end(), tick) != ticks.end(); }
    uint32_t tickTimes() const override { return 0; }

    void tick(int times = 1)
    {
        // Runs over a copy, because an update may add or remove ticks. One removed in this round
        // is skipped, and one added waits for the next.
        for (; times > 0; --times)
            for (auto* tick : std::vector(ticks))
                if (inTick(tick)) tick->update(1, 40);
    }

    std::vector<ITick*> ticks;
};

// A game with its loader service, and a resource site on the loopback address.
struct LoaderTest : testing::Test {
    using Answer = HttpServer::Answer;

    LoaderTest()
    {
        Store::setFolder(folder.path);
        api().loaderAPI = loaders;
        // There is no cache until a test calls useCache().
        loaders->setup(domain, nullptr);
        loaders->setTickManager(ticks.get());
    }
    ~LoaderTest() override
    {
        // Comes first, so that no handler is left waiting at the gate while the fixture is taken
        // down.
        openGate();
        pergame::end();
    }

    // --- The site ---

    std::string address(const std::string& file) { return server.address("/" + file); }
    void answer(const std::string& file, Answer answer)
    {
        const std::lock_guard lock(mutex);
        answers["/" + file] = std::move(answer);
    }
    void put(const std::string& file, const Bytes& content)
    {
        // The lambda keeps its own copy of the content, since it runs long after this call.
        answer(file, [content](auto&, auto&) { return HttpServer::reply(content.view()); });
    }
    // The answer is sent only when the gate is opened.
    void putSlow(const std::string& file, const Bytes& content)
    {
        {
            // This lock ends with its block, because answer() takes the same mutex, which cannot
            // be locked twice by one thread.
            const std::lock_guard lock(mutex);
            open = false;
        }
        answer(file, [this, content](auto&, auto&) {
            std::unique_lock lock(mutex);
            // Waiting gives the mutex back, so other requests are still answered and openGate()
            // can get in.
            gate.wait(lock, [this] { return open; });
            return HttpServer::reply(content.view());
        });
    }
    void openGate()
    {
        const std::lock_guard lock(mutex);
        open = true;
        gate.notify_all();
    }
    // Returns the paths that were asked for, with their queries if `withCodes` is set.
    rt::Texts requests(bool withCodes = false)
    {
        rt::Texts targets;
        // For "/a?1" the result is "a", or "a?1" with codes. Without a query, npos - 1 is still
        // longer than any target, so the whole name is taken.
        for (const auto& request : server.requests())
            targets.push_back(request.target.substr(1, withCodes ? std::string::npos : request.target.find('?') - 1));
        return targets;
    }
    bool asked(size_t count)
    {
        // A request counts as soon as it arrives, even while its answer waits at the gate.
        return waitFor([&] { return server.requests().size() >= count; });
    }

    // --- The cache ---

    static std::vector<Xml> versions(const std::string& inside)
    {
        return versionsOf(Xml::read("<root><update>" + inside + "</update></root>"));
    }
    Ref<CacheManager> useCache(const std::string& list = "")
    {
        const auto cache = create<CacheManager>(versions(list), server.address("/"), "http://client/");
        // The permission has to come first, as saveCacheList() fails without it.
        cache->setCanCache(true);
        cache->saveCacheList();
        loaders->setup(domain, cache);
        return cache;
    }

    // --- Files ---

    static Bytes package(const std::string& name)
    {
        PackageWriter out;
        out.picture(name, Pixels(4, 3));
        return out.take();
    }
    // A hundred bytes are enough for the cache to keep, unlike the fifty that CacheTest tries.
    static Bytes text(char letter) { return Bytes(std::string(100, letter)); }

    TemporaryFolder folder;
    std::mutex mutex;
    std::condition_variable gate;
    bool open = false;
    std::map<std::string, Answer> answers;
    // Declared after the mutex, the gate and the answers that its handler uses. Members are
    // destroyed in reverse order, so the server goes before them.
    HttpServer server{[this](const HttpServer::Request& request, TcpServer::Peer& peer) {
        Answer answer;
        {
            // The answer is copied under the lock but called after it, because an answer from
            // putSlow() locks the same mutex.
            const std::lock_guard lock(mutex);
            const auto it = answers.find(request.target.substr(0, request.target.find('?')));
            if (it != answers.end()) answer = it->second;
        }
        return answer ? answer(request, peer) : HttpServer::reply("nothing here", 404);
    }};

    Ref<Domain> domain = Domain::child();
    Ref<LoaderManager> loaders = create<LoaderManager>();
    Ref<FakeTicks> ticks = create<FakeTicks>();
};
