#include "game/core/module/ModuleManager.h"

#include "game/core/app/GlobalData.h"
#include "game/core/bus/ModuleEvents.h"
#include "game/core/bus/bus.h"
#include "game/core/module/ModuleType.h"
#include "game/core/service/ILayerManager.h"
#include "game/widgets/view/IWaitLoading.h"
#include "game/widgets/view/ResourceLoadProgress.h"
#include "runtime/base/lists.h"
#include "runtime/host/errors.h"
#include "runtime/input/Input.h"

using namespace ModuleType;

namespace {

// The game can't go on without these modules, so the player can't cancel their loading.
constexpr int needed[] = {BATTLE, SCENE, NAVIGATION, CHAT, FRIENDS, MULTI_INSTANCE, CREATE_ROLE};

void traceMissing(const std::string& mainClass)
{
    trace("no module is installed as " + mainClass);
}

} // namespace

// A request to open a module. It lasts until the module is set up or can't be had, or until the player cancels. Only
// the manager holds it: loaders, their callbacks and the waiting panel refer to it weakly.
class ModuleManager::Request : public Object {
public:
    Request(ModuleManager& manager, int moduleId, Value data, AddOptions options)
        : manager_(manager), moduleId_(moduleId), data_(std::move(data)), art_(std::move(options.assetNeeds)),
          mainClass_(manager.paths_->getModuleClassPath(moduleId)), failed_(std::move(options.failed)),
          wanted_(std::move(options.wanted))
    {
    }

    void start(bool showLoading)
    {
        check();
        if (isWaiting()) load();
        check();
        if (isWaiting() && showLoading) showProgress();
    }

    // Opens the module when everything is loaded and no older request for the same module waits.
    void check()
    {
        const auto& loaders = *manager_.loaders_;
        if (!isNext() || !loaders.getHadDefined(mainClass_)
            || !std::ranges::all_of(art_, [&](const auto& path) { return loaders.pathHadLoaded(path); }))
            return;
        if (wanted_ && !wanted_()) return fail();
        const Ref<ModuleManager> manager(&manager_); // the module may end the game
        manager->waiting_->hide();
        std::erase(manager->requests_, this);
        bool opened = false;
        guarded([&] { opened = manager->addModuleImmediately(moduleId_, data_); });
        // The loaders are disposed only now, because that completes the next request for the same file.
        giveBack();
        if (!opened) tellFailure();
        manager->checkNext(moduleId_);
    }

    int moduleId() const { return moduleId_; }

private:
    bool isWaiting() const { return holds(manager_.requests_, this); }

    // Requests for one module are answered in the order in which they came.
    bool isNext() const
    {
        const auto& all = manager_.requests_;
        const auto first = std::ranges::find(all, moduleId_, &Request::moduleId_);
        return first != all.end() && *first == this;
    }

    void load()
    {
        auto& loaders = *manager_.loaders_;
        if (!loaders.getHadDefined(mainClass_))
            keep(manager_.creator_->create(moduleId_, {this, &Request::packageArrived}));
        for (const auto& path : art_)
            if (isWaiting())
                keep(loaders.loadUiSwf(path, {this, &Request::check}, 3, EnumSourcePriority::PRIORITY_MODULE));
    }

    void keep(Ref<ILoader> loader)
    {
        if (!loader || !isWaiting()) return;
        loader->on(LoaderEvent::LOAD_ERROR, this, &Request::fail);
        loading_.push_back(std::move(loader));
    }

    // The package may arrive without the module's class: then the module isn't installed.
    void packageArrived()
    {
        if (manager_.loaders_->getHadDefined(mainClass_)) return check();
        traceMissing(mainClass_);
        fail();
    }

    void showProgress()
    {
        std::function<void()> cancel;
        if (!holds(needed, moduleId_)) cancel = Callback<>(this, &Request::cancel);
        const auto& waiting = manager_.waiting_;
        waiting->showModuleLoading(moduleId_, std::move(cancel));
        progress_ = create<ResourceLoadProgress>();
        progress_->progressCall([waiting](double percent) { waiting->setProgress(percent, 100); });
        progress_->start();
        for (const auto& loader : loading_) progress_->appendResource(loader);
    }

    // Cancels every request for this module that has shown the waiting panel, for they all share one panel. The latest
    // goes first: if an older one went first, the next in turn might open the module.
    void cancel()
    {
        const Ref<ModuleManager> manager(&manager_);
        auto all = manager->requests_;
        std::ranges::reverse(all);
        for (const auto& each : all)
            if (each->moduleId_ == moduleId_ && each->progress_) each->fail();
    }

    void giveBack()
    {
        if (progress_) progress_->dispose();
        for (const auto& loader : std::exchange(loading_, {})) loader->dispose();
    }

    void fail()
    {
        const Ref<ModuleManager> manager(&manager_);
        if (std::erase(manager->requests_, this) == 0) return;
        if (progress_) manager->waiting_->hide();
        giveBack();
        tellFailure();
        manager->checkNext(moduleId_);
    }

    void tellFailure()
    {
        if (failed_) guarded(failed_);
        bus::module().emit(ModuleEvent::MODULE_FAILED, moduleId_);
    }

