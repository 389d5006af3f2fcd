#pragma once

#include "game/core/bus/DataEvent.h"
#include "game/features/player/title/TitleTemplateList.h"

// Events on bus::title(). All but LIST_UPDATE are used by the title panel only.
struct TitleModuleEvent {
    static constexpr std::string_view LIST_UPDATE = "titleEvent_listUpdate";
    static constexpr std::string_view SELECT_TITLE = "selectTitle";
    static constexpr std::string_view SHOW_PANEL = "show_panel";
    static constexpr std::string_view HIDE_SHOW_PANEL = "hide_show_panel";
    static constexpr std::string_view DISPOSE_MODULE = "dispose_module";
};

// The titles that the player holds. Ids that the title table lacks are ignored.
class TitleInfo : public Model {
public:
    int appendId = 999999; // the event whose titles are listed beside the ordinary ones
    int selectedID = 0;    // selected in the panel
    int totalNum = 0;      // number of titles on all pages of the last getTitleArr()
    int fightForce = 0;    // battle power that the titles give

    void addTitle(int id);
    void removeTitle(int id);
    // These handle the titles of the server's list. The panel's first tab shows them in the order in which they were
    // added.
    void addPanelTitle(int id, bool used);
    void clearPanelTitles();

    TitleTemplateInfo* getTitle(int id) const;
    const std::map<int, TitleTemplateInfo*>& allTitles() const { return held_; }
    const std::map<int, Titles>& groupListDictionary() const { return groups_; }
    Titles getTypeTitleArr(int group) const;
    // Group 0 stands for all groups.
    int getTypeTitleNum(int group) const;
    // Returns one page of a tab. Pages count from 1. Tab 0 lists the held titles, any other tab those of the table.
    // Sets `totalNum`.
    Titles getTitleArr(int page, int perPage, int tab = 0);
    // Returns the summed bonuses of all held titles, in use or not, by attribute.
    std::map<int, int> getUsedTitleAttr() const;

private:
    std::map<int, TitleTemplateInfo*> held_;
    std::map<int, Titles> groups_; // only groups that have titles
    std::vector<int> panelIds_;
};
