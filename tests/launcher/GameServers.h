/*
 * Provides two loopback servers for tests of the launcher: one hands out resource files over HTTP,
 * the other speaks the game's packet protocol. A test fills the maps of files and answers, and the
 * servers' handlers look a reply up in them. Those maps have no lock, so an entry must be in place
 * before a request needs it; the list of received codes has one. In both structs the server is the
 * last member, so it is built after the data its handler uses and destroyed before it.
 */
#pragma once

#include "runtime/base/Bytes.h"
#include "runtime/base/Json.h"
#include "runtime/package/PackageWriter.h"
#include "runtime/package/Zip.h"
#include "support/FakeConnection.h"
#include "support/HttpServer.h"

#include <atomic>

namespace launcher {

// A resource site on the loopback address, with all that a game needs to start. A test may change a file until it is
// asked for.
struct ResourceSite {
    ResourceSite()
    {
        files["/config/xml/quellor_config.xml"] = R"(<root><config>
            <CACHELOCAL value="true"/><LOADINGFILE value="swf/loading.swf"/><FILTERWORD value="words.txt"/>
            </config></root>)";
        files["/version.swf"] = packed(R"(<root><update><version value="7"><path value="client/" file="words.txt"/>
            </version></update></root>)");
        files["/swf/loading.swf"] = art("qorv.login.LoadingViewAsset", R"({"size": [800, 300], "show": [
            {"text": "", "name": "tip2", "width": 600, "height": 24, "color": "#FFFFFF"},
            {"text": "", "name": "tip3", "y": 40, "width": 200, "height": 24, "color": "#FFFFFF"},
            {"clip": "bar", "name": "progressBar", "y": 80}]})",
                                        R"({"frames": 50, "show": [{"box": "#FFCC00"}]})");
        files["/artResources/ui/loading/loadingBg.swf"] =
            art("qorv.login.LoadingViewBg", R"({"show": [{"box": "#102040", "width": 800, "height": 300}]})");
        files["/client/words.txt"] = packed(words({{0, "rude,bad"}, {7, noise()}, {1, "worse"}}));
        for (const char* name : {"shared", "common", "bloods"})
            files[std::string("/artResources/ui/ui/") + name + ".swf"] = art("nothing", R"({"show": []})");
        files["/client/languageC.txt"] = "qorv.a:b";
        files["/client/en/languageC.swf"] = packed("qorv.a:b");
        ZipWriter tables;
        tables.add("nothing.txt", {});
        // The view points into the result of take(), which lives until the end of this statement.
        // Assigning it to the strings copies the bytes in time.
        files["/client/sm2.txt"] = files["/client/en/sm2.txt"] = tables.take().view();
    }

    static std::string packed(std::string_view plain)
    {
        return std::string(deflate(Bytes(plain), Packing::raw).view());
    }
    // Returns text that hardly shrinks when it is packed, since the cache doesn't keep small files.
    static std::string noise()
    {
        std::string text;
        // The remainder is 0 to 89, so the characters run from 32 to 121 and are printable: i = 2
        // gives 124 % 90 = 34, which is 'B'. The text is the same on each run.
        for (int i = 0; i < 100; ++i) text += static_cast<char>(' ' + i * i * 31 % 90);
        return text;
    }
    static std::string words(const std::vector<std::pair<int, std::string>>& entries)
    {
        ByteWriter out;
        out.flag(true);
        out.text("");
        out.i32(static_cast<int64_t>(entries.size()));
        for (const auto& [type, text] : entries) {
            out.i32(type);
            // The length counts bytes and must match the raw text after it, which has no length of
            // its own; otherwise a reader would lose its place in the entries that follow.
            out.i64(static_cast<int64_t>(text.size()));
            out.raw(text);
        }
        return std::string(out.take().view());
    }
    static std::string art(std::string_view name, std::string_view clip, std::string_view bar = {})
    {
        PackageWriter out;
        if (!bar.empty()) out.clip("bar", json::read(bar).record());
        out.clip(name, json::read(clip).record());
        return std::string(out.take().view());
    }
    int asked(std::string_view path)
    {
        int count = 0;
        // The question mark ends the path, so a longer path with the same beginning doesn't count.
        // A request without a query doesn't count either.
        for (const auto& request : server.requests()) count += request.target.starts_with(std::string(path) + '?');
        return count;
    }

    std::map<std::string, std::string, std::less<>> files;
    std::mutex commonArt; // held by a test, it keeps the common art back
    HttpServer server{[this](const HttpServer::Request& request, TcpServer::Peer&) {
        const auto file = files.find(request.target.substr(0, request.target.find('?')));
        // The lock ends with this statement: the handler only waits until the test lets go, and
        // requests for other files don't wait at all.
        if (request.target.find("/common.swf") != std::string::npos) const std::lock_guard lock(commonArt);
        return file == files.end() ? HttpServer::reply("", 404) : HttpServer::reply(file->second);
    }};
};

// A game server on the loopback address. It notes the codes that it receives, and can answer a code with a packet.
struct GameServer {
    static std::string packet(const std::vector<uint8_t>& bytes) { return {bytes.begin(), bytes.end()}; }
    template <class... Fields> void answer(int code, int with, const Fields&... fields)
    {
        // Appends, so several answers to one code go out back to back, in the order they were
        // added.
        answers[code] += packet(packetBytes(with, fields...));
    }
    int got(int code)
    {
        const std::lock_guard lock(mutex);
        return static_cast<int>(std::ranges::count(codes, code));
    }

    std::map<int, std::string> answers;
    // With 0 the server goes on until the client leaves, provided no packet has code 0.
    int hangsUpAfter = 0; // the server hangs up after this code
    std::atomic<int> ended = 0;
    std::mutex mutex;
    std::vector<int> codes;
    TcpServer server{[this](TcpServer::Peer& peer) {
        for (;;) {
            // A packet is a two-byte length, a flag byte, a four-byte code and the fields. The
            // length leaves out its own two bytes, so a packet without fields says 5. Fewer than
            // two bytes here mean that the connection has ended.
            const std::string head = peer.receive(2);
            if (head.size() < 2) break;
            ByteReader in{Bytes(peer.receive(ByteReader(Bytes(head)).u16()))};
            in.skip(1);
            const int code = in.i32();
            {
                // The code is noted before the reply goes out, so a client that has its reply is
                // already counted by got().
                const std::lock_guard lock(mutex);
                codes.push_back(code);
            }
            if (const auto reply = answers.find(code); reply != answers.end()) peer.send(reply->second);
            if (code == hangsUpAfter) break;
        }
        ++ended;
    }};
};

} // namespace launcher
