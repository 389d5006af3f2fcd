#include "runtime/display/Bitmap.h"
#include "runtime/text/TextField.h"

using namespace rt;

// Text fields show markup that other players have written.
extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size)
{
    const auto field = create<TextField>();
    field->setMultiline(true);
    field->setWordWrap(true);
    field->setHtmlText({reinterpret_cast<const char*>(data), size});
    Bitmap::make(100, 100)->draw(*field);
    return 0;
}
