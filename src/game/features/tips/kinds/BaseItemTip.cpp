/*
 * Builds the sections that item tips share, for a bare template or for an actual item.
 * setItemInfo() stores the item and its gem level and goes on to setItemTemplate(), which stores
 * the template and the price and calls the subclass's updateInfo(). That override composes the tip
 * from the section methods here, which read the stored fields. Therefore the fields must be set
 * before updateInfo() runs, and whatever is added after it stands behind the subclass's sections.
 */
#include "game/features/tips/kinds/BaseItemTip.h"

#include "game/core/app/GlobalAPI.h"
#include "game/core/app/GlobalData.h"
#include "game/core/art/AssetUtil.h"
#include "game/core/common/characters.h"
#include "game/core/common/types/CategoryType.h"
#include "game/core/service/LanguageManager.h"
#include "game/core/service/PathManager.h"
#include "game/core/text/markupText.h"
#include "game/features/equip/GemWorkshop.h"
#include "game/features/item/ItemInfo.h"
#include "game/features/vip/VipBrennModel.h"
#include "game/widgets/cell/LoadingImg.h"

using namespace ColorType;
using LanguageManager::getWord;

namespace {

constexpr double socketTextX = 32;

// Turns a text of the tables, such as "plain|br|ff0000$$red", into markup.
std::string getHtmlText(std::string_view text)
{
    std::string html;
    for (const auto& segment : split(text, "|")) {
        // A segment with one "$$" is a colour and its text. One with more than one "$$" matches no
        // branch below and adds nothing.
        const Texts pieces = split(segment, "$$");
        if (segment == "br")
            html += "<br>";
        else if (pieces.size() == 1)
            html += fontRun(segment, BLUE_9B);
        else if (pieces.size() == 2)
            html += "<font color='#" + pieces[0] + "'>" + pieces[1] + "</font>";
    }
    return html;
}

} // namespace

void addNeedCareer(NewBaseDynamicTips& tip, int needCareer)
{
    std::string careers;
    // A need of 0 means that there is no limit. Otherwise the names are joined with single spaces,
    // with none before the first.
    if (needCareer == 0)
        careers = getWord("qorv.common.noLimit");
    else
        for (const auto name : CareerType::getNamesByNeedCareer(needCareer))
            careers.append(careers.empty() ? "" : " ").append(name);
    tip.addCommonDescription(getWord("qorv.common.needCareer", ""), careers);
}

void addNeedLevel(NewBaseDynamicTips& tip, int needLevel)
{
    tip.addCommonDescription(getWord("qorv.common.needLevel", ""), std::to_string(needLevel));
}

bool hasOperatorLine(int itemTemplateId)
{
    return VipBrennInfo::isBrenn(game().platform) && itemTemplateId == 323039;
}

BaseItemTip::BaseItemTip(int forceWidth) : NewBaseDynamicTips(forceWidth) {}

BaseItemTip::~BaseItemTip() = default;

void BaseItemTip::setItemTemplate(const ItemTemplateInfo& info, int price)
{
    info_ = &info;
    price_ = price;
    // This must come last, since updateInfo() builds the sections from info_ and price_.
    updateInfo();
}

void BaseItemTip::setItemInfo(const ItemInfo& iteminfo, int price, bool isUsing, int gemRefineLv, bool isInfo2)
{
    const auto* kind = iteminfo.getTemplate();
    if (!kind) return;
    // The item and the gem level are set before setItemTemplate(), because that call already
    // builds the sections. Set later, they would leave the tip looking like that of a template,
    // with the template's quality and one empty socket.
    iteminfo_ = &iteminfo;
    gemRefineLv_ = gemRefineLv == -1 || isInfo2 ? game().gemRefineInfo->lv : gemRefineLv;
    setItemTemplate(*kind, price);
    if (isUsing) addIconToField(AssetUtil::getAsset<Bitmap>("shared.pubImage38"), {100, 40});
    addPlain(getWord("qorv.common.sendToChat"), GREEN_3D);
}

std::string BaseItemTip::getName() const
{
    return info_->name();
}

std::string BaseItemTip::withSuffix(const std::string& name, const std::string& suffix)
{
    return "<b>" + name + "</b><font size='12'>" + suffix + "</font>";
}

uint32_t BaseItemTip::qualityColor() const
{
    // An item's own quality takes precedence over that of its template.
    return CategoryType::getQualityColor(iteminfo_ ? iteminfo_->quality : info_->quality);
}

bool BaseItemTip::isEquip() const
{
    return CategoryType::isEquip(info_->categoryId);
}

