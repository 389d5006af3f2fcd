#pragma once

#include "game/core/loader/files/BytesLoader.h"
#include "game/core/loader/files/ZipArchive.h"

// Fetches a ZIP archive and makes sure that every entry of it can be unpacked. Operators make these archives with tools
// of their own, so the loader also accepts an archive that isn't quite in order, and takes the entries that it finds.
class ZipLoader : public BytesLoader {
public:
    explicit ZipLoader(std::string path, Complete done = {}, int tries = 1)
        : BytesLoader(std::move(path), std::move(done), fetch::zip(tries))
    {
    }
    ZipArchive* getZip() const override { return zip_.get(); }
    void dispose() override;

protected:
    void read(const Bytes& file) override;
    bool failsWithItsCallbacks() const override { return true; }

private:
    Ref<ZipArchive> zip_;
};
