#pragma once

#include "game/core/loader/files/BytesLoader.h"

// A web request with form fields. The reply may be DEFLATE-packed. The cache keeps the resource site's files as they
// came, and nothing that was asked for with fields or elsewhere: the next answer may be another.
class WebserviceLoader : public BytesLoader {
public:
    explicit WebserviceLoader(std::string path, TextPairs fields = {}, Complete done = {}, bool compressed = false,
                              int tries = 1)
        : BytesLoader(std::move(path), std::move(done), compressed ? fetch::packed(tries) : fetch::text(tries)),
          compressed_(compressed)
    {
        fields_ = std::move(fields);
    }

    // In place of loadSync: asks for exactly this address, and not for the kept copy.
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
