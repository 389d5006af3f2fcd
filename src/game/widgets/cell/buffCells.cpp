/*
 * Fills two kinds of cell from buff records. A setter stores the record and passes its template to
 * setInfo(), while the record itself stays in the cell as the subject of the tip. The battle cell
 * also listens to its record: follow() is where buff_ changes hands, so that the old subscription
 * ends before the new one starts. Stack numbers then arrive through updated().
 */
#include "game/widgets/cell/buffCells.h"

#include "game/core/app/GlobalAPI.h"
#include "game/core/common/display.h"
#include "game/core/service/PathManager.h"
#include "game/features/skill/battleBuffs.h"
#include "game/features/tips/NewTipsUtil.h"
#include "game/widgets/ui/label/staticText.h"
#include "runtime/base/lists.h"

BaseBuffCell::BaseBuffCell(const ILayerInfo* info, bool showLoading, bool autoDisposeLoader, int fillBg)
    : BaseCell(info, showLoading, autoDisposeLoader, fillBg, {0, 0, 15, 15})
{
}

BaseBuffCell::~BaseBuffCell() = default;

void BaseBuffCell::setBuffItemInfo(const Ref<BuffItemInfo>& buff)
{
    if (changed(buff_, buff)) setInfo(buff_ ? buff_->getTemplate() : nullptr);
}

void BaseBuffCell::showTipHandler(const PointerEvent*)
{
    showTip(buff_);
}

void BaseBuffCell::hideTipHandler(const PointerEvent*)
{
    if (buff_) hideTip();
}

// --- In battles ---

BattleBuffCell::BattleBuffCell(const ILayerInfo* info, bool showLoading, bool autoDisposeLoader, int fillBg)
    : BaseCell(info, showLoading, autoDisposeLoader, fillBg, {0, 0, SIZE, SIZE})
{
}

BattleBuffCell::~BattleBuffCell() = default;

void BattleBuffCell::initChildren()
{
    // setBattleBuffItemInfo() uses frame_ and stackTxt_ without a test, so this must have run
    // before a record is set.
    BaseCell::initChildren();
    frame_ = create<Shape>();
    addAt(frame_, 0);
    stackTxt_ = ui::staticText(ui::textFormat(10, 0xFFFFFF));
    setBox(*stackTxt_, {20, 18, 15, 15});
    add(stackTxt_);
}

void BattleBuffCell::setBattleBuffItemInfo(const Ref<BattleBuffItemInfo>& buff)
{
    if (buff == buff_) return;
    follow(buff);
    // The text and the frame belong to the earlier buff. Both are cleared before the template is
    // tested, so that a null record or template leaves neither behind.
    stackTxt_->setText("");
    frame_->graphics().clear();
    const auto* kind = buff_ ? buff_->getTemplate() : nullptr;
    if (kind) drawFrame(kind->buffOrDebuff);
    setInfo(kind);
}

void BattleBuffCell::follow(const Ref<BattleBuffItemInfo>& buff)
{
    if (buff_) buff_->off(BuffItemInfoUpdateEvent::BATTLE_BUFF_UPDATE, this, &BattleBuffCell::updated);
    buff_ = buff;
    if (buff_) buff_->on(BuffItemInfoUpdateEvent::BATTLE_BUFF_UPDATE, this, &BattleBuffCell::updated);
}

void BattleBuffCell::drawFrame(bool beneficial)
{
    frame_->graphics().line(1, beneficial ? 0x33C2A9 : 0x6A0D0D);
    // The edges lie at 1 and 30, inside the 32-pixel cell.
    frame_->graphics().rect(1, 1, 29, 29);
}

void BattleBuffCell::createContent()
{
    loadPicture(api().pathManager->getBuffIconPath(info()->iconPath()));
}

void BattleBuffCell::updated()
{
    // Two stacks show "2"; a single stack shows no number.
    if (buff_) stackTxt_->setText(buff_->stackNum() > 1 ? std::to_string(buff_->stackNum()) : "");
}

bool BattleBuffCell::showTips()
{
    showTip(buff_);
    return buff_ != nullptr;
}

void BattleBuffCell::hideTips()
{
    if (buff_) hideTip();
}

std::string BattleBuffCell::print() const
{
    if (!buff_) return {};
    return "\n\t\t\t\t buff uid: " + std::to_string(buff_->onlyId)
           + " buff template id: " + std::to_string(buff_->templateId);
}

void BattleBuffCell::dispose()
{
    // isAbout() needs the record, so this test comes before follow(nullptr).
    if (buff_ && NewTipsUtil::getInstance().isAbout(buff_)) hideTip();
    follow(nullptr);
    BaseCell::dispose();
}
