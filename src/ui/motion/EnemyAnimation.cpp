#include "ui/motion/EnemyAnimation.h"

#include "content/records/people/Person.h"
#include "content/store/Collection.h"
#include "engine/core/Pool.h"
#include "engine/draw/Image.h"
#include "engine/draw/clips/Animator.h"

namespace ThornwakeIsland
{

using namespace Engine;

void EnemyAnimation::SetEnemy(const Data::Person* enemy)
{
    Show(enemy, enemy ? Data::Collection::GetIcon(enemy) : nullptr);
}

void EnemyAnimation::SetGarden(bool isThere)
{
    Show(isThere, Sprites::Get("snowman_garden_icon"));
}

void EnemyAnimation::Show(bool isThere, Sprite* picture)
{
    fight = isThere;
    if (isThere)
    {
        image->Picture = picture;
        image->SetNativeSize();
    }
    if (Object->IsShown()) OnEnable();
}

void EnemyAnimation::OnEnable()
{
    Run(appearing, Appear(fight));
}

void EnemyAnimation::OnFightEnd()
{
    Pool::Named("views").Return(Object);
}

Routine EnemyAnimation::Appear(bool isThere)
{
    co_await Until([this] { return animator->IsReady(); });
    animator->SetBool("Fight", isThere);
}

}
