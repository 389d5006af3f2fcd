/*
 * Checks which objects lie at a point of the stage, after changes to visibility, pointer switches,
 * order, scale, clipping and masks. Scene builds one row of objects and writes down who is hit
 * along it, so most checks are a change and a string. targetAt gives the one object that receives
 * the pointer, while objectsAt lists what is drawn at the point and takes no notice of the
 * switches.
 */
#include "boxes.h"

#include <functional>
#include <gtest/gtest.h>

using namespace rt;

namespace {

// All objects stand in a row. `back` reaches from 0 to 100. In front of it lies `panel`, with a drawing of its own from
// 10 to 40, a shape from 40 to 60, and `knob` from 60 to 90. `knob` holds `label`, from 70 to 80.
struct Scene {
    TestStage stage;
    Ref<Container> back = box("back", {0, 0, 100, 100});
    Ref<Container> panel = box("panel", {10, 0, 30, 100});
    Ref<Shape> shape = box<Shape>("shape", {40, 0, 20, 100});
    Ref<Container> knob = box("knob", {60, 0, 30, 100});
    Ref<Container> label = box("label", {70, 0, 10, 100});

    // Later objects lie in front of earlier ones, and children in front of their parent's own
    // drawing.
    Scene()
    {
        stage->add(back);
        stage->add(panel);
        panel->add(shape);
        panel->add(knob);
        knob->add(label);
    }

    // Returns the initials of the objects that are hit at 5, 15, 25 … 105, and a dot where the stage is hit.
    std::string targets() const
    {
        std::string all;
        for (int x = 5; x < 110; x += 10) {
            const auto* target = stage->targetAt({static_cast<double>(x), 50});
            // Initials serve as names, so they must differ. An s doesn't turn up, since a hit on a
            // plain Shape counts for the object that holds it.
            all += target == &*stage ? '.' : target->name()[0];
        }
        return all;
    }
};

} // namespace

TEST(Hit, FollowsTheSwitches)
{
    struct Case {
        const char* what;
        std::function<void(Scene&)> change;
        const char* targets;
    };
    // The string as built reads: back at 5, panel's drawing at 15 to 35, its shape at 45 and 55,
    // knob with label between at 65 to 85, back at 95, and the stage at 105.
    const Case cases[] = {
        {"as built", [](Scene&) {}, "bpppppklkb."},
        {"panel hidden", [](Scene& s) { s.panel->setVisible(false); }, "bbbbbbbbbb."},
        {"panel transparent", [](Scene& s) { s.panel->setAlpha(0); }, "bpppppklkb."},
        {"label lets through", [](Scene& s) { s.label->setTakesPointer(false); }, "bpppppkkkb."},
        {"shape lets through", [](Scene& s) { s.shape->setTakesPointer(false); }, "bpppbbklkb."},
        {"panel without itself", [](Scene& s) { s.panel->setTakesPointer(false); }, "bbbbbbklkb."},
        {"panel for all", [](Scene& s) { s.panel->setChildrenTakePointer(false); }, "bppppppppb."},
        {"panel without pointer",
         [](Scene& s) {
             // With both switches off, the pointer goes through panel and its children to back.
             s.panel->setTakesPointer(false);
             s.panel->setChildrenTakePointer(false);
         },
         "bbbbbbbbbb."},
        {"outer switch wins",
         [](Scene& s) {
             // panel takes the hits of its children for itself, so the switches of knob no longer
             // matter.
             s.panel->setChildrenTakePointer(false);
             s.knob->setTakesPointer(false);
             s.knob->setChildrenTakePointer(false);
         },
         "bppppppppb."},
        {"panel at the back", [](Scene& s) { s.stage->setIndex(s.panel.get(), 0); }, "bbbbbbbbbb."},
        {"panel scaled to nothing", [](Scene& s) { s.panel->setScaleX(0); }, "bbbbbbbbbb."},
        {"panel mirrored",
         [](Scene& s) {
             // A point x now stands at 100 - x: knob, from 60 to 90, moves to 10 to 40, and label
             // to 20 to 30.
             s.panel->setScaleX(-1);
             s.panel->setX(100);
         },
         "bklkpppppb."},
        {"panel clipped",
         [](Scene& s) {
             // The window's left edge lands on the panel's x, so its 30 to 76 show at 20 to 66.
             // The point 65 is 75 within the panel and still hits label.
             s.panel->setWindow(Rect{30, 0, 46, 100});
             s.panel->setX(20);
         },
         "bbpppklbbb."},
    };
    for (const auto& [what, change, targets] : cases) {
        // A new scene for each row keeps the changes from adding up.
        Scene scene;
        change(scene);
        EXPECT_EQ(scene.targets(), targets) << what;
    }
}

TEST(Hit, IsCutByMasks)
{
    Scene scene;
    const auto mask = box<Shape>("mask", {0, 0, 30, 100});
    scene.panel->setMask(mask.get());
    EXPECT_EQ(scene.targets(), "bppbbbbbbb.") << "without a parent it stands in the masked object's";
    mask->setX(40);
    // The mask now covers 40 to 70, which leaves the shape and the front part of knob.
    EXPECT_EQ(scene.targets(), "bbbbppkbbb.");

    // A mask on the display list counts at the place where it stands. It is never hit itself and hides nothing.
    const auto elsewhere = create<Container>();
    elsewhere->setName("elsewhere");
    elsewhere->setX(20);
    elsewhere->add(mask);
    scene.stage->add(elsewhere);
    // The mask's 40 and its parent's 20 add up, so it covers 60 to 90.
    EXPECT_EQ(scene.targets(), "bbbbbbklkb.");
    EXPECT_EQ(scene.stage->objectsAt({85, 50}).size(), 2u);

    const auto inner = box<Shape>("inner", {0, 0, 72, 100});
    scene.knob->setMask(inner.get());
    // Both masks count: 60 to 90 and 0 to 72 leave 60 to 72, so 65 is still hit and 75 is not.
    EXPECT_EQ(scene.targets(), "bbbbbbkbbb.");
    inner->setScaleX(0.5);
    // Half of 72 is 36, which ends before knob begins.
    EXPECT_EQ(scene.targets(), "bbbbbbbbbb.");

    scene.panel->setMask(nullptr);
    // The former mask is an ordinary shape in front of knob now, so its hits count for elsewhere.
    EXPECT_EQ(scene.targets(), "bpppppeeeb.") << "no mask any more, so an object like others";
}

TEST(Hit, ListsAllObjectsAtAPoint)
{
    Scene scene;
    scene.panel->setChildrenTakePointer(false);
    scene.label->setTakesPointer(false);
    const auto names = [&](double x) {
        std::string all;
        for (const auto& object : scene.stage->objectsAt({x, 50})) all += nameOf(object.get()) + ' ';
        return all;
    };
    // Runs from front to back. panel is missing although it holds knob, because its own drawing
    // ends at 40. At 45 the shape is listed itself and not its parent.
    EXPECT_EQ(names(75), "label knob back ");
    EXPECT_EQ(names(45), "shape back ");
    EXPECT_EQ(names(35), "panel back ");
    scene.back->setVisible(false);
    // The stage isn't listed, so a point with nothing on it gives an empty list.
    EXPECT_EQ(names(5), "");
}