    ModuleManager& manager_;
    int moduleId_;
    Value data_;
    Texts art_;
    std::string mainClass_;
    Fn failed_;
    std::function<bool()> wanted_;
    std::vector<Ref<ILoader>> loading_;
    Ref<ResourceLoadProgress> progress_;
};

ModuleManager::ModuleManager() = default;

ModuleManager::~ModuleManager()
{
    if (transition_) transition_->stop();
}

void ModuleManager::setup(ILayerManager* layers, PathManager* paths, ILoaderApi* loaders, IWaitLoading* waiting)
{
    layers_ = layers;
    paths_ = paths;
    loaders_ = loaders;
    waiting_ = waiting;
    modules_.clear();
    creator_ = create<ModuleCreator>(loaders_, paths_);
    transition_ = create<ModuleTransitionView>(layers->getTipLayer());
}

void ModuleManager::setModule(int moduleId, const Value& data, bool showChange)
{
    if (showChange)
        transition_->start([this, moduleId, data] { setModuleImmediately(moduleId, data); });
    else
        setModuleImmediately(moduleId, data);
}

void ModuleManager::setModuleImmediately(int moduleId, const Value& data)
{
    if (ended_) return;
    const Ref<ModuleManager> self(this); // the module may end the game
    if (const Ref<IModule> current = current_; current && current->moduleId == moduleId) {
        guarded([&] { current->configure(data); });
        return;
    }
    const auto next = newModule(moduleId);
    if (!next) return;

    const auto previous = current_;
    if (previous) previous->free(next.get());
    current_ = next;
    place(next, layers_->getSceneLayer(), previous.get(), data);
    cursor::show();
}

void ModuleManager::addModule(int moduleId, const Value& data, AddOptions options)
{
    if (ended_) return;
    const Ref<ModuleManager> self(this); // the module may end the game
    Texts& art = options.assetNeeds;
    if (art.empty() && getLoadAssets(options.loadAssets)) art = paths_->getModuleUiPath(moduleId);
    std::erase(art, "");
    const bool showLoading = options.showLoading;
    const auto request = create<Request>(*this, moduleId, data, std::move(options));
    requests_.push_back(request);
    request->start(showLoading);
}

void ModuleManager::checkNext(int moduleId)
{
    const auto next = std::ranges::find(requests_, moduleId, &Request::moduleId);
    if (next != requests_.end()) Ref<Request>(*next)->check();
}

bool ModuleManager::addModuleImmediately(int moduleId, const Value& data)
{
    if (const Ref<IModule> open = getModule(moduleId)) {
        open->configure(data);
        return true;
    }
    const auto module = newModule(moduleId);
    return module && place(module, layerOf(moduleId), nullptr, data);
}

bool ModuleManager::place(const Ref<IModule>& module, Container& layer, IModule* previous, const Value& data)
{
    module->on(ModuleEvent::MODULE_DISPOSE, this, &ModuleManager::moduleDisposed);
    modules_[module->moduleId] = module;
    layer.add(module);
    // A module that failed half-way is disposed, or the next request would take it for open. Its dispose() may fail
    // too.
    if (!guarded([&] { moduleSetup(*module, previous, data); })) {
        guarded([&] { module->dispose(); });
        module->removeFromParent();
        forget(module.get());
        return false;
    }
    guarded([&] { bus::module().emit(ModuleEvent::MODULE_SETUP, module->moduleId); });
    return true;
}

Ref<IModule> ModuleManager::newModule(int moduleId) const
{
    const std::string name = paths_->getModuleClassPath(moduleId);
    const auto mainClass = loaders_->getClassByPath(name);
    Ref<IModule> module(mainClass ? cast<IModule>(mainClass->make()) : nullptr);
    if (module)
        module->moduleId = moduleId;
    else
        traceMissing(name);
    return module;
}

Container& ModuleManager::layerOf(int moduleId) const
{
    const bool inScene = moduleId == BATTLE || moduleId == PLOT || moduleId == CREATE_ROLE
                         || (moduleId == ROLE && game().isInBattleScene);
    return inScene ? layers_->getSceneLayer() : layers_->getModuleLayer();
}

void ModuleManager::moduleDisposed(Event& event)
{
    forget(event.target());
}

void ModuleManager::forget(const Object* module)
{
    std::erase_if(modules_, [&](const auto& entry) { return entry.second == module; });
    if (current_ == module) current_ = nullptr;
}

void ModuleManager::removeModule(int moduleId)
{
    if (const Ref<IModule> module = getModule(moduleId)) module->free(nullptr);
}

void ModuleManager::end()
{
    ended_ = true;
    requests_.clear();
    // The scene carries the other modules and has one of the lowest ids, so the highest ids go first.
    while (!modules_.empty()) {
        const auto [id, module] = *modules_.rbegin();
        guarded([&module = module] { module->dispose(); });
        modules_.erase(id);
    }
    current_ = nullptr;
}

IModule* ModuleManager::getModule(int moduleId) const
{
    const auto it = modules_.find(moduleId);
    return it == modules_.end() ? nullptr : it->second.get();
}
