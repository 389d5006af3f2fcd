#pragma once

#include "game/core/common/game.h"

#include <span>

class ItemTemplateInfo;

// One entry of a catalogue. Small ids are currencies, which have item templates too.
struct DropItemInfo {
    // Experience counts double while the world's buff is on.
    int num() const;
    ItemTemplateInfo* info() const;

    int itemID = 0; // 0 or less: an empty entry
    int originalNum = 0;
    int career = 0; // 0 names none
    int sex = 0;

    bool operator==(const DropItemInfo&) const = default;
};

using DropList = std::vector<DropItemInfo>;

// What a quest, a floor or a box promises.
struct DropTemplateInfo {
    static constexpr std::string_view SEP_NEWLINE = "<br/>";
    static constexpr std::string_view SEP_DOT = "，";
    static constexpr std::string_view SEP_SPACE = " ";
    static constexpr std::string_view SEP_CROSS = "x";
    static constexpr std::string_view SEP_NONE{};

    void parseData(ByteReader& row);
    // Returns each item once, where it first stood, with its counts summed. Drops empty entries. Entries for different
    // careers or sexes stay apart, unless `ignoreCareerAndSex` is set.
    static DropList mergeDropInfo(bool ignoreCareerAndSex, std::initializer_list<std::span<const DropItemInfo>> lists);
    void addDropTemplate(const DropTemplateInfo& other);

    // Returns the certain entries, those of the career and the others, merged into one list.
    DropList getDropList(int career) const;
    // Returns the entries for the player. With `contains` false, leaves out currencies and experience.
    DropList getSelfDropList(bool contains = true) const;
    int getItemNum(int itemId) const;
    int copper() const;
    int liquan() const;
    int exp() const;
    int reputation() const;
    int liftExp() const;
    // Counts the entries of all lists, without merging them.
    int totalItemNum() const;

    // Returns name and count of each of the player's entries, in the colour of its quality. Leaves out entries without
    // a template.
    std::string getDropHtmlDesc(std::string_view pSep = SEP_NEWLINE, std::string_view valSep = SEP_CROSS,
                                bool withWorldBuff = true, double ratio = 1) const;
    // Returns the counts alone, in the colours of the items' qualities.
    std::string getDropHtmlDescWithOutPrefix() const;

    int templateID = 0; // 0 for a merged one
    DropList certainDropList;
    DropList careerDropList;
    DropList otherDropList;
};

// Catalogues by id. Of two rows with one id the later one counts.
namespace DropTemplateList {

void setup(ByteReader& in);
const DropTemplateInfo* getTemplate(int templateID);
// Returns several catalogues as one. Unknown ids add nothing.
DropTemplateInfo getMultiTemplate(const std::vector<int>& templateIDs);

} // namespace DropTemplateList

// The catalogues for a band of levels, both ends included.
struct DropLevelItemInfo {
    int minLevel = 0;
    int maxLevel = 0;
    std::vector<int> dropIDs;
};

struct DropLevelTemplateInfo {
    void parseData(ByteReader& row);
    // Returns the first band that holds the level, or nullptr. A negative level stands for the player's.
    const DropLevelItemInfo* getDropsByLevel(int level = -1) const;

    int templateID = 0;
    std::vector<DropLevelItemInfo> drops;
};

// Keyed by id. Of two rows with one id the later one counts.
namespace DropLevelTemplateList {

void setup(ByteReader& in);
const DropLevelTemplateInfo* getTemplate(int templateID);

} // namespace DropLevelTemplateList
