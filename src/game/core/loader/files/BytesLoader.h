#pragma once

#include "game/core/loader/ILoader.h"
#include "game/core/loader/files/FetchRules.h"
#include "runtime/base/text.h"
#include "runtime/host/loop.h"

namespace rt {
class HttpRequest;
}

// Fetches one file by the rules of its kind: from the cache or the network, attempt after attempt. What is made of the
// bytes is a subclass's business.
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

    // Tells the file, unpacked, from whatever else a server may answer with, such as a portal's page. That is refused.
    bool (*recognise)(const Bytes& file) = nullptr;

protected:
    // Makes of the bytes what they are for, at once or later, and then calls accept() or refuse().
    virtual void read(const Bytes&) { accept(); }
    void accept();
    void refuse(const std::string& reason);
    virtual const Bytes& content() const { return file_; }
    // Whether the file cache may answer in its place, and keep it.
    virtual bool isCacheable() const { return true; }
    // Whether an error in a callback ends in "loadError" with its text, in place of "loadComplete".
    virtual bool failsWithItsCallbacks() const { return false; }

    // The fetch has ended. Loaders that share it tell the others too.
    virtual void fetched() { complete(); }
    virtual void failed() { fail(); }
    virtual void progressed(double loaded, double total) { tellProgress(loaded, total); }

    // The end of this loader: its callbacks and event.
    virtual void complete();
    virtual void fail();
    void tellProgress(double loaded, double total);

    void start();
    void request(const std::string& address);

    TextPairs fields_;   // of the request's form
    bool asked_ = false; // others may know it by its path now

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
    int version_ = 0; // that was asked for
    Bytes file_;
    int failures_ = 0;
    int lastFailure_ = 0; // after so many it gives up
    TimerId retry_ = 0;
    bool fromCache_ = false;
    bool whole_ = false;
    bool isStart_ = false;
    bool isFinish_ = false;
    bool released_ = false;
};
