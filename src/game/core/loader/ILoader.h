#pragma once

#include "game/core/common/game.h"
#include "runtime/base/Callback.h"

class ZipArchive;

namespace rt {
class Domain;
class PackageLoader;
} // namespace rt

enum class DataFormat { bytes, text, variables };

// How early a package is loaded; a higher level first.
namespace EnumSourcePriority {

inline constexpr int PRIORITY_MIN = 0;
inline constexpr int PRIORITY_UI = 1;
inline constexpr int PRIORITY_MODULE = 2;
inline constexpr int PRIORITY_MAX = 19; // number of levels, not one itself

} // namespace EnumSourcePriority

class LoaderEvent : public Event {
public:
    static constexpr std::string_view LOAD_COMPLETE = "loadComplete";
    static constexpr std::string_view LOAD_ERROR = "loadError";
    static constexpr std::string_view LOAD_PROGRESS = "loadProgress";
    static constexpr std::string_view LOAD_UPDATE = "eventLoadUpdate";

    explicit LoaderEvent(EventType type, Value data = {}, double bytesLoaded = 0, double bytesTotal = 0)
        : Event(type), data(std::move(data)), bytesLoaded(bytesLoaded), bytesTotal(bytesTotal)
    {
    }
    Value data; // the text of an error, or none
    double bytesLoaded;
    double bytesTotal;
};

// A request for one file. Call dispose() when you no longer need it; after that it calls nobody. It emits the
// LoaderEvents, and ev::progress for what it downloads itself.
class ILoader : public Dispatcher, public virtual IDispose {
public:
    using Complete = Callback<ILoader*>;

    virtual void loadSync() = 0;
    // Disposes of the loader if it is loading.
    virtual void cancel() = 0;
    virtual bool isStart() const = 0;
    virtual bool isFinish() const = 0;
    // Returns the full address without the code that a download carries.
    virtual const std::string& path() const = 0;
    // Changes the path, but only until the loader was asked to load. A queue has neither a path nor a format.
    virtual void setPath(const std::string&) {}
    // Sets what getData() returns. Without this call it returns bytes.
    virtual void setDataFormat(DataFormat) {}
    virtual void addCallBack(Complete complete) = 0;
    // Returns what was loaded. Only loaders of single files have data.
    virtual Value getData() const { return {}; }
    // For packages: the holder of the package, or nullptr when another request has loaded it; and the domain in which
    // the package's names are defined.
    virtual PackageLoader* getLoader() const { return nullptr; }
    virtual Domain* getDomain() const { return nullptr; }
    // For archives. When the callbacks run, it contains every entry.
    virtual ZipArchive* getZip() const { return nullptr; }
};
