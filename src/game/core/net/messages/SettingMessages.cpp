#include "game/core/net/messages/SettingMessages.h"

#include "game/core/app/GlobalAPI.h"
#include "game/core/app/GlobalData.h"
#include "game/core/common/PerGame.h"
#include "game/core/loader/ICacheApi.h"
#include "game/core/loader/ILoaderApi.h"
#include "game/core/loader/files/WebserviceLoader.h"
#include "game/core/module/SetModuleUtils.h"
#include "game/core/service/LoggerManager.h"
#include "game/core/service/PathManager.h"
#include "game/core/text/WordFilterUtils.h"
#include "runtime/base/text.h"

#include <algorithm>

namespace {

struct LastRequest {
    bool isOpen = false;
};
PerGame<LastRequest> lastRequest;

// Removes the last occurrence of the word. The server's words stand behind the game's own, which it can't take away.
void removeWord(const std::string& word)
{
    auto& words = WordFilterUtils::chatFilterWords();
    const auto last = std::find(words.rbegin(), words.rend(), word);
    if (last != words.rend()) words.erase(std::next(last).base());
}

} // namespace

void SettingInitSocketHandler::send(bool isOpen)
{
    lastRequest->isOpen = isOpen;
    sendPacket(code);
}

void SettingInitSocketHandler::handlePackage(PackageIn& in)
{
    auto& settings = *game().setting;
    for (int left = in.readShort(); left > 0; --left) {
        const int id = in.readInt();
        const int value = in.readByte();
        auto* setting = settings.getById(id);
        if (!setting) continue;
        setting->setData(id, value);
        settings.addData(*setting);
    }
    // The settings open only once for each request, for the server also sends settings unasked.
    if (!settings.list().empty() && std::exchange(lastRequest->isOpen, false)) SetModuleUtils::addSet();
}

void SettingChangeSocketHandler::send(const std::vector<Ref<SettingInfo>>& settings)
{
    PackageOut out(code);
    out.writeShort(static_cast<int>(settings.size()));
    for (const auto& setting : settings) {
        out.writeInt(setting->id);
        out.writeByte(setting->param());
    }
    sendPacket(out);
}

void UpdateFilterWords::handlePackage(PackageIn& in)
{
    enum { clear, add, remove };

    auto& added = WordFilterUtils::dynChatFilterWords();
    const int operation = in.readByte();
    if (operation == clear)
        for (const auto& word : std::exchange(added, {})) removeWord(word);
    if (operation != add && operation != remove) return;
    for (int left = in.readShort(); left > 0; --left) {
        const std::string word = lower(in.readString());
        if (operation == remove) {
            if (added.erase(word) > 0) removeWord(word);
        } else if (added.insert(word).second) {
            WordFilterUtils::chatFilterWords().push_back(word);
        }
    }
}

void CacheVersionUpdateSocketHandler::handlePackage(PackageIn& in)
{
    const std::string path = api().pathManager->getHotUpdatePath();
    const auto list = api().loaderAPI->createRequestLoader(path, {}, [](ILoader* loader) {
        // A game may be started without a cache.
        if (api().cacheManager)
            api().cacheManager->updateFileVersion(versionsOf(Xml::read(loader->getData().bytes().view())));
        loader->dispose();
    });
    // Each version has an address of its own, so that no cache on the way answers with an old copy.
    list->load(path + '?' + std::to_string(in.readInt()));
}

void LoggerSocketHandler::send(int kind, const std::string& text, const Bytes& bytes)
{
    LoggerType::test(kind, text);
    PackageOut out(ProtocolType::SYSTEM_LOGGER);
    out.writeByte(kind);
    out.writeString(text);
    out.writeBytes(bytes);
    sendPacket(out);
}
