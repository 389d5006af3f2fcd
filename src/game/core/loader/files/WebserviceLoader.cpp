#include "game/core/loader/files/WebserviceLoader.h"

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
        return refuse(error.what());
    }
    accept();
}

void WebserviceLoader::dispose()
{
    data_ = {};
    BytesLoader::dispose();
}
