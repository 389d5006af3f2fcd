/*
 * Replaces the file cache by a map in memory: both ways of storing a file end there, and getFile()
 * reads from it.
 */
#pragma once

#include "game/core/loader/ICacheApi.h"

#include <map>

// Keeps files in memory, and notes the versions that it is told.
struct FakeCache : ICacheApi {
    Bytes getFile(const std::string& path) override
    {
        const auto found = files.find(path);
        // A file of 50 bytes or less counts as missing, so a test has to store at least 51 to get
        // them back.
        return found != files.end() && found->second.size() > 50 ? found->second : Bytes();
    }
    void setFile(const std::string& path, Bytes data, Callback<>) override { files[path] = std::move(data); }
    void saveFile(const std::string& path, Bytes data) override { files[path] = std::move(data); }
    bool getCanCache() const override { return true; }
    void setCanCache(bool) override {}
    bool saveCacheList() override { return true; }
    void clearCache() override {}
    int getFileVersion(const std::string&) const override { return 0; }
    void updateFileVersion(const std::vector<Xml>& told) override
    {
        // A blank follows each version, so 3 and 4 give "3 4 " with a blank at the end.
        for (const auto& version : told) versions += version.attribute("value") + ' ';
    }

    std::map<std::string, Bytes> files;
    std::string versions;
};
