/*
 * Loads the panel's art, puts it on as the skin and fills in the texts and the button. A click on
 * the button asks the server for entry and closes the panel. Closing is possible at any stage,
 * also during loading, so both the end of loading and dispose() allow for it.
 */
#include "game/features/guild/pearl/ClubPearEnterPanel.h"

#include "game/core/app/GlobalAPI.h"
#include "game/core/loader/ILoaderApi.h"
#include "game/core/service/LanguageManager.h"
#include "game/core/service/PathManager.h"
#include "game/features/guild/pearl/ClubPearlMessages.h"
#include "game/widgets/skin/layout/layouts.h"
#include "runtime/event/types.h"

ClubPearEnterPanel::ClubPearEnterPanel() : HPanel(-1, true) {}
ClubPearEnterPanel::~ClubPearEnterPanel() = default;

void ClubPearEnterPanel::init()
{
    HPanel::init();
    loader_ = api().loaderAPI->loadSwf(api().pathManager->getUiPath("clubPearEnterPanel.swf"),
                                       {this, &ClubPearEnterPanel::onLoaded});
    // A failed load leaves nothing to show, so it closes the panel. The loader is tested first
    // because there may be none to listen to.
    if (loader_) loader_->on(LoaderEvent::LOAD_ERROR, this, &ClubPearEnterPanel::dispose);
}

void ClubPearEnterPanel::onLoaded()
{
    // Loading may end after the panel was closed, and a disposed panel must not get a skin any
    // more.
    if (!isDisposed()) setSkin(skin::needed(skin::layout("clubPearEnterPanelSkin"))->child("enterPanel"));
}

void ClubPearEnterPanel::configChildren()
{
    static constexpr std::pair<std::string_view, std::string_view> texts[]{
        {"EXPopenTime", "tarne.club.pearlOpenTime"},
        {"EXPbaseDescribe", "tarne.club.pearlBaseDes"},
        {"EXPotherDescribe", "tarne.club.pearlOtherDes"}};

    HPanel::configChildren();
    for (const auto& [name, key] : texts) {
        auto* label = skin::part<skin::Label>(*this, name);
        label->setMultiline(true);
        label->setWordWrap(true);
        label->setSkinContent(LanguageManager::getWord(key));
    }
    auto* enter = skin::part<skin::Button>(*this, "btn4");
    enter->setLabelContent(LanguageManager::getWord("tarne.club.enterLabl"));
    enter->on(ev::click, this, &ClubPearEnterPanel::onEnter);
}

// Closes the panel even when the player may not enter.
void ClubPearEnterPanel::onEnter()
{
    EnterGuildPearlHandler::send();
    dispose();
}

void ClubPearEnterPanel::dispose()
{
    // Empties the field before disposing of the loader: should that call lead back here, the
    // second pass finds null and leaves the loader alone.
    if (const auto loader = std::exchange(loader_, nullptr)) loader->dispose();
    HPanel::dispose();
}
