/*
 * Draws buffs as small icons with tips and keeps them in a grid. The view holds one OneBuffIcon
 * per template id in a map sorted by that id, and the talents' icon apart from it, so the map's
 * order is also the order on the screen. Adding or removing a buff changes the map, disposes of
 * the replaced icon and lays out the grid again. Notices about the world's experience buff are
 * sent from here as well.
 */
#include "game/features/hud/buffs/BuffIconView.h"

#include "game/core/app/GlobalAPI.h"
#include "game/core/common/display.h"
#include "game/core/common/notice.h"
#include "game/core/common/types/CategoryType.h"
#include "game/core/service/PathManager.h"
#include "game/features/skill/buffs.h"
#include "game/features/tips/NewTipsUtil.h"
#include "game/widgets/skin/HoverTip.h"
#include "game/widgets/ui/label/MAssetLabel.h"
#include "game/widgets/ui/layout.h"

// --- The icons ---

BuffBarIcon::BuffBarIcon()
{
    // The tip works without a picture too.
    hitArea(graphics(), {0, 0, 30, 30});
}

BuffBarIcon::~BuffBarIcon() = default;

void BuffBarIcon::loadPicture(std::string_view name)
{
    // The picture goes to the bottom, since it may arrive after the label with the stacks was
    // added and would otherwise cover it.
    picture_.load(api().pathManager->getBuffIconPath(name),
                  [this](const Ref<Bitmap>& picture) { addAt(create<BitmapView>(picture), 0); });
}

void BuffBarIcon::setTip(const Value& about, const TipsExtraData& data)
{
    // The arguments are copied into the handler, which runs long after this call has returned.
    tip_ = create<HoverTip>(*this, [about, data](Point at) {
        NewTipsUtil::getInstance().show(about, nullptr, {at.x, at.y, 0, 0}, data);
    });
}

void BuffBarIcon::dispose()
{
    picture_.release();
    tip_ = nullptr;
    removeAll();
    removeFromParent();
}

OneBuffIcon::OneBuffIcon(Ref<BuffItemInfo> buff) : data(std::move(buff)) {}

OneBuffIcon::~OneBuffIcon() = default;

void OneBuffIcon::init()
{
    const auto stacks = create<ui::MAssetLabel>("", ui::MAssetLabel::LABELTYPE_11, TextField::AutoSize::right);
    // A single stack shows no number.
    stacks->setText(data->stackNum > 1 ? std::to_string(data->stackNum) : "");
    // Must follow setText(), because the width depends on the text: a label 12 wide begins at x =
    // 18 and ends at the icon's right edge, 30.
    stacks->move(30 - stacks->width(), 15);
    add(stacks);
    setTip(data, {});
    // A buff without a template has no picture, but keeps its tip and its stacks.
    if (const auto* kind = data->getTemplate()) loadPicture(kind->iconPath());
}

int OneBuffIcon::templateId() const
{
    return data->templateId;
}

void TalentSkillIcon::init()
{
    setTip("clubTalentSkill", {.type = "clubTalentSkill"});
    loadPicture("318105");
}

// --- BuffIconView ---

void BuffIconView::addData(const Ref<BuffItemInfo>& buff)
{
    // An ended buff is found by its template, so its record need not be the one that the icon
    // holds.
    if (buff->type == BuffItemInfo::ENDED) return removeIcon(buff->templateId);
    const auto icon = create<OneBuffIcon>(buff);
    // For a new template the map first creates an empty Ref, so there is no old icon to dispose
    // of.
    if (const auto old = std::exchange(icons_[buff->templateId], icon)) old->dispose();
    add(icon);
    layOut();
    // This also fires when the buff replaces one already shown.
    if (buff->templateId == CategoryType::WORLD_EXP_BUFF) notice("qorv.common.addWorldEXPBuff");
}

void BuffIconView::removeData(const Ref<BuffItemInfo>& buff)
{
    // Compares the Refs, not the contents, so a stale record can't remove the icon of a newer one.
    const auto found = std::ranges::find_if(icons_, [&](const auto& entry) { return entry.second->data == buff; });
    if (found != icons_.end()) removeIcon(found->first);
}

void BuffIconView::removeIcon(int templateId)
{
    // The extracted node keeps the icon alive until the end of the method, while the map is
    // already without it for layOut().
    const auto gone = icons_.extract(templateId);
    if (!gone) return;
    gone.mapped()->dispose();
    layOut();
    if (templateId == CategoryType::WORLD_EXP_BUFF) notice("qorv.common.removeWorldEXPBuff");
}

void BuffIconView::addTalentSkillIcon()
{
    if (talents_) return;
    talents_ = create<TalentSkillIcon>();
    add(talents_);
    layOut();
}

void BuffIconView::removeTalentSkillIcon()
{
    // The other icons need no new layout, since this one stands last.
    ui::disposePart(talents_);
}

bool BuffIconView::hasWorldEXPBuff() const
{
    return icons_.contains(CategoryType::WORLD_EXP_BUFF);
}

int BuffIconView::getById(int templateId) const
{
    const auto found = icons_.find(templateId);
    // Counts the smaller ids: with templates 3, 8 and 20 shown, 8 gives 1.
    return found == icons_.end() ? -1 : static_cast<int>(std::distance(icons_.begin(), found));
}

OneBuffIcon* BuffIconView::getIconById(int templateId) const
{
    const auto found = icons_.find(templateId);
    return found == icons_.end() ? nullptr : found->second.get();
}

void BuffIconView::layOut()
{
    constexpr int perRow = 5;
    constexpr double pitch = 35;
    int index = 0;
    // The row is taken before index grows. Index 6 gives row 1 and column 1, so the icon moves to
    // (35, 35).
    const auto place = [&index](DisplayObject& icon) {
        const int row = index / perRow;
        icon.move(index++ % perRow * pitch, row * pitch);
    };
    for (const auto& [id, icon] : icons_) place(*icon);
    if (talents_) place(*talents_);
}
