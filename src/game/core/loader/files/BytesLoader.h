#pragma once

#include "game/core/loader/ILoader.h"
#include "game/core/loader/files/FetchRules.h"
#include "runtime/base/text.h"
#include "runtime/host/loop.h"

namespace rt {
class HttpRequest;
}

// Fetches one file from the cache or the network, with as many attempts as the rules for its kind allow. A subclass can
// turn the bytes into something else.
class BytesLoader : public ILoader {
public:
    explicit BytesLoader(std::string path, Complete done = {}, FetchRules rules = fetch::bytes(1));
    ~BytesLoader() override;

    void loadSync() override;
    void cancel() override;
    bool isStart() const override { return isStart_; }
    bool isFinish() const override { return isFinish_; }
    const std::string& path() const override { return path_; }
    void setPath(const std::string& path) override;
    void addCallBack(Complete done) override;
    void setDataFormat(DataFormat format) override { format_ = format; }
    Value getData() const override;
    void dispose() override;

    // Returns false for an unpacked reply that isn't the expected file, such as the login page of a network. The loader
    // then refuses it.
    bool (*recognise)(const Bytes& file) = nullptr;

protected:
    // Turns the bytes into what they are for, at once or later, and then calls accept() or refuse().
    virtual void read(const Bytes&) { accept(); }
    void accept();
    void refuse(const std::string& reason);
    virtual const Bytes& content() const { return file_; }
    // Tells whether the file may be read from the file cache and stored in it.
    virtual bool isCacheable() const { return true; }
    // Tells whether an error in a callback leads to "loadError" with the error's text, and not to "loadComplete".
    virtual bool failsWithItsCallbacks() const { return false; }

    // Called when the fetch succeeds, fails or makes progress. Loaders that share one fetch pass this on to the others.
    virtual void fetched() { complete(); }
    virtual void failed() { fail(); }
    virtual void progressed(double loaded, double total) { tellProgress(loaded, total); }

    // Each ends this loader and emits its event. Only complete() runs the callbacks.
    virtual void complete();
    virtual void fail();
    void tellProgress(double loaded, double total);

    void start();
    void request(const std::string& address);

    TextPairs fields_;   // of the request's form
    bool asked_ = false; // set by the first request to load; the path is fixed from then on

private:
    void fetch();
    void received();
    void requestFailed(TextEvent& error);
    void reported(ProgressEvent& progress);
    void attemptFailed(const std::string& reason);
    void keep();
    void end();
    void tell(LoaderEvent event);

    std::string path_;
    std::vector<Complete> callbacks_;
    FetchRules rules_;
    DataFormat format_ = DataFormat::bytes;
    Ref<HttpRequest> request_;
    int version_ = 0; // version of the file that was requested
    Bytes file_;
    int failures_ = 0;
    int lastFailure_ = 0; // number of failures at which it gives up
    TimerId retry_ = 0;
    bool fromCache_ = false;
    bool whole_ = false;
    bool isStart_ = false;
    bool isFinish_ = false;
    bool released_ = false;
};
