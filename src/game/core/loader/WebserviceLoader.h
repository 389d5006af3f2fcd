#pragma once

#include "game/core/loader/BytesLoader.h"

// A web request with form fields. The reply may be DEFLATE-packed; the cache keeps it as it came.
class WebserviceLoader : public BytesLoader {
public:
    explicit WebserviceLoader(std::string path, TextPairs fields = {}, Complete done = {}, bool compressed = false,
                              int tries = 1)
        : BytesLoader(std::move(path), std::move(done), fetch::request(tries)), compressed_(compressed)
    {
        fields_ = std::move(fields);
    }

    // In place of loadSync: asks for exactly this address, and not for the kept copy.
    void load(const std::string& address);
    Bytes getData() const override { return data_; }
    void dispose() override;

protected:
    void read(const Bytes& reply) override;

private:
    bool compressed_;
    Bytes data_;
};
