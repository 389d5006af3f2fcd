/*
 * Requests an address and keeps the reply, unpacked if need be, as its content until dispose().
 */
#include "game/core/loader/files/WebserviceLoader.h"

#include "game/core/app/GlobalData.h"

void WebserviceLoader::load(const std::string& address)
{
    if (isStart()) return;
    start();
    request(address);
}

void WebserviceLoader::read(const Bytes& reply)
{
    try {
        data_ = compressed_ ? inflate(reply, Packing::raw) : reply;
    } catch (const BadData& error) {
        // A reply that can't be unpacked is refused, and `data_` keeps its former value.
        return refuse(error.what());
    }
    accept();
}

bool WebserviceLoader::isCacheable() const
{
    return fields_.empty() && path().starts_with(game().ASSET_PRE);
}

void WebserviceLoader::dispose()
{
    data_ = {};
    BytesLoader::dispose();
}
