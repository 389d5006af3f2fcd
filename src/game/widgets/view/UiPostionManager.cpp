/*
 * Reads the positions of named controls from data classes in the game's domain and places controls
 * by them. The two parser methods fill the table through read() and call `done` before they
 * return. Lookups see only what has been read by then, so a package has to be parsed before its
 * controls are placed.
 */
#include "game/widgets/view/UiPostionManager.h"

#include "game/core/app/CommonConfig.h"
#include "game/core/app/GlobalAPI.h"
#include "game/core/app/GlobalData.h"
#include "game/core/common/display.h"
#include "game/core/service/PathManager.h"
#include "runtime/base/Error.h"
#include "runtime/display/DisplayObject.h"
#include "runtime/host/errors.h"
#include "runtime/package/Domain.h"

void UiPostionManager::parserModuleUiPos(int moduleId, std::function<void()> done)
{
    // A package whose data breaks off ends the loop. `done` is still called, unless ISDEBUG lets
    // the error out of read().
    for (const auto& package : api().pathManager->getModuleUiName(moduleId))
        if (!read(package)) break;
    if (done) done();
}

void UiPostionManager::parserUiPos(std::string_view package, std::function<void()> done)
{
    read(package);
    if (done) done();
}

bool UiPostionManager::read(std::string_view package)
{
    if (package.empty()) return true;
    // "bag.ui" gives "boundClass_bag"; a name without a dot is used whole.
    const std::string className = "boundClass_" + std::string(package.substr(0, package.find('.')));
    const auto stored = game().domain->make(className);
    if (!stored) {
        trace("no positions in " + className);
        // Counts as success, so that the module's other packages are still read.
        return true;
    }
    try {
        for (ByteReader in(stored->property("data").bytes()); in.available() > 0;) {
            const std::string name = in.text();
            Rect place;
            place.x = in.i32();
            place.y = in.i32();
            place.width = in.i32();
            place.height = in.i32();
            places_[name] = place;
        }
        return true;
    } catch (const EndOfData& error) {
        trace("Faile to get Postion:" + std::string(package));
        trace(error);
        if (config().ISDEBUG) throw;
        return false;
    }
}

bool UiPostionManager::setControlPos(Point pivot, std::string_view name, DisplayObject* object) const
{
    const auto place = getControlPos(pivot, name);
    if (!place || !object || name.empty()) return false;
    setBox(*object, *place);
    return true;
}

std::optional<Rect> UiPostionManager::getControlPos(Point pivot, std::string_view name) const
{
    const auto found = places_.find(name);
    if (found == places_.end()) return std::nullopt;
    // A place at (100, 50) with the pivot (30, 10) becomes (70, 40).
    return found->second.moved(-pivot.x, -pivot.y);
}
