#pragma once

#include "game/core/common/game.h"
#include "runtime/base/Callback.h"
#include "runtime/base/Xml.h"

// Downloaded files kept on this machine, each with the version that the version list gives it.
class ICacheApi : public Object {
public:
    // Returns empty bytes when the file isn't there, is damaged, or caching is off. Files of 50 bytes or fewer are
    // never found.
    virtual Bytes getFile(const std::string& path) = 0;
    // Writes the file some time later, and then calls `written`. A file may be dropped instead: then nothing is called.
    virtual void setFile(const std::string& path, Bytes data, Callback<> written = {}) = 0;
    // Writes the file at once, before all files that wait. Use this to store what the player has decided.
    virtual void saveFile(const std::string& path, Bytes data) = 0;
    virtual bool getCanCache() const = 0;
    // After caching was switched off, no new files are taken until the program starts again.
    virtual void setCanCache(bool allowed) = 0;
    // Writes the list of kept files, and starts to write the files that wait. Returns false when the list couldn't be
    // written.
    virtual bool saveCacheList() = 0;
    virtual void clearCache() = 0;
    // Returns 0 for a file that the version list doesn't name.
    virtual int getFileVersion(const std::string& path) const = 0;
    // Takes what versionsOf() gives. A kept file whose version differs isn't found any more.
    virtual void updateFileVersion(const std::vector<Xml>& versions) = 0;
};

// Returns the versions in a version list.
std::vector<Xml> versionsOf(const Xml& document);
