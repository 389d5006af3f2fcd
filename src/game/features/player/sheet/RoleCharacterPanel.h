#pragma once

#include "game/features/equip/suits.h"
#include "game/widgets/skin/Panel.h"

namespace ui {
class BaseNumberPainter;
}
class BaseLoadEffect;
class DetailPlayerInfo;
class GodcastEffect;
class ICharacter;
class RoleCell;
class RoleCellEmpty;
class StrengthEffect;
class VipBrennInfo;
class VipIcon;

// Base of the modules' character sheets, the player's own and another's: the cells of equipment, name, battle power,
// the VIP badges, and an indicator for each suit, grey while that isn't reached.
//
// A subclass sets its layout and calls initialEvents() once. It brings the figure, fills the cells, keeps
// `equipArray_`, and calls checkStrength() after every change.
class RoleCharacterPanel : public skin::Panel {
public:
    RoleCharacterPanel();
    ~RoleCharacterPanel() override;

    virtual void show() {}
    virtual void hide() { hideEquipSelectEffect(); }
    void dispose() override;

protected:
    static constexpr double NUM_RENDER_GRAP = -5; // between digits
    // For subclasses.
    static constexpr Point CHARACTER_OFFSET_POS{160, 308};
    static constexpr std::string_view BATTLE_NUM_PREFIX = "shared.pubImage1";

    void configChildren() override;
    virtual void createEquipCell();
    virtual void initialEvents();
    virtual void removeEvents();

    // --- Hooks ---
    virtual void onRoleLevelUpdate() {}
    virtual void clickHandler(RoleCell&) {}
    virtual void doubleClickHandler(RoleCell&) {}

    void setBattlePowerNum(int value, std::string_view numSourceName);
    // After `vipBrennInfo` has been set.
    void resetVipBrennBtn();
    virtual void onVipBrennClick();

    // --- Suits ---
    // All six, and the aura of the figure. The god-cast one wins.
    void checkStrength(const ItemList& equipList, const DetailPlayerInfo* info);
    void checkGodcast(const ItemList& equipList, const DetailPlayerInfo* info);
    void chekckGemSuit(const ItemList& equipList);
    void checkEquipSoul(const ItemList& equipList);
    void checkGemMixSuite(const ItemList& equipList);
    // True counts strengthening, false god-casting.
    static SuitLevel setTipsHandler(const ItemList& equipArray, bool tipType = true)
    {
        return tipType ? strengthenSuit(equipArray) : godcastSuit(equipArray);
    }
    static SuitLevel getEquipSoulTipInfo(const ItemList& equipList) { return equipSoulSuit(equipList); }
    static GemMixSum getGemMixSuitTip(const ItemList& equipList) { return gemMixSuit(equipList); }

    // These need the figure. One that shows already stays.
    void showAllStrengEffet(int lv);
    void showAllGodcastEffet(int lv, const DetailPlayerInfo* info);
    void hideAllEffect();

    // --- Tips, at the pointer's place on the stage. They go when it leaves. ---
    virtual void strengthOverHandler(Point at);
    virtual void godcastOverHandler(Point at);
    virtual void onGemSuitOver(Point at);
    virtual void onTrinketGemSuitOver(Point at);
    virtual void onEquipSoulOver(Point at);
    virtual void onGemMixSuiteOver(Point at);
    virtual void onVipBrennOver(Point at);

    // Marks the event's `place` while its cell is empty.
    void showEquipSelectEffect(DataEvent& event);
    void hideEquipSelectEffect();

    // --- The subclass's to set; what can be disposed goes with the panel ---
    ItemList equipArray_; // what the tips describe
    Ref<ICharacter> character_;
    Ref<RoleCellEmpty> roleCellEmptyDrag_;
    Ref<VipBrennInfo> vipBrennInfo;
    Point tempClickPoint_;

    int allStrengLv_ = 0; // the tiers reached, else 0
    int allGodcastLv_ = 0;
    Ref<StrengthEffect> allStrengEffect_;
    Ref<GodcastEffect> allGodcastEffectAdd_;
    Ref<BaseLoadEffect> equipSelectEffect_;

    std::vector<Ref<RoleCell>> roleBagCells_; // by place
    Ref<skin::Label> nameLabel_;
    Ref<ui::BaseNumberPainter> battlePowerText_;
    Ref<VipIcon> vipIcon_;
    Ref<skin::Container> vipBrennBtn;
    // What these do is the subclass's affair; a layout may lack them.
    Ref<skin::Button> soulBtn_;
    Ref<skin::Button> flowerBtn_;
    Ref<skin::Button> gemRefineBtn_;
    Ref<skin::Button> marryBtn_;
    // The indicators.
    Ref<skin::Button> strengBtn_;
    Ref<skin::Button> shineBtn_;
    Ref<skin::Button> gemSuitBtn_;
    Ref<skin::Button> equipSoulBtn_;
    Ref<skin::Button> gemMixSuiteBtn_;

private:
    void checkTrinketGemSuit(const ItemList& equipList);
    void placeByFigure(BaseLoadEffect& aura, Point offset) const;

    Ref<DisplayObject> fightPowerLabel_;
    Ref<skin::Button> trinketGemSuitBtn_;
    Ref<skin::Label> vipBrennLv_;
    std::vector<Ref<HoverTip>> hovers_;
};
