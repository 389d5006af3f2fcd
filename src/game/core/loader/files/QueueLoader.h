#pragma once

#include "game/core/loader/ILoader.h"

#include <deque>

// Runs loaders one after the other, and disposes of each when it is done. An error stops the queue.
class QueueLoader : public ILoader {
public:
    explicit QueueLoader(std::vector<Ref<ILoader>> loaders, Complete done = {});

    void loadSync() override;
    void cancel() override {}
    bool isStart() const override { return false; }
    bool isFinish() const override { return false; }
    const std::string& path() const override { return path_; }
    void addCallBack(Complete done) override;
    void dispose() override;

private:
    void loaded(ILoader* loader);
    void failed(LoaderEvent& error);

    const std::string path_; // always empty
    std::deque<Ref<ILoader>> waiting_;
    std::vector<Complete> callbacks_;
};
