/*
 * Shows a small pop-up that offers one kind of item and acts on it at a click. show() fills the
 * cell and the name, and pressed() looks for an item of that kind in the bag and uses it, puts it
 * on or simply closes the panel. One panel at a time sits in `instance`. dispose() empties that
 * slot, so the next getInstance() builds a fresh panel.
 */
#include "game/features/hud/offers/GetAndUsePanel.h"

#include "game/core/app/CommonConfig.h"
#include "game/core/app/GlobalAPI.h"
#include "game/core/app/GlobalData.h"
#include "game/core/bus/ModuleEvents.h"
#include "game/core/bus/SceneModuleEvent.h"
#include "game/core/bus/bus.h"
#include "game/core/common/PerGame.h"
#include "game/core/common/notice.h"
#include "game/core/common/types/CategoryType.h"
#include "game/core/service/ILayerManager.h"
#include "game/features/item/BagInfo.h"
#include "game/features/item/ItemMessages.h"
#include "game/features/item/ItemTemplateInfo.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "game/widgets/ui/background/CellCaches.h"
#include "game/widgets/ui/background/backgrounds.h"
#include "game/widgets/ui/background/ornaments.h"
#include "game/widgets/ui/button/buttons.h"
#include "game/widgets/ui/label/MAssetLabel.h"
#include "game/widgets/ui/layout.h"
#include "runtime/event/types.h"

using namespace ui;

namespace {

PerGame<Ref<GetAndUsePanel>> instance;

enum class Offer { settled, stands };

// The scene opens the two kinds of gifts; the offer stays for the next.
Offer use(const Ref<ItemInfo>& item, const ItemTemplateInfo& kind)
{
    // The two gift kinds and the refusal without VIP report `stands`, which keeps the panel open.
    // Any other usable item goes straight to the server and settles the offer without waiting for
    // an answer.
    if (kind.sub_category_id == CategoryType::LEVEL_GIFT) {
        bus::scene().emit(SceneModuleEvent::SHOW_LEVEL_GIFT, item);
    } else if (kind.sub_category_id != CategoryType::ROLL_GIFT) {
        ItemUseSocketHandler::sendItemUse(item->itemId);
        return Offer::settled;
    } else if (selfPlayer().vipPlayerInfo.isVip) {
        bus::scene().emit(SceneModuleEvent::SHOW_LUCKY_ROLL_GIFT, item);
    } else {
        notice("qorv.core.view.getAndUse.GetAndUsePanel.lan0");
    }
    return Offer::stands;
}

// On whomever the role sheet shows.
void putOn(const ItemInfo& item)
{
    // An `ownerId` of -1 stands for the player. Any other value is itself the id of the target,
    // and the item then goes to the partner's equipment bag instead of the player's.
    const bool own = game().ownerId == -1;
    ItemMoveSocketHandler::sendItemMove(item.itemId,
                                        own ? CommonBagType::BAG_TYPE_EQUIP : CommonBagType::BAG_TYPE_EQUIP_PARTNER, 0,
                                        own ? selfPlayer().userId : game().ownerId);
}

} // namespace

GetAndUsePanel& GetAndUsePanel::getInstance()
{
    if (!instance()) instance() = create<GetAndUsePanel>();
    return *instance();
}

GetAndUsePanel::GetAndUsePanel() : MPanel(create<MCacheTitle1>(), true, -1, false, false) {}

GetAndUsePanel::~GetAndUsePanel() = default;

void GetAndUsePanel::configUI()
{
    constexpr Point size{267, 174};
    constexpr Point cellCorner{40, 26};
    MPanel::configUI();
    setContentSize(size.x, size.y);
    place();
    // The position depends on the game's size, so it has to be worked out again at each change.
    bus::common().on(CommonModuleEvent::GAME_SIZE_CHANGE, this, &GetAndUsePanel::place);

    addContent(BackgroundUtils::setBackground({{BackgroundType::NEW_BORDER2_1, {10, 6, size.x - 20, 124}},
                                               {BackgroundType::NEW_SUB_TITLE, {20, 18, size.x - 40, 60}},
                                               {BackgroundType::DISPLAY,
                                                {cellCorner.x, cellCorner.y, 44, 44},
                                                create<BitmapView>(CellCaches::getCellBg())}}));
    cell_ = create<GetAndUseCell>();
    cell_->move(cellCorner);
    addContent(cell_);
    name_ = create<MAssetLabel>("", MAssetLabel::LABELTYPE_12, TextField::AutoSize::left);
    name_->move(cellCorner.x + 54, 39);
    addContent(name_);

    addCentred(create<MAssetLabel>(LanguageManager::getWord("qorv.core.getAndUseAward"), MAssetLabel::LABELTYPE_11),
               94);
    const auto button = create<MCacheAsset1Btn>(0, LanguageManager::getWord("qorv.core.getAndUse"));
    button->on(ev::click, this, &GetAndUsePanel::pressed);
    addCentred(button, 138);
}

void GetAndUsePanel::place()
{
    // Right of and below the middle: in a game 1000 wide, x is 628. Subtracting the content height
    // fixes the lower edge of the content, not the upper, at 118 below the middle.
    move((config().GAME_WIDTH + 256) / 2.0, (config().GAME_HEIGHT + 236) / 2.0 - contentHeight());
}

void GetAndUsePanel::show(const ItemTemplateInfo& item)
{
    cell_->setInfo(&item);
    name_->setText(item.name());
    api().layerManager->addPopPanel(this);
}

void GetAndUsePanel::pressed()
{
    if (!cell_->info()) return;
    // The bag is searched at the click and not when the offer is made, since the item may have
    // gone by then. With none left, `kind` is null and the panel just closes.
    const auto items = game().bagInfo->getItemById(cell_->info()->templateId());
    if (const auto* kind = items.empty() ? nullptr : items.front()->getTemplate()) {
        // Use comes before equipping, so an item that allows both is used. One that allows neither
        // only closes the panel.
        if (kind->canUse != 0) {
            if (use(items.front(), *kind) == Offer::stands) return;
        } else if (CategoryType::isEquip(kind->categoryId)) {
            putOn(*items.front());
        }
    }
    dispose();
}

void GetAndUsePanel::dispose()
{
    // Emptying the slot below may drop the last reference, and the object must outlive the rest of
    // this method.
    const Ref<GetAndUsePanel> held(this);
    if (instance() == this) instance() = nullptr;
    DisposeUtil::dispose(*subContainer_);
    MPanel::dispose();
}
