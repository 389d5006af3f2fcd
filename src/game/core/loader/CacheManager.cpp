#include "game/core/loader/CacheManager.h"

#include "runtime/base/numbers.h"
#include "runtime/base/text.h"
#include "runtime/event/types.h"
#include "runtime/host/errors.h"

namespace {

// The bytes that may wait to be written. A file that would go beyond isn't cached, and is downloaded again another
// time.
constexpr size_t mostWaiting = size_t{128} << 20;

constexpr size_t checkedBytes = 25; // at each end

// Returns the beginning and the end of a file. They tell whether it is still the file that was written. Empty for small
// files.
Bytes ends(const Bytes& file)
{
    if (file.size() <= 2 * checkedBytes) return {};
    std::string ends(file.view().substr(0, checkedBytes));
    ends += file.view().substr(file.size() - checkedBytes);
    return Bytes(ends);
}

constexpr auto indexName = "qorv/qorvCache";

// Collects the elements of that name. Elements inside a found one aren't searched.
void collect(const Xml& element, std::string_view name, std::vector<Xml>& found)
{
    for (const auto& child : element.children()) {
        if (child.name() == name)
            found.push_back(child);
        else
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
    index_ = storeOf(indexName);
    if (const auto versions = index_->get("versionDic").record()) versions_ = versions;
    index_->set("versionDic", versions_);
    if (const auto files = index_->get("fileList").record()) {
        files_ = files;
        canCache_ = true;
        timer_->start();
    }
}

// The address always begins with https, so that a site that changes from http to https keeps its files.
Ref<Store> CacheManager::storeOf(const std::string& key) const
{
    return Store::open(replaceFirst(sitePath_, "http://", "https://") + key);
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

// The store of a file holds it under its key, its length under the key and "s", its ends under the key and "c", and its
// version under the key and "v".
void CacheManager::write(const Waiting& file) const
{
    const auto store = storeOf(file.key);
    store->set(file.key, file.data);
    store->set(file.key + "s", file.data.size());
    store->set(file.key + "c", ends(file.data));
    store->set(file.key + "v", file.version);
    store->lasting = file.lasting;
    store->flush();
}

Bytes CacheManager::read(const std::string& key, int version) const
{
    const auto store = storeOf(key);
    const Bytes file = store->get(key).bytes();
    const bool isWhole = store->get(key + "s").toInt64() == static_cast<int64_t>(file.size());
    const bool isCurrent = store->get(key + "v").toInt() == version;
    return isWhole && isCurrent && store->get(key + "c").bytes() == ends(file) ? file : Bytes();
}

Bytes CacheManager::find(const std::string& key) const
{
    const int version = versionOf(key);
    for (const auto& file : waiting_)
        if (file.key == key && file.version == version) return file.data;
    if (!files_->has(key)) return {};
    try {
        return read(key, version);
    } catch (const Error& error) {
        trace(error);
        return {};
    }
}

void CacheManager::setFile(const std::string& path, Bytes data, Callback<> written)
{
    size_t size = data.size();
    for (const auto& file : waiting_) size += file.data.size();
    if (refuses_ || !index_ || size > mostWaiting) return;
    std::string key = keyOf(path);
    const int version = versionOf(key);
    waiting_.push_back({std::move(key), version, std::move(data), std::move(written)});
}

void CacheManager::saveFile(const std::string& path, Bytes data)
{
    if (refuses_ || !index_) return;
    const std::string key = keyOf(path);
    // Older copies of the file that still wait would be found first, and would later be written over this one.
    std::erase_if(waiting_, [&](const Waiting& file) { return file.key == key; });
    waiting_.push_front({key, versionOf(key), std::move(data), {}, true});
    writeNext();
    guarded([&] { index_->flush(); });
}

void CacheManager::writeNext()
{
    if (!canCache_ || waiting_.empty()) return;
    const Waiting file = std::move(waiting_.front());
    waiting_.pop_front();
    try {
        write(file);
    } catch (const Error& error) {
        trace(error);
        return;
    }
    files_->set(file.key, true);
    file.written();
}

void CacheManager::setCanCache(bool allowed)
{
    canCache_ = allowed;
    if (allowed) return;
    waiting_.clear();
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
