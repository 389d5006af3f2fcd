/*
 * Lays out a fixed page of two paragraphs, a picture and one button, and keeps it centred while
 * the game changes its size. The click leads straight to dispose(), which switches the cache on,
 * saves its list and undoes what configUI() set up. The button's reference also marks the panel as
 * open: configUI() sets it and dispose() takes it away.
 */
#include "game/widgets/view/LocalStorePanel.h"

#include "game/core/app/GlobalAPI.h"
#include "game/core/bus/ModuleEvents.h"
#include "game/core/bus/bus.h"
#include "game/core/common/display.h"
#include "game/core/loader/ICacheApi.h"
#include "game/core/service/LanguageManager.h"
#include "game/widgets/ui/art.h"
#include "game/widgets/ui/background/backgrounds.h"
#include "game/widgets/ui/button/buttons.h"
#include "game/widgets/ui/label/staticText.h"
#include "game/world/effect/NavigationEffect.h"

namespace {

Ref<TextField> paragraph(std::string_view key, double x, double y)
{
    auto field =
        ui::wrappedText(ui::formatWith(ui::textFormat(14, 0xFFFFFF), {.indent = 40, .leading = 4}), {ui::outline(4.5)});
    // The width comes before the text and the height last, because the wrapped height depends on
    // both.
    field->setWidth(398);
    field->setText(LanguageManager::getWord(key));
    field->setHeight(field->textHeight() + 4);
    field->move(x, y);
    return field;
}

} // namespace

LocalStorePanel::LocalStorePanel()
    : MPanel(create<BitmapView>(ui::sharedPicture("localStore.title")), false, 0.5, true, false)
{
}

LocalStorePanel::~LocalStorePanel() = default;

void LocalStorePanel::configUI()
{
    MPanel::configUI();
    setContentSize(464, 342);
    addContent(ui::BackgroundType::createScaleImage("pubScaleImg1", {11, 16, 443, 316}));
    addContent(ui::BackgroundType::createScaleImage("pubScaleImg1", {16, 21, 433, 306}));

    addContent(paragraph("qorv.core.view.LocalStorePanel.lan0", 35, 45));
    const auto picture = create<BitmapView>(ui::sharedPicture("localStore.pic"));
    picture->move(122, 97);
    addContent(picture);
    const auto request = paragraph("qorv.core.view.LocalStorePanel.lan1", 31, 246);
    // The range is fixed, so each translation has to keep that word at the same position.
    request->applyFormat(ui::textFormat(14, 0xFFFF00), 3, 5); // the word to click on
    addContent(request);

    confirm_ = create<ui::MCacheAsset1Btn>(0, LanguageManager::getWord("qorv.core.view.LocalStorePanel.lan2"));
    confirm_->move(187, 277);
    confirm_->on(ev::click, this, &LocalStorePanel::dispose);
    addContent(confirm_);
    NavigationEffect::addEffect(confirm_.get());

    // Needed once here, as the event only reports later changes of size.
    centre();
    bus::common().on(CommonModuleEvent::GAME_SIZE_CHANGE, this, &LocalStorePanel::centre);
}

void LocalStorePanel::centre()
{
    centreInGame(*this, Half::exact);
}

void LocalStorePanel::dispose()
{
    // Empties the field before any other work, so that a repeated or nested call ends at the next
    // line and the list isn't saved twice.
    const auto confirm = std::exchange(confirm_, nullptr);
    if (!confirm) return;
    if (const auto& cache = api().cacheManager) { // a game may be started without one
        cache->setCanCache(true);
        cache->saveCacheList();
    }
    // The effect goes while the button still exists, as it was added to this very button.
    NavigationEffect::removeEffect(confirm.get());
    confirm->dispose();
    bus::common().off(CommonModuleEvent::GAME_SIZE_CHANGE, this, &LocalStorePanel::centre);
    MPanel::dispose();
}
