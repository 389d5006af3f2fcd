/*
 * Fetches a shared picture in setup() and keeps it for each game, so that later calls need no
 * lookup.
 */
#include "game/widgets/view/AssetSource.h"

#include "game/core/art/AssetUtil.h"
#include "game/core/common/PerGame.h"

namespace AssetSource {

namespace {

PerGame<Ref<Bitmap>> taskTransfer;

} // namespace

void setup()
{
    taskTransfer() = AssetUtil::getPicture("qorv.common.TaskTransferAsset");
}

Ref<Bitmap> TaskTransfer()
{
    return taskTransfer();
}

} // namespace AssetSource
