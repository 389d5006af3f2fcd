#pragma once

#include "game/core/common/game.h"
#include "runtime/base/text.h"

#include <map>
#include <optional>
#include <span>

struct NormalAttributeInfo;
using AttributeList = std::vector<NormalAttributeInfo>;

// One bonus of a table's attribute list, as tooltips show it.
struct NormalAttributeInfo {
    // "3,120,'+'": type, amount, sign.
    explicit NormalAttributeInfo(std::string_view entry = {});
    // "[{3,120,'+'},{5,80,'-'}]". Only the "}" matters: it ends an entry, and what follows the last one is dropped.
    static AttributeList parse(std::string_view text);

    int type = 0; // an index of RandomProps
    int attriValue = 0;
    std::string sign; // as written, without quotes. "+" adds, any other takes away
    std::string typeName;
    std::string discription; // name, "：", sign and amount; views split it at the colon
};

// Bonuses by attribute index, beyond the fixed values of a template. An absent index counts as 0.
struct RandomProps {
    struct Shown {
        std::string name; // the long label, "" for an index without one
        double value = 0;
    };

    // Reads an attribute list. Of two entries with one type the later one counts.
    static RandomProps read(std::string_view text);

    // The indexes 1 to 9, 11 to 13 and 16 have labels; "" for any other.
    static std::string label(int index);
    static std::string longLabel(int index);
    // Returns a text like "Attack+12".
    static std::string getPropStr(const RandomProps& props, int index);

    // These grade a rolled value from white to orange. getQulity() has the scale of polishing, the others that of the
    // colours in tooltips.
    static int getQulity(double val, double maxVal);
    static int getColorInt(double val, double maxVal);
    static uint32_t getColor(double val, double maxVal);

    static void addPros(RandomProps& total, const RandomProps& more);
    // Rates are ten-thousandths: 10000 doubles a value.
    static void multiPros(RandomProps& total, const RandomProps& rates);

    double at(int index) const;
    // Returns the indexes that have a label and a value above 0, in ascending order.
    std::vector<int> getShowPropIndexes(std::span<const int> exceptIndexes = {}) const;
    // Returns the indexes of getShowPropIndexes(), but keeps those that `old` lists in their old places.
    std::vector<int> getShowByOld(std::span<const int> old, std::span<const int> exceptIndexes = {}) const;
    Texts getAllPropStr() const;
    // Returns the values of all indexes in ascending order.
    std::vector<Shown> valsShow() const;

    std::map<int, double> vals;
};

// Plain values under the same indexes.
struct BaseProps {
    // Returns the values by long label.
    std::map<std::string, double> valsShow() const;

    std::map<int, double> vals;
};

// The attributes that templates and items have in common.
struct BaseAttributes {
    int physical_attack = 0;
    int magical_attack = 0;
    int physical_defense = 0;
    int magical_defense = 0;
    int life = 0;
    int critical_attack = 0;
    int toughness = 0;
    int parry = 0;
    int puncture_parry = 0;
    int rate = 0;
};

// Gems have more attributes.
struct GemAttributes : BaseAttributes {
    int improve_attack = 0;
    int improve_defence = 0;
    int ignore_toughness = 0;
    int ignore_parry = 0;
    int ignore_puncture_parry = 0;
    int ignore_critical_attack = 0;
    int reflect_damage = 0;
    int ignore_critical = 0;
    int reduce_critical = 0;
    int improve_critical = 0;
    int crivalue = 0;
};

template <class Attributes> struct NamedAttribute {
    std::string_view key;
    int Attributes::*field;
};

// Display names of the attributes' keys; "" for an unknown key.
namespace ItemPropConst {

// For the fixed values of a tooltip.
std::string getName2(std::string_view key);
// For its additional values.
std::string getName4(std::string_view key);

} // namespace ItemPropConst
