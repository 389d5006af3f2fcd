#pragma once

#include "game/core/loader/files/BytesLoader.h"

// Sends a web request, which may have form fields. The reply may be packed with DEFLATE. Only files of the resource
// site that are requested without fields are cached, because any other reply may change from one request to the next.
class WebserviceLoader : public BytesLoader {
public:
    explicit WebserviceLoader(std::string path, TextPairs fields = {}, Complete done = {}, bool compressed = false,
                              int tries = 1)
        : BytesLoader(std::move(path), std::move(done), compressed ? fetch::packed(tries) : fetch::text(tries)),
          compressed_(compressed)
    {
        fields_ = std::move(fields);
    }

    // Use this in place of loadSync() to request exactly this address, without a look into the cache.
    void load(const std::string& address);
    void dispose() override;

protected:
    void read(const Bytes& reply) override;
    const Bytes& content() const override { return data_; }
    bool isCacheable() const override;

private:
    bool compressed_;
    Bytes data_;
};
