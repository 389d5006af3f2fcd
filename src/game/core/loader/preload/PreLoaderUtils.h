#pragma once

#include "game/core/loader/ILoader.h"
#include "game/core/loader/preload/PreLoaderTemplateList.h"
#include "game/core/loader/preload/PreloadArt.h"

// Loads the files that rows of the preload table name. A file that fails counts as done.
class PreLoaderUtils : public Object {
public:
    void loaderPre(const PreLoaderTempalte& row) { load(row, false); }
    // Calls progress(loaded, total) on the way, and `complete` once at the end, even when there is nothing to load.
    void enterGameLoader(const std::vector<const PreLoaderTempalte*>& rows,
                         std::function<void(double, double)> progress, std::function<void()> complete);

protected:
    // Returns the sexes and careers of the figures that a row means.
    static std::vector<PreloadArt::Figure> figuresOf(const PreLoaderTempalte& row);
    static Texts tilesOf(const PreLoaderTempalte& row);

    // These return nullptr when the file is loaded already.
    Ref<ILoader> loadUi(const std::string& name);
    Ref<ILoader> loadModule(int moduleId);
    // Loads a package and keeps it loaded.
    void loadPackage(const PreloadPackage& package);

private:
    void load(const PreLoaderTempalte& row, bool tracked);
    void loadPackages(const PreloadArt::Packages& packages);

    void track(const Ref<ILoader>& loader);
    void finished(ILoader* loader);
    void failed(Event& event);
    void progressed(LoaderEvent& event);
    void packageDone(const std::string& path);
    void tellProgress() const;
    void endWhenDone();

    std::function<void(double, double)> progress_;
    std::function<void()> complete_;
    std::vector<Ref<ILoader>> loaders_;  // tracked and under way
    size_t packages_ = 0;                // requested and not answered
    size_t total_ = 0;                   // loaders and packages together, after all requests
    std::map<std::string, double> done_; // by path, from 0 to 1
    bool requesting_ = false;
};
