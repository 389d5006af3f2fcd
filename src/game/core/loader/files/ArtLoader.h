#pragma once

#include "game/core/loader/files/BytesLoader.h"

// Fetches a picture or a package, whose names are then defined in the domain.
class ArtLoader : public BytesLoader {
public:
    ArtLoader(std::string path, Complete done, FetchRules rules, Ref<Domain> domain);
    ~ArtLoader() override;

    PackageLoader* getLoader() const override { return loader_.get(); }
    Domain* getDomain() const override { return domain_.get(); }
    void dispose() override;

protected:
    void read(const Bytes& file) override;
    // Called when the package is open. It must end with accept() or refuse().
    virtual void opened() { accept(); }

    Ref<PackageLoader> loader_;
    Ref<Domain> domain_;

private:
    void unreadable(TextEvent& error);
};
