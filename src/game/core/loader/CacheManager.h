#pragma once

#include "game/core/loader/ICacheApi.h"
#include "runtime/host/loop.h"
#include "runtime/storage/Store.h"

#include <deque>

// Keeps each file in a store of its own, under its address on the resource site, and an index for each site. When the
// program runs for the first time, call setCanCache(true) and saveCacheList() to begin the cache.
class CacheManager : public ICacheApi {
public:
    // A path that begins with `sitePath` or `clientPath` is cached without that address.
    CacheManager(std::vector<Xml> versions, std::string sitePath, std::string clientPath);
    ~CacheManager() override;
    void init() override;

    Bytes getFile(const std::string& path) override;
    void setFile(const std::string& path, Bytes data, Callback<> written = {}) override;
    void saveFile(const std::string& path, Bytes data) override;
    bool getCanCache() const override { return canCache_; }
    void setCanCache(bool allowed) override;
    bool saveCacheList() override;
    void clearCache() override;
    int getFileVersion(const std::string& path) const override { return versionOf(keyOf(path)); }
    void updateFileVersion(const std::vector<Xml>& versions) override;

private:
    struct Waiting {
        std::string key;
        int version;
        Bytes data;
        Callback<> written;
        bool lasting = false;
    };

    void openIndex();
    Ref<Store> storeOf(const std::string& key) const;
    void write(const Waiting& file) const;
    Bytes read(const std::string& key, int version) const;
    std::string keyOf(const std::string& path) const;
    int versionOf(const std::string& key) const;
    Bytes find(const std::string& key) const;
    void writeNext();

    std::vector<Xml> firstVersions_;
    std::string sitePath_;
    std::string clientPath_;
    Ref<Store> index_; // none when it can't be opened
    // These records use the files' keys, and are part of the index.
    Ref<Record> files_ = record(); // the files that are kept
    Ref<Record> versions_ = record();
    std::deque<Waiting> waiting_;
    Ref<Timer> timer_ = create<Timer>(500); // the timer doesn't end with a game, for the launcher uses the cache too
    bool canCache_ = false;
    bool refuses_ = false;
};
