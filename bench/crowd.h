/*
 * Crowds a scene and compares the cost of its frames with that of pixman alone. Crowd puts
 * wandering roles and playing effects into a scene. For each frame, againstBare times the caller's
 * function, then has ShownPictures walk the display tree for what is visible, and times BareCanvas
 * drawing that list. Collecting the list counts for neither side.
 */
#pragma once

#include "bare.h"
#include "map/Actor.h"
#include "measures.h"

#include "game/core/common/display.h"
#include "game/world/effect/BaseLoadEffect.h"
#include "game/world/scene/render/BaseScene.h"
#include "runtime/display/Stage.h"
#include "runtime/text/TextField.h"

#include <benchmark/benchmark.h>
#include <random>

// Fills a scene with what makes a town busy: roles with names and shadows, and effects.
class Crowd {
public:
    using Figure = Ref<ICharacter> (*)(int number);

    // Has to be set before roles or effects are added. The crowd doesn't own it.
    BaseMapScene* scene = nullptr;

    Actor& addRole(Point at, Figure figure)
    {
        // Comes from the size of the list, so numbers begin at 1 and start over after clear().
        const int number = static_cast<int>(roles_.size()) + 1;
        const auto info = create<CreatureInfo>(MapElementType::MONSTER, number, "Viajante " + std::to_string(number));
        info->setScenePos(at.x, at.y);
        const auto role = create<Actor>(info, Actor::Look{figure(number)});
        scene->addChild(role.get());
        // The reference stays good while the list grows, since only the Refs move, not the actors.
        return *roles_.emplace_back(role);
    }
    // Adds roles that walk from place to place inside the area.
    void addRoles(int count, const Rect& area, Figure figure)
    {
        while (count-- > 0) wander(addRole(anywhereIn(area), figure), area);
    }
    void addEffects(int count, const Rect& area, const MovieRef& movie)
    {
        while (count-- > 0) {
            const auto& effect = effects_.emplace_back(create<BaseLoadEffect>(movie));
            effect->move(anywhereIn(area));
            scene->addEffect(effect.get());
            effect->play();
        }
    }
    void clear()
    {
        // The list is emptied before the first dispose(), while the exchanged copy keeps the roles
        // alive until the loop ends.
        for (const auto& role : std::exchange(roles_, {})) role->dispose();
        for (const auto& effect : std::exchange(effects_, {})) effect->dispose();
    }

private:
    Point anywhereIn(const Rect& area)
    {
        const auto below = [this](double limit) {
            // Rounds down to whole steps: a limit of 1080 gives 0 to 1079.
            return std::floor(std::uniform_real_distribution(0.0, limit)(chance_));
        };
        return {area.x + below(area.width), area.y + below(area.height)};
    }
    void wander(Actor& role, const Rect& area)
    {
        // The end of one walk starts the next. The area is captured by value because the caller's
        // may be gone by then.
        role.walk({anywhereIn(area)}, [this, &role, area] { wander(role, area); });
    }

    // The fixed seed gives the same sequence of places in every run.
    std::mt19937 chance_{1};
    std::vector<Ref<Actor>> roles_;
    std::vector<Ref<BaseLoadEffect>> effects_;
};

// Collects the pictures that lie on a stage, from the bottom up. A text counts as one picture; drawn shapes are left
// out.
class ShownPictures {
public:
    struct Placed {
        PixelsRef picture;
        Point at;
    };

    std::vector<Placed> on(const Stage& stage)
    {
        std::vector<Placed> all;
        collect(stage, stage, all);
        return all;
    }

private:
    void collect(const Stage& stage, const Container& parent, std::vector<Placed>& all)
    {
        for (const auto& child : parent.children()) {
            const Rect area = child->bounds(&stage);
            // Skipping a container also skips everything inside it.
            if (!child->visible() || child->alpha() <= 0 || !area.intersects(stage.picture().rect())) continue;
            if (const auto* inner = cast<Container>(child))
                collect(stage, *inner, all);
            else if (const auto picture = pictureOf(child))
                all.push_back({picture, {area.x, area.y}});
        }
    }
    PixelsRef pictureOf(const Ref<DisplayObject>& object)
    {
        if (const auto* view = cast<BitmapView>(object)) return view->bitmap() ? view->bitmap()->shown() : nullptr;
        const auto* field = cast<TextField>(object);
        if (!field || field->text().empty()) return nullptr;
        // The key is the text alone, so a text that stays on the stage is drawn once and found
        // again in later frames.
        auto& kept = texts_[std::string(field->text())];
        // If the snapshot has no picture, the entry stays null and the next frame tries again.
        if (const auto drawn = kept ? nullptr : snapshot(*object).picture) kept = drawn->shown();
        return kept;
    }

    std::map<std::string, PixelsRef> texts_;
};

// Measures frames, ticks and drawing together. After each frame the bare pixel library draws the same pictures for
// comparison.
template <class Frame> void againstBare(benchmark::State& state, const Stage& stage, Frame frame)
{
    BareCanvas bare(stage.stageWidth(), stage.stageHeight());
    ShownPictures pictures;
    double ours = 0;
    double theirs = 0;
    double count = 0;
    for (auto _ : state) {
        const double spent = seconds(frame);
        const auto shown = pictures.on(stage);
        theirs += seconds([&] {
            for (const auto& [picture, at] : shown) bare.draw(*picture, at);
        });
        ours += spent;
        count += static_cast<double>(shown.size());
        // This is processor time, not elapsed time, and counts only for benchmarks registered with
        // UseManualTime.
        state.SetIterationTime(spent);
    }
    // A ratio of 3 means that the frames took three times the processor time of the bare drawing.
    state.counters["ratio"] = ours / theirs;
    state.counters["bare ms"] = {1000 * theirs, benchmark::Counter::kAvgIterations};
    state.counters["pictures"] = {count, benchmark::Counter::kAvgIterations};
}
