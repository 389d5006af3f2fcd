#pragma once

#include "HostileGame.h"

// Makes up the content of every table. The constructor plays a game of its own to find out the shapes of the rows, so
// no other game may exist at that time.
class MadeUpTables {
public:
    // A row of this table holds a count of levels and then the levels.
    static constexpr std::string_view skillLevels = "PerLVSkillTemplateList.txt";

    MadeUpTables()
    {
        HostileGame trial(0);
        for (const auto& file : HostileGame::tableFiles()) {
            if (shapes_.contains(file)) continue;
            const Payload start = head(file, 1, 0);
            const Payload table = grown(start, trial.dice, [&](const auto& bytes) { return trial.load(file, bytes); });
            std::string& shape = shapes_[file];
            for (const auto& field : std::span(table.fields).subspan(start.fields.size())) {
                shape += static_cast<char>(field.kind);
                // A reader takes a number of 64 bits in three steps, which look like three fields.
                if (shape.ends_with("hhi")) shape.replace(shape.size() - 3, 3, "l");
            }
        }
    }

    // Returns a letter for each field of a row, as in Payload::Kind.
    const std::string& shapeOf(const std::string& file) const { return shapes_.at(file); }

    // Returns what stands in a table before its rows. `size` is the number of bytes of all rows.
    static Payload head(const std::string& file, int rows, size_t size)
    {
        const auto count = Payload::number(Payload::word, rows);
        if (file == "CharacterTemplateList.txt") return {};
        if (file == skillLevels) return {{count}};
        Payload made{{Payload::number(Payload::byte, 1), Payload::words(""), count}};
        if (versioned.contains(file)) made.fields.push_back(Payload::number(Payload::word, static_cast<int>(size)));
        return made;
    }

    // Makes rows with the ids from 1 on. About half of them have some fields changed in that mood.
    Payload make(const std::string& file, Dice& dice, Dice::Mood mood, int count = 6) const
    {
        Payload rows;
        for (int id = 1; id <= count; ++id) {
            Payload row;
            for (const char letter : shapeOf(file)) {
                const auto kind = static_cast<Payload::Kind>(letter);
                const bool isId = row.fields.empty() && kind != Payload::text;
                row.fields.push_back(isId ? Payload::number(kind, id) : dice.field(kind, Dice::Mood::plausible));
            }
            if (file == skillLevels) row.fields[1] = Payload::number(Payload::word, 1);
            if (mood != Dice::Mood::plausible && dice.oneIn(2)) row = dice.changed(row, mood);
            rows.fields.insert(rows.fields.end(), row.fields.begin(), row.fields.end());
        }
        Payload table = head(file, count, rows.bytes().size());
        table.fields.insert(table.fields.end(), rows.fields.begin(), rows.fields.end());
        return table;
    }

    void fill(HostileGame& hostile, Dice::Mood mood) const
    {
        for (const auto& file : HostileGame::tableFiles()) hostile.load(file, make(file, hostile.dice, mood).bytes());
    }

private:
    using Shapes = std::map<std::string, std::string>;

    // The loader takes the rows of these tables as one block, so their shapes can't be found by trying.
    static inline const Shapes versioned = {{"DoorTemplateList.txt", "iiihhh"},
                                            {"ItemMapList.txt", "ibs"},
                                            {"PreloaderTemplateList.txt", "ishssssssssssssssss"},
                                            {"ShortTargetLeadList.txt", "ibiiss"},
                                            {"SystemOpenTemplateList.txt", "isiiiiliss"},
                                            {"TaskTemplateList.txt", "lisssiisiiilillssslsissilsissssibbsssis"}};

    // Returns the shapes that can't be found by trying.
    static Shapes told()
    {
        Shapes shapes = versioned;
        shapes["ItemTemplateList.txt"] = "isiisiiiiiiiiiiibbbbbssssis"; // the loader skips texts
        shapes["ItemOpenList.txt"] = "iiis";                            // the loader stops at an unknown item
        shapes["CharacterTemplateList.txt"] = "ii";                     // the loader reads whole rows only
        shapes[std::string(skillLevels)] = "iibss";
        return shapes;
    }

    Shapes shapes_ = told();
};
