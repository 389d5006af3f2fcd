/*
 * Decodes one file of an archive and emits the result as an event; a loading error is only traced,
 * and no event follows.
 */
#include "game/core/loader/files/ZipArchive.h"

#include "runtime/display/DisplayObject.h"
#include "runtime/event/types.h"
#include "runtime/host/errors.h"
#include "runtime/package/Package.h"

void ZipArchive::getBitmapByName(std::string_view name)
{
    const auto* file = find(name);
    if (!file) return;
    const auto loader = create<PackageLoader>();
    // The archive stays alive through `self`. The loader is held by plain pointer, or its own
    // handler would keep it alive.
    loader->on(ev::complete, [self = Ref(this), loader = loader.get()] {
        self->emit(ZipEvent::ZIP_CONTENT_LOADED, loader->content());
    });
    loader->on(ev::ioError, [](TextEvent& error) { trace(error.text); });
    loader->load(file->bytes(), Domain::child());
}
