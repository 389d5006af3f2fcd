#pragma once

#include "game/core/loader/ILoader.h"
#include "game/core/loader/preload/PreLoaderTemplateList.h"
#include "game/core/loader/preload/PreloadArt.h"

// Loads what rows of the preload table name. What fails counts as done.
class PreLoaderUtils : public Object {
public:
    void loaderPre(const PreLoaderTempalte& row) { load(row, false); }
    // With progress(loaded, total), and one call at the end, also when there is nothing to load.
    void enterGameLoader(const std::vector<const PreLoaderTempalte*>& rows,
                         std::function<void(double, double)> progress, std::function<void()> complete);

protected:
    // Whose figures a row means.
    static std::vector<PreloadArt::Figure> figuresOf(const PreLoaderTempalte& row);
    static Texts tilesOf(const PreLoaderTempalte& row);

    // None when it is in already.
    Ref<ILoader> loadUi(const std::string& name);
    Ref<ILoader> loadModule(int moduleId);
    // It stays loaded.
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
    size_t total_ = 0;                   // of both, when all was requested
    std::map<std::string, double> done_; // by path, from 0 to 1
    bool requesting_ = false;
};
