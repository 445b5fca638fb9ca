#include "engine/core/Random.h"
#include "engine/core/Stage.h"
#include "engine/draw/Graphic.h"

#include <gtest/gtest.h>

namespace Engine
{

namespace
{

// Hears everything, and now and then does something rash about it.
class Rash : public Component, public PressHandler, public ClickHandler, public DragHandler
{
public:
    static inline Random chance{1};
    static inline int presses = 0, ends = 0;

    void OnPointerDown(PointerEvent&) override
    {
        ++presses;
        ++mine;
        Act();
    }
    void OnPointerUp(PointerEvent&) override { End(); }
    void OnPointerLost(PointerEvent&) override { End(); }
    void OnPointerClick(PointerEvent&) override { Act(); }
    void OnGrab(PointerEvent&) override { Act(); }
    void OnBeginDrag(PointerEvent&) override { Act(); }
    void OnDrag(PointerEvent&) override { Act(); }
    void OnEndDrag(PointerEvent&) override { Act(); }
    void OnDestroy() override { EXPECT_EQ(mine, 0) << "destroyed with a press that never ended"; }

private:
    void End()
    {
        ++ends;
        --mine;
        EXPECT_GE(mine, 0) << "more ends than presses";
        Act();
    }

    void Act();
    int mine = 0;
};

void Grow(Node& parent)
{
    parent.AddChild("n",
                    [](Node& child)
                    {
                        child.SetSize({120, 120});
                        child.SetPosition({Rash::chance.Range(-90.0f, 90.0f), Rash::chance.Range(-90.0f, 90.0f)});
                        child.Add<Graphic>();
                        if (Rash::chance.Range(0, 3)) child.Add<Rash>();
                    });
}

Node* Any()
{
    Node* node = Stage::Current()->Roots()[0];
    while (node->LiveChildren().size() && Rash::chance.Range(0, 4))
        node = node->LiveChildren()[size_t(Rash::chance.Range(0, int(node->LiveChildren().size())))];
    return node->Parent() ? node : nullptr;
}

void Rash::Act()
{
    Node* node = Any();
    if (!node) return;
    switch (chance.Range(0, 12))
    {
    case 0: node->SetActive(!node->IsActive()); break;
    case 1: node->Destroy(); break;
    case 2: Grow(*node); break;
    case 3:
        if (Node* other = Any())
        {
            bool isBelow = false;
            for (Node* above = other; above; above = above->Parent()) isBelow |= above == node;
            if (!isBelow) node->SetParent(other);
        }
        break;
    default: break;
    }
}

}

TEST(Pointers, EveryPressEndsOnceWhateverHappensMeanwhile)
{
    {
        Stage stage;
        stage.Add("root", [](Node&) {});
        for (int step = 0; step < 20'000; ++step)
        {
            if (stage.Roots()[0]->LiveChildren().size() < 6) Grow(*stage.Roots()[0]);
            Vec2 at{Rash::chance.Range(0.0f, 280.0f), Rash::chance.Range(0.0f, 480.0f)};
            constexpr Pointers::Kind Kinds[] = {Pointers::Kind::Press, Pointers::Kind::Move, Pointers::Kind::Move, Pointers::Kind::Release,
                                                Pointers::Kind::Lost};
            stage.pointers.Post(Kinds[Rash::chance.Range(0, 5)], at, Rash::chance.Range(0, 3));
            if (Rash::chance.Range(0, 3)) stage.Step();
            if (Node* hidden = Any()) hidden->SetActive(true);
        }
    }
    EXPECT_GT(Rash::presses, 1000);
    EXPECT_EQ(Rash::presses, Rash::ends);
}

}
