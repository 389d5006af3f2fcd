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
    Value data; // a text with an error, or none
    double bytesLoaded;
    double bytesTotal;
};

// One request for one file. Whoever holds it gives it back with dispose(); nothing is called after that. Emits the
// LoaderEvents, and ev::progress for what it downloads itself.
class ILoader : public Dispatcher, public virtual IDispose {
public:
    using Complete = Callback<ILoader*>;

    virtual void loadSync() = 0;
    // Gives back a load that is under way.
    virtual void cancel() = 0;
    virtual bool isStart() const = 0;
    virtual bool isFinish() const = 0;
    // Full address without the code that a download carries.
    virtual const std::string& path() const = 0;
    // Only until it is asked to load. A queue has neither a path nor a format.
    virtual void setPath(const std::string&) {}
    // What getData() gives: bytes, unless this says otherwise.
    virtual void setDataFormat(DataFormat) {}
    virtual void addCallBack(Complete complete) = 0;
    // What was loaded, for loaders of files.
    virtual Value getData() const { return {}; }
    // For packages: what holds the package, none where another request has loaded it; and where its names are defined.
    virtual PackageLoader* getLoader() const { return nullptr; }
    virtual Domain* getDomain() const { return nullptr; }
    // For archives: every entry is in it when the callbacks run.
    virtual ZipArchive* getZip() const { return nullptr; }
};
