#include "game/core/text/RichTextField.h"
#include "game/core/text/WordFilterUtils.h"
#include "runtime/display/Bitmap.h"

// Chat lines come from other players, and are filtered, parsed and shown. The first byte of the input is the channel.
extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size)
{
    if (size == 0) return 0;
    WordFilterUtils::setup({"", "bad,坏"});
    RichTextInfo info;
    info.parse(WordFilterUtils::filterWords({reinterpret_cast<const char*>(data) + 1, size - 1}), data[0]);

    const auto view = create<RichTextField>(120);
    view->appendMessage(info);
    Bitmap::make(120, 100)->draw(*view);
    view->dispose();
    return 0;
}