void BaseItemTip::addRequirements()
{
    // Wings and rings pass 0 as the career, so they show "no limit" whatever their template says.
    // Things that are not equipment get no career line, just the level.
    const bool forAll = info_->sub_category_id == CategoryType::WING || info_->sub_category_id == CategoryType::RING;
    if (isEquip()) addNeedCareer(*this, forAll ? 0 : info_->needCareer);
    addNeedLevel(*this, info_->needLevel);
}

void BaseItemTip::addEquipPosition(std::string_view place)
{
    addCommonContent(getWord("qorv.common.equipPos", place));
}

// --- Sockets ---

void BaseItemTip::addGemProperty()
{
    addLine();
    if (!iteminfo_) return addEmptySocket();
    // Without a refine level above 0, or without a row for it, the percentage stays 0 and the gems
    // show no bonus.
    const auto* refined = gemRefineLv_ > 0 ? GemRefineTemplateList::getTemplate(gemRefineLv_) : nullptr;
    // A socket holds the template id of its gem, or 0 when it is empty. An id without a template
    // adds no row.
    for (const int socket : iteminfo_->enchase) {
        if (socket == 0)
            addEmptySocket();
        else if (const auto* gem = ItemTemplateList::getTemplate(socket))
            addGem(*gem, refined ? refined->effect : 0);
    }
}

void BaseItemTip::addEmptySocket()
{
    // The icon is placed by currentHeight_ as it stands before the text is added, so the icon has
    // to come first to be level with its text.
    addIconToField(AssetUtil::getAsset<Bitmap>("NewTipGemPic"),
                   {OFFSET, currentHeight_ + 1.0, GEM_PIC_SIZE, GEM_PIC_SIZE});
    addPlain(getWord("qorv.common.notEnchase"), YELLOW_DD).setX(socketTextX);
}

// Adds a gem's name, and behind it the gem's values, one below the other.
void BaseItemTip::addGem(const ItemTemplateInfo& gem, int refinePercent)
{
    addLoadingImgToField(api().pathManager->getDisplayItemPath(gem.iconPath()),
                         {OFFSET, 1.0 * currentHeight_, GEM_PIC_SIZE, GEM_PIC_SIZE})
        .setSmooth(true);
    const auto values = gem.getGemProperty();
    // Empty until the first value is placed. That first line also carries the gem's name and fixes
    // the x at which the later values are lined up.
    std::optional<double> column;
    for (const auto& [key, value] : values) {
        // The property's name is shown only if the gem has several values. A single value of 30
        // reads just "+30".
        const std::string label = values.size() > 1 ? " " + ItemPropConst::getName2(key) : "";
        std::string text = fontRun(label + "+" + std::to_string(value), YELLOW_DD);
        // The bonus is rounded up: a value of 30 at 5 percent gives (150 + 99) / 100 = 2, while 0
        // percent gives 99 / 100 = 0 and no bonus text. The product is taken in 64 bits so that it
        // can't overflow an int.
        if (const int64_t bonus = (int64_t{value} * refinePercent + 99) / 100; bonus > 0)
            text += fontRun(" +" + std::to_string(bonus), GREEN_3D);
        if (column) {
            addMarkup(text).setX(*column);
            continue;
        }
        const std::string name = gem.name() + " ";
        TextField& line = addMarkup(fontRun(name, YELLOW_DD) + text);
        line.setX(socketTextX);
        // The name ends in a space, so its length is the index of the first character behind it,
        // and that character's box tells where the values begin. The length is counted in UTF-16
        // units to serve as this index, because the bytes of the string would be too many for
        // names outside ASCII.
        column = socketTextX + line.charBox(static_cast<int>(utf16Length(name))).x - 2;
    }
}

// --- The end ---

void BaseItemTip::addTableText(std::string_view headerKey, std::string_view text)
{
    // An empty text leaves out the whole section, with its dividing line and header.
    if (text.empty()) return;
    addLine();
    addPlain(getWord(headerKey), YELLOW_DD);
    if (const std::string html = getHtmlText(text); !html.empty()) addMarkup(html);
}

void BaseItemTip::addDescription()
{
    addTableText("qorv.common.itemDescription", info_->description());
}

void BaseItemTip::addGetWays()
{
    addTableText("qorv.common.getWays", info_->getWays);
}

void BaseItemTip::addSell()
{
    addBlankLine();
    // A price given by the caller replaces the template's, but 0 means none was given. With a
    // price of 0 and a sellCopper of 20 the tip shows 20. An item that can't be sold ignores both.
    if (info_->canSell)
        addCommonContent(fontRun(getWord("qorv.common.sellCopper", ""), YELLOW_DD)
                         + fontRun(std::to_string(price_ != 0 ? price_ : info_->sellCopper), 0xFFEB66));
    else
        addPlain(getWord("qorv.common.noSellShop"), RED_FF);
}
