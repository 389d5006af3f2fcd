#pragma once

#include "game/core/bus/DataEvent.h"
#include "game/features/player/title/TitleTemplateList.h"

// On bus::title(). All but the first are the title panel's own.
struct TitleModuleEvent {
    static constexpr std::string_view LIST_UPDATE = "titleEvent_listUpdate";
    static constexpr std::string_view SELECT_TITLE = "selectTitle";
    static constexpr std::string_view SHOW_PANEL = "show_panel";
    static constexpr std::string_view HIDE_SHOW_PANEL = "hide_show_panel";
    static constexpr std::string_view DISPOSE_MODULE = "dispose_module";
};

// The titles that the player holds. Ids that the table lacks are passed over.
class TitleInfo : public Model {
public:
    int appendId = 999999; // the event whose titles are listed beside the ordinary ones
    int selectedID = 0;    // in the panel
    int totalNum = 0;      // of the last listing, on all its pages
    int fightForce = 0;    // that the titles give

    void addTitle(int id);
    void removeTitle(int id);
    // Those of the server's list; the panel's first tab shows them in that order.
    void addPanelTitle(int id, bool used);
    void clearPanelTitles();

    TitleTemplateInfo* getTitle(int id) const;
    const std::map<int, TitleTemplateInfo*>& allTitles() const { return held_; }
    const std::map<int, Titles>& groupListDictionary() const { return groups_; }
    // A copy.
    Titles getTypeTitleArr(int group) const;
    // Group 0 counts all.
    int getTypeTitleNum(int group) const;
    // One page of a tab, from page 1. Tab 0 has the held titles, the others the table's. Sets `totalNum`.
    Titles getTitleArr(int page, int perPage, int tab = 0);
    // The bonuses of all held titles, in use or not, summed by attribute.
    std::map<int, int> getUsedTitleAttr() const;

private:
    std::map<int, TitleTemplateInfo*> held_;
    std::map<int, Titles> groups_; // none is empty
    std::vector<int> panelIds_;
};
