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

// The base of the modules' character sheets, for the own player and for others. It has the cells of equipment, the
// name, the battle power, the VIP badges, and an indicator for each suit, which is grey until the suit is reached.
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
    static constexpr double NUM_RENDER_GRAP = -5; // space between digits
    // These are for subclasses.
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
    // Call this after setting `vipBrennInfo`.
    void resetVipBrennBtn();
    virtual void onVipBrennClick();

    // --- Suits ---
    // Updates all six indicators and the aura of the figure. The aura for god-casting replaces that for strengthening.
    void checkStrength(const ItemList& equipList, const DetailPlayerInfo* info);
    void checkGodcast(const ItemList& equipList, const DetailPlayerInfo* info);
    void chekckGemSuit(const ItemList& equipList);
    void checkEquipSoul(const ItemList& equipList);
    void checkGemMixSuite(const ItemList& equipList);
    // Returns the strengthening suit for true, the god-casting suit for false.
    static SuitLevel setTipsHandler(const ItemList& equipArray, bool tipType = true)
    {
        return tipType ? strengthenSuit(equipArray) : godcastSuit(equipArray);
    }
    static SuitLevel getEquipSoulTipInfo(const ItemList& equipList) { return equipSoulSuit(equipList); }
    static GemMixSum getGemMixSuitTip(const ItemList& equipList) { return gemMixSuit(equipList); }

    // These do nothing without the figure, or while an aura of their kind is shown.
    void showAllStrengEffet(int lv);
    void showAllGodcastEffet(int lv, const DetailPlayerInfo* info);
    void hideAllEffect();

    // --- These show a tip at the pointer's place on the stage. The tip goes when the pointer leaves. ---
    virtual void strengthOverHandler(Point at);
    virtual void godcastOverHandler(Point at);
    virtual void onGemSuitOver(Point at);
    virtual void onTrinketGemSuitOver(Point at);
    virtual void onEquipSoulOver(Point at);
    virtual void onGemMixSuiteOver(Point at);
    virtual void onVipBrennOver(Point at);

    // Marks the cell at the event's `place` if that cell is empty.
    void showEquipSelectEffect(DataEvent& event);
    void hideEquipSelectEffect();

    // --- For the subclass to set. The panel disposes of the parts that can be disposed. ---
    ItemList equipArray_; // the equipment that the tips describe
    Ref<ICharacter> character_;
    Ref<RoleCellEmpty> roleCellEmptyDrag_;
    Ref<VipBrennInfo> vipBrennInfo;
    Point tempClickPoint_;

    int allStrengLv_ = 0; // tier of each suit that is reached, else 0
    int allGodcastLv_ = 0;
    Ref<StrengthEffect> allStrengEffect_;
    Ref<GodcastEffect> allGodcastEffectAdd_;
    Ref<BaseLoadEffect> equipSelectEffect_;

    std::vector<Ref<RoleCell>> roleBagCells_; // by place
    Ref<skin::Label> nameLabel_;
    Ref<ui::BaseNumberPainter> battlePowerText_;
    Ref<VipIcon> vipIcon_;
    Ref<skin::Container> vipBrennBtn;
    // The subclass decides what these buttons do. A layout may lack them.
    Ref<skin::Button> soulBtn_;
    Ref<skin::Button> flowerBtn_;
    Ref<skin::Button> gemRefineBtn_;
    Ref<skin::Button> marryBtn_;
    // The indicators of the suits.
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
