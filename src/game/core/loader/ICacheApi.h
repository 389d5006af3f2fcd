#pragma once

#include "game/core/common/game.h"
#include "runtime/base/Callback.h"
#include "runtime/base/Xml.h"

// Downloaded files kept on this machine, each with the version that the version list gives it.
class ICacheApi : public Object {
public:
    // Empty bytes when the file isn't there, is damaged, or caching is off. Files of 50 bytes or fewer are never found.
    virtual Bytes getFile(const std::string& path) = 0;
    // Written some time later; `written` runs then, and never for a file that is dropped.
    virtual void setFile(const std::string& path, Bytes data, Callback<> written = {}) = 0;
    // For what the player has decided: written at once, before all that waits.
    virtual void saveFile(const std::string& path, Bytes data) = 0;
    virtual bool getCanCache() const = 0;
    // Once switched off, no new files are taken until the program starts again.
    virtual void setCanCache(bool allowed) = 0;
    // Begins to write; true when the list could be written at once.
    virtual bool saveCacheList() = 0;
    virtual void clearCache() = 0;
    // 0 for a file that the list doesn't name.
    virtual int getFileVersion(const std::string& path) const = 0;
    // Takes what versionsOf() gives. A kept file whose version differs isn't found any more.
    virtual void updateFileVersion(const std::vector<Xml>& versions) = 0;
};

// The versions in a version list.
std::vector<Xml> versionsOf(const Xml& document);
