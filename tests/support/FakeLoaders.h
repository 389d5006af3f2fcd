/*
 * Replaces the loading of art, pictures and packages. Requests are logged and kept with their
 * callbacks, and nothing arrives until a test calls finish() or fail() on a loader, arrive() for a
 * picture, or a kept callback itself. What counts as loaded depends on the art that the test has
 * put in, not on finished requests.
 */
#pragma once

#include "game/core/loader/LoaderManager.h"

class FakeLoader : public ILoader {
public:
    FakeLoader(std::string path, Complete done) : path_(std::move(path)), done_(std::move(done)) {}

    void finish()
    {
        // Set before the call, so that the callback already finds isFinish() true.
        finished_ = true;
        done_(this);
    }
    // Only sends the event. The loader doesn't become finished, and the callback isn't called.
    void fail() { emit(LoaderEvent(LoaderEvent::LOAD_ERROR)); }

    void loadSync() override {}
    void cancel() override {}
    bool isStart() const override { return !finished_; }
    bool isFinish() const override { return finished_; }
    const std::string& path() const override { return path_; }
    // Replaces the callback from the constructor, so finish() calls only the newest one.
    void addCallBack(Complete done) override { done_ = std::move(done); }
    void dispose() override { disposed = true; }

    bool disposed = false;

private:
    std::string path_;
    Complete done_;
    bool finished_ = false;
};

// Notes what the game asks for. A test answers by hand.
class FakeLoaders : public LoaderManager {
public:
    // File paths and class names share this map. std::less<> allows a search by string_view
    // without making a string.
    std::map<std::string, Ref<Object>, std::less<>> art;
    std::string log; // for each request a letter for the kind, and the last two parts of the path
    std::vector<Ref<FakeLoader>> loaders;
    struct Picture {
        std::string path;
        PictureDone done;
        Callback<> failed;
    };
    std::vector<Picture> pictures;
    struct Package {
        std::string path;
        std::string className;
        PackageDone done;
        Callback<> failed;
    };
    std::vector<Package> packages;
    // The free slots that the game is told of: 0 until a test sets them.
    int swfSlots = 0;
    int packageSlots = 0;
    int pictureSlots = 0;

    void arrive(const std::string& path, const Ref<Bitmap>& bitmap)
    {
        // Goes through a copy, because a callback may ask for another picture or withdraw a
        // request and so change the list. The requests stay in the list, so a second arrival calls
        // them again.
        for (const auto& picture : std::vector(pictures))
            if (picture.path == path) picture.done(bitmap);
    }
    std::string takeLog() { return std::exchange(log, {}); }

    Ref<ILoader> loadSwf(const std::string& path, ILoader::Complete done, int, Ref<Domain>) override
    {
        write('s', path);
        return loaders.emplace_back(create<FakeLoader>(path, std::move(done)));
    }
    Ref<ILoader> loadUiSwf(const std::string& path, ILoader::Complete done, int, int) override
    {
        return loadSwf(path, std::move(done), 1, nullptr);
    }
    bool pathHadLoaded(const std::string& path) const override { return art.contains(path); }
    bool getHadDefined(std::string_view name) const override { return art.contains(name); }
    Ref<Object> getObjectByClassPath(std::string_view name) override
    {
        const auto it = art.find(name);
        return it == art.end() ? nullptr : it->second;
    }
    void getPicFile(const std::string& path, PictureDone done, int, Callback<> failed) override
    {
        write('p', path);
        // Without a callback the request is only logged, as there would be nothing to answer.
        if (done) pictures.push_back({path, std::move(done), std::move(failed)});
    }
    void removeAQuote(const std::string& path, const PictureDone& done) override
    {
        // Path and callback both have to match, so others that wait for the same picture keep
        // their requests.
        std::erase_if(pictures, [&](const Picture& held) { return held.path == path && held.done == done; });
    }
    void getPackageFile(const std::string& path, const std::string& className, PackageDone done, int, int,
                        Callback<> failed, Callback<>) override
    {
        // The log has 'f' when a callback waits for the package and 'c' when there is none. Both
        // kinds are kept, and `done` may be empty in the latter.
        write(done ? 'f' : 'c', path);
        packages.push_back({path, className, std::move(done), std::move(failed)});
    }
    int getSpaceSwfLoaderNum() const override { return swfSlots; }
    int getSpacePackageLoaderNum() const override { return packageSlots; }
    int getSpacePicLoaderNum() const override { return pictureSlots; }

private:
    void write(char kind, const std::string& path)
    {
        // Finds the last slash but one: "a/b/c.swf" is logged as "b/c.swf". For "a/b.swf" there is
        // none, and npos + 1 wraps to 0, which takes the whole path.
        const size_t folder = path.rfind('/', path.rfind('/') - 1);
        log += std::string(log.empty() ? "" : " ") + kind + ':' + path.substr(folder + 1);
    }
};
