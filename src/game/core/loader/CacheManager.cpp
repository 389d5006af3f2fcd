#include "game/core/loader/CacheManager.h"

#include "runtime/base/numbers.h"
#include "runtime/event/types.h"
#include "runtime/host/errors.h"

namespace {

// A file that is too fast for the disk isn't kept; it is downloaded again another time.
constexpr size_t mostWaiting = size_t{128} << 20;

constexpr size_t checkedBytes = 25; // at each end

// What tells whether a file is still the one that was written; empty for small files.
Bytes ends(const Bytes& file)
{
    if (file.size() <= 2 * checkedBytes) return {};
    std::string ends(file.view().substr(0, checkedBytes));
    ends += file.view().substr(file.size() - checkedBytes);
    return Bytes(ends);
}

// The store of a file holds it under its key, its length under the key and "s", its ends under the key and "c".
void write(const std::string& key, const Bytes& file)
{
    const auto store = Store::open(key);
    store->set(key, file);
    store->set(key + "s", file.size());
    store->set(key + "c", ends(file));
    store->flush();
}

Bytes read(const std::string& key)
{
    const auto store = Store::open(key);
    const Bytes file = store->get(key).bytes();
    const bool isWhole = store->get(key + "s").toInt64() == static_cast<int64_t>(file.size());
    return isWhole && store->get(key + "c").bytes() == ends(file) ? file : Bytes();
}

void collect(const Xml& element, std::string_view name, std::vector<Xml>& found)
{
    for (const auto& child : element.children()) {
        if (child.name() == name) found.push_back(child);
        collect(child, name, found);
    }
}

} // namespace

std::vector<Xml> versionsOf(const Xml& document)
{
    std::vector<Xml> versions;
    collect(document.child("update"), "version", versions);
    return versions;
}

CacheManager::CacheManager(std::vector<Xml> versions, std::string sitePath, std::string clientPath)
    : firstVersions_(std::move(versions)), sitePath_(std::move(sitePath)), clientPath_(std::move(clientPath))
{
}

CacheManager::~CacheManager()
{
    timer_->stop();
}

void CacheManager::init()
{
    timer_->on(ev::timer, this, &CacheManager::writeNext);
    try {
        openIndex();
    } catch (const Error& error) {
        trace(error);
    }
    updateFileVersion(std::exchange(firstVersions_, {}));
}

void CacheManager::openIndex()
{
    index_ = Store::open("qorv/qorvCache");
    if (const auto versions = index_->get("versionDic").record()) versions_ = versions;
    index_->set("versionDic", versions_);
    if (const auto files = index_->get("fileList").record()) {
        files_ = files;
        canCache_ = true;
        timer_->start();
    }
}

std::string CacheManager::keyOf(const std::string& path) const
{
    const auto& prefix = path.find(sitePath_) != std::string::npos ? sitePath_ : clientPath_;
    const size_t at = prefix.empty() ? std::string::npos : path.find(prefix);
    if (at == std::string::npos) return path;
    const size_t begin = at + prefix.size();
    return path.substr(begin, path.find(prefix, begin) - begin);
}

Bytes CacheManager::getFile(const std::string& path)
{
    const Bytes file = index_ && canCache_ ? find(keyOf(path)) : Bytes();
    return file.size() > 2 * checkedBytes ? file : Bytes();
}

Bytes CacheManager::find(const std::string& key) const
{
    const int version = versionOf(key);
    for (const auto& file : waiting_)
        if (file.key == key && file.version == version) return file.data;
    const Value written = files_->get(key);
    if (written.isMissing() || written.toInt() != version) return {};
    try {
        return read(key);
    } catch (const Error& error) {
        trace(error);
        return {};
    }
}

void CacheManager::setFile(const std::string& path, Bytes data, Callback<> written)
{
    if (refuses_ || !index_ || waitingBytes_ + data.size() > mostWaiting) return;
    waitingBytes_ += data.size();
    std::string key = keyOf(path);
    const int version = versionOf(key);
    waiting_.push_back({std::move(key), version, std::move(data), std::move(written)});
}

void CacheManager::writeNext()
{
    if (!canCache_ || waiting_.empty()) return;
    const Waiting file = std::move(waiting_.front());
    waiting_.pop_front();
    waitingBytes_ -= file.data.size();
    try {
        write(file.key, file.data);
    } catch (const Error& error) {
        trace(error);
        return;
    }
    files_->set(file.key, file.version);
    file.written();
}

void CacheManager::setCanCache(bool allowed)
{
    canCache_ = allowed;
    if (allowed) return;
    waiting_.clear();
    waitingBytes_ = 0;
    timer_->stop();
    refuses_ = true;
}

bool CacheManager::saveCacheList()
{
    if (!canCache_ || !index_) return false;
    index_->set("fileList", files_);
    try {
        index_->flush();
    } catch (const Error& error) {
        trace(error);
        return false;
    }
    timer_->start();
    return true;
}

void CacheManager::clearCache()
{
    if (!index_) return;
    files_->clear();
    guarded([&] { index_->flush(); });
}

int CacheManager::versionOf(const std::string& key) const
{
    const Value version = versions_->get(key);
    return version.isMissing() ? 0 : version.toInt();
}

void CacheManager::updateFileVersion(const std::vector<Xml>& versions)
{
    for (const auto& version : versions) {
        const int number = toInt(version.attribute("value"));
        std::vector<Xml> paths;
        collect(version, "path", paths);
        for (const auto& path : paths) versions_->set(keyOf(path.attribute("value") + path.attribute("file")), number);
    }
}
